#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Bundles that are fetched together: a line of content/groups.
struct BundleGroup {
	Text name;
	ptrdiff_t line = 0;
	// Of the bundles' names: "ui_*"
	std::vector<Text> patterns;

	bool Has(const Text &bundle) const;
	static bool Matches(const Text &bundle, const Text &pattern);
	static std::vector<BundleGroup> ReadAll();
};

// Packs the bundles for the content host, with the manifests by which the game fetches them. Only changed bundles are packed again.
void PackContent(const Text &target, const std::set<Text> &bundles, const std::vector<BundleGroup> &groups);
}
