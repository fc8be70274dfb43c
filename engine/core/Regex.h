#pragma once

#include "Texts.h"

namespace Engine {
// A regular expression over characters. Positions count UTF-16 units, as everywhere in texts.
class Regex {
public:
	struct Match {
		int from;
		// The whole match, then each group; empty for a group that took no part.
		SharedList<Text> groups;
	};

	// Throws when the pattern is invalid.
	explicit Regex(const Text &pattern);
	// The first match in the text. A search that takes too long is given up and counts as no match.
	std::optional<Match> First(const Text &text) const;

private:
	std::shared_ptr<void> code;
};
}
