// Expressions of template scripts. Their text is taken apart once; what is left to do each time are look-ups and sums.
#pragma once

#include "Script.h"

namespace Engine::CS {
// What an expression does beyond naming a value.
struct Action : Shared {
	virtual Value Run(Script &script) const = 0;
};

// A variable of exactly its text goes before all else that the text may mean.
class Expression : public Shared {
public:
	Value Eval(Script &script) const
	{
		if(!action)
			return Look();
		if(const Value *variable = name ? name->Get() : nullptr)
			return *variable;
		Value value = action->Run(script);
		if(value.IsNothing())
			return constant;
		return value;
	}
	// Whether a look is enough, which nothing can come of but its value.
	bool IsPlain() const { return !action; }
	const Value &Look() const
	{
		const Value *variable = name ? name->Get() : nullptr;
		return variable ? *variable : constant;
	}

private:
	friend class Evaluator;
	Obj<Name> name;
	// What it comes to without an action, or when that comes to nothing.
	Value constant;
	Obj<Action> action;
};

// A call in an expression: of one of the host's own functions, or else of one that the script defines.
class Call : public Action {
public:
	using BuiltIn = Value (*)(Script &script, const Call &call);
	static bool Know(std::initializer_list<std::pair<const char *, BuiltIn>> calls);
	static Obj<Call> Create(Script &script, const Text &funcName, const Text &arguments);

	Value Run(Script &script) const override;
	// In order, from that one on.
	Inputs EvalArguments(Script &script, size_t from = 0) const;
	Value EvalArgument(Script &script, size_t i) const;

	Text funcName;
	// As they were written: as a whole, and each by itself.
	Text arguments;
	std::vector<Text> texts;

private:
	BuiltIn builtIn = nullptr;
	std::vector<Obj<Expression>> expressions;
};

class Evaluator {
public:
	static Value Eval(Script &script, const Text &text);
	static Value Eval(Script &, const Json &token) { return Value::Of(token); }
	// What cannot be reckoned fails when it is to be reckoned, not before.
	static Obj<Expression> Compile(Script &script, const Text &text);

	// At the commas outside of parentheses.
	static std::vector<Text> SplitArguments(const Text &text);
	// Tokens as they stand there, and in the order in which they are worked off.
	static std::vector<Text> Split(const Text &text);
	static std::vector<Text> Build(const Text &text);
	// 0 is no operator.
	static int OperatorPriority(const Text &token);
	// A word, blanks and a parenthesis that the text ends with.
	static bool IsCall(const Text &text, Text &name, Text &arguments);
	static bool IsWordLetter(char c) { return isalnum(uint8_t(c)) || c == '_' || c < 0; }

private:
	static size_t GetNext(Text &token, const Text &text, size_t at);
	static Obj<Action> Calc(Script &script, const Text &text, Value &constant);
	static Value Number(const Text &text);
};
}
