// JSON documents. JsonFields.h reads their members into fields.
#pragma once

#include "SharedList.h"

namespace Engine {
class Variant;

// A JSON value. A copy is a value of its own; until one of them changes, both share their members.
// NONE is no value at all, which is not the same as null.
//
//     Json{{"cmd", "bag"}, {"result", {{"count", 3}, {"items", Json::Array()}}}}
//
// A list of pairs that begin with a name is an object, any other list an array, also one of a single value:
// to copy a document, write `Json copy = other`.
class Json {
public:
	enum Kind { NONE, NIL, BOOL, INT, REAL, TEXT, ARRAY, OBJECT };
	struct Member;
	template <class T> class Sequence;

	// Defined in Json.cpp, since every message uses them.
	Json();
	Json(const Json &);
	Json(Json &&) noexcept;
	~Json();
	Json &operator=(const Json &);
	Json &operator=(Json &&) noexcept;
	bool operator==(const Json &) const;

	Json(std::nullptr_t);
	template <std::same_as<bool> B> Json(B b) : Json(BoolValue{b}) {}
	template <std::integral N> requires(!std::same_as<N, bool>) Json(N n) : Json(IntValue{int64_t(n)}) {}
	template <class E> requires std::is_enum_v<E> Json(E e) : Json(int64_t(e)) {}
	template <std::floating_point F> Json(F f) : Json(RealValue{double(f)}) {}
	Json(const char *text);
	Json(std::string_view text);
	Json(Text text);
	Json(std::initializer_list<Json> values);

	template <class R> requires(std::ranges::input_range<R> && !std::convertible_to<R, std::string_view>)
	Json(const R &values) : Json(Array())
	{
		for(const auto &value : values)
			Append(value);
	}

	template <class T> Json(const SharedList<T> &values) : Json(Array())
	{
		for(const T &value : values)
			Append(value);
	}

	static Json Object();
	static Json Object(std::vector<Member> members);
	static Json Array(std::initializer_list<Json> values = {});
	static Json Array(std::vector<Json> values);
	static Json FromValue(const Variant &value);

	// Parse and ParseObject throw a ParseError. Of duplicate members the last one counts.
	static Json Parse(std::string_view text);
	static Json ParseObject(std::string_view text);

	Kind GetKind() const { return Kind(value.index()); }
	bool IsObject() const { return GetKind() == OBJECT; }
	bool IsArray() const { return GetKind() == ARRAY; }
	bool IsText() const { return GetKind() == TEXT; }
	// True for any value that is neither none nor null.
	explicit operator bool() const { return GetKind() > NIL; }

	// How many members or values; 0 for all else.
	int Size() const;
	bool IsEmpty() const { return Size() == 0; }
	// True for a member that is null.
	bool Has(std::string_view key) const { return Find(key); }
	// None when there is no such member.
	Json At(std::string_view key) const;
	Json At(const char *key) const { return At(std::string_view(key)); }
	template <std::integral N> Json At(N index) const { return ItemAt(int(index)); }
	// For loops; a later change of the document does not affect the loop.
	Sequence<Json> Items() const;
	// Where one value may stand for a list of it. NONE and null are an empty list.
	Sequence<Json> ItemsOrSelf() const;
	Sequence<Member> Members() const;
	// Without a copy, for immediate use; nullptr when there is no such member.
	const Json *Find(std::string_view key) const;

	// The member for a change, made when there is none: `answer["result"].Set("left", 60)`.
	Json &operator[](std::string_view key) &;
	Json &operator[](const char *key) & { return (*this)[std::string_view(key)]; }
	template <std::integral N> Json &operator[](N index) & { return OwnItem(int(index)); }
	// Throws when the member exists already.
	void Add(std::string_view key, Json value) &;
	// Replaces the member if it exists.
	void Set(std::string_view key, Json newValue) &;
	// Sets all members of another one.
	void Merge(const Json &other) &;
	bool Remove(std::string_view key) &;
	void Append(Json item) &;
	void RemoveAt(int index) &;
	void Clear() &;

	// Converts between numbers, and from a text that spells a number. NONE and null throw, except as a text.
	template <class T> T As() const;
	// The characters of a text, "" for null, and JSON for all other kinds.
	Text ToText() const;
	Text Dump() const;
	Text DumpIndented() const;

private:
	struct BoolValue {
		bool value;
	};

	struct IntValue {
		int64_t value;
	};

	struct RealValue {
		double value;
	};

	explicit Json(BoolValue b);
	explicit Json(IntValue n);
	explicit Json(RealValue r);

	template <class T> using Body = std::shared_ptr<std::vector<T>>;

	const std::vector<Json> &Values() const;
	const std::vector<Member> &Fields() const;
	// For a change: no other document has them, and no loop runs over them.
	template <class T> static std::vector<T> &Own(Body<T> &body);
	std::vector<Json> &OwnValues();
	std::vector<Member> &OwnFields();
	const Json &ItemAt(int index) const;
	Json &OwnItem(int index);
	int64_t Integer() const;
	double Number() const;
	bool Boolean() const;
	// Without an indentation, all stands in one line.
	void Write(Text &to, std::optional<int> indent) const;
	[[noreturn]] void ThrowWrongKind(const char *wanted) const;

	std::variant<std::monostate, std::nullptr_t, bool, int64_t, double, Text, Body<Json>, Body<Member>> value;
};

struct Json::Member {
	Text name;
	Json value;
	bool operator==(const Member &) const = default;
};

// The values of an array, or the members of an object, as they are now.
template <class T> class Json::Sequence {
public:
	Sequence() : body(std::make_shared<std::vector<T>>()) {}
	explicit Sequence(Body<T> body) : body(std::move(body)) {}

	int Size() const { return int(body->size()); }
	bool IsEmpty() const { return body->empty(); }

	const T &At(int i) const
	{
		if(i < 0 || i >= Size())
			ThrowOutside(i, Size());
		return (*body)[size_t(i)];
	}

	auto begin() const { return body->cbegin(); }
	auto end() const { return body->cend(); }

private:
	std::shared_ptr<const std::vector<T>> body;
};

template <class T> T Json::As() const
{
	if constexpr(std::same_as<T, Json>)
		return *this;
	else if constexpr(std::same_as<T, bool>)
		return Boolean();
	else if constexpr(std::same_as<T, Text>)
		return ToText();
	else if constexpr(std::floating_point<T>)
		return T(Number());
	else if constexpr(std::is_enum_v<T>)
		return T(As<std::conditional_t<sizeof(T) == 8, int64_t, int32_t>>());
	else if constexpr(std::integral<T>) {
		int64_t n = Integer();
		if(n != int64_t(T(n)))
			ThrowWrongKind("a smaller integer");
		return T(n);
	}
	else if constexpr(requires(T t, typename T::value_type v) { t.push_back(v); }) {
		T values;
		for(const Json &item : Items())
			values.push_back(item.As<typename T::value_type>());
		return values;
	}
	else {
		T values;
		for(const Json &item : Items())
			values.Add(item.As<std::remove_cvref_t<decltype(values.At(0))>>());
		return values;
	}
}
}
