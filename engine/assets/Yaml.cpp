/*
 * Stores parsed values as shared, constant bodies and converts their words on demand. A Yaml
 * without a body is a missing value, while a null has a body and thus a line. Lookups in the wrong
 * kind of value find nothing instead of failing, so optional settings can be read in a chain; the
 * conversions by As are where wrong content throws.
 */
#include "Yaml.h"

#include "engine/core/Error.h"

using namespace std;

namespace Engine {
// The alternative held tells the kind; monostate is null.
struct Yaml::Body {
	using Value = variant<monostate, Text, vector<Yaml>, vector<Entry>>;

	int line;
	Value value;

	static Yaml Make(int line, Value value = {})
	{
		Yaml made;
		made.body = make_shared<const Body>(Body{line, std::move(value)});
		return made;
	}
};

int Yaml::Line() const { return body ? body->line : 0; }
template <class T> bool Yaml::Is() const { return body && holds_alternative<T>(body->value); }
bool Yaml::IsNull() const { return !body || Is<monostate>(); }
bool Yaml::IsText() const { return Is<Text>(); }
bool Yaml::IsList() const { return Is<vector<Yaml>>(); }
bool Yaml::IsMap() const { return Is<vector<Entry>>(); }

Yaml Yaml::Nothing(int line) { return Body::Make(line); }
Yaml Yaml::Word(Text word, int line) { return Body::Make(line, std::move(word)); }
Yaml Yaml::List(vector<Yaml> items, int line) { return Body::Make(line, std::move(items)); }
Yaml Yaml::Map(vector<Entry> entries, int line) { return Body::Make(line, std::move(entries)); }

const vector<Yaml::Entry> &Yaml::Entries() const
{
	// A lasting empty list, as the caller gets a reference.
	static const vector<Entry> none;
	return IsMap() ? get<vector<Entry>>(body->value) : none;
}

const vector<Yaml> &Yaml::Items() const
{
	static const vector<Yaml> none;
	return IsList() ? get<vector<Yaml>>(body->value) : none;
}

Yaml Yaml::operator[](const Text &key) const
{
	// The first of several equal keys wins. An absent key gives a missing value, so yaml["a"]["b"]
	// works without "a".
	for(const Entry &entry : Entries()) {
		if(entry.key == key)
			return entry.value;
	}
	return {};
}

const Yaml &Yaml::operator[](int i) const
{
	// Items is empty for other kinds, so there any index throws.
	if(i < 0 || size_t(i) >= Items().size())
		throw RangeError("too few values");
	return Items()[i];
}

template <> Text Yaml::As<Text>() const
{
	if(IsList() || IsMap())
		throw CastError("one value is wanted here");
	// Null and missing values become an empty text, which the conversions to bool and numbers then
	// refuse.
	return IsText() ? get<Text>(body->value) : Text();
}

template <> bool Yaml::As<bool>() const
{
	Text word = As<Text>();
	if(word != "true" && word != "false")
		throw CastError("neither true nor false: " + word);
	return word == "true";
}

namespace {
	template <class N> N ParseNumber(const Text &text)
	{
		// All sizes, times and shares are far below this limit. It keeps the game's calculations with them from overflowing.
		constexpr N MAX_NUMBER = 1'000'000;
		N number{};
		// from_chars knows no plus sign, so "+5" is read from the 5 on. A lone "+" is kept and
		// fails.
		const char *first = text.data() + (text.size() > 1 && text[0] == '+');
		const char *end = text.data() + text.size();
		auto [last, error] = from_chars(first, end, number);
		// Comparing last with end refuses "5px". The range is tested in the negated form because
		// NaN fails every comparison, and so is refused, too.
		if(error != errc() || last != end || !(number >= -MAX_NUMBER && number <= MAX_NUMBER))
			throw CastError("no such number: " + text);
		return number;
	}
}

template <> int Yaml::As<int>() const { return ParseNumber<int>(As<Text>()); }
template <> int64_t Yaml::As<int64_t>() const { return ParseNumber<int64_t>(As<Text>()); }
template <> double Yaml::As<double>() const { return ParseNumber<double>(As<Text>()); }
template <> float Yaml::As<float>() const { return float(As<double>()); }
}
