/*
 * Parses a text into a tree, first with the quick reader and, where that declines, with yaml-cpp.
 * The library sends events to Builder, which keeps a stack of the lists and maps still open and
 * hands each finished one to the level around it. Errors of the library leave as ParseError, with
 * a likelier cause where one is found.
 */
#include "YamlMistake.h"
#include "YamlQuickReader.h"
#include "engine/core/Error.h"

#include <yaml-cpp/eventhandler.h>
#include <yaml-cpp/exceptions.h>
#include <yaml-cpp/parser.h>

using namespace std;

namespace Engine {
namespace {
	// Builds the tree from the parser's events.
	class Builder : public YAML::EventHandler {
	public:
		// Stays a missing value when the text holds no document.
		Yaml root;

		void OnDocumentStart(const YAML::Mark &) override {}
		void OnDocumentEnd() override {}
		void OnNull(const YAML::Mark &mark, YAML::anchor_t) override { Add(Yaml::Nothing(LineOf(mark))); }
		// Aliases could make a small text grow to any size.
		void OnAlias(const YAML::Mark &mark, YAML::anchor_t) override { throw YAML::ParserException(mark, "references are not read"); }

		void OnScalar(const YAML::Mark &mark, const string &, YAML::anchor_t, const string &value) override
		{
			// Numbers and bools stay words here; Yaml::As converts them when they are asked for.
			Add(Yaml::Word(value, LineOf(mark)));
		}

		void OnSequenceStart(const YAML::Mark &mark, const string &, YAML::anchor_t, YAML::EmitterStyle::value) override
		{
			open.push_back({.line = LineOf(mark), .content = vector<Yaml>()});
		}

		void OnSequenceEnd() override
		{
			// The level must leave the stack before Add, or the list would be added to itself.
			Level list = Close();
			Add(Yaml::List(get<vector<Yaml>>(std::move(list.content)), list.line));
		}

		void OnMapStart(const YAML::Mark &mark, const string &, YAML::anchor_t, YAML::EmitterStyle::value) override
		{
			open.push_back({.line = LineOf(mark), .content = vector<Yaml::Entry>()});
		}

		void OnMapEnd() override
		{
			Level map = Close();
			Add(Yaml::Map(get<vector<Yaml::Entry>>(std::move(map.content)), map.line));
		}

	private:
		struct Level {
			int line;
			variant<vector<Yaml>, vector<Yaml::Entry>> content;
			// The entry of a map whose value comes next; none before its key.
			optional<Yaml::Entry> begun = {};
		};

		// The library counts lines from 0.
		static int LineOf(const YAML::Mark &mark) { return mark.line + 1; }

		Level Close()
		{
			Level closed = std::move(open.back());
			open.pop_back();
			return closed;
		}

		void Add(Yaml value)
		{
			// No level is open around the outermost value.
			if(open.empty()) {
				root = std::move(value);
				return;
			}

			// In a map, calls alternate between key and value. For "a: 1" the first call begins an
			// entry with "a", and the second completes and stores it; exchange clears `begun`, so
			// that the next call brings a key again. A key that is no text becomes an empty one.
			Level &level = open.back();
			if(auto *items = get_if<vector<Yaml>>(&level.content))
				items->push_back(std::move(value));
			else if(level.begun) {
				level.begun->value = std::move(value);
				get<vector<Yaml::Entry>>(level.content).push_back(*exchange(level.begun, nullopt));
			}
			else
				level.begun = Yaml::Entry{.key = value.IsText() ? value.As<Text>() : "", .value = {}, .line = value.Line()};
		}

		vector<Level> open;
	};
}

Yaml Yaml::Parse(const Text &text)
{
	if(optional<Yaml> read = ReadYamlQuickly(text))
		return *read;

	istringstream in(text);
	Builder builder;
	try {
		// Reads the first document only.
		YAML::Parser(in).HandleNextDocument(builder);
	}
	catch(const YAML::Exception &e) {
		// The mark shows where the parser gave up; the search covers the lines up to there, since
		// the cause often lies earlier.
		if(const optional<Text> cause = FindYamlMistake(text, e.mark.line + 1))
			throw ParseError(*cause);
		// No usual mistake was found: the message is the parser's own.
		Text cause = e.msg;
		// These compare the library's own wording. A message that is worded otherwise passes
		// through unchanged.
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
}
