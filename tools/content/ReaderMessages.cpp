#include "ReaderMessages.h"

#include "engine/assets/Styles.h"
#include "engine/core/Log.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <regex>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// Whether that line of the file has the word.
	bool HasWord(const Text &file, int64_t line, const Text &word)
	{
		ifstream lines(Paths::Root() + file);
		Text text;
		for(; line > 0 && getline(lines, text); --line) {}
		return lines && Texts::Contains(text, word);
	}

	// A mistake in a piece is told with the piece's line, but with the file that uses it. Finds the piece's own: another template, or
	// styles.yaml.
	Mistake InPiece(Mistake mistake)
	{
		const Text styles = "content/styles.yaml";
		// Messages end with the word that is wrong, or tell of it: "txt is no colour".
		static const regex WRONG_WORD(R"((?:.* )?(\S+) is no \w+|(?:.* )?(\S+))");
		smatch named;
		if(!regex_match(mistake.what, named, WRONG_WORD))
			return mistake;
		const Text word = named[1].matched ? named[1] : named[2];
		if(word == mistake.what || HasWord(mistake.file, mistake.line, word))
			return mistake;

		const fs::path folder = fs::path(mistake.file).parent_path();
		for(const auto &entry : fs::directory_iterator(Paths::Root() + folder.string())) {
			const Text file = folder / entry.path().filename();
			if(file.ends_with(".yaml") && HasWord(file, mistake.line, word)) {
				mistake.file = file;
				return mistake;
			}
		}
		const auto lineCount = 1 + ranges::count(Files::ReadBytes(Paths::Root() + mistake.file), '\n');
		if(HasWord(styles, mistake.line, word) || mistake.line > lineCount)
			mistake.file = styles;
		return mistake;
	}

	// A mistake in a clip is told with the line at which the clip begins. Finds that of its word: "rise: no time: 0.1s" is further down.
	Mistake InClip(Mistake mistake)
	{
		static const regex IN_CLIP(R"(\w+: no (?:clip can move|time:|such number:) (\S+))");
		smatch word;
		if(!regex_match(mistake.what, word, IN_CLIP))
			return mistake;
		istringstream lines(Files::ReadBytes(Paths::Root() + mistake.file));
		int64_t number = 0;
		for(Text line; getline(lines, line);) {
			if(++number >= mistake.line && Texts::Contains(line, word[1])) {
				mistake.line = number;
				break;
			}
		}
		return mistake;
	}
}

vector<Text> ReaderMessages::Take()
{
	static const regex LEVEL("^(warning: |error: |config exception: )+");
	vector<Text> messages = Log::TakeLines();
	for(Text &message : messages)
		message = regex_replace(message.substr(0, message.find('\n')), LEVEL, "");
	return messages;
}

Mistake ReaderMessages::InTable(const Text &message)
{
	static const regex LINE(R"(\w+(:|,) line \d+: .*)"), ROW(R"((\w+)(?:, row ([^,:]*))?[,:] (.*))"),
		NO_COLUMN(R"((\w+), .*: (no column \w+))");
	const Text folder = "content/config/";
	smatch parts;
	// The first line names the columns.
	if(regex_match(message, parts, NO_COLUMN))
		return {folder + parts.str(1), 1, "there is " + parts.str(2)};
	if(regex_match(message, LINE) || !regex_match(message, parts, ROW))
		return Mistake::Parse(folder + message);

	// The tables of the other languages are links to the same file.
	const Text file = folder + fs::canonical(Paths::Root() + folder + parts.str(1)).filename().string();
	const Text table = "\n" + Files::ReadBytes(Paths::Root() + file);

	// Of two rows with one name the last is the copy. Without tabs, the name is followed by another sign.
	size_t row = parts[2].matched ? table.rfind(RowOf(parts.str(2))) : 0;
	if(row == Text::npos)
		row = min(table.rfind("\n" + parts.str(2)), table.size());
	return {file, 1 + ranges::count(table.substr(0, row), '\n'), parts.str(3)};
}

Mistake ReaderMessages::InTemplate(const Text &message)
{
	static const Text NO_PICTURE = "no sprite ";
	if(message.ends_with(" has a method CloseWindow"))
		return {Mistake::Parse(message).file, 1, "its cross would close nothing: a window has a WindowBase: or a class with that base"};
	Mistake mistake = InClip(InPiece(Mistake::Parse(message)));
	if(const Text name = mistake.what.starts_with(NO_PICTURE) ? mistake.what.substr(NO_PICTURE.size()) : ""; Styles::Piece(name))
		mistake.what = name + " is a piece, and no picture: use: " + name;
	return mistake;
}
}
