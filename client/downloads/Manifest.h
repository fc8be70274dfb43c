// The files of a content release, and the release that is in use.
#pragma once

#include "client/core/Owned.h"
#include "engine/core/Map.h"

namespace Rivu {
struct FileInfo : Shared {
	enum State { FILE_STATE_INIT, FILE_STATE_SYNC, FILE_STATE_READY };

	Text file, group, md5;
	int64_t size = 0;
	Owned<State, FileInfo> state = FILE_STATE_INIT;
	// Path of the copy; empty until the file is ready.
	Owned<Text, FileInfo> path;
	// A record of this run, by which nothing is decided: whether it has fetched the file, and how often that has failed.
	Owned<bool, FileInfo> modify = false;
	Owned<int, FileInfo> retry = 0;

	bool IsReady() const { return state == FILE_STATE_READY; }
	// Looks for a complete copy of the file, packaged or downloaded. With one the file is ready.
	void LocateCopy();
	// False for a file that is ready, or that somebody else is fetching.
	bool BeginDownload();
	// Returns whether the download has made the file ready.
	bool EndDownload(bool hasArrived);
	// Target path of the download. Files of all releases lie side by side, by their MD5.
	Text TargetPath() const;
};

class Manifest : public Shared {
public:
	// A line with a single word begins a group; a file has a name, a size and an MD5.
	explicit Manifest(const Text &text);
	// The release that came with the application.
	static const Obj<Manifest> &Packaged();

	// None until the start has chosen a release.
	static inline Owned<Obj<Manifest>, Manifest> inUse;
	// Makes this the release in use. Raises "res_sync_success" for each file that has changed.
	static void Use(const Obj<Manifest> &manifest);
	// Raises the same event for the files of the release in use that were downloaded since.
	static void AnnounceDownloads();
	// Returns to the application's own release until a start chooses one.
	static void UsePackagedRelease();

	bool HasGroup(const Text &group) const;
	std::set<Text> Groups() const;
	// The files of these groups that have no copy here, as LocateCopy looks for it.
	SharedList<Obj<FileInfo>> MissingFiles(const std::set<Text> &groups) const;
	// The groups of which no file is missing.
	std::set<Text> CompleteGroups() const;
	// The MD5 of the manifest itself.
	Text Md5() const;
	// The MD5 of a file; empty for a file that the manifest does not have.
	Text Md5Of(const Text &file) const;

	const Text text;
	Map<Text, Obj<FileInfo>> rows;

private:
	static inline Obj<Manifest> packaged;
};
}
