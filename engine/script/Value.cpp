/*
 * Holds and calculates the values of scripts. A truth or number lies in the value itself, while a
 * text or object lies in a shared Held that copies count. Calculate in the header settles common
 * integer cases and passes the rest to CalculateAny, which picks Add, IsEqual, CalculateNumbers or
 * a comparison. Both paths must give the same results for integers. Kinds that do not fit give
 * nothing, false or a CastError, depending on the operator.
 */
#include "Value.h"

#include "engine/core/Limits.h"
#include "engine/core/Maths.h"
#include "engine/reflect/Class.h"

using namespace std;

namespace Engine::CS {
namespace {
	bool HasFloat(const Value &a, const Value &b) { return a.GetType() == Value::Float || b.GetType() == Value::Float; }
	bool AreIntegers(const Value &a, const Value &b) { return a.GetType() == Value::Integer && b.GetType() == Value::Integer; }
	// As a double, since a float would lose digits of an integer.
	double Number(const Value &v) { return v.GetType() == Value::Integer ? v.ToInteger() : double(v.ToFloat()); }

	// Never returns, so its callers need no result after it.
	[[noreturn]] void ThrowMismatch(const char *sign, const Value &left, const Value &right)
	{
		auto describe = [](const Value &v) -> Text {
			switch(v.GetType()) {
				case Value::None: return "nothing";
				case Value::Boolean: return "a truth";
				case Value::Integer:
				case Value::Float: return "a number";
				case Value::String: return "a text";
				default: return v.ToText();
			}
		};

		throw CastError("expected values of one kind around " + Text(sign) + ", got " + describe(left) + " and " + describe(right));
	}

	Value Add(const Value &left, const Value &right)
	{
		if(HasFloat(left, right))
			return left.ToFloat() + right.ToFloat();
		if(left.IsText() || right.IsText()) {
			// A number or truth is joined as its text: "a" + 1 gives "a1". Nothing and objects are
			// refused, so that their names do not slip into a text.
			if(!left.IsPlain() || !right.IsPlain())
				ThrowMismatch("+", left, right);
			Text sum = left.ToText() + right.ToText();
			// Stops scripts that keep doubling a text.
			if(sum.size() > Limits::SCRIPT_TEXT_BYTES)
				throw RangeError("expected a shorter text");
			return sum;
		}
		// Wraps around by way of unsigned numbers, since signed overflow is undefined: 2147483647
		// + 1 gives -2147483648. Two truths give nothing.
		return AreIntegers(left, right) ? Value(int32_t(uint32_t(left.ToInteger()) + uint32_t(right.ToInteger()))) : Value();
	}

	float CalculateFloats(Operator op, float a, float b)
	{
		switch(op) {
			case Operator::SUBTRACT: return a - b;
			case Operator::MULTIPLY: return a * b;
			case Operator::DIVIDE: return a / b;
			// The result has the sign of a, as with integers: -7 and 3 give -1.
			default: return fmod(a, b);
		}
	}

	// Subtracts, multiplies, divides, or takes the remainder.
	Value CalculateNumbers(Operator op, const Value &left, const Value &right)
	{
		if(HasFloat(left, right))
			return CalculateFloats(op, left.ToFloat(), right.ToFloat());
		if(!AreIntegers(left, right))
			return {};
		int32_t a = left.ToInteger();
		int32_t b = right.ToInteger();
		switch(op) {
			case Operator::SUBTRACT: return int32_t(uint32_t(a) - uint32_t(b));
			// Keeps the low 32 bits: 65536 * 65536 gives 0.
			case Operator::MULTIPLY: return int32_t(uint32_t(a) * uint32_t(b));
			// In 64 bits, where the least number can be divided by -1.
			case Operator::DIVIDE: return b ? int32_t(int64_t(a) / b) : 0;
			// Dividing integers by 0 would end the program, so 7 / 0 gives 0 and 7 % 0 gives 7.
			default: return b ? int32_t(int64_t(a) % b) : a;
		}
	}

