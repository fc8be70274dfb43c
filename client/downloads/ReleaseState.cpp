/*
 * Keeps short notes about releases in the download folder, and treats a note as empty when its
 * heading names another packaged release.
 */
#include "ReleaseState.h"

#include "DownloadFolder.h"
#include "Manifest.h"
#include "engine/core/RunGuarded.h"
#include "engine/system/Files.h"

using namespace std;

namespace Rivu {
// The first line of each file is the MD5 of the program's packaged release.
Text ReleaseState::Read(const Text &name)
{
	const Text heading = Manifest::Packaged()->Md5() + "\n";
	const Text text = DownloadFolder::Read(name);
	return text.starts_with(heading) ? text.substr(heading.size()) : "";
}

void ReleaseState::Write(const Text &name, const Text &text)
{
	const Text path = DownloadFolder::PathOf(name);
	// An unchanged text is not written again. An empty one still removes a file that reads as
	// empty, such as one with another heading.
	if(Read(name) == text && !(text.empty() && Files::Exists(path)))
		return;
	RunGuarded("release", [&] {
		if(text.empty())
			Files::Remove(path);
		else
			Files::WriteLasting(path, Manifest::Packaged()->Md5() + "\n" + text);
	});
}
}
