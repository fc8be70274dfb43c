/*
 * Turns the text of a script into code objects and registers its functions and buttons on the way.
 * The source is first cut into numbered lines, one for each statement or brace; Split groups them
 * into items, MergeParagraphIf joins the branches of an if, and Build makes the code of an item or
 * registers it at the script. What stands in braces goes through Parse again. Run executes the
 * result, while FindMistakes only parses and collects notes. script.line is moved along during
 * parsing, as mistakes and errors take their line from it.
 */
#include "Parser.h"

#include "engine/core/DepthGuard.h"
#include "engine/core/Log.h"
#include "engine/core/Texts.h"

using namespace std;

namespace Engine::CS {
namespace {
	constexpr const char *BLANKS = " \t\r";

	// Splits the source into statements and braces.
	class LineSplitter {
	public:
		LineSplitter(Script &script, const Text &source) : script(script), source(source) {}

		Parser::Lines Split()
		{
			bool isComment = false;
			for(size_t i = 0; i < source.size(); ++i) {
				const char c = source[i];
				if(c == '\n')
					++line;
				// The line break itself still goes to Read, as it ends the statement in front of
				// the comment.
				if(isComment && c != '\n')
					continue;
				isComment = c == '/' && !isQuoted && i + 1 < source.size() && source[i + 1] == '/';
				if(!isComment)
					Read(c);
			}

			EndStatement("");
			if(isQuoted)
				script.AddMistake("expected \" at the end of a text");
			return std::move(lines);
		}

	private:
		void Read(char c)
		{
			if(statement.find_first_not_of(BLANKS) == Text::npos)
				firstLine = line;

			if(isQuoted || c == '"') {
				statement += c;
				// Changes at each quote and stays as it is for other characters; a quote within a
				// text cannot be escaped.
				isQuoted = isQuoted != (c == '"');
			}
			else if(c == '\n')
				EndStatement("");
			else if(c == ';' && !IsFor())
				EndStatement(";");
			else if(c == '{' || c == '}') {
				// The header gets a line of its own right before the brace, where Split looks for
				// it.
				EndStatement("");
				lines.push_back({Text(1, c), line});
			}
			else
				statement += c;
		}

		// Only blanks may stand before "for", no tabs.
		bool IsFor() const
		{
			// Keeps "for(i = 0; i < 3; i = i + 1)" in one piece, as its semicolons do not end the
			// statement.
			size_t from = statement.find_first_not_of(' ');
			return from != Text::npos && statement.compare(from, 3, "for") == 0;
		}

		void EndStatement(const char *sign)
		{
			Text text = Texts::Trim(statement);
			if(!text.empty()) {
				text += sign;
				// A quoted text with line breaks is split into lines.
				for(size_t from = 0, to; from <= text.size(); from = to + 1) {
					to = min(text.find('\n', from), text.size());
					lines.push_back({text.substr(from, to - from), firstLine++});
				}
				script.line = firstLine - 1;

				const size_t word = statement.find_first_not_of(BLANKS);
				if(!IsFor() && (statement.compare(word, 4, "for ") == 0 || statement.compare(word, 4, "for(") == 0))
					script.AddMistake("expected blanks before for, not a tab");
			}
			statement.clear();
		}

		Script &script;
		const Text &source;
		Parser::Lines lines;
		Text statement;
		int line = 1;
		// The first line of the statement.
		int firstLine = 1;
		bool isQuoted = false;
	};

