#include "Mistakes.h"

#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <regex>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// Without a piece, its parts are missing, too, and without a class its methods.
	void DropFollowing(vector<Mistake> &mistakes)
	{
		struct Consequence {
			regex cause, following;
		};
		static const Consequence CONSEQUENCES[] = {
			{regex("(^|: )no piece "), regex("(^|: )no \\S+ at ")},
			{regex("(^|: )no class "), regex("nothing above has a method ")},
			{regex("arts: no "), regex(" has no picture for ")},
			{regex(", and here is a comma: "), regex("(^|: )no such number: $")},
			{regex(": there is no note "), regex("(^|: )no note: | is to sound like .*, which does not exist$")},
			{regex(": no number: "), regex("^content/config/ct_\\w+ has no row for ")},
			{regex("^there is no track "), regex("^nobody brings ")},
		};
		for(const Consequence &known : CONSEQUENCES) {
			if(ranges::any_of(mistakes, [&](const Mistake &mistake) { return regex_search(mistake.what, known.cause); }))
				erase_if(mistakes, [&](const Mistake &mistake) { return regex_search(mistake.what, known.following); });
		}
	}

	Text Explain(const Text &what)
	{
		static const regex NO_CLASS("(^|: )no class (\\w+)$"), NO_COLON("(^|: )no class (\\w+) .*");
		const Text explained = regex_replace(what, NO_COLON, "$1a colon is missing after $2");
		return regex_replace(explained, NO_CLASS, "$1there is no class $2: it is misspelt, or its source lacks its REFLECT($2, ..)");
	}
}

Mistake Mistake::Parse(const Text &message)
{
	static const regex PLACE("^([^:, ]+)(?:(?: exception:|:|,) line |:)(\\d+): ");
	if(smatch place; regex_search(message, place, PLACE))
		return {place.str(1), stoll(place.str(2)), place.suffix()};
	const size_t colon = min(message.find(": "), message.size());
	return {message.substr(0, message.find_first_of(": ")), 1, message.substr(min(colon + 2, message.size()))};
}

void Mistakes::Remove(const Text &what)
{
	erase_if(all, [&](const Mistake &mistake) { return mistake.what == what; });
}

void Mistakes::Print() const
{
	vector<Mistake> sorted = all;
	DropFollowing(sorted);
	for(Mistake &mistake : sorted)
		mistake.what = Explain(mistake.what);
	// The file that was edited last is probably the one with the mistake, and the others only use it.
	ranges::stable_sort(sorted, greater(), [](const Mistake &mistake) {
		error_code none;
		return fs::last_write_time(Paths::Root() + mistake.file, none);
	});

	while(!sorted.empty()) {
		const Mistake first = sorted.front();
		const size_t places = erase_if(sorted, [&](const Mistake &mistake) { return mistake.what == first.what; });
		const Text more = places > 1 ? " (and in " + to_string(places - 1) + " more places)" : "";
		fprintf(stderr, "%s: %s%s\n", first.Place().c_str(), first.what.c_str(), more.c_str());
	}
}

void Mistakes::Report(const Text &file, const Text &word, const Text &what)
{
	const Text path = Paths::Root() + file;
	const Text text = fs::exists(path) ? Files::ReadBytes(path) : "";
	size_t position = text.find(word);
	if(const Text styles = "content/styles.yaml"; position == Text::npos && file.ends_with(".yaml") && file != styles) {
		// What a template has from a piece or a style is written there.
		if(Texts::Contains(Files::ReadBytes(Paths::Root() + styles), word))
			return Report(styles, word, what);
	}
	if(position == Text::npos)
		position = 0;
	else if(word.starts_with('\n')) {
		// A word that begins a line is looked for with the end of the line before it.
		++position;
	}

	Report(path, text, position, what);
}

void Mistakes::Report(const SourceCode &code, size_t index, const Text &what)
{
	Report(code.file, code.text, code.At(index).position, what);
}

void Mistakes::Report(const fs::path &path, const Text &text, size_t position, const Text &what)
{
	const auto line = 1 + ranges::count(text.begin(), text.begin() + ptrdiff_t(min(position, text.size())), '\n');
	const Mistake mistake{path.string().substr(Paths::Root().size()), line, what};
	// All templates that use a piece have its mistakes.
	if(!ranges::count(all, mistake))
		Add(mistake);
}

bool Mistakes::Expect(bool isGood, const Text &file, const Text &word, const Text &what)
{
	if(!isGood)
		Report(file, word, what);
	return isGood;
}

Json Mistakes::ReadJson(const SourceCode &code)
{
	// Of two members with one name the last counts: a copied line would hide the original.
	vector<set<Text>> open;
	for(size_t i = 0; i < code.tokens.size(); ++i) {
		if(code.IsSign(i, "{"))
			open.emplace_back();
		else if(code.IsSign(i, "}") && !open.empty())
			open.pop_back();
		else if(code.tokens[i].kind == SourceCode::Token::LITERAL && code.IsSign(i + 1, ":") && !open.empty() &&
			!open.back().insert(code.tokens[i].text).second)
			Report(code, i, Quoted(code.tokens[i].text) + " stands there twice");
	}

	try {
		return Json::Parse(code.text);
	}
	catch(const Error &e) {
		Add(Mistake::Parse(code.file.string().substr(Paths::Root().size()) + ": " + e.message));
		return {};
	}
}
}
