/*
 * Reads a common subset of YAML in one pass with a cursor, and gives up on everything else.
 * ReadMap handles maps by lines and ReadBrackets those in brackets; both go through ReadKey and
 * ReadValue, which call them again for nested values. Any doubt ends in Expect, whose Unsupported
 * becomes nullopt, and the caller turns to the complete parser. So an extension must either yield
 * the same tree as that parser or decline.
 */
#include "YamlQuickReader.h"

#include "engine/core/DepthGuard.h"
#include "engine/core/Encodings.h"

using namespace std;

namespace Engine {
namespace {
	class QuickReader {
	public:
		// Thrown at what this reader does not know.
		struct Unsupported {};

		explicit QuickReader(const Text &text) : begin(text.data()), end(begin + text.size()) {}

		Yaml Read()
		{
			// Tabs, carriage returns and other control characters are declined, so the code below
			// knows only blanks and line feeds.
			Expect(all_of(begin, end, [](char c) { return c == '\n' || (c >= ' ' && c <= '~') || IsNonAscii(c); }));
			// Text that the conversion to UTF-8 would change is declined as well.
			Expect(none_of(begin, end, IsNonAscii) || Encodings::ToValidUtf8({begin, end}) == string_view(begin, end));
			SkipLines();
			Yaml all = ReadMap();
			Expect(at == end);
			return all;
		}

	private:
		// Limits the recursion of ReadMap and ReadBrackets, and so the use of the stack.
		static constexpr int MAX_DEPTH = 200;

		static void Expect(bool isValid)
		{
			if(!isValid)
				throw Unsupported();
		}

		bool Is(char c) const { return at < end && *at == c; }
		// A byte of a character outside of ASCII.
		static bool IsNonAscii(char c) { return c & 0x80; }
		// The order matters: isalnum must not get a negative char.
		static bool IsLetter(char c) { return IsNonAscii(c) || isalnum(c); }
		static bool IsOneOf(char c, string_view all) { return all.find(c) != string_view::npos; }
		bool IsLineOver() const { return at == end || *at == '\n'; }

		// Blanks, and a comment after them.
		void SkipBlanks()
		{
			while(Is(' '))
				++at;
			// In "a#b" the # belongs to the word. The test for the line's start also keeps at[-1]
			// inside the text.
			if(Is('#') && (at == lineStart || at[-1] == ' '))
				at = find(at, end, '\n');
		}

