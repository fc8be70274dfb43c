#pragma once

#include "engine/core/Texts.h"

#include <regex>

namespace Rivu {
// Calls `check` for each match.
template <class F> void EachMatch(const Text &text, const std::regex &pattern, F check)
{
	for(std::sregex_iterator match(text.begin(), text.end(), pattern), end; match != end; ++match)
		check(*match);
}

// Adds all words of the text: letters, digits and underscores.
void AddWords(const Text &text, std::set<Text> &words);

// Whether two names differ by one letter, or by two that have changed places. A digit does not count, since parts are numbered, too.
bool IsNearly(std::string_view a, std::string_view b);

// Of the places that the game fills in, the first one that lies below another and is not there: {0} of "{1} of {2} spins".
Text FindMissingPlace(const Text &text);

Text ToUtf8(char32_t letter);

// The first letter that no typeface has, such as an emoji; empty when all can be drawn.
Text FindUndrawnLetter(const Text &text);
}
