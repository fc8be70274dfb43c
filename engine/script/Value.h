// Values of the template scripts, small enough to be copied in every step of a loop.
#pragma once

#include "engine/core/Variant.h"

#include <bit>

namespace Engine::CS {
class Value {
public:
	// Nodes, documents and all other objects are only passed on: for operators they are like None.
	enum Type { None, Boolean, Integer, Float, String, Object };

	Value() : type(None), held(nullptr) {}
	template <std::same_as<bool> B> Value(B b) : type(Boolean), bits(b) {}
	Value(int32_t i) : type(Integer), bits(uint32_t(i)) {}
	Value(float f) : type(Float), bits(std::bit_cast<uint32_t>(f)) {}
	Value(Text text);
	Value(const char *text) : Value(Text(text)) {}
	explicit Value(const Variant &variant);
	// The plain values of a document; nothing for all else.
	static Value FromJson(const Json &document);

	Value(const Value &o) : type(o.type), held(o.held)
	{
		if(IsHeld())
			held->Hold();
	}

	Value(Value &&o) noexcept : type(std::exchange(o.type, None)), held(std::exchange(o.held, nullptr)) {}

	~Value()
	{
		if(IsHeld())
			held->Release();
	}

	Value &operator=(const Value &o) { return *this = Value(o); }

	Value &operator=(Value &&o) noexcept
	{
		std::swap(type, o.type);
		std::swap(held, o.held);
		return *this;
	}

	Type GetType() const { return type; }
	bool IsNothing() const { return type == None; }
	// Whether operators can use it.
	bool IsPlain() const { return type != None && type != Object; }
	bool IsText() const { return type == String; }
	bool IsInteger() const { return type == Integer; }
	// The number; only integers may be asked for it.
	int32_t AsInteger() const { return int32_t(uint32_t(bits)); }

	// Other kinds read as 0, and as false in ToBool.
	float ToFloat() const
	{
		if(type == Integer)
			return float(AsInteger());
		return type == Float ? AsFloat() : 0;
	}

	int32_t ToInteger() const;
	bool ToBool() const { return type == Boolean && bits; }
	// Only for texts.
	const Text &AsText() const { return held->text; }

	// The value as a text: "True", "0.5", the name of an object's class.
	Text ToText() const;
	Variant ToVariant() const;

private:
	struct Held : Shared {
		Held(Text text, Variant variant) : text(std::move(text)), variant(std::move(variant)) {}
		const Text text;
		const Variant variant;
	};

	bool IsHeld() const { return type == String || type == Object; }
	float AsFloat() const { return std::bit_cast<float>(uint32_t(bits)); }

	Type type;
	// Always written and read as a whole: a processor waits for what it finds written in parts.
	union {
		Held *held;
		uint64_t bits;
	};
};
using Inputs = std::vector<Value>;

// The operators of two values: "+", "<=", "&&" ...
enum class Operator { OR, AND, EQUAL, NOT_EQUAL, LESS, LESS_EQUAL, GREATER, GREATER_EQUAL, ADD, SUBTRACT, MULTIPLY, DIVIDE, REMAINDER };
Value CalculateAny(Operator op, const Value &left, const Value &right);

// A fast path for integers, which loops count with.
inline Value Calculate(Operator op, const Value &left, const Value &right)
{
	if(left.IsInteger() && right.IsInteger()) {
		int32_t a = left.AsInteger(), b = right.AsInteger();
		switch(op) {
			case Operator::ADD: return int32_t(uint32_t(a) + uint32_t(b));
			case Operator::SUBTRACT: return int32_t(uint32_t(a) - uint32_t(b));
			case Operator::LESS: return a < b;
			case Operator::LESS_EQUAL: return a <= b;
			case Operator::GREATER: return a > b;
			case Operator::EQUAL: return a == b;
			default: break;
		}
	}

	return CalculateAny(op, left, right);
}
}
