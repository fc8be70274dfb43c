// Tries a release of new content with an installed game.
#pragma once

#include "client/downloads/Manifest.h"

namespace Rivu {
// Changes all files of a bundle, starts installed games with the release, and compares what they show with a fresh installation: all trees
// and texts, and the log. Each start is a process of its own.
class ReleaseTrial {
public:
	// The folder with the packed content that a program brings along.
	explicit ReleaseTrial(Text packed);
	~ReleaseTrial();

	// Tries the bundle after a release, after the next one, after that one is taken back, and after one with a damaged file on the host.
	// Returns an empty text when each start showed the same as a fresh installation of the release that has to hold.
	Text Try(const Text &bundle);

	// Makes a folder with a release, as a host serves it and a program brings it. Each change of a bundle has a number; number 0 makes the
	// bundle unreadable.
	Text MakeRelease(const Text &name, const std::map<Text, int> &changes);

	std::vector<Text> BundleNames() const;

private:
	// What a game starts with.
	struct GameStart {
		// The folder with the content that the program brings along.
		Text program;
		// The folder with the release that the host serves; empty without a host.
		Text host = "";
		// The file that the host damages on its way; empty for none.
		Text damagedFile = "";
	};

	// Notes which bundles borrow from which others.
	void FindBorrowers();
	// Returns all that the game shows of a bundle, and of the bundles that borrow from it.
	Text RunGame(const Text &bundle, const GameStart &start);
	static Text DescribeBundles(const std::set<Text> &bundles);

	Text packed, folder;
	Manifest manifest;
	// For each bundle, the bundles that borrow from it.
	std::map<Text, std::set<Text>> borrowers;
};
}
