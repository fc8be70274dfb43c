#pragma once

#include "engine/core/Texts.h"

#include <regex>

namespace Rivu {
// Calls `check` for each file below the folder with one of these endings: ".cpp"
template <class F> void EachFile(const std::filesystem::path &folder, std::initializer_list<const char *> kinds, F check)
{
	for(const auto &entry : std::filesystem::recursive_directory_iterator(folder)) {
		if(std::ranges::find(kinds, entry.path().extension()) != kinds.end())
			check(entry.path());
	}
}

// Reads the first two cells of each row.
template <class F> void EachRow(const Text &file, F read)
{
	std::ifstream in(file);
	for(Text line; std::getline(in, line);) {
		size_t end = line.find('\t');
		read(line.substr(0, end), end == Text::npos ? "" : line.substr(end + 1, line.find('\t', end + 1) - end - 1));
	}
}

template <class F> void EachMatch(const Text &text, const std::regex &pattern, F check)
{
	for(std::sregex_iterator match(text.begin(), text.end(), pattern), end; match != end; ++match)
		check(*match);
}

// Adds all words of the text: letters, digits and underscores.
void AddWords(const Text &text, std::set<Text> &words);

// Whether two names differ by one letter, or by two that have changed places. A digit does not count, since parts are numbered, too.
bool IsNearly(std::string_view a, std::string_view b);

// The first letter that no typeface has, such as an emoji; empty when all can be drawn.
Text FindUndrawnLetter(const Text &text);
}
