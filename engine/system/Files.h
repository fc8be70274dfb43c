// Files and folders. What goes wrong throws an IoError.
#pragma once

#include "Texts.h"

namespace Engine {
namespace Paths {
	// Where the game may write, and the files that come with it. Unless it was told where, it writes into a folder
	// that ends with the program: a test leaves nothing behind.
	Text Persistent();
	Text Packaged();
	void SetPersistent(const Text &folder);
	void SetPackaged(const Text &folder);
	// The place that the system keeps for the player's data.
	void UseHome();

	// The folder that this program belongs to, with a slash at its end: what players are given, or the project.
	const Text &Root();
	bool IsProject();

	Text Join(const Text &folder, const Text &name);
	// For names from outside: throws where one would lead out of the folder.
	Text Inside(const Text &folder, const Text &name);
}

namespace Files {
	struct Listing { List<Text> files, folders; };

	bool Exists(const Text &path);
	int64_t Size(const Text &path);
	Text ReadBytes(const Text &path);
	Text ReadText(const Text &path);
	// Replaces the file in one step, so that nobody ever sees half of it; makes the folders that are missing.
	// A lasting one has reached the disk when the call returns.
	void WriteBytes(const Text &path, std::string_view bytes, bool isLasting = false);
	inline void WriteText(const Text &path, const Text &text) { WriteBytes(path, text); }
	// For a small text that must not be lost. The file is complete at any moment, and the new text is written
	// over the one from before the last, which a full disk takes, too.
	void WriteWithBackup(const Text &path, const Text &text);
	// False when there is none. One that `read` throws for is put aside, and its backup is read; one that may not be read is an error.
	bool ReadWithBackup(const Text &path, const std::function<void(const Text &)> &read);
	void Append(const Text &path, std::string_view bytes);
	void Rename(const Text &from, const Text &to);
	// Harmless where there is none.
	void Remove(const Text &path);
	void RemoveFolder(const Text &path);
	void MakeFolder(const Text &path);
	// Names alone, in the order of the alphabet.
	Listing List(const Text &folder);
	Text Md5(const Text &path);
}

// Held by one process at a time, and released however that ends.
class FileLock {
public:
	// With a timeout in seconds.
	explicit FileLock(const Text &path, double timeout = 0);
	~FileLock();
	FileLock(const FileLock &) = delete;
	explicit operator bool() const { return isMine; }

private:
	int file;
	bool isMine = false;
};
}
