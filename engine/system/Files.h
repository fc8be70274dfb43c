// Files and folders. Failures throw an IoError, and so do changes outside of the program's own folders.
#pragma once

#include "engine/core/Texts.h"

namespace Engine {
namespace Paths {
	// The folder that the game writes to. By default a temporary one, which is deleted when the program ends: a test leaves nothing behind.
	Text Persistent();
	// The folder of the files that come with the game.
	Text Packaged();
	void SetPersistent(const Text &folder);
	void SetPackaged(const Text &folder);
	// Writes into the user's folder for application data.
	void UseHome();

	// The folder that this program belongs to, with a slash at its end: the installed game, or the project.
	const Text &Root();
	bool IsProject();

	Text Join(const Text &folder, const Text &name);
	// Joins a name from outside; throws when it would lead out of the folder.
	Text Inside(const Text &folder, const Text &name);

	// Throws for a path outside of the folders that this program may change, also when it gets there by a link. All functions that write
	// or delete call it. These folders are the one that the game writes to, for its tools the project, and those that were named when the
	// program was started.
	void RequireWritable(const Text &path);
	void AddWritable(const Text &folder);
}

namespace Files {
	struct Listing {
		List<Text> files, folders;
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

// Held by one process at a time, and released however that ends.
class FileLock {
public:
	// Waits for the lock, but at most for `timeoutSeconds`.
	explicit FileLock(const Text &path, double timeoutSeconds = 0);
	~FileLock();
	FileLock(const FileLock &) = delete;
	explicit operator bool() const { return isMine; }

private:
	int file;
	bool isMine = false;
};
}