	void Warn(Script &script, const Text &what)
	{
		script.AddMistake(what);
		if(!script.notes)
			Log::Warning(script.file + ":" + to_string(script.line) + ": " + what);
	}
}

void Parser::Run(Script &script, const Text &source)
{
	// The whole source is parsed first, so a statement may call a function that is defined below
	// it. The exits are ignored: a return out here does not stop the next statement.
	script.Run([&] {
		Codes codes = Parse(script, Normal(script, source));
		for(const Obj<Code> &code : codes) {
			Value result;
			code->Execute(script, result);
		}
	});
}

Codes Parser::Parse(Script &script, const Lines &lines)
{
	// Blocks in braces lead back here through Build, so without a limit deep nesting could use up
	// the stack. A depth of 40 still passes, 41 throws.
	constexpr int MAX_DEPTH = 40;
	// Of the block that is being parsed.
	static thread_local int depth = 0;
	const DepthGuard level(depth);
	if(depth > MAX_DEPTH)
		throw RangeError("expected fewer braces within braces");

	Codes codes;
	for(const Item &item : MergeParagraphIf(Split(script, lines))) {
		if(Obj<Code> code = Build(script, item))
			codes.push_back(code);
	}
	return codes;
}

vector<Text> Parser::FindMistakes(const Text &file, const Text &source, const function<bool(const Text &)> &hasButton)
{
	Script script(file);
	Script::Notes notes;
	script.notes = &notes;
	script.onButton = [&](const Text &path, const Text &) {
		if(!hasButton(path))
			script.AddMistake("expected a button at " + path);
	};

	try {
		// Nothing is executed here. Run turns an exception into a ScriptError, and script.line
		// still tells where parsing has stopped.
		script.Run([&] { Parse(script, Normal(script, source)); });
	}
	catch(const ScriptError &e) {
		script.AddMistake(e.reason);
	}

	for(const auto &[line, name] : notes.calls) {
		if(!script.FindFunction(name))
			notes.mistakes.push_back({line, "expected a function that is there, got " + name});
	}
	// Missing functions were added last. The stable order keeps the mistakes of one line as they
	// were found.
	ranges::stable_sort(notes.mistakes, {}, &Script::Note::line);

	vector<Text> lines;
	for(const auto &[line, what] : notes.mistakes)
		lines.push_back(file + ":" + to_string(line) + ": " + what);
	return lines;
}

Parser::Lines Parser::Normal(Script &script, const Text &source) { return LineSplitter(script, source).Split(); }

vector<Parser::Item> Parser::Split(Script &script, const Lines &lines)
{
	vector<Item> items;
	// Lines from here on belong to no item yet.
	size_t next = 0;
	// The header of the open block.
	size_t begin = 0;
	int depth = 0;

	auto statements = [&](size_t to) {
		for(; next < to; ++next)
			items.push_back({{lines[next]}, false});
	};

	for(size_t i = 0; i < lines.size(); ++i) {
		if(lines[i].text == "{") {
			if(depth == 0) {
				begin = i ? i - 1 : 0;
				statements(begin);
			}
			++depth;
		}
		else if(lines[i].text == "}" && depth > 0) {
			--depth;
			if(depth == 0) {
				items.push_back({Lines(lines.begin() + ptrdiff_t(begin), lines.begin() + ptrdiff_t(i) + 1), true});
				next = i + 1;
			}
		}
	}

	if(depth) {
		script.line = lines[begin].number;
		script.AddMistake("expected } at the end of " + lines[begin].text);
	}
	statements(lines.size());
	return items;
}

// Joins consecutive items that begin with "if" or "else": only the first one whose condition holds is executed.
vector<Parser::Item> Parser::MergeParagraphIf(vector<Item> items)
{
	vector<Item> merged;
	bool isOpen = false;

	for(Item &item : items) {
		const bool isPart = item.Begins("if") || item.Begins("else");
		// When "if(a) { ... } else" is followed by "if(b) { ... }" in the next line, the chain
		// ends with "else". The header becomes "elseif(b)", in which the condition is still found.
		if(isPart && isOpen) {
			Item &chain = merged.back();
			// A branch without braces goes on in the same line.
			if(size_t i = 0; !chain.isBlock || chain.lines.back().text != "}") {
				// A finished statement such as "if(a) x = 1;" is not joined with the header behind
				// it, so CodeParagraphIf can name it as lacking its brace.
				if(!chain.lines.back().text.ends_with(';') || !item.isBlock)
					chain.lines.back().text += item.lines[i++].text;
				chain.lines.insert(chain.lines.end(), item.lines.begin() + ptrdiff_t(i), item.lines.end());
			}
			else
				chain.lines.insert(chain.lines.end(), item.lines.begin(), item.lines.end());
			chain.isBlock |= item.isBlock;
		}
		else
			merged.push_back(std::move(item));
		isOpen = isPart;
	}
	return merged;
}

Obj<Code> Parser::Build(Script &script, const Item &item)
{
	script.line = item.lines[0].number;
	return item.isBlock ? BuildParagraph(script, item) : BuildStatement(script, item.lines[0]);
}

void Parser::RigisterFunctoin(Script &script, const Text &header, const Item &item)
{
	const size_t open = header.find('(');
	const size_t close = header.rfind(')');
	const Text name = open == Text::npos ? "" : Evaluator::WordBefore(header, open);
	if(name.empty() || close == Text::npos || close < open)
		return Warn(script, "expected the name of a function and its parameters, got " + header);
	const Text parameters = header.substr(open + 1, close - open - 1);
	script.AddFunction(name, MakeFunction(script, parameters, item));
}

void Parser::RigisterButton(Script &script, const Text &header, const Item *body)
{
	constexpr string_view EVENT = ".onClick";
	const size_t dot = header.find(EVENT);
	size_t from = dot;
	while(from > 0 && (Evaluator::IsWordLetter(header[from - 1]) || header[from - 1] == '/'))
		--from;
	if(from == dot)
		return Warn(script, "expected path/to/button.onClick = Function, got " + header);

	const size_t behind = min(header.find_first_not_of(" \t=", dot + EVENT.size()), header.size());
	Text name = Evaluator::WordAt(header, behind);
	// Without a function's name, what stands in the braces is known by its header.
	if(name.empty())
		name = header;
	if(body)
		script.AddFunction(name, MakeFunction(script, "", *body));
	else
		script.AddCall(name);
	// Comes last, as onButton is called at once: a function made from the braces can be found by
	// then.
	script.AddButton(header.substr(from, dot - from), name);
}

Obj<Function> Parser::MakeFunction(Script &script, const Text &parameters, const Item &item)
{
	Obj<Function> function = New<Function>();
	// Empty parentheses would otherwise give one parameter without a name.
	if(!Texts::Trim(parameters).empty()) {
		for(size_t from = 0, to; from <= parameters.size(); from = to + 1) {
			to = min(parameters.find(',', from), parameters.size());
			Text parameter = Texts::Trim(parameters.substr(from, to - from));
			// A type before a parameter's name is ignored.
			if(!ranges::all_of(parameter, [](char c) { return c == ' ' || Evaluator::IsWordLetter(c); }))
				Warn(script, "expected the name of a parameter, got " + parameter);
			// "int count" gives "count". Without a blank, npos + 1 is 0, and the whole text is the
			// name.
			function->parameters.push_back(script.NameOf(parameter.substr(parameter.find(' ') + 1)));
		}
	}
	function->codes = Parse(script, item.Body());
	return function;
}
}
