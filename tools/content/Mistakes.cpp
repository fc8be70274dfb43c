#include "Mistakes.h"

#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <regex>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
Text AtLine(const Text &mistake)
{
	static const regex LINE("(?: exception:|:|,) line (\\d+): ");
	return regex_replace(mistake, LINE, ":$1: ", regex_constants::format_first_only);
}

void Mistakes::RemoveEndingWith(const Text &end)
{
	erase_if(all, [&](const Text &mistake) { return mistake.ends_with(end); });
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
	const Text mistake = path.string().substr(Paths::Root().size()) + ":" + to_string(line) + ": " + what;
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
		Add(AtLine(code.file.string().substr(Paths::Root().size()) + ": " + e.message));
		return {};
	}
}
}
