#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Servers send some texts, such as tasks and mails, as Chinese sentences in all languages. The key of each is the sentence
// with {0}, {1} .. for its variable parts.
class SentencePatterns {
public:
	// The kinds of words that may replace {0}, {1} ..
	enum Parts { TEXTS, NUMBERS };
	// The first key that matches counts; the sentence may go on after it.
	SentencePatterns(std::initializer_list<const char *> keys, Parts parts);
	~SentencePatterns();
	// The sentence in the player's language. A sentence without a match is looked up as it is.
	Text Translate(const Text &sentence) const;

private:
	struct Pattern;
	std::vector<Pattern> patterns;
	Parts parts;
};
}
