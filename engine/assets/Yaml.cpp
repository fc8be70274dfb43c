#include "Yaml.h"

#include "YamlMistake.h"
#include "engine/core/Bytes.h"
#include "engine/core/DepthGuard.h"
#include "engine/core/Error.h"

#include <yaml-cpp/eventhandler.h>
#include <yaml-cpp/exceptions.h>
#include <yaml-cpp/parser.h>

using namespace std;

namespace Engine {
struct Yaml::Body {
	// In the order of Kind.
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
Yaml::Kind Yaml::GetKind() const { return body ? Kind(body->value.index()) : NOTHING; }

// Builds the tree from the parser's events.
class Yaml::Builder : public YAML::EventHandler {
public:
	Yaml root;

	void OnDocumentStart(const YAML::Mark &) override {}
	void OnDocumentEnd() override {}
	void OnNull(const YAML::Mark &mark, YAML::anchor_t) override { Add(Body::Make(LineOf(mark))); }
	// Aliases could make a small text grow to any size.
	void OnAlias(const YAML::Mark &mark, YAML::anchor_t) override { throw YAML::ParserException(mark, "references are not read"); }

	void OnScalar(const YAML::Mark &mark, const string &, YAML::anchor_t, const string &value) override
	{
		Add(Body::Make(LineOf(mark), value));
	}

	void OnSequenceStart(const YAML::Mark &mark, const string &, YAML::anchor_t, YAML::EmitterStyle::value) override
	{
		open.push_back({.body = {LineOf(mark), vector<Yaml>()}});
	}

	void OnSequenceEnd() override { Close(); }

	void OnMapStart(const YAML::Mark &mark, const string &, YAML::anchor_t, YAML::EmitterStyle::value) override
	{
		open.push_back({.body = {LineOf(mark), vector<Entry>()}});
	}

	void OnMapEnd() override { Close(); }

private:
	struct Level {
		Body body;
		// The entry of a map whose value comes next; none before its key.
		optional<Entry> begun = {};
	};

	static int LineOf(const YAML::Mark &mark) { return mark.line + 1; }

	void Close()
	{
		auto [line, value] = std::move(open.back().body);
		open.pop_back();
		Add(Body::Make(line, std::move(value)));
	}

	void Add(Yaml value)
	{
		if(open.empty()) {
			root = std::move(value);
			return;
		}

		Level &level = open.back();
		if(auto *items = get_if<vector<Yaml>>(&level.body.value))
			items->push_back(std::move(value));
		else if(level.begun) {
			level.begun->value = std::move(value);
			get<vector<Entry>>(level.body.value).push_back(*exchange(level.begun, nullopt));
		}
		else
			level.begun = Entry{.key = value.IsText() ? value.As<Text>() : "", .value = {}, .line = value.Line()};
	}

	vector<Level> open;
};

// A fast reader for the usual form of templates: maps in lines or in brackets. Everything else, also every mistake,
// is left to the complete parser.
class Yaml::QuickReader {
public:
	// Thrown at what this reader does not know.
	struct Unsupported {};

	explicit QuickReader(const Text &text) : begin(text.data()), end(begin + text.size()) {}

	Yaml Read()
	{
		Expect(all_of(begin, end, [](char c) { return c == '\n' || (c >= ' ' && c <= '~') || IsNonAscii(c); }));
		Expect(none_of(begin, end, IsNonAscii) || Bytes::ToValidUtf8({begin, end}) == string_view(begin, end));
		SkipLines();
		Yaml all = ReadMap();
		Expect(at == end);
		return all;
	}

private:
	static constexpr int MAX_DEPTH = 200;

	static void Expect(bool isValid)
	{
		if(!isValid)
			throw Unsupported();
	}

	bool Is(char c) const { return at < end && *at == c; }
	// A byte of a character outside of ASCII.
	static bool IsNonAscii(char c) { return c & 0x80; }
	static bool IsLetter(char c) { return IsNonAscii(c) || isalnum(c); }
	static bool IsOneOf(char c, string_view all) { return all.find(c) != string_view::npos; }
	bool IsLineOver() const { return at == end || *at == '\n'; }

	// Blanks, and a comment after them.
	void SkipBlanks()
	{
		while(Is(' '))
			++at;
		if(Is('#') && (at == lineStart || at[-1] == ' '))
			at = find(at, end, '\n');
	}

	void SkipLines()
	{
		for(SkipBlanks(); Is('\n'); SkipBlanks()) {
			lineStart = ++at;
			++line;
		}
	}

	// The column of the next character; -1 at the end.
	int Column() const { return at == end ? -1 : int(at - lineStart); }

	void ReadColon()
	{
		Expect(Is(':'));
		++at;
		Expect(IsLineOver() || Is(' '));
	}

	// A point or a minus begins a word only within a line.
	bool CanBeginWord() const
	{
		if(IsLetter(*at) || IsOneOf(*at, "_/$(+~"))
			return true;
		const bool isNegative = *at == '-' && at + 1 < end && IsLetter(at[1]);
		return at > lineStart && (*at == '.' || isNegative);
	}

	// YAML's name for the two ways to write maps and lists: by lines, or in brackets.
	enum Context { BLOCK, FLOW };

