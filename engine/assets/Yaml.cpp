#include "Yaml.h"

#include "Error.h"

#include <yaml-cpp/eventhandler.h>
#include <yaml-cpp/exceptions.h>
#include <yaml-cpp/parser.h>

using namespace std;

namespace Engine {
struct Yaml::Body {
	Kind kind = NOTHING;
	int line = 0;
	Text text;
	vector<Yaml> items;
	vector<Entry> entries;
};

Yaml::Kind Yaml::What() const { return body ? body->kind : NOTHING; }
int Yaml::Line() const { return body ? body->line : 0; }

// Builds the tree from the parser's events.
class Yaml::Builder : public YAML::EventHandler {
public:
	Yaml root;

	void OnDocumentStart(const YAML::Mark &) override {}
	void OnDocumentEnd() override {}
	void OnNull(const YAML::Mark &mark, YAML::anchor_t) override { Add(Made(mark, NOTHING)); }
	// References could blow up a small text to any size.
	void OnAlias(const YAML::Mark &mark, YAML::anchor_t) override { throw YAML::ParserException(mark, "references are not read"); }
	void OnScalar(const YAML::Mark &mark, const string &, YAML::anchor_t, const string &value) override
	{
		auto text = Made(mark, TEXT);
		text->text = value;
		Add(std::move(text));
	}
	void OnSequenceStart(const YAML::Mark &mark, const string &, YAML::anchor_t, YAML::EmitterStyle::value) override { open.push_back({Made(mark, LIST), {}, 0, false}); }
	void OnSequenceEnd() override { Close(); }
	void OnMapStart(const YAML::Mark &mark, const string &, YAML::anchor_t, YAML::EmitterStyle::value) override { open.push_back({Made(mark, MAP), {}, 0, false}); }
	void OnMapEnd() override { Close(); }

private:
	struct Level { shared_ptr<Body> body; Text key; int line; bool hasKey; };

	static shared_ptr<Body> Made(const YAML::Mark &mark, Kind kind)
	{
		auto made = make_shared<Body>();
		made->kind = kind;
		made->line = mark.line + 1;
		return made;
	}
	void Close()
	{
		shared_ptr<Body> done = std::move(open.back().body);
		open.pop_back();
		Add(std::move(done));
	}
	void Add(shared_ptr<Body> made)
	{
		Yaml value;
		value.body = std::move(made);
		if(open.empty())
			root = value;
		else if(Level &level = open.back(); level.body->kind == LIST)
			level.body->items.push_back(std::move(value));
		else if(exchange(level.hasKey, !level.hasKey))
			level.body->entries.push_back({std::move(level.key), std::move(value), level.line});
		else
			level.key = value.body->text, level.line = value.Line();
	}

	vector<Level> open;
};

Yaml Yaml::Parse(const Text &text)
{
	istringstream in(text);
	Builder builder;
	try {
		YAML::Parser(in).HandleNextDocument(builder);
	}
	catch(const YAML::Exception &e) {
		throw ParseError("line " + to_string(e.mark.line + 1) + ": " + e.msg);
	}
	return builder.root;
}

Yaml Yaml::List(vector<Yaml> items)
{
	auto made = make_shared<Body>();
	made->kind = LIST;
	made->line = items.empty() ? 0 : items.back().Line();
	made->items = std::move(items);
	Yaml list;
	list.body = made;
	return list;
}

Yaml Yaml::Map(vector<Entry> entries, int line)
{
	auto made = make_shared<Body>();
	made->kind = MAP;
	made->line = line;
	made->entries = std::move(entries);
	Yaml map;
	map.body = made;
	return map;
}

const vector<Yaml::Entry> &Yaml::Entries() const
{
	static const vector<Entry> none;
	return body ? body->entries : none;
}

const vector<Yaml> &Yaml::Items() const
{
	static const vector<Yaml> none;
	return body ? body->items : none;
}

Yaml Yaml::operator[](const Text &key) const
{
	for(const Entry &entry : Entries())
		if(entry.key == key)
			return entry.value;
	return {};
}

const Yaml &Yaml::operator[](int i) const
{
	if(i < 0 || size_t(i) >= Items().size())
		throw RangeError("too few values");
	return body->items[size_t(i)];
}

template <> Text Yaml::As<Text>() const
{
	if(IsList() || IsMap())
		throw CastError("one value is wanted here");
	return body ? body->text : Text();
}

template <> bool Yaml::As<bool>() const
{
	Text word = As<Text>();
	if(word != "true" && word != "false")
		throw CastError("neither true nor false: " + word);
	return word == "true";
}

template <class N> static N Number(const Text &text)
{
	N number{};
	const char *first = text.data() + (text.size() > 1 && text[0] == '+'), *end = text.data() + text.size();
	auto [last, error] = from_chars(first, end, number);
	if(error != errc() || last != end)
		throw CastError("no such number: " + text);
	return number;
}
template <> int Yaml::As<int>() const { return Number<int>(As<Text>()); }
template <> int64_t Yaml::As<int64_t>() const { return Number<int64_t>(As<Text>()); }
template <> double Yaml::As<double>() const { return Number<double>(As<Text>()); }
template <> float Yaml::As<float>() const { return float(As<double>()); }
}
