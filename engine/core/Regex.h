#pragma once

#include "Texts.h"

namespace Engine {
// A regular expression over characters. Like all places in texts, those of a match count units of UTF-16.
class Regex {
public:
	struct Match {
		explicit operator bool() const { return from >= 0; }
		int from = -1, length = 0;
		// The whole, then what stood in each pair of brackets; empty where a pair had no part in it.
		List<Text> groups;
	};

	// Throws where the pattern is none.
	explicit Regex(const Text &pattern);
	// The first place anywhere in the text. One that takes for ever is given up, as if there were none.
	Match First(const Text &text) const;

private:
	std::shared_ptr<void> code;
};
}
