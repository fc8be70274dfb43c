// The files of a content release, and the release that is in force.
#pragma once

#include "Map.h"

namespace Rivu {
struct FileInfo : Shared {
	enum State { FILE_STATE_INIT, FILE_STATE_SYNC, FILE_STATE_READY };

	Text file, group, md5;
	int64_t size = 0;
	// Path of the ready copy.
	Text path;
	State state = FILE_STATE_INIT;
	// Whether this run has fetched the file.
	bool modify = false;
	// How often that has failed.
	int retry = 0;

	// Looks for a complete copy of the file, packaged or downloaded, and remembers its path.
	bool LocateCopy();
	// Target path of the download. Files of all releases lie side by side, by their digest.
	Text TargetPath() const;
};

class Manifest : public Shared {
public:
	// A line with a single word begins a group; a file has a name, a size and a digest.
	explicit Manifest(const Text &text);
	// The release that came with the application.
	static const Obj<Manifest> &Packaged();

	// None until the start has chosen a release.
	static inline Obj<Manifest> inForce;
	// Puts a release in force for all readers. Raises "res_sync_success" for each file that has changed.
	static void PutInForce(const Obj<Manifest> &manifest);
	// Raises the same event for the files of the release in force that were downloaded since.
	static void AnnounceDownloads();
	// Returns to the application's own release until a start chooses one.
	static void UsePackagedRelease();

	bool HasGroup(const Text &group) const;
	std::set<Text> Groups() const;
	// The groups of which no file is missing.
	std::set<Text> CompleteGroups() const;
	List<Obj<FileInfo>> MissingFiles(const std::set<Text> &groups) const;
	Text Md5() const;

	const Text text;
	Map<Text, Obj<FileInfo>> rows;

	// Notes about releases, from one start to the next; an empty text removes one. Each program reads its own notes only.
	static Text ReadNote(const Text &name);
	static void WriteNote(const Text &name, const Text &text);

	// Folder of all downloads for this version and language.
	static Text Folder();
	// MD5 of a file; empty when there is none.
	static Text Digest(const Text &path);

private:
	static inline Obj<Manifest> packaged;
};
}
