#include "Parser.h"

#include "Texts.h"

using namespace std;

namespace Engine::CS {
namespace {
	constexpr const char *BLANKS = " \t\r";

	// The text between the first "(" and the last ")".
	optional<Text> InParentheses(const Text &head)
	{
		size_t open = head.find('('), close = head.rfind(')');
		return open == Text::npos || close == Text::npos || close < open ? nullopt : optional(head.substr(open + 1, close - open - 1));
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
		return value.ToTruth();
	}

	// Stops at the first break or return, and passes it on to the enclosing block.
	Code::Exit ExecuteAll(const Codes &codes, Script &script, Value &result)
	{
		for(const Obj<Code> &code : codes)
			if(Code::Exit exit = code->Execute(script, result))
				return exit;
		return Code::None;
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
	size_t told = script.notes ? script.notes->mistakes.size() : 0;
	// A mistake in the whole statement replaces those in its parts.
	auto note = [&](const Text &mistake) {
		if(script.notes)
			script.notes->mistakes.resize(told);
		script.Note(mistake);
	};
	bool isBranch = text.starts_with("if") || text.starts_with("else");
	size_t last = text.rfind(';'), found = text.find("return");
	if(found != Text::npos && last != Text::npos && last >= found + 6) {
		exit = Return;
		size_t from = text.find_first_not_of(BLANKS, found + 6);
		rightValue = Evaluator::Compile(script, from < last ? Texts::Trim(text.substr(from, last - from)) : "");
		if(found || Evaluator::IsWordLetter(text[6]))
			note(isBranch ? "expected { behind " + text : "expected return at the beginning, got " + text);
		return;
	}
	// A word, "=", and a value in which there is no other "=".
	for(size_t sign = text.find('='); sign != Text::npos; sign = text.find('=', sign + 1)) {
		size_t word = text.find_last_not_of(" \t", sign - 1);
		if(sign == 0 || word == Text::npos || !Evaluator::IsWordLetter(text[word]))
			continue;
		size_t next = min(text.find('=', sign + 1), text.size()), end = text.rfind(';', next - 1);
		if(end == Text::npos || end < sign + 2)
			continue;
		size_t begin = word;
		while(begin > 0 && Evaluator::IsWordLetter(text[begin - 1]))
			--begin;
		leftValue = script.NameOf(text.substr(begin, word + 1 - begin));
		rightValue = Evaluator::Compile(script, Texts::Trim(text.substr(sign + 1, end - sign - 1)));
		if(isBranch)
			note("expected { behind " + text);
		else if(text.find('=') != sign || next < text.size())
			note("expected a value without = behind " + text.substr(begin, word + 1 - begin));
		return;
	}
	rightValue = Evaluator::Compile(script, text);
	if(!script.notes || text == ";")
		return;
	if(Text name, arguments; isBranch || !Evaluator::IsCall(text, name, arguments))
		note(isBranch                          ? "expected { behind " + text
				: text.find('=') == Text::npos ? "expected a call, got " + text
				: text.ends_with(';')          ? "expected a value without =, got " + text
											   : "expected ; behind " + text);
}

class CodeParagraphIf : public Code {
public:
	CodeParagraphIf(Script &script, const Parser::Item &item) : Code(item.lines[0].number)
	{
		for(const Parser::Item &part : Parser::Split(script, item.lines)) {
			script.line = part.lines[0].number;
			if(!part.isBlock)
				throw ParseError("expected { behind " + part.lines[0].text);
			branches.push_back({script.line, Evaluator::Compile(script, InParentheses(part.lines[0].text).value_or("true")), Body(part)});
			if(script.notes)
				Parser::Parse(script, branches.back().source);
		}
	}

