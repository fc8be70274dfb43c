// Expressions of template scripts. Their text is parsed once; each evaluation only looks up variables and calculates.
#pragma once

#include "Script.h"

namespace Engine::CS {
// An operator or a call in an expression.
struct Action : Shared {
	virtual Value Run(Script &script) const = 0;
};

// A variable with exactly this text as its name comes before any other meaning of the text.
class Expression : public Shared {
public:
	Value Eval(Script &script) const
	{
		if(!action)
			return PlainValue();
		if(const Value *variable = name ? name->Get() : nullptr)
			return *variable;
		Value value = action->Run(script);
		if(value.IsNothing())
			return constant;
		return value;
	}

	// Whether PlainValue is enough, since there are no operators or calls.
	bool IsPlain() const { return !action; }

	const Value &PlainValue() const
	{
		const Value *variable = name ? name->Get() : nullptr;
		return variable ? *variable : constant;
	}

private:
	friend class Evaluator;
	Obj<Name> name;
	// The value without an action, or when the action returns nothing.
	Value constant;
	Obj<Action> action;
};

// A call in an expression: of a built-in function, or else of one that the script defines.
class Call : public Action {
public:
	using BuiltIn = Value (*)(Script &script, const Call &call);
	static bool Register(std::initializer_list<std::pair<const char *, BuiltIn>> calls);
	static Obj<Call> Create(Script &script, const Text &funcName, const Text &arguments);

	Value Run(Script &script) const override;
	// The values of the arguments from this index on.
	Inputs EvalArguments(Script &script, size_t from = 0) const;
	Value EvalArgument(Script &script, size_t i) const;

	Text funcName;
	// What stands in the parentheses, as it was written. Some built-in functions take it as a single expression.
	Text arguments;

	struct Argument {
		Text text;
		Obj<Expression> expression;
	};

	std::vector<Argument> argumentList;

private:
	BuiltIn builtIn = nullptr;
};

class Evaluator {
public:
	static Value Eval(Script &script, const Text &text);
	static Value Eval(Script &, const Json &token) { return Value::FromJson(token); }
	// An invalid expression throws when it is evaluated, not here.
	static Obj<Expression> Compile(Script &script, const Text &text);

	// Splits a call's arguments at the commas outside of parentheses.
	static std::vector<Text> SplitArguments(const Text &text);

	// "print" and "1, 2" for "print(1, 2);".
	struct CallParts {
		Text name, arguments;
	};

	// None unless the text is a single call: a name, and parentheses up to its end.
	static std::optional<CallParts> SplitCall(const Text &text);
	static bool IsWordLetter(char c) { return isalnum(uint8_t(c)) || c == '_' || c < 0; }
	// The word before this place, and before any blanks there; empty when there is none.
	static Text WordBefore(const Text &text, size_t end);
	// The word that begins at this place; empty when there is none.
	static Text WordAt(const Text &text, size_t begin);

private:
	// Reads the next token, and returns the place behind it.
	static size_t GetNext(Text &token, const Text &text, size_t at);
	// The tokens, in the order of the text.
	static std::vector<Text> Split(const Text &text);
	// The tokens, in postfix order.
	static std::vector<Text> Build(const Text &text);
	// None when the token is a value.
	static std::optional<int> OperatorPriority(const Text &token);
	// The operations of an expression. Without any, `constant` gets its only value.
	static Obj<Action> Calc(Script &script, const Text &text, Value &constant);
};
}
