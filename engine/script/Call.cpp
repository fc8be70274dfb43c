// Calls in expressions: of the built-in functions, and of those that a script defines.
#include "Evaluator.h"

#include "engine/core/Texts.h"

using namespace std;

namespace Engine::CS {
namespace {
	map<Text, Call::BuiltIn> &BuiltIns()
	{
		// Created on first use, so Register works even while static variables of other files are
		// being initialised.
		static map<Text, Call::BuiltIn> known;
		return known;
	}
}

bool Call::Register(initializer_list<pair<const char *, BuiltIn>> calls)
{
	for(const auto &[name, call] : calls)
		BuiltIns()[name] = call;
	return true;
}

Obj<Call> Call::Create(Script &script, const Text &funcName, const Text &arguments)
{
	Obj<Call> call = New<Call>();
	call->funcName = funcName;
	call->arguments = arguments;

	// A built-in function is bound here for good, and comes before a script's function of the same
	// name.
	if(auto known = BuiltIns().find(funcName); known != BuiltIns().end())
		call->builtIn = known->second;
	else if(funcName.starts_with("CS_"))
		script.AddMistake("expected a known call, got " + funcName);
	else
		script.AddCall(funcName);

	for(const Text &text : Texts::Trim(arguments).empty() ? vector<Text>() : Evaluator::SplitArguments(arguments)) {
		// SplitArguments also cuts at a comma within quotes: "a, b" becomes "a and b", each with a
		// single quote on one side only.
		if(text.starts_with('"') != text.ends_with('"') && ranges::count(text, '"') % 2)
			script.AddMistake("expected a text without a comma as an argument of " + funcName);
		call->argumentList.push_back({.text = text, .expression = Evaluator::Compile(script, text)});
	}
	return call;
}

Value Call::Run(Script &script) const
{
	if(builtIn)
		return builtIn(script, *this);
	// Looked up at each run, so the script may define the function after this call was compiled.
	// Without one the result is nothing, not an error. The arguments are evaluated only when
	// Invoke asks for them.
	const Function *function = script.FindFunction(funcName);
	return function ? script.Invoke(*function, [&] { return EvalArguments(script); }) : Value();
}

Inputs Call::EvalArguments(Script &script, size_t from) const
{
	Inputs values;
	values.reserve(argumentList.size());
	for(size_t i = from; i < argumentList.size(); ++i)
		values.push_back(argumentList[i].expression->Eval(script));
	return values;
}

Value Call::EvalArgument(Script &script, size_t i) const
{
	if(i >= argumentList.size())
		throw RangeError(funcName + " expected more than " + to_string(argumentList.size()) + " arguments");
	return argumentList[i].expression->Eval(script);
}
}
