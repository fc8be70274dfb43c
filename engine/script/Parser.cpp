#include "Parser.h"

#include "engine/core/DepthGuard.h"
#include "engine/core/Log.h"
#include "engine/core/Texts.h"

using namespace std;

namespace Engine::CS {
namespace {
	constexpr const char *BLANKS = " \t\r";
	constexpr size_t RETURN_LENGTH = 6;

	bool IsBranch(const Text &text) { return text.starts_with("if") || text.starts_with("else"); }

	// The text between the first "(" and the last ")".
	optional<Text> InParentheses(const Text &head)
	{
		const size_t open = head.find('(');
		const size_t close = head.rfind(')');
		if(open == Text::npos || close == Text::npos || close < open)
			return nullopt;
		return head.substr(open + 1, close - open - 1);
	}

	Parser::Lines Body(const Parser::Item &item)
	{
		return item.lines.size() < 3 ? Parser::Lines() : Parser::Lines(item.lines.begin() + 2, item.lines.end() - 1);
	}

	bool IsTrue(Script &script, const Obj<Expression> &condition, int line)
	{
		script.line = line;
		script.Count();
		Value value = condition->Eval(script);
		if(value.GetType() != Value::Boolean)
			throw CastError("expected true or false as a condition, got " + (value.IsNothing() ? "nothing" : value.ToText()));
		return value.ToBool();
	}

