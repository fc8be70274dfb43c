// The statements of a script, and its branches and loops, which hold further ones. The parser makes them here.
#include "Parser.h"

#include "engine/core/Texts.h"

using namespace std;

namespace Engine::CS {
namespace {
	constexpr size_t RETURN_LENGTH = 6;

	bool IsBranch(const Text &text) { return text.starts_with("if") || text.starts_with("else"); }

	// The text between the first "(" and the last ")".
	optional<Text> InParentheses(const Text &head)
	{
		// Parentheses in between stay: "if(f(a) > 0)" gives "f(a) > 0".
		const size_t open = head.find('(');
		const size_t close = head.rfind(')');
		if(open == Text::npos || close == Text::npos || close < open)
			return nullopt;
		return head.substr(open + 1, close - open - 1);
	}

	// Counts a step for each check, so an endless loop with an empty body uses up its budget, too.
	// A number or nothing is no condition and throws.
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
}

// One simple statement: break, return, an assignment or a call, told apart once in the
// constructor. A break has no rightValue, so Execute has to leave before evaluating it.
class CodeStatement : public Code {
public:
	CodeStatement(Script &script, const Text &text, int line);
	Exit Execute(Script &script, Value &result) const override;

private:
	// Reads what follows `return`. Returns the mistake in the whole statement, or "".
	Text ReadReturn(Script &script, const Text &text, size_t word, size_t end);
	// Reads an assignment; returns nothing when the statement assigns no variable.
	optional<Text> ReadAssignment(Script &script, const Text &text);
	static Text FindMistakeInCall(const Text &text);

