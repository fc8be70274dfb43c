/*
 * Evaluates the arguments of a script's call once, in the constructor, and hands them to built-in
 * functions with their types checked. The typed getters go through AtOfType and At, so an argument
 * that is missing or of another type ends in Refuse, which throws. The call is kept by reference
 * and must outlive this object.
 */
#pragma once

#include "engine/script/Evaluator.h"

namespace Rivu::CS {
using namespace ::Engine::CS;

// The arguments of a call, from an index on. An argument of another type throws what was expected.
class Arguments {
public:
	Arguments(Script &script, const Call &call, size_t from = 0) : call(call), from(from), values(call.EvalArguments(script, from)) {}

	size_t Size() const { return values.size(); }

	// A value of nothing counts as missing, even when the script wrote it out. The reference
	// points into `values` and ends with this object.
	const Value &At(size_t i, const char *expected = "a value") const
	{
		if(i >= values.size() || values[i].IsNothing())
			Refuse(i, expected);
		return values[i];
	}

	// Nothing for an argument that the call leaves out.
	Value OptionalAt(size_t i) const { return i < values.size() ? values[i] : Value(); }
	const Text &TextAt(size_t i) const { return AtOfType(i, Value::String, "a text").AsText(); }
	int IntegerAt(size_t i) const { return AtOfType(i, Value::Integer, "a whole number").ToInteger(); }
	bool BoolAt(size_t i) const { return AtOfType(i, Value::Boolean, "true or false").ToBool(); }

	// A document, a node, a component ...
	template <class T> T ObjectAt(size_t i, const char *expected) const
	{
		Variant variant = AtOfType(i, Value::Object, expected).ToVariant();
		// Tested before the conversion, so that another kind of object is refused with the
		// expected words as well.
		if constexpr(std::same_as<T, Json>) {
			if(!variant.Is<Json>())
				Refuse(i, expected);
		}
		T object = variant.As<T>();
		if constexpr(IsRef<T>::value) {
			if(!object)
				Refuse(i, expected);
		}
		return object;
	}

	Args ArgsFrom(size_t first = 0) const
	{
		Args arguments;
		for(size_t i = first; i < values.size(); ++i)
			arguments.Add(values[i].ToVariant());
		return arguments;
	}

private:
	const Value &AtOfType(size_t i, Value::Type type, const char *expected) const
	{
		if(At(i, expected).GetType() != type)
			Refuse(i, expected);
		return values[i];
	}

	[[noreturn]] void Refuse(size_t i, const char *expected) const
	{
		// Counts as the script does: with `from` = 2, index 0 is reported as argument 3.
		const Text got = i < values.size() && !values[i].IsNothing() ? values[i].ToText() : "nothing";
		throw CastError(call.funcName + " expected " + expected + " as argument " + std::to_string(from + i + 1) + ", got " + got);
	}

	const Call &call;
	size_t from;
	Inputs values;
};
}
