#pragma once

#include "AttackTester.h"
#include "engine/assets/BundleFiles.h"

namespace Rivu {
// Lets a content host release whatever it likes, and the game show all of it.
class HostileRelease {
public:
	explicit HostileRelease(AttackTester &tester) : tester(tester) {}

	// The place to which a bundle has to be written before its trial.
	Text PathOf(const Text &bundle) const { return tester.home + "/apps/damaged/" + bundle; }
	// Releases the bundle, shows all that is in it, and takes it back. Returns what the game has told in its log.
	Text Try(const Text &bundle);
	// Tries a bundle that holds this one file.
	Text TryFile(const Text &name, const Text &bytes);

private:
	Text TryBundle(const Text &bundle, const Text &step);
	static void Publish(std::map<Text, Text> files, const Text &bundle);
	void ShowAll(const Text &name);
	void ShowFilm(const Text &film);
	void Leave(Ref<Node> scene);

	AttackTester &tester;
};
}
