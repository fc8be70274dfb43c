#pragma once

#include "Mistakes.h"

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

// Whether it is one of the signs by which tables say "nothing".
inline bool IsNone(const Text &word) { return word.empty() || word == "0" || word == "-1" || word == "null"; }
}

// The project's files by their names from its root, as checkers read them.
namespace Rivu::ProjectFiles {
// Empty when there is no such file.
Text Read(const Text &file);
// None when the file cannot be read, which Mistakes::ReadJson reports.
Json ReadJson(const Text &file);
// Whether there is such a template: "fish/1106"
bool HasTemplate(const Text &name);

// The languages of ct_language_key, by their columns.
enum Language { SIMPLIFIED, TRADITIONAL, ENGLISH };
// Empty when there is no such text.
Text TextOf(const Text &key, Language language);

// Nothing when the value is of another kind.
inline Json::Sequence<Json> Items(const Json &list) { return list.IsArray() ? list.Items() : Json::Sequence<Json>(); }

inline Json::Sequence<Json::Member> Members(const Json &object)
{
	return object.IsObject() ? object.Members() : Json::Sequence<Json::Member>();
}

// Calls `check` for each place of the pattern, with its line. A source without any has taken another form, which the pattern has to follow.
template <class F> void EachPlace(Mistakes &mistakes, const Text &file, const std::regex &pattern, F check)
{
	const Text text = Read(file);
	std::sregex_iterator place(text.begin(), text.end(), pattern), end;
	mistakes.Expect(place != end, file, "", "a checker in tools finds nothing here any more that it could check");
	for(; place != end; ++place)
		check(*place, 1 + std::ranges::count(text.begin(), text.begin() + place->position(), '\n'));
}
}
