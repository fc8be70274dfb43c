// What a release of new content does to a game that is installed.
#pragma once

#include "Texts.h"

namespace Rivu {
// Changes a bundle in each of its files, lets installed games start with that, and compares what they are shown with what a
// fresh installation shows: all trees and texts, and what the log tells while they are read. Each start is a process of its own.
class ReleaseTrial {
public:
	// With the content as a program brings it, packed.
	explicit ReleaseTrial(Text packed);
	~ReleaseTrial();

	// After this release, after the next one, after that one is taken back, and after one of which a file is damaged on the
	// host. Empty when each time all was as in a fresh installation of the release that has to hold.
	Text Try(const Text &bundle);

	// A folder with a release, as a host serves it and a program brings it. Each change of a bundle has a number; nothing of it
	// can be read after number 0.
	Text Lay(const Text &name, const std::map<Text, int> &changes);

	std::vector<Text> bundles;

private:
	struct Listed { Text group, name, md5; };

	// What is shown of a bundle, and of all that borrow from it.
	Text Shown(const Text &bundle, const Text &program, const Text &host, const Text &damaged = "");
	static Text Tell(const std::set<Text> &bundles);

	Text packed, folder;
	std::vector<Listed> manifest;
	// Of each bundle, which others name it.
	std::map<Text, std::set<Text>> borrowers;
};
}