	Exit Execute(Script &script, Value &result) const override
	{
		for(const Branch &branch : branches)
			if(IsTrue(script, branch.condition, branch.line)) {
				if(branch.isParsed)
					return ExecuteAll(branch.codes, script, result);
				int before = script.registered;
				Codes codes = Parser::Parse(script, branch.source);
				// Functions and buttons have to be defined each time.
				if(script.registered == before) {
					branch.codes = codes;
					branch.isParsed = true;
				}
				return ExecuteAll(codes, script, result);
			}
		return None;
	}

private:
	struct Branch {
		int line;
		Obj<Expression> condition;
		// Parsed when the branch is first executed.
		Parser::Lines source;
		mutable Codes codes = {};
		mutable bool isParsed = false;
	};
	vector<Branch> branches;
};

class CodeParagraphFor : public Code {
public:
	CodeParagraphFor(Script &script, const Parser::Item &item) : Code(item.lines[0].number)
	{
		Text head = InParentheses(item.lines[0].text).value_or("");
		size_t first = head.find(';'), second = first == Text::npos ? first : head.find(';', first + 1);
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
		while(IsTrue(script, condition, line))
			if(Exit exit = ExecuteAll(codes, script, result))
				return exit;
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
	struct Level {
		explicit Level(int &depth) : depth(++depth) {}
		~Level() { --depth; }
		int &depth;
	} level(script.depth);
	if(script.depth > MAX_DEPTH)
		throw RangeError("expected fewer braces within braces");
	Codes codes;
	for(const Item &item : MergeParagraphIf(Split(script, lines)))
		if(Obj<Code> code = Build(script, item))
			codes.push_back(code);
	return codes;
}

Parser::Lines Parser::Normal(Script &script, const Text &source)
{
	Lines lines;
	Text piece;
	int line = 1, begin = 1;
	bool inText = false, inComment = false;
	// Only blanks may stand before "for", no tabs.
	auto isFor = [&] {
		size_t from = piece.find_first_not_of(' ');
		return from != Text::npos && piece.compare(from, 3, "for") == 0;
	};
	auto end = [&](const char *sign) {
		if(Text text = Texts::Trim(piece); !text.empty()) {
			text += sign;
			// A quoted text with line breaks is split into lines.
			for(size_t from = 0, to; from <= text.size(); from = to + 1) {
				to = min(text.find('\n', from), text.size());
				lines.push_back({text.substr(from, to - from), begin++});
			}
			script.line = begin - 1;
			if(size_t word = piece.find_first_not_of(BLANKS);
				!isFor() && (piece.compare(word, 4, "for ") == 0 || piece.compare(word, 4, "for(") == 0))
				script.Note("expected blanks before for, not a tab");
		}
		piece.clear();
	};
	for(size_t i = 0; i < source.size(); ++i) {
		char c = source[i];
		if(c == '\n')
			++line;
		if(inComment && c != '\n')
			continue;
		inComment = false;
		if(piece.find_first_not_of(BLANKS) == Text::npos)
			begin = line;
		if(inText || c == '"') {
			piece += c;
			inText = inText != (c == '"');
		}
		else if(c == '/' && i + 1 < source.size() && source[i + 1] == '/')
			inComment = true;
		else if(c == '\n')
			end("");
		else if(c == ';' && !isFor())
			end(";");
		else if(c == '{' || c == '}') {
			end("");
			lines.push_back({Text(1, c), line});
		}
		else
			piece += c;
	}
	end("");
	if(inText)
		script.Note("expected \" at the end of a text");
	return lines;
}

vector<Parser::Item> Parser::Split(Script &script, const Lines &lines)
{
	vector<Item> items;
	// Lines from `next` on belong to no item yet; `begin` is the header of the open block.
	size_t next = 0, begin = 0;
	int depth = 0;
	auto statements = [&](size_t to) {
		for(; next < to; ++next)
			items.push_back({{lines[next]}, false});
	};
	for(size_t i = 0; i < lines.size(); ++i) {
		if(lines[i].text == "{" && depth++ == 0) {
			begin = i ? i - 1 : 0;
			statements(begin);
		}
		if(lines[i].text == "}" && depth > 0 && --depth == 0) {
			items.push_back({Lines(lines.begin() + ptrdiff_t(begin), lines.begin() + ptrdiff_t(i) + 1), true});
			next = i + 1;
		}
	}
	if(depth) {
		script.line = lines[begin].number;
		script.Note("expected } at the end of " + lines[begin].text);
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
		bool isPart = item.Begins("if") || item.Begins("else");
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
	if(line.text.find(".onClick = ") != Text::npos)
		return RigisterButton(script, line.text, nullptr), nullptr;
	return New<CodeStatement>(script, line.text, line.number);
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

namespace {
	void Warn(Script &script, const Text &what)
	{
		script.Note(what);
		if(!script.notes)
			Log::Warning(script.file + ":" + to_string(script.line) + ": " + what);
	}
}

void Parser::RigisterFunctoin(Script &script, const Text &header, const Item &item)
{
	size_t open = header.find('('), close = header.rfind(')');
	size_t word = open == Text::npos || open == 0 ? Text::npos : header.find_last_not_of(" \t", open - 1);
	if(word == Text::npos || close == Text::npos || close < open || !Evaluator::IsWordLetter(header[word]))
		return Warn(script, "expected the name of a function and its parameters, got " + header);
	size_t begin = word;
	while(begin > 0 && Evaluator::IsWordLetter(header[begin - 1]))
		--begin;
	script.AddFunction(header.substr(begin, word + 1 - begin), MakeFunction(script, header.substr(open + 1, close - open - 1), item));
}

// A type before a parameter's name is ignored.
Obj<Function> Parser::MakeFunction(Script &script, const Text &parameters, const Item &item)
{
	Obj<Function> function = New<Function>();
	if(!Texts::Trim(parameters).empty())
		for(size_t from = 0, to; from <= parameters.size(); from = to + 1) {
			to = min(parameters.find(',', from), parameters.size());
			Text parameter = Texts::Trim(parameters.substr(from, to - from));
			function->parameters.push_back(script.NameOf(parameter.substr(parameter.find(' ') + 1)));
		}
	function->codes = Parse(script, Body(item));
	return function;
}

void Parser::RigisterButton(Script &script, const Text &header, const Item *body)
{
	size_t dot = header.find(".onClick"), from = dot;
	while(from > 0 && (Evaluator::IsWordLetter(header[from - 1]) || header[from - 1] == '/'))
		--from;
	size_t word = header.find_first_not_of(" \t=", dot + 8), end = word;
	if(from == dot)
		return Warn(script, "expected path/to/button.onClick = Function, got " + header);
	while(end < header.size() && Evaluator::IsWordLetter(header[end]))
		++end;
	Text name = word < end && end != Text::npos ? header.substr(word, end - word) : header;
	if(body)
		script.AddFunction(name, MakeFunction(script, "", *body));
	else if(script.notes)
		script.notes->calls.push_back({script.line, name});
	++script.registered;
	if(script.onButton)
		script.onButton(header.substr(from, dot - from), name);
}

vector<Text> Parser::FindMistakes(const Text &file, const Text &source, const function<bool(const Text &)> &hasButton)
{
	Script script(file);
	Script::Notes notes;
	script.notes = &notes;
	script.onButton = [&](const Text &path, const Text &) {
		if(!hasButton(path))
			script.Note("expected a button at " + path);
	};
	try {
		script.Run([&] { Parse(script, Normal(script, source)); });
	}
	catch(const exception &e) {
		Text what = e.what();
		script.Note(what.substr((file + ":" + to_string(script.line) + ": ").size()));
	}
	for(const auto &[line, name] : notes.calls)
		if(!script.FindFunction(name))
			notes.mistakes.push_back({line, "expected a function that is there, got " + name});
	ranges::stable_sort(notes.mistakes, {}, &Script::Notes::Line::number);
	vector<Text> lines;
	for(const auto &[line, what] : notes.mistakes)
		lines.push_back(file + ":" + to_string(line) + ": " + what);
	return lines;
}
}