	Exit exit = None;
	// The variable that the statement assigns, if any.
	Obj<Name> leftValue;
	Obj<Expression> rightValue;
};

class CodeParagraphIf : public Code {
public:
	CodeParagraphIf(Script &script, const Parser::Item &item);
	Exit Execute(Script &script, Value &result) const override;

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

// Unlike the branches of an if, the body is parsed in the constructor, even when it is never
// executed.
class CodeParagraphFor : public Code {
public:
	CodeParagraphFor(Script &script, const Parser::Item &item);
	Exit Execute(Script &script, Value &result) const override;

private:
	// Null when the part binds a button, as BuildStatement then makes no code.
	Obj<Code> define, after;
	Obj<Expression> condition;
	Codes codes;
};

class CodeParagraphWhile : public Code {
public:
	CodeParagraphWhile(Script &script, const Parser::Item &item);
	Exit Execute(Script &script, Value &result) const override;

private:
	Obj<Expression> condition;
	Codes codes;
};

// Searches for "break" and "return" as plain text: "returnCode = 1;" returns, too.
CodeStatement::CodeStatement(Script &script, const Text &text, int line) : Code(line)
{
	if(text.starts_with("break")) {
		exit = Break;
		return;
	}

	// Compile may note mistakes of its own; from this count on they can be cut off again.
	const size_t noteCount = script.notes ? script.notes->mistakes.size() : 0;
	const size_t last = text.rfind(';'), word = text.find("return");
	Text mistake;

	// The semicolon has to lie behind the word. In "return x;" they are at 8 and 0, so ReadReturn
	// takes the two characters from 6 on and trims them to "x".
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

Code::Exit CodeStatement::Execute(Script &script, Value &result) const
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

Text CodeStatement::ReadReturn(Script &script, const Text &text, size_t word, size_t end)
{
	exit = Return;
	const size_t from = word + RETURN_LENGTH;
	rightValue = Evaluator::Compile(script, Texts::Trim(text.substr(from, end - from)));
	// ReadReturn is only reached with a semicolon behind the word, so text[6] exists. "returnCode
	// = 1;" is a mistake, as "C" is a word letter, but exit stays Return.
	const bool isWord = !word && !Evaluator::IsWordLetter(text[RETURN_LENGTH]);
	return isWord ? "" : "expected return at the beginning, got " + text;
}

// A word, "=", and a value in which there is no other "=".
optional<Text> CodeStatement::ReadAssignment(Script &script, const Text &text)
{
	// In "x = 1;" the sign is at 2 and the semicolon at 5, which leaves "1". In "a == b;" no
	// semicolon stands before the second sign, so the first is passed over. "a = b = 3;" assigns
	// only b and is noted as a mistake.
	for(size_t sign = text.find('='); sign != Text::npos; sign = text.find('=', sign + 1)) {
		const Text name = Evaluator::WordBefore(text, sign);
		if(name.empty())
			continue;
		const size_t next = min(text.find('=', sign + 1), text.size());
		const size_t end = text.rfind(';', next - 1);
		if(end == Text::npos || end < sign + 2)
			continue;

		leftValue = script.NameOf(name);
		rightValue = Evaluator::Compile(script, Texts::Trim(text.substr(sign + 1, end - sign - 1)));
		const bool isOnlyOne = text.find('=') == sign && next == text.size();
		return IsBranch(text) || !isOnlyOne ? "expected a value without = behind " + name : "";
	}
	return nullopt;
}

Text CodeStatement::FindMistakeInCall(const Text &text)
{
	// A lone semicolon is what an empty start or step of a for becomes.
	if(text == ";" || (!IsBranch(text) && Evaluator::SplitCall(text)))
		return "";
	if(text.find('=') == Text::npos)
		return "expected a call, got " + text;
	return text.ends_with(';') ? "expected a value without =, got " + text : "expected ; behind " + text;
}

CodeParagraphIf::CodeParagraphIf(Script &script, const Parser::Item &item) : Code(item.lines[0].number)
{
	// The chain arrives as one item and is split again into a header and a body for each branch.
	// An else without parentheses gets the condition true.
	for(const Parser::Item &part : Parser::Split(script, item.lines)) {
		script.line = part.lines[0].number;
		if(!part.isBlock)
			throw ParseError("expected { behind " + part.lines[0].text);
		const Text condition = InParentheses(part.lines[0].text).value_or("true");
		branches.push_back({script.line, Evaluator::Compile(script, condition), part.Body()});
		// A check executes nothing, so the branch is parsed here for its mistakes, and the codes
		// are dropped.
		if(script.notes)
			Parser::Parse(script, branches.back().source);
	}
}

Code::Exit CodeParagraphIf::Execute(Script &script, Value &result) const
{
	for(const Branch &branch : branches) {
		if(IsTrue(script, branch.condition, branch.line)) {
			if(branch.codes)
				return ExecuteAll(*branch.codes, script, result);

			// AddFunction and AddButton raise the count during Parse, so an equal count means that
			// the branch has defined nothing and its codes may be kept.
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

CodeParagraphFor::CodeParagraphFor(Script &script, const Parser::Item &item) : Code(item.lines[0].number)
{
	Text head = InParentheses(item.lines[0].text).value_or("");
	size_t first = head.find(';');
	// In "i = 0; i < 3; i = i + 1" the semicolons are at 5 and 12: the condition is the six
	// characters from 6 on, trimmed, and the step begins at 13.
	size_t second = first == Text::npos ? first : head.find(';', first + 1);
	if(second == Text::npos)
		throw ParseError("expected for (start; condition; step), got " + item.lines[0].text);
	// The semicolon is put back, as ReadAssignment finds the end of a value by it.
	auto statement = [&](const Text &text) { return Parser::BuildStatement(script, {Texts::Trim(text) + ";", line}); };
	define = statement(head.substr(0, first));
	condition = Evaluator::Compile(script, Texts::Trim(head.substr(first + 1, second - first - 1)));
	// Without a third semicolon the length becomes very large, and substr takes all the rest.
	after = statement(head.substr(second + 1, head.find(';', second + 1) - second - 1));
	codes = Parser::Parse(script, item.Body());
}

Code::Exit CodeParagraphFor::Execute(Script &script, Value &result) const
{
	// The start and the step cannot end the loop: their results and exits are dropped.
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

CodeParagraphWhile::CodeParagraphWhile(Script &script, const Parser::Item &item)
	: Code(item.lines[0].number), condition(Evaluator::Compile(script, InParentheses(item.lines[0].text).value_or(""))),
	  codes(Parser::Parse(script, item.Body()))
{}

Code::Exit CodeParagraphWhile::Execute(Script &script, Value &result) const
{
	// The body moves script.line; IsTrue sets it back to the header before each check, so a bad
	// condition is reported there.
	while(IsTrue(script, condition, line)) {
		if(Exit exit = ExecuteAll(codes, script, result))
			return exit;
	}
	return None;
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

	// Has to be asked before the functions: a button's header may hold parentheses, too, and would
	// then define a function.
	if(head.find(".onClick") != Text::npos)
		RigisterButton(script, head, &item);
	else
		RigisterFunctoin(script, head, item);
	return nullptr;
}
}
