#pragma once

#include "Texts.h"

namespace Rivu {
using namespace Engine;

// Servers tell some things in Chinese sentences, whatever the player reads: tasks, mails. Each is known by its key, which is
// that sentence with {0}, {1} .. for what changes in it.
class SentencePatterns {
public:
	// Of several that fit the first counts. With `hasNumbers` only numbers take those places.
	SentencePatterns(std::initializer_list<const char *> keys, bool hasNumbers);
	~SentencePatterns();
	// In the player's language; what fits none is looked up as it stands.
	Text Translate(const Text &told) const;

private:
	struct Known;
	std::vector<Known> known;
	bool hasNumbers;
};
}