	Text ReadWord(Context context)
	{
		const char *first = at;
		if(Is('"') || Is('\'')) {
			at = find_if(at + 1, end, [&](char c) { return c == *first || c == '\n' || c == '\\'; });
			Expect(Is(*first));
			++at;
			Expect(!Is(*first));
			return {first + 1, at - 1};
		}

		Expect(!IsLineOver() && CanBeginWord());
		for(; !IsLineOver(); ++at) {
			const bool isLast = at + 1 == end || IsOneOf(at[1], " \n");
			if((*at == ':' && isLast) || (*at == '#' && at[-1] == ' ') || (context == FLOW && IsOneOf(*at, ",[]{}")))
				break;
			Expect(context == BLOCK || (*at != '?' && (*at != ':' || !IsOneOf(at[1], ",[]{}"))));
		}

		const char *last = at;
		while(last[-1] == ' ')
			--last;
		return {first, last};
	}

	static bool IsNothing(const Text &word) { return word.empty() || word == "~" || word == "null" || word == "Null" || word == "NULL"; }

	Entry ReadKey(Context context)
	{
		const char *first = at;
		Text key = ReadWord(context);
		Expect(!IsNothing(key) && at - first < 1000);
		return {std::move(key), {}, line};
	}

	// Reads keys in lines of equal indentation.
	Yaml ReadMap()
	{
		const DepthGuard level(depth);
		Expect(depth < MAX_DEPTH);
		const int column = Column();
		const int first = line;
		vector<Entry> entries;

		do {
			Entry entry = ReadKey(BLOCK);
			ReadColon();
			SkipBlanks();
			if(int keyLine = line; !IsLineOver()) {
				entry.value = ReadValue(BLOCK);
				SkipBlanks();
				Expect(IsLineOver());
				SkipLines();
			}
			else {
				SkipLines();
				entry.value = Column() > column ? ReadMap() : Body::Make(keyLine);
			}
			entries.push_back(std::move(entry));
		} while(Column() == column);

		Expect(Column() < column);
		return Body::Make(first, std::move(entries));
	}

	Yaml ReadValue(Context context)
	{
		if(Is('{') || Is('['))
			return ReadBrackets();
		const bool isQuoted = Is('"') || Is('\'');
		Text word = ReadWord(context);
		return !isQuoted && IsNothing(word) ? Body::Make(line) : Body::Make(line, std::move(word));
	}

	Yaml ReadBrackets()
	{
		const DepthGuard level(depth);
		Expect(depth < MAX_DEPTH);
		const bool isMap = *at++ == '{';
		const char close = isMap ? '}' : ']';
		const int first = line;
		vector<Entry> entries;
		vector<Yaml> items;

		for(SkipLines(); !Is(close); SkipLines()) {
			if(!isMap)
				items.push_back(ReadValue(FLOW));
			else {
				Entry entry = ReadKey(FLOW);
				if(Is(':')) {
					ReadColon();
					SkipLines();
				}
				else
					Expect(Is(',') || Is(close));
				entry.value = Is(',') || Is(close) ? Body::Make(line) : ReadValue(FLOW);
				entries.push_back(std::move(entry));
			}
			SkipLines();
			Expect(Is(close) || Is(','));
			at += Is(',');
		}

		++at;
		return isMap ? Body::Make(first, std::move(entries)) : Body::Make(first, std::move(items));
	}

	const char *begin, *end;
	const char *at = begin;
	const char *lineStart = begin;
	int line = 1;
	int depth = 0;
};

Yaml Yaml::Parse(const Text &text)
{
	try {
		return QuickReader(text).Read();
	}
	catch(const QuickReader::Unsupported &) {
		// The general parser reads the rest.
	}

	istringstream in(text);
	Builder builder;
	try {
		YAML::Parser(in).HandleNextDocument(builder);
	}
	catch(const YAML::Exception &e) {
		if(const optional<Text> cause = FindYamlMistake(text, e.mark.line + 1))
			throw ParseError(*cause);
		// No usual mistake was found: the message is the parser's own.
		Text cause = e.msg;
		if(cause == "end of map not found")
			cause = "it is not indented like its neighbours";
		else if(cause.find(" flow not found") != Text::npos)
			cause = "a comma, a colon or a bracket is missing";
		else if(cause == "illegal map value")
			cause = "a colon is missing before, or there is one too many";
		throw ParseError("line " + to_string(e.mark.line + 1) + ": " + cause);
	}
	return builder.root;
}

Yaml Yaml::List(vector<Yaml> items)
{
	const int line = items.empty() ? 0 : items.back().Line();
	return Body::Make(line, std::move(items));
}

Yaml Yaml::Map(vector<Entry> entries, int line) { return Body::Make(line, std::move(entries)); }

const vector<Yaml::Entry> &Yaml::Entries() const
{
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
	for(const Entry &entry : Entries()) {
		if(entry.key == key)
			return entry.value;
	}
	return {};
}

const Yaml &Yaml::operator[](int i) const
{
	if(i < 0 || size_t(i) >= Items().size())
		throw RangeError("too few values");
	return Items()[i];
}

template <> Text Yaml::As<Text>() const
{
	if(IsList() || IsMap())
		throw CastError("one value is wanted here");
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
		const char *first = text.data() + (text.size() > 1 && text[0] == '+');
		const char *end = text.data() + text.size();
		auto [last, error] = from_chars(first, end, number);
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
