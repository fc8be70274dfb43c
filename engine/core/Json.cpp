#include "Json.h"

#include "Texts.h"

using namespace std;

namespace Engine {
namespace {
	// The member that was asked for last and is not there: whoever reads a value of it gets an error that names it. It may be cut off.
	thread_local array<char, 32> missingMember{};

	void Quote(Text &to, string_view text)
	{
		to += '"';
		for(char c : text) {
			if(c == '"' || c == '\\')
				(to += '\\') += c;
			else if(c == '\n')
				to += "\\n";
			else if(c == '\r')
				to += "\\r";
			else if(c == '\t')
				to += "\\t";
			else if(uint8_t(c) < 0x20) {
				char code[8];
				snprintf(code, sizeof code, "\\u%04x", c);
				to += code;
			}
			else
				to += c;
		}

		to += '"';
	}

	Text FormatReal(double number)
	{
		if(!isfinite(number))
			return "null";
		char digits[32];
		return {digits, to_chars(digits, end(digits), number).ptr};
	}

	int64_t Nearest(double number)
	{
		if(!(abs(number) < 9.2e18))
			throw RangeError("a number beyond 64 bits");
		return llrint(number);
	}
}

Json::Json() = default;
Json::Json(const Json &) = default;
Json::Json(Json &&) noexcept = default;
Json::Json(nullptr_t) : value(nullptr) {}
Json::Json(BoolValue b) : value(b.value) {}
Json::Json(IntValue n) : value(n.value) {}
Json::Json(RealValue r) : value(r.value) {}
Json::Json(const char *text) : value(Text(text)) {}
Json::Json(string_view text) : value(Text(text)) {}
Json::Json(Text text) : value(std::move(text)) {}

Json::Json(initializer_list<Json> values)
{
	auto isMember = [](const Json &v) { return v.IsArray() && v.Size() == 2 && v.At(0).IsText(); };
	if(values.size() && all_of(values.begin(), values.end(), isMember)) {
		*this = Object();
		for(const Json &v : values)
			Set(v.At(0).ToText(), v.At(1));
	}
	else
		*this = Array(values);
}

Json::~Json() = default;
Json &Json::operator=(const Json &) = default;
Json &Json::operator=(Json &&) noexcept = default;

bool Json::operator==(const Json &other) const
{
	return value.index() == other.value.index() &&
		visit(
			[&](const auto &mine) {
				using T = decay_t<decltype(mine)>;
				if constexpr(is_same_v<T, monostate> || is_same_v<T, nullptr_t>)
					return true;
				else if constexpr(is_same_v<T, Body<Json>> || is_same_v<T, Body<Member>>)
					return *mine == *get<T>(other.value);
				else
					return mine == get<T>(other.value);
			},
			value);
}

Json Json::Object() { return Object(vector<Member>()); }
Json Json::Array(initializer_list<Json> values) { return Array(vector<Json>(values)); }

Json Json::Object(vector<Member> members)
{
	Json made;
	made.value = make_shared<vector<Member>>(std::move(members));
	return made;
}

Json Json::Array(vector<Json> values)
{
	Json made;
	made.value = make_shared<vector<Json>>(std::move(values));
	return made;
}

int Json::Size() const
{
	if(IsObject())
		return int(Fields().size());
	return IsArray() ? int(Values().size()) : 0;
}

Json Json::At(string_view key) const
{
	if(const Json *found = Find(key)) {
		missingMember[0] = 0;
		return *found;
	}
	missingMember.fill(0);
	key.copy(missingMember.data(), missingMember.size() - 1);
	return {};
}

const Json &Json::ItemAt(int index) const
{
	const vector<Json> &values = Values();
	if(index < 0 || index >= Size())
		ThrowOutside(index, Size());
	return values[size_t(index)];
}

Json::Sequence<Json> Json::Items() const
{
	Values();
	return Sequence(get<Body<Json>>(value));
}

Json::Sequence<Json> Json::ItemsOrSelf() const
{
	if(!*this)
		return {};
	return IsArray() ? Items() : Array({*this}).Items();
}

Json::Sequence<Json::Member> Json::Members() const
{
	Fields();
	return Sequence(get<Body<Member>>(value));
}

const Json *Json::Find(string_view key) const
{
	const vector<Member> &members = Fields();
	const auto found = ranges::find(members, key, &Member::name);
	return found == members.end() ? nullptr : &found->value;
}

Json &Json::operator[](string_view key) &
{
	vector<Member> &members = OwnFields();
	const auto found = ranges::find(members, key, &Member::name);
	return found == members.end() ? members.emplace_back(Text(key)).value : found->value;
}

Json &Json::OwnItem(int index)
{
	ItemAt(index);
	return OwnValues()[size_t(index)];
}

void Json::Add(string_view key, Json value) &
{
	if(Has(key))
		throw KeyError("the member is there already: " + Text(key));
	Set(key, std::move(value));
}

void Json::Set(string_view key, Json newValue) & { (*this)[key] = std::move(newValue); }

void Json::Merge(const Json &other) &
{
	for(const auto &[name, fresh] : other.Members())
		Set(name, fresh);
}

bool Json::Remove(string_view key) &
{
	return Has(key) && erase_if(OwnFields(), [&](const Member &m) { return m.name == key; });
}

void Json::Append(Json item) & { OwnValues().push_back(std::move(item)); }

void Json::RemoveAt(int index) &
{
	ItemAt(index);
	OwnValues().erase(OwnValues().begin() + index);
}

void Json::Clear() &
{
	if(IsObject())
		*this = Object();
	else
		OwnValues().clear();
}

Text Json::ToText() const
{
	switch(GetKind()) {
		case NONE:
		case NIL: return "";
		case TEXT: return get<Text>(value);
		case REAL: return FormatReal(get<double>(value));
		default: return Dump();
	}
}

Text Json::Dump() const
{
	Text result;
	Write(result, nullopt);
	return result;
}

Text Json::DumpIndented() const
{
	Text result;
	Write(result, 0);
	return result;
}

const vector<Json> &Json::Values() const
{
	if(!IsArray())
		ThrowWrongKind("a list");
	return *get<Body<Json>>(value);
}

const vector<Json::Member> &Json::Fields() const
{
	if(!IsObject())
		ThrowWrongKind("an object");
	return *get<Body<Member>>(value);
}

template <class T> vector<T> &Json::Own(Body<T> &body)
{
	if(body.use_count() > 1)
		body = make_shared<vector<T>>(*body);
	return *body;
}

vector<Json> &Json::OwnValues()
{
	Values();
	return Own(get<Body<Json>>(value));
}

vector<Json::Member> &Json::OwnFields()
{
	Fields();
	return Own(get<Body<Member>>(value));
}

int64_t Json::Integer() const
{
	switch(GetKind()) {
		case INT: return get<int64_t>(value);
		case REAL: return Nearest(get<double>(value));
		case BOOL: return get<bool>(value);
		case TEXT:
			if(const optional<int64_t> whole = Texts::ParseInt64(get<Text>(value)))
				return *whole;
			[[fallthrough]];
		default: ThrowWrongKind("a whole number");
	}
}

double Json::Number() const
{
	switch(GetKind()) {
		case REAL: return get<double>(value);
		case TEXT:
			if(const optional<double> real = Texts::ParseDouble(get<Text>(value)))
				return *real;
			ThrowWrongKind("a number");
		default: return double(Integer());
	}
}

bool Json::Boolean() const
{
	if(GetKind() == BOOL)
		return get<bool>(value);
	if(GetKind() == INT)
		return get<int64_t>(value) != 0;
	Text text = IsText() ? get<Text>(value) : "";
	if(text != "true" && text != "True" && text != "false" && text != "False")
		ThrowWrongKind("true or false");
	return text[0] == 't' || text[0] == 'T';
}

void Json::Write(Text &to, optional<int> indent) const
{
	auto breakLine = [&](optional<int> depth) {
		if(depth)
			to += "\n" + Text(size_t(*depth) * 2, ' ');
	};
	const optional<int> inner = indent ? optional(*indent + 1) : nullopt;
	bool isFirst = true;

	switch(GetKind()) {
		case NONE:
		case NIL: to += "null"; break;
		case BOOL: to += get<bool>(value) ? "true" : "false"; break;
		case INT: to += to_string(get<int64_t>(value)); break;
		case REAL: {
			Text digits = FormatReal(get<double>(value));
			to += digits;
			if(digits.find_first_of(".en") == Text::npos)
				to += ".0";
			break;
		}
		case TEXT: Quote(to, get<Text>(value)); break;
		case ARRAY:
			to += '[';
			for(const Json &item : Items()) {
				to += exchange(isFirst, false) ? "" : ",";
				breakLine(inner);
				item.Write(to, inner);
			}
			if(!isFirst)
				breakLine(indent);
			to += ']';
			break;
		case OBJECT:
			to += '{';
			for(const Member &m : Members()) {
				to += exchange(isFirst, false) ? "" : ",";
				breakLine(inner);
				Quote(to, m.name);
				to += indent ? ": " : ":";
				m.value.Write(to, inner);
			}
			if(!isFirst)
				breakLine(indent);
			to += '}';
			break;
	}
}

void Json::ThrowWrongKind(const char *wanted) const
{
	if(GetKind() <= NIL) {
		throw NoneError(Text("nothing read as ") + wanted +
			(missingMember[0] ? Text("; there was no member ") + missingMember.data() : ""));
	}
	throw CastError(Dump().substr(0, 60) + " read as " + wanted);
}
}
