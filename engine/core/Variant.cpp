/*
 * Holds one value of several kinds and converts it to text, numbers or JSON. The constructors fix
 * the kind, and the readers test for it in turn. Number falls back on Integer, which throws for
 * whatever is not a number, so texts and bools are not converted.
 */
#include "Variant.h"

using namespace std;

template class std::vector<Engine::Variant>;
template class Engine::SharedList<Engine::Variant>;

namespace Engine {
namespace {
	Text FormatNumber(const char *format, double number)
	{
		// The longest result, such as -1.23456789012345E-308, has 22 characters.
		char text[40];
		snprintf(text, sizeof text, format, number);
		return text;
	}
}

Variant::Variant() = default;
Variant::Variant(const Variant &) = default;
Variant::Variant(Variant &&) noexcept = default;
Variant::Variant(BoolValue b) : value(b.value) {}

Variant::Variant(IntValue i)
{
	// The kind follows the declared width, not the size of the number: a long 5 stays 64 bits
	// wide.
	if(i.isLong)
		value = i.value;
	else
		value = int32_t(i.value);
}

Variant::Variant(float f) : value(f) {}
Variant::Variant(double d) : value(d) {}
Variant::Variant(const char *t) : value(Text(t)) {}
Variant::Variant(Text t) : value(std::move(t)) {}
Variant::Variant(Vec2 v) : value(v) {}
Variant::Variant(Vec3 v) : value(v) {}
Variant::Variant(Color c) : value(c) {}
Variant::Variant(SharedList<Variant> list) : value(std::move(list)) {}
Variant::Variant(Json document) : value(std::move(document)) {}
Variant::Variant(Handle h) : value(h) {}
Variant::Variant(Obj<Shared> o) : value(std::move(o)) {}
Variant::~Variant() = default;
Variant &Variant::operator=(const Variant &) = default;
Variant &Variant::operator=(Variant &&) noexcept = default;
bool Variant::operator==(const Variant &) const = default;

Text Variant::ToText() const
{
	if(Is<bool>())
		return get<bool>(value) ? "True" : "False";
	if(Is<int32_t>() || Is<int64_t>())
		return to_string(Integer());
	// Seven digits hide the rounding of a float: 0.1f gives 0.1, not 0.100000001.
	if(Is<float>())
		return FormatNumber("%.7G", double(get<float>(value)));
	if(Is<double>())
		return FormatNumber("%.15G", get<double>(value));
	if(Is<Text>())
		return get<Text>(value);
	if(Is<Json>())
		return get<Json>(value).ToText();
	// Vectors, colours, lists, handles and shared objects have no text of their own.
	return IsNone() ? "" : "object";
}

double Variant::Number() const
{
	if(Is<float>())
		return get<float>(value);
	if(Is<double>())
		return get<double>(value);
	// Whole numbers beyond 2^53 may be rounded here.
	return double(Integer());
}

int64_t Variant::Integer() const
{
	if(Is<int32_t>())
		return get<int32_t>(value);
	if(Is<int64_t>())
		return get<int64_t>(value);
	ThrowWrongKind("a number");
}

void Variant::ThrowWrongKind(const char *wanted) const
{
	// The message reads "value abc read as a number", or "nothing read as a number" for an empty
	// variant.
	throw CastError((IsNone() ? "nothing" : "value " + ToText()) + " read as " + wanted);
}

Json Json::FromValue(const Variant &value)
{
	if(value.IsNone())
		return nullptr;
	// A document is embedded as it is; ToText would make it a quoted string.
	if(value.Is<Json>())
		return value.As<Json>();
	if(value.Is<bool>())
		return value.As<bool>();
	if(value.Is<int32_t>() || value.Is<int64_t>())
		return value.As<int64_t>();
	if(value.Is<float>() || value.Is<double>())
		return value.As<double>();

	// Lists become arrays, item by item, and lists within them likewise.
	if(value.Is<Args>()) {
		Json all = Array();
		for(const Variant &item : value.As<Args>())
			all.Append(FromValue(item));
		return all;
	}
	// Texts arrive here, and also the kinds without a JSON form, which become the string "object".
	return value.ToText();
}
}
