/*
 * Maps file names to paths in the folder for the current version and language, and reads or hashes
 * the files there.
 */
#include "DownloadFolder.h"

#include "client/core/Global.h"
#include "engine/core/RunGuarded.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;

namespace Rivu {
Text DownloadFolder::Path() { return Paths::Inside(Paths::Persistent(), Global::cdnVer() + "/" + Global::lang()); }

Text DownloadFolder::PathOf(const Text &file) { return Paths::Inside(Path(), file); }

Text DownloadFolder::Read(const Text &file)
{
	const Text path = PathOf(file);
	Text content;
	if(Files::Exists(path))
		RunGuarded("download", [&] { content = Files::ReadBytes(path); });
	return content;
}

// An MD5 from an earlier run may be outdated; within this run an unchanged file keeps it.
Text DownloadFolder::Md5AtPath(const Text &path)
{
	struct Known {
		filesystem::file_time_type writeTime;
		Text md5;
	};
	static map<Text, Known> known;

	error_code isMissing;
	const filesystem::file_time_type writeTime = filesystem::last_write_time(path, isMissing);
	if(isMissing)
		return "";
	Known &file = known[path];
	// An empty MD5 counts as unknown, so a hash that failed is tried again at the next call even
	// if the file is unchanged.
	if(file.md5.empty() || file.writeTime != writeTime) {
		// The time was taken before hashing, so a file that is rewritten meanwhile shows another
		// time at the next call.
		file = {.writeTime = writeTime, .md5 = ""};
		RunGuarded("md5", [&] { file.md5 = Files::Md5(path); });
	}
	return file.md5;
}
}
