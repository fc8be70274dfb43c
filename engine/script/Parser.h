// Brings the text of a template script into a form that runs. The language is told in docs/scripts.md.
#pragma once

#include "Evaluator.h"

namespace Engine::CS {
// Stateless: what functions and buttons a text names is told to its script while it is read.
class Parser {
public:
	struct Line { Text text; int number; };
	using Lines = std::vector<Line>;
	// One statement, or a header with all that stands in braces behind it.
	struct Item {
		Lines lines;
		bool isBlock;
		bool Begins(const char *word) const { return lines[0].text.starts_with(word); }
	};

	// Reads all, then runs what stands outside of functions.
	static void Run(Script &script, const Text &source);
	static Codes Parse(Script &script, const Lines &lines);
	// All that will not do what it says, with its file and line. `hasButton` tells whether there is one at a path.
	static std::vector<Text> FindMistakes(const Text &file, const Text &source, const std::function<bool(const Text &)> &hasButton);

	// One piece a line, braces by themselves, no comments.
	static Lines Normal(Script &script, const Text &source);
	static std::vector<Item> Split(Script &script, const Lines &lines);

private:
	static std::vector<Item> MergeParagraphIf(std::vector<Item> items);
	static Obj<Code> Build(Script &script, const Item &item);
	static Obj<Code> BuildStatement(Script &script, const Line &line);
	static Obj<Code> BuildParagraph(Script &script, const Item &item);
	static void RigisterFunctoin(Script &script, const Text &header, const Item &item);
	static void RigisterButton(Script &script, const Text &header, const Item *body);
	static Obj<Function> MakeFunction(Script &script, const Text &parameters, const Item &item);

	friend class CodeParagraphIf;
	friend class CodeParagraphFor;
	friend class CodeParagraphWhile;
};
}
