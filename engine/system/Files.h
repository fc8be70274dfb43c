// Files and folders. Failures throw an IoError, and so do changes outside of the program's own folders.
#pragma once

#include "engine/core/Texts.h"

namespace Engine {
namespace Files {
	struct Listing {
		SharedList<Text> files, folders;
	};

	bool Exists(const Text &path);
	int64_t Size(const Text &path);
	Text ReadBytes(const Text &path);
	Text ReadText(const Text &path);
	// Replaces the file in one step, so that no reader sees half of it; creates missing folders.
	void WriteBytes(const Text &path, std::string_view bytes);
	// The file has reached the disk when the call returns.
	void WriteLasting(const Text &path, std::string_view bytes);
	inline void WriteText(const Text &path, const Text &text) { WriteBytes(path, text); }
	// For a small text that must not be lost. The file is complete at any moment. The new text overwrites the older
	// of two copies, which works on a full disk, too.
	void WriteWithBackup(const Text &path, const Text &text);
	// The older copy of such a file.
	inline Text BackupOf(const Text &path) { return path + ".before"; }
	// False when there is no file. One that `read` throws for is renamed, and its backup is read. Throws when the file may not be read.
	bool ReadWithBackup(const Text &path, const std::function<void(const Text &)> &read);
	void Append(const Text &path, std::string_view bytes);
	void Rename(const Text &from, const Text &to);
	// Does nothing when there is no such file.
	void Remove(const Text &path);
	void RemoveFolder(const Text &path);
	void MakeFolder(const Text &path);
	// Lists the names alone, in the order of the alphabet.
	Listing List(const Text &folder);
	Text Md5(const Text &path);
}
}
