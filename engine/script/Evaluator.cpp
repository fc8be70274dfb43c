/*
 * Compiles the text of an expression into a tree of actions, and keeps the result in the script's
 * cache for the next evaluation. Compile handles constants, numbers and single calls itself, and
 * leaves the rest to Calc. That puts the tokens into postfix order through Build, and compiles
 * each operand by calling Compile again. Mistakes are noted in the script while compiling; those
 * that leave nothing to calculate become an action that throws when it runs.
 */
#include "Evaluator.h"

#include "engine/core/Texts.h"

using namespace std;

namespace Engine::CS {
namespace {
	// Real scripts stay below these limits. Each token may add a level of recursion.
	constexpr size_t MAX_TOKENS = 300, MAX_CACHED = 1000;

	// Throws when it is evaluated.
	struct Fault : Action {
		explicit Fault(Text what) : what(std::move(what)) {}
		Value Run(Script &) const override { throw ParseError(what); }
		Text what;
	};

	Obj<Fault> Refuse(const Script &script, const Text &what)
	{
		script.AddMistake(what);
		return New<Fault>(what);
	}

	// "-5" passes, while "1-2" does not and is treated as a subtraction. "1.2.3" passes too, so
	// that ReadNumber rejects it and the script gets a message about a number.
	bool IsMeantAsNumber(const Text &text)
	{
		return text.find_first_not_of("0123456789.-") == Text::npos && text.find('-', 1) == Text::npos;
	}

	// Nothing for what is no number, or too large.
	Value ReadNumber(const Text &text)
	{
		// The whole text has to be used up. Without a point it must fit into 32 bits: "3000000000"
		// gives nothing.
		auto read = [&](auto number) -> Value {
			const char *end = text.data() + text.size();
			const auto [readUpTo, error] = from_chars(text.data(), end, number);
			return error == errc() && readUpTo == end ? Value(number) : Value();
		};
		return text.find('.') == Text::npos ? read(int32_t()) : read(float());
	}

	// An operand: a word of the script, or the result of another operator. Texts among such results are evaluated as expressions, too.
	struct Operand {
		void RunOperator(Script &script, Value &value) const
		{
			if(action)
				value = action->Run(script);
		}

		// Does nothing for a result that is not a text, so numbers and booleans from an operator
		// stay as they are.
		void EvalWord(Script &script, Value &value) const
		{
			if(word)
				value = word->Eval(script);
			else if(value.IsText())
				value = Evaluator::Eval(script, Text(value.AsText()));
		}

		Text text = {};
		// The compiled text.
		Obj<Expression> word = {};
		// The operator whose result this is.
		Obj<Action> action = {};
	};

	struct Sign {
		string_view text;
		int priority;
		// None for what does not stand between two values.
		optional<Operator> op = {};
	};

	// A higher priority binds more tightly. The order of the list does not matter, since FindSign
	// compares the whole text.
	constexpr Sign SIGNS[] = {
		{"(", 0},
		{")", 0},
		{"||", 1, Operator::OR},
		{"&&", 2, Operator::AND},
		{"==", 3, Operator::EQUAL},
		{"!=", 3, Operator::NOT_EQUAL},
		{"<", 4, Operator::LESS},
		{"<=", 4, Operator::LESS_EQUAL},
		{">", 4, Operator::GREATER},
		{">=", 4, Operator::GREATER_EQUAL},
		{"+", 5, Operator::ADD},
		{"-", 5, Operator::SUBTRACT},
		{"*", 6, Operator::MULTIPLY},
		{"/", 6, Operator::DIVIDE},
		{"%", 6, Operator::REMAINDER},
		{"!", 7},
	};

	const Sign *FindSign(string_view text)
	{
		auto found = ranges::find(SIGNS, text, &Sign::text);
		return found == end(SIGNS) ? nullptr : found;
	}

	// A word ends where a sign begins. Only an opening parenthesis belongs to the word: "Count(1)".
	bool EndsWord(char c)
	{
		// Compares only the first letter of each sign, so a lone = or & ends a word, too.
		return c != '(' && ranges::any_of(SIGNS, [c](const Sign &sign) { return sign.text[0] == c; });
	}

	// The change of the depth of parentheses at this letter: 1, -1 or 0.
	int DepthChange(char c)
	{
		if(c == '(')
			return 1;
		return c == ')' ? -1 : 0;
	}

	// Finds sums that SplitCall takes for one call: "F(1) + G(2)" yields the arguments "1) + G(2",
	// where the depth falls to -1 at the first parenthesis.
	bool ClosesMoreThanItOpens(const Text &text)
	{
		int depth = 0;
		for(char c : text) {
			depth += DepthChange(c);
			if(depth < 0)
				return true;
		}
		return false;
	}

	struct Operation : Action {
		// Long texts count as several steps.
		static Value CountSteps(Script &script, Value value)
		{
			if(value.IsText())
				script.Count(value.AsText().size() / 64);
			return value;
		}