		void SkipLines()
		{
			for(SkipBlanks(); Is('\n'); SkipBlanks()) {
				// Must move together with `line`, as Column measures from it.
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
			// "-5" is a word, but "- 5" would be an item of a list, which is declined.
			const bool isNegative = *at == '-' && at + 1 < end && IsLetter(at[1]);
			return at > lineStart && (*at == '.' || isNegative);
		}

		// YAML's name for the two ways to write maps and lists: by lines, or in brackets.
		enum Context { BLOCK, FLOW };

		Text ReadWord(Context context)
		{
			const char *first = at;
			if(Is('"') || Is('\'')) {
				// Stops at a line feed or backslash, too, and the next check then declines:
				// escapes and quotes over several lines are not read here.
				at = find_if(at + 1, end, [&](char c) { return c == *first || c == '\n' || c == '\\'; });
				Expect(Is(*first));
				++at;
				// A doubled quote, as in 'it''s', is an escape.
				Expect(!Is(*first));
				return {first + 1, at - 1};
			}

			Expect(!IsLineOver() && CanBeginWord());
			for(; !IsLineOver(); ++at) {
				// A colon ends a word only before a blank or the end of the line, so "text:Label"
				// stays whole.
				const bool isLast = at + 1 == end || IsOneOf(at[1], " \n");
				if((*at == ':' && isLast) || (*at == '#' && at[-1] == ' ') || (context == FLOW && IsOneOf(*at, ",[]{}")))
					break;
				Expect(context == BLOCK || (*at != '?' && (*at != ':' || !IsOneOf(at[1], ",[]{}"))));
			}

			const char *last = at;
			// Ends at the latest at the word's first character, which is no blank.
			while(last[-1] == ' ')
				--last;
			return {first, last};
		}

		static bool IsNothing(const Text &word)
		{
			return word.empty() || word == "~" || word == "null" || word == "Null" || word == "NULL";
		}

		Yaml::Entry ReadKey(Context context)
		{
			const char *first = at;
			Text key = ReadWord(context);
			// Null words and very long keys are left to the complete parser.
			Expect(!IsNothing(key) && at - first < 1000);
			return {std::move(key), {}, line};
		}

		// Reads keys in lines of equal indentation.
		Yaml ReadMap()
		{
			const DepthGuard level(depth);
			Expect(depth < MAX_DEPTH);
			// The first key sets the column that all keys of this map share.
			const int column = Column();
			const int first = line;
			vector<Yaml::Entry> entries;

			do {
				Yaml::Entry entry = ReadKey(BLOCK);
				ReadColon();
				SkipBlanks();
				// SkipLines moves `line` on, but an empty value belongs to the line of its key.
				if(int keyLine = line; !IsLineOver()) {
					entry.value = ReadValue(BLOCK);
					SkipBlanks();
					Expect(IsLineOver());
					SkipLines();
				}
				else {
					SkipLines();
					// In "a:", "  b: 1", "c: 2" on three lines, b at column 2 begins a nested map;
					// c at column 0 ends that and continues the outer one.
					entry.value = Column() > column ? ReadMap() : Yaml::Nothing(keyLine);
				}
				entries.push_back(std::move(entry));
			} while(Column() == column);

			// A deeper line here continues the text above or fits no open map; both are declined.
			Expect(Column() < column);
			return Yaml::Map(std::move(entries), first);
		}

		Yaml ReadValue(Context context)
		{
			if(Is('{') || Is('['))
				return ReadBrackets();
			// Must be asked before ReadWord moves on: "null" in quotes is a text, not a null.
			const bool isQuoted = Is('"') || Is('\'');
			Text word = ReadWord(context);
			return !isQuoted && IsNothing(word) ? Yaml::Nothing(line) : Yaml::Word(std::move(word), line);
		}

		Yaml ReadBrackets()
		{
			const DepthGuard level(depth);
			Expect(depth < MAX_DEPTH);
			const bool isMap = *at++ == '{';
			const char close = isMap ? '}' : ']';
			const int first = line;
			vector<Yaml::Entry> entries;
			vector<Yaml> items;

			for(SkipLines(); !Is(close); SkipLines()) {
				if(!isMap)
					items.push_back(ReadValue(FLOW));
				else {
					Yaml::Entry entry = ReadKey(FLOW);
					if(Is(':')) {
						ReadColon();
						SkipLines();
					}
					else
						Expect(Is(',') || Is(close));
					// A key may stand alone: in "{a, b: 1}" a is null.
					entry.value = Is(',') || Is(close) ? Yaml::Nothing(line) : ReadValue(FLOW);
					entries.push_back(std::move(entry));
				}
				SkipLines();
				Expect(Is(close) || Is(','));
				// A comma before the closing bracket adds nothing: "[1, 2,]" has two items.
				at += Is(',');
			}

			++at;
			return isMap ? Yaml::Map(std::move(entries), first) : Yaml::List(std::move(items), first);
		}

		// Must stay declared before `at` and `lineStart`, which are initialised from it.
		const char *begin, *end;
		const char *at = begin;
		const char *lineStart = begin;
		int line = 1;
		int depth = 0;
	};
}

optional<Yaml> ReadYamlQuickly(const Text &text)
{
	try {
		return QuickReader(text).Read();
	}
	catch(const QuickReader::Unsupported &) {
		return nullopt;
	}
}
}
