// Parses template scripts. The language is described in docs/scripts.md.
#pragma once

#include "Evaluator.h"

namespace Engine::CS {
// Stateless: functions and buttons are registered at the script during parsing. Statements.cpp has what it makes:
// statements, branches and loops.
class Parser {
public:
	struct Line {
		Text text;
		int number;
	};
	using Lines = std::vector<Line>;

	// One statement, or a header with all that stands in braces behind it.
	struct Item {
		Lines lines;
		bool isBlock;
		// Compares letters, not words: "ifWon = 1;" begins with "if", too.
		bool Begins(const char *word) const { return lines[0].text.starts_with(word); }
		// What stands in the braces.
		Lines Body() const { return lines.size() < 3 ? Lines() : Lines(lines.begin() + 2, lines.end() - 1); }
	};

	// Parses the source, then executes all statements outside of functions.
	static void Run(Script &script, const Text &source);
	static Codes Parse(Script &script, const Lines &lines);
	// Lists the mistakes in a script, with file and line. `hasButton` tells whether there is a button at a path.
	static std::vector<Text> FindMistakes(const Text &file, const Text &source, const std::function<bool(const Text &)> &hasButton);

	// One statement or brace for each line, without comments.
	static Lines Normal(Script &script, const Text &source);
	static std::vector<Item> Split(Script &script, const Lines &lines);

private:
	static std::vector<Item> MergeParagraphIf(std::vector<Item> items);
	static Obj<Code> Build(Script &script, const Item &item);
	static Obj<Code> BuildStatement(Script &script, const Line &line);
	static Obj<Code> BuildParagraph(Script &script, const Item &item);
	// Adds the function with this header, such as "open(page)". (sic)
	static void RigisterFunctoin(Script &script, const Text &header, const Item &item);
	// Binds the button that this header names, such as "btnNext.onClick".
	static void RigisterButton(Script &script, const Text &header, const Item *body);
	static Obj<Function> MakeFunction(Script &script, const Text &parameters, const Item &item);

	friend class CodeParagraphFor;
};
}
