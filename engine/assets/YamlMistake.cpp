/*
 * Scans a text line by line for common slips, and keeps the first one found as a message with its
 * line. Find feeds rows to ReadLine, which follows indentation and quotes and keeps a stack of
 * open brackets across rows. Setting `mistake` ends the loops, so later slips, often mere results
 * of the first, are not reported.
 */
#include "YamlMistake.h"

using namespace std;

namespace Engine {
namespace {
	class MistakeFinder {
	public:
		explicit MistakeFinder(const Text &text) : text(text) {}

		optional<Text> Find(int lastLine)
		{
			istringstream lines(text);
			for(Text row; !mistake && line < lastLine && getline(lines, row);) {
				++line;
				ReadLine(row);
			}
			// Brackets still open after the last line count as a mistake, too.
			if(!mistake && !open.empty())
				ReportOpenBracket();
			return mistake;
		}

	private:
		struct Bracket {
			char sign;
			int line;
			size_t indent;
		};

		// What a # inside brackets has turned into a comment.
		struct CutText {
			Text text;
			int line;
		};

		void Report(int where, const Text &what) { mistake = "line " + to_string(where) + ": " + what; }

		void ReportOpenBracket()
		{
			// The comment comes first, as it may have swallowed the closing bracket: in "{tint:
			// #5A3B1C}" the bracket is fine and the colour lacks quotes.
			if(cut)
				Report(cut->line, cut->text + " needs quotes: a # begins a comment");
			else
				Report(open.back().line, Text("this ") + open.back().sign + " is not closed");
		}

		void ReadLine(const Text &row)
		{
			const size_t indent = row.find_first_not_of(" \t");
			if(indent == Text::npos || row[indent] == '#')
				return;
			// Without a tab, find gives npos, which is never below the indentation.
			if(row.find('\t') < indent)
				return Report(line, "it begins with a tab, and templates are indented with blanks");
			// A text may go on in the next line, further right.
			const bool isEntry = open.empty() && indent <= lastIndent && row[indent] != '-';
			// Rows inside brackets may be indented freely, so they leave this value alone.
			lastIndent = open.empty() ? indent : lastIndent;
			if(isEntry && row.find(':', indent) == Text::npos)
				return Report(line, "a colon is missing after its first word");
			// Lines within brackets are indented more than the line that opens them.
			if(!open.empty() && indent <= open.back().indent && row[indent] != '}' && row[indent] != ']')
				return ReportOpenBracket();

			// Starts anew in each row: a quote has to close in the line where it opens.
			char quote = 0;
			for(size_t i = indent; i < row.size() && !mistake; ++i) {
				const char c = row[i];
				// A quote inside a word, as in "don't", is an ordinary character.
				const bool beginsWord = i == indent || strchr(" [{,", row[i - 1]);
				if(quote)
					quote = c == quote ? 0 : quote;
				else if((c == '"' || c == '\'') && beginsWord)
					quote = c;
				else if(c == '#' && row[i - 1] == ' ')
					return ReadComment(row, i);
				else if(c == '{' || c == '[')
					open.push_back({c, line, indent});
				else if(c == '}' || c == ']')
					Close(c);
			}

			if(quote && !mistake)
				Report(line, "a quote is not closed");
		}

		// In brackets, a colour such as #5A3B1C takes the rest of its line along.
		void ReadComment(const Text &row, size_t begin)
		{
			// There is always such a character, since ReadLine returns early for rows that begin
			// with #. After anything but these signs a value is already complete, and the # is a
			// real comment.
			const size_t before = row.find_last_not_of(' ', begin - 1);
			if(open.empty() || !strchr(":,[", row[before]))
				return;
			cut = {.text = "\"" + row.substr(begin, row.find_first_of(" ,}]", begin) - begin) + "\"", .line = line};
		}

		void Close(char sign)
		{
			// With "[" open, a "}" is blamed on the bracket that was left open, not on the sign
			// that closes.
			const char opening = sign == '}' ? '{' : '[';
			if(open.empty())
				Report(line, Text("this ") + sign + " has no " + opening);
			else if(open.back().sign != opening)
				ReportOpenBracket();
			else
				open.pop_back();
		}

		// Only a reference: the text must outlive the finder.
		const Text &text;
		int line = 0;
		vector<Bracket> open;
		// The indentation of the last line outside of brackets.
		size_t lastIndent = 0;
		optional<CutText> cut;
		optional<Text> mistake;
	};
}

optional<Text> FindYamlMistake(const Text &text, int lastLine) { return MistakeFinder(text).Find(lastLine); }
}