	// No result when the two cannot be compared: they are neither equal nor unequal.
	optional<bool> IsEqual(const Value &left, const Value &right, const char *sign)
	{
		if(left.GetType() == Value::Boolean && right.GetType() == Value::Boolean)
			return left.ToBool() == right.ToBool();
		// Doubles hold both kinds exactly. As floats, the integer 16777217 would equal 16777216.0.
		if(AreIntegers(left, right) || HasFloat(left, right))
			return Number(left) == Number(right);
		if(left.IsText() && right.IsText())
			return left.AsText() == right.AsText();
		// Two nothings, two objects, or a truth and an integer end here.
		if(!left.IsText() && !right.IsText())
			return nullopt;
		// A text beside an integer or truth is taken for a mistake in the script. Beside nothing
		// or an object it is merely unequal, so a script can test whether a text is there.
		if((left.IsText() ? right : left).IsPlain())
			ThrowMismatch(sign, left, right);
		return false;
	}
}

Value::Value(Text text) : type(String), held(new Held(std::move(text), {})) {}

// Starts as nothing, because the assignments below swap with what this value holds.
Value::Value(const Variant &variant) : Value()
{
	if(variant.Is<bool>())
		*this = variant.As<bool>();
	else if(variant.Is<int32_t>())
		*this = variant.As<int32_t>();
	else if(variant.Is<float>())
		*this = variant.As<float>();
	else if(variant.Is<Text>())
		*this = variant.As<Text>();
	else if(!variant.IsNone()) {
		type = Object;
		held = new Held("", variant);
	}
}

Value Value::FromJson(const Json &document)
{
	switch(document.GetKind()) {
		case Json::BOOL: return document.As<bool>();
		case Json::INT: return document.As<int32_t>();
		case Json::REAL: return document.As<float>();
		case Json::TEXT: return document.ToText();
		default: return {};
	}
}

int32_t Value::ToInteger() const
{
	if(type == Integer)
		return AsInteger();
	return type == Float ? ToInt32(double(AsFloat())) : 0;
}

Text Value::ToText() const
{
	if(IsText())
		return held->text;
	if(type != Object)
		return ToVariant().ToText();
	// A handle does not keep its object alive, so the object is looked up each time and may be
	// gone.
	if(held->variant.Is<Handle>()) {
		const auto *object = Engine::Object::Find(held->variant.As<Handle>());
		return object ? Class::Of(*object).Name() : "nothing";
	}
	return held->variant.Is<Obj<Shared>>() ? Class::Of(*held->variant.As<Obj<Shared>>()).Name() : held->variant.ToText();
}

Variant Value::ToVariant() const
{
	switch(type) {
		case Boolean: return ToBool();
		case Integer: return AsInteger();
		case Float: return AsFloat();
		case String: return held->text;
		case Object: return held->variant;
		case None: break;
	}
	return {};
}

Value CalculateAny(Operator op, const Value &left, const Value &right)
{
	switch(op) {
		// Both sides have been calculated already, so nothing is skipped here. Only a true Boolean
		// counts as true: 1 || 0 gives false.
		case Operator::OR: return left.ToBool() || right.ToBool();
		case Operator::AND: return left.ToBool() && right.ToBool();
		case Operator::EQUAL: return IsEqual(left, right, "==").value_or(false);
		// The fallback is the opposite of the one for EQUAL, so that both are false for two that
		// cannot be compared.
		case Operator::NOT_EQUAL: return !IsEqual(left, right, "!=").value_or(true);
		// Whatever is not a number counts as 0 in these four comparisons, so nothing < 1 is true.
		case Operator::LESS: return Number(left) < Number(right);
		case Operator::LESS_EQUAL: return Number(left) <= Number(right);
		case Operator::GREATER: return Number(left) > Number(right);
		case Operator::GREATER_EQUAL: return Number(left) >= Number(right);
		case Operator::ADD: return Add(left, right);
		default: return CalculateNumbers(op, left, right);
	}
}
}