	// Stops at the first break or return, and passes it on to the enclosing block.
	Code::Exit ExecuteAll(const Codes &codes, Script &script, Value &result)
	{
		for(const Obj<Code> &code : codes) {
			if(Code::Exit exit = code->Execute(script, result))
				return exit;
		}
		return Code::None;
	}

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
				isQuoted = isQuoted != (c == '"');
			}
			else if(c == '\n')
				EndStatement("");
			else if(c == ';' && !IsFor())
				EndStatement(";");
			else if(c == '{' || c == '}') {
				EndStatement("");
				lines.push_back({Text(1, c), line});
			}
			else
				statement += c;
		}

		// Only blanks may stand before "for", no tabs.
		bool IsFor() const
		{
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

class CodeStatement : public Code {
public:
	CodeStatement(Script &script, const Text &text, int line);

	Exit Execute(Script &script, Value &result) const override
	{
		script.line = line;
		script.Count();
		if(exit == Break)
			return exit;
		Value value = rightValue->Eval(script);
		if(exit == Return)
			result = std::move(value);
		else if(leftValue)
			script.SetObject(*leftValue, std::move(value));
		return exit;
	}

private:
	// These return the mistake in the whole statement, or "".
	Text ReadReturn(Script &script, const Text &text, size_t word, size_t end);
	// Reads an assignment; returns nothing when the statement assigns no variable.
	optional<Text> ReadAssignment(Script &script, const Text &text);
	static Text FindMistakeInCall(const Text &text);

	Exit exit = None;
	// The variable that the statement assigns, if any.
	Obj<Name> leftValue;
	Obj<Expression> rightValue;
};

// Searches for "break" and "return" as plain text: "returnCode = 1;" returns, too.
CodeStatement::CodeStatement(Script &script, const Text &text, int line) : Code(line)
{
	if(text.starts_with("break")) {
		exit = Break;
		return;
	}

	const size_t noteCount = script.notes ? script.notes->mistakes.size() : 0;
	const size_t last = text.rfind(';'), word = text.find("return");
	Text mistake;

	if(word != Text::npos && last != Text::npos && last >= word + RETURN_LENGTH)
		mistake = ReadReturn(script, text, word, last);
	else if(optional<Text> inAssignment = ReadAssignment(script, text))
		mistake = *inAssignment;
	else {
		rightValue = Evaluator::Compile(script, text);
		if(script.notes)
			mistake = FindMistakeInCall(text);
	}

	if(mistake.empty() || !script.notes)
		return;
	// A mistake in the whole statement replaces those in its parts.
	script.notes->mistakes.resize(noteCount);
	script.AddMistake(IsBranch(text) ? "expected { behind " + text : mistake);
}

Text CodeStatement::ReadReturn(Script &script, const Text &text, size_t word, size_t end)
{
	exit = Return;
	const size_t from = text.find_first_not_of(BLANKS, word + RETURN_LENGTH);
	rightValue = Evaluator::Compile(script, from < end ? Texts::Trim(text.substr(from, end - from)) : "");
	const bool isWord = !word && !Evaluator::IsWordLetter(text[RETURN_LENGTH]);
	return isWord ? "" : "expected return at the beginning, got " + text;
}

// A word, "=", and a value in which there is no other "=".
optional<Text> CodeStatement::ReadAssignment(Script &script, const Text &text)
{
	for(size_t sign = text.find('='); sign != Text::npos; sign = text.find('=', sign + 1)) {
		const size_t word = text.find_last_not_of(" \t", sign - 1);
		if(sign == 0 || word == Text::npos || !Evaluator::IsWordLetter(text[word]))
			continue;
		const size_t next = min(text.find('=', sign + 1), text.size());
		const size_t end = text.rfind(';', next - 1);
		if(end == Text::npos || end < sign + 2)
			continue;

		size_t begin = word;
		while(begin > 0 && Evaluator::IsWordLetter(text[begin - 1]))
			--begin;
		const Text name = text.substr(begin, word + 1 - begin);

		leftValue = script.NameOf(name);
		rightValue = Evaluator::Compile(script, Texts::Trim(text.substr(sign + 1, end - sign - 1)));
		const bool isOnlyOne = text.find('=') == sign && next == text.size();
		return IsBranch(text) || !isOnlyOne ? "expected a value without = behind " + name : "";
	}
	return nullopt;
}

Text CodeStatement::FindMistakeInCall(const Text &text)
{
	if(text == ";" || (!IsBranch(text) && Evaluator::SplitCall(text)))
		return "";
	if(text.find('=') == Text::npos)
		return "expected a call, got " + text;
	return text.ends_with(';') ? "expected a value without =, got " + text : "expected ; behind " + text;
}

class CodeParagraphIf : public Code {
public:
	CodeParagraphIf(Script &script, const Parser::Item &item) : Code(item.lines[0].number)
	{
		for(const Parser::Item &part : Parser::Split(script, item.lines)) {
			script.line = part.lines[0].number;
			if(!part.isBlock)
				throw ParseError("expected { behind " + part.lines[0].text);
			const Text condition = InParentheses(part.lines[0].text).value_or("true");
			branches.push_back({script.line, Evaluator::Compile(script, condition), Body(part)});
			if(script.notes)
				Parser::Parse(script, branches.back().source);
		}
	}

	Exit Execute(Script &script, Value &result) const override
	{
		for(const Branch &branch : branches) {
			if(IsTrue(script, branch.condition, branch.line)) {
				if(branch.codes)
					return ExecuteAll(*branch.codes, script, result);

				const int definitionCount = script.DefinitionCount();
				Codes codes = Parser::Parse(script, branch.source);
				// Functions and buttons have to be defined each time.
				if(script.DefinitionCount() == definitionCount)
					branch.codes = codes;
				return ExecuteAll(codes, script, result);
			}
		}
		return None;
	}

private:
	struct Branch {
		int line;
		Obj<Expression> condition;
		Parser::Lines source;
		// A cache: the branch is parsed when it is first executed.
		mutable optional<Codes> codes = {};
	};
	vector<Branch> branches;
};

class CodeParagraphFor : public Code {
public:
	CodeParagraphFor(Script &script, const Parser::Item &item) : Code(item.lines[0].number)
	{
		Text head = InParentheses(item.lines[0].text).value_or("");
		size_t first = head.find(';');
		size_t second = first == Text::npos ? first : head.find(';', first + 1);
		if(second == Text::npos)
			throw ParseError("expected for (start; condition; step), got " + item.lines[0].text);
		auto statement = [&](const Text &text) { return Parser::BuildStatement(script, {Texts::Trim(text) + ";", line}); };
		define = statement(head.substr(0, first));
		condition = Evaluator::Compile(script, Texts::Trim(head.substr(first + 1, second - first - 1)));
		after = statement(head.substr(second + 1, head.find(';', second + 1) - second - 1));
		codes = Parser::Parse(script, Body(item));
	}

	Exit Execute(Script &script, Value &result) const override
	{
		Value unused;
		if(define)
			define->Execute(script, unused);
		while(IsTrue(script, condition, line)) {
			if(Exit exit = ExecuteAll(codes, script, result))
				return exit;
			if(after)
				after->Execute(script, unused);
		}
		return None;
	}

private:
	Obj<Code> define, after;
	Obj<Expression> condition;
	Codes codes;
};

class CodeParagraphWhile : public Code {
public:
	CodeParagraphWhile(Script &script, const Parser::Item &item)
		: Code(item.lines[0].number), condition(Evaluator::Compile(script, InParentheses(item.lines[0].text).value_or(""))),
		  codes(Parser::Parse(script, Body(item)))
	{}

	Exit Execute(Script &script, Value &result) const override
	{
		while(IsTrue(script, condition, line)) {
			if(Exit exit = ExecuteAll(codes, script, result))
				return exit;
		}
		return None;
	}

private:
	Obj<Expression> condition;
	Codes codes;
};

void Parser::Run(Script &script, const Text &source)
{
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
		script.Run([&] { Parse(script, Normal(script, source)); });
	}
	catch(const exception &e) {
		const Text what = e.what();
		script.AddMistake(what.substr((file + ":" + to_string(script.line) + ": ").size()));
	}

	for(const auto &[line, name] : notes.calls) {
		if(!script.FindFunction(name))
			notes.mistakes.push_back({line, "expected a function that is there, got " + name});
	}
	ranges::stable_sort(notes.mistakes, {}, &Script::Notes::Line::number);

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
		if(isPart && isOpen) {
			Item &chain = merged.back();
			// A branch without braces goes on in the same line.
			if(size_t i = 0; !chain.isBlock || chain.lines.back().text != "}") {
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

Obj<Code> Parser::BuildStatement(Script &script, const Line &line)
{
	if(line.text.find(".onClick = ") == Text::npos)
		return New<CodeStatement>(script, line.text, line.number);
	RigisterButton(script, line.text, nullptr);
	return nullptr;
}

Obj<Code> Parser::BuildParagraph(Script &script, const Item &item)
{
	const Text &head = item.lines[0].text;
	if(item.Begins("if"))
		return New<CodeParagraphIf>(script, item);
	if(item.Begins("for"))
		return New<CodeParagraphFor>(script, item);
	if(item.Begins("while"))
		return New<CodeParagraphWhile>(script, item);

	if(head.find(".onClick") != Text::npos)
		RigisterButton(script, head, &item);
	else
		RigisterFunctoin(script, head, item);
	return nullptr;
}

void Parser::RigisterFunctoin(Script &script, const Text &header, const Item &item)
{
	const size_t open = header.find('(');
	const size_t close = header.rfind(')');
	const size_t word = open == Text::npos || open == 0 ? Text::npos : header.find_last_not_of(" \t", open - 1);
	if(word == Text::npos || close == Text::npos || close < open || !Evaluator::IsWordLetter(header[word]))
		return Warn(script, "expected the name of a function and its parameters, got " + header);
	size_t begin = word;
	while(begin > 0 && Evaluator::IsWordLetter(header[begin - 1]))
		--begin;
	const Text name = header.substr(begin, word + 1 - begin);
	const Text parameters = header.substr(open + 1, close - open - 1);
	script.AddFunction(name, MakeFunction(script, parameters, item));
}

void Parser::RigisterButton(Script &script, const Text &header, const Item *body)
{
	const size_t dot = header.find(".onClick");
	size_t from = dot;
	while(from > 0 && (Evaluator::IsWordLetter(header[from - 1]) || header[from - 1] == '/'))
		--from;

	const size_t word = header.find_first_not_of(" \t=", dot + 8);
	size_t end = word;
	if(from == dot)
		return Warn(script, "expected path/to/button.onClick = Function, got " + header);
	while(end < header.size() && Evaluator::IsWordLetter(header[end]))
		++end;

	const Text name = word < end && end != Text::npos ? header.substr(word, end - word) : header;
	if(body)
		script.AddFunction(name, MakeFunction(script, "", *body));
	else
		script.AddCall(name);
	script.AddButton(header.substr(from, dot - from), name);
}

Obj<Function> Parser::MakeFunction(Script &script, const Text &parameters, const Item &item)
{
	Obj<Function> function = New<Function>();
	if(!Texts::Trim(parameters).empty()) {
		for(size_t from = 0, to; from <= parameters.size(); from = to + 1) {
			to = min(parameters.find(',', from), parameters.size());
			Text parameter = Texts::Trim(parameters.substr(from, to - from));
			// A type before a parameter's name is ignored.
			if(!ranges::all_of(parameter, [](char c) { return c == ' ' || Evaluator::IsWordLetter(c); }))
				Warn(script, "expected the name of a parameter, got " + parameter);
			function->parameters.push_back(script.NameOf(parameter.substr(parameter.find(' ') + 1)));
		}
	}
	function->codes = Parse(script, Body(item));
	return function;
}
}