		Value Run(Script &script) const override
		{
			// Two plain words run nothing, so their order cannot matter and the steps below can be
			// skipped.
			if(left.word && right.word && left.word->IsPlain() && right.word->IsPlain())
				return CountSteps(script, Calculate(op, left.word->PlainValue(), right.word->PlainValue()));
			// Both sides are evaluated whatever the operator is: && and || do not skip the right
			// one. In "A() + B()" both operands are words, so B runs before A.
			Value a, b;
			// Sums within this one run from the left, then names and calls are evaluated from the right. Scripts count on that order.
			left.RunOperator(script, a);
			right.RunOperator(script, b);
			right.EvalWord(script, b);
			left.EvalWord(script, a);
			return CountSteps(script, Calculate(op, a, b));
		}

		Operator op;
		Operand left, right;
	};

	struct Negation : Action {
		Value Run(Script &script) const override
		{
			Value value;
			operand.RunOperator(script, value);
			operand.EvalWord(script, value);
			// Numbers and texts are not converted: !0 throws.
			if(value.GetType() != Value::Boolean)
				throw CastError("expected true or false after !, got " + value.ToText());
			return !value.ToBool();
		}

		Operand operand;
	};
}

Value Evaluator::Eval(Script &script, const Text &text)
{
	// Long texts cost more: one of 32 letters counts as 3 steps, even when it is already compiled.
	script.Count(1 + text.size() / 16);
	auto known = script.compiled.find(text);
	if(known == script.compiled.end()) {
		// A full cache is emptied as a whole, which bounds its size for scripts that keep building
		// new texts.
		if(script.compiled.size() >= MAX_CACHED) {
			script.compiled.clear();
			script.ForgetNames();
		}
		known = script.compiled.emplace(text, Compile(script, text)).first;
	}

	// The cache may drop the expression while it runs.
	Obj<Shared> held = known->second;
	return static_cast<Expression &>(*held).Eval(script);
}

Obj<Expression> Evaluator::Compile(Script &script, const Text &text)
{
	// Compile calls itself through Calc and Call::Create, so the depth is checked at each level.
	script.CheckDepth();
	Obj<Expression> made = New<Expression>();
	if(text.empty())
		return made;

	// These constants and quoted texts get no name, so no variable can replace them.
	if(text == "this")
		made->constant = Value(script.self);
	else if(text == "true" || text == "false")
		made->constant = text == "true";
	else if(text.size() > 1 && text.starts_with('"') && text.ends_with('"')) {
		// "a" + "b" also begins and ends with a quote, and would become one text. Its four quotes
		// give it away.
		made->constant = text.substr(1, text.size() - 2);
		if(ranges::count(text, '"') > 2)
			script.AddMistake("expected one text, got " + text + "; put a sum in parentheses");
	}
	else {
		// Set for numbers, calls and sums alike, since a variable named exactly like the text
		// comes first.
		made->name = script.NameOf(text);
		if(IsMeantAsNumber(text)) {
			made->constant = ReadNumber(text);
			if(made->constant.IsNothing())
				made->action = Refuse(script, "expected a number, got " + text);
		}
		else if(optional<CallParts> call = SplitCall(text)) {
			if(ClosesMoreThanItOpens(call->arguments))
				script.AddMistake("expected a single call, got " + text + "; put a sum in parentheses");
			made->action = Call::Create(script, call->name, call->arguments);
		}
		else
			made->action = Calc(script, text, made->constant);
	}
	return made;
}

vector<Text> Evaluator::SplitArguments(const Text &text)
{
	vector<Text> parts;
	int depth = 0;
	size_t from = 0;
	for(size_t i = 0; i < text.size(); ++i) {
		// Only parentheses protect a comma, quotes do not. An empty text yields one empty part, so
		// Call::Create tests for that beforehand.
		depth += DepthChange(text[i]);
		if(text[i] == ',' && !depth) {
			parts.push_back(Texts::Trim(text.substr(from, i - from)));
			from = i + 1;
		}
	}

	if(!depth)
		parts.push_back(Texts::Trim(text.substr(from)));
	return parts;
}

vector<Text> Evaluator::Split(const Text &text)
{
	vector<Text> tokens;
	Text token;
	for(size_t at = 0; at < text.size();) {
		if(at = GetNext(token, text, at); !token.empty())
			tokens.push_back(token);
	}
	return tokens;
}

// Uses a second stack for operators that wait for their right side: "1 + 2 * 3" becomes 1 2 3 * +.
vector<Text> Evaluator::Build(const Text &text)
{
	vector<Text> output, operators;
	auto pop = [&] {
		output.push_back(operators.back());
		operators.pop_back();
	};

	for(const Text &token : Split(text)) {
		const optional<int> priority = OperatorPriority(token);
		if(!priority)
			output.push_back(token);
		else if(token == "(")
			operators.push_back(token);
		else if(token == ")") {
			while(!operators.empty() && operators.back() != "(")
				pop();
			if(!operators.empty())
				operators.pop_back();
		}
		else {
			// Equal priorities are popped as well, which groups from the left: "7 - 2 - 1" becomes
			// 7 2 - 1 -, which is 4.
			while(!operators.empty() && operators.back() != "(" && OperatorPriority(operators.back()) >= priority)
				pop();
			operators.push_back(token);
		}
	}

	// A parenthesis that was never closed lands in the output, where Calc refuses it.
	while(!operators.empty())
		pop();
	return output;
}

optional<int> Evaluator::OperatorPriority(const Text &token)
{
	const Sign *sign = FindSign(token);
	return sign ? optional(sign->priority) : nullopt;
}

optional<Evaluator::CallParts> Evaluator::SplitCall(const Text &text)
{
	const Text name = WordAt(text, 0);
	const size_t open = text.find_first_not_of(" \t", name.size());
	const size_t end = text.size() - text.ends_with(';');
	// When nothing follows the name, `open` is npos and fails the first test. The second leaves
	// room for both parentheses.
	const bool hasRoom = open < end && end - open >= 2;
	if(name.empty() || !hasRoom || text[open] != '(' || text[end - 1] != ')')
		return nullopt;
	return CallParts{.name = name, .arguments = text.substr(open + 1, end - open - 2)};
}

Text Evaluator::WordBefore(const Text &text, size_t end)
{
	while(end > 0 && (text[end - 1] == ' ' || text[end - 1] == '\t'))
		--end;
	size_t begin = end;
	while(begin > 0 && IsWordLetter(text[begin - 1]))
		--begin;
	return text.substr(begin, end - begin);
}

Text Evaluator::WordAt(const Text &text, size_t begin)
{
	size_t end = begin;
	while(end < text.size() && IsWordLetter(text[end]))
		++end;
	return text.substr(begin, end - begin);
}

size_t Evaluator::GetNext(Text &token, const Text &text, size_t at)
{
	token.clear();
	at = min(text.find_first_not_of(" \t", at), text.size());
	if(at == text.size())
		return at;

	char first = text[at];
	size_t end = at + 1;
	// Without a closing quote the token reaches to the end of the text.
	if(first == '"')
		end = min(text.find('"', end), text.size() - 1) + 1;
	else if(end < text.size() && FindSign(string_view(text).substr(at, 2)))
		++end;
	else if(first != '(' && !EndsWord(first)) {
		// Blanks do not end a word. A parenthesis is taken along up to its partner, so "Count(1 +
		// 2) * 3" gives "Count(1 + 2)", "*" and "3".
		for(; end < text.size() && !EndsWord(text[end]); ++end) {
			if(text[end] == '(') {
				for(int depth = 0; end < text.size(); ++end) {
					depth += DepthChange(text[end]);
					if(!depth)
						break;
				}
				// Steps behind the closing parenthesis, or stays at the end of the text when there
				// is none.
				end = min(end + 1, text.size());
				break;
			}
		}
	}

	token = Texts::Trim(text.substr(at, end - at));
	return end;
}

// Turns the postfix tokens into operations, with a stack of operands; the last one left is the result.
Obj<Action> Evaluator::Calc(Script &script, const Text &text, Value &constant)
{
	vector<Text> tokens = Build(text);
	if(tokens.size() > MAX_TOKENS)
		return Refuse(script, "expected fewer parts in " + text);

	vector<Operand> stack;
	auto take = [&] {
		Operand top = std::move(stack.back());
		stack.pop_back();
		// Compiled only once an operator needs it. A lone token must not be compiled here: Compile
		// would pass the same text to Calc again, without end.
		if(!top.action)
			top.word = Compile(script, top.text);
		return top;
	};

	for(const Text &token : tokens) {
		const Sign *sign = FindSign(token);
		if(!sign) {
			stack.push_back({.text = token});
			continue;
		}
		if(token == "(")
			return Refuse(script, "expected ) in " + text);
		// A minus needs two values, so "-a" is refused; "-5" never gets here, as Compile reads it
		// as a number.
		if(stack.size() < (sign->op ? 2 : 1))
			return Refuse(script, "expected a value on each side of " + token + " in " + text);

		if(!sign->op) {
			Obj<Negation> made = New<Negation>();
			made->operand = take();
			stack.push_back({.action = made});
		}
		else {
			Obj<Operation> made = New<Operation>();
			made->op = *sign->op;
			// The right operand was pushed last, so it comes off first. For "7 - 2" the other
			// order would calculate 2 - 7.
			made->right = take();
			made->left = take();
			stack.push_back({.action = made});
		}
	}

	// Only noted as a mistake: the expression still runs, with the last value as its result.
	if(stack.size() > 1)
		script.AddMistake("expected an operator between the values of " + text);
	// A single token stands for its own text, and so does an expression without a result.
	const bool isSum = !stack.empty() && stack.back().action;
	constant = stack.empty() || isSum ? text : stack.back().text;
	return isSum ? stack.back().action : nullptr;
}
}
