/*
 * Checks the YAML reader in two ways. Valid texts are read by both of its paths and compared as
 * outlines, which hold the structure, the values and the line numbers. Faulty texts must throw,
 * and a table gives the exact message for common mistakes.
 */
#include "engine/assets/Yaml.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Engine;

namespace {
// The whole document with its line numbers. Those of empty values mean nothing.
Text Outline(const Yaml &yaml, int above)
{
	if(yaml.IsNull())
		return "~";

	// The lines put in front of the text are subtracted, so that both readings give the same
	// numbers.
	Text outline = to_string(yaml.Line() - above);
	if(yaml.IsText())
		return outline + "'" + yaml.As<Text>() + "'";
	for(const Yaml &item : yaml.Items())
		outline += "-" + Outline(item, above);
	for(const auto &[key, value, line] : yaml.Entries())
		outline += "\n" + to_string(line - above) + key + ":" + Outline(value, above);
	// The closing mark tells an empty map from an empty list.
	return outline + (yaml.IsMap() ? "}" : "]");
}
}

// Most texts take a fast path. A text that begins with `---` goes to the full parser, which must give the same result.
TEST(Yaml, ReadsTheSameEitherWay)
{
	for(const Text &text : {Files::ReadText(Paths::Root() + "content/styles.yaml"), Text("a: b"), Text("a:\n  b: 1\n\nc:\n"),
			Text("# one\na: b # two\nc: d#3\n"), Text("a:\n    b:\n        c: 'x: y'\n    d: \"#\"\ne: ~"),
			Text("a: { Node, b: , c: [1, -2.5, .., \"\"],\n  /d: { x: null } }\n"), Text("a: { b: http://c/d, f: [g h, i] }"),
			Text("a: one\n  two\nb: 'it''s'"), Text("a: [\n  1, # one\n  2\n]"), Text("a:\n- 1\n- { b: c }"), Text("{ a: b }"),
			Text("a: |\n  b\n  c"), Text("a: \"\\n\""), Text("名: 天")})
		EXPECT_EQ(Outline(Yaml::Parse(text), 0), Outline(Yaml::Parse("---\n" + text), 1));
	for(const char *wrong : {"a: { b: c", "a: b: c", "a: [1 2: 3]]", "a:\n  b: 1\n c: 2", "a: { b\n  c }", "a: *b"})
		EXPECT_THROW(Yaml::Parse(wrong), exception) << wrong;
}

TEST(Yaml, TellsWhereAMistakeBegan)
{
	for(const auto &[text, expected] : {pair("a:\n  /b: { c: { d: 1 }\n  /e: { f: 2 }", "line 2: this { is not closed"),
			{"a:\n  /b: { c: #5A3B1C, d: 1 }\n  /e: { f: 2 }", "line 2: \"#5A3B1C\" needs quotes: a # begins a comment"},
			{"a:\n  /b: { c: [1, 2 }\n  /e: 1", "line 2: this [ is not closed"}, {"a:\n  /b: { c: 1 }}\n", "line 2: this } has no {"},
			{"a:\n  b: { c: \"d }\n  e: 1", "line 2: a quote is not closed"},
			{"a:\n  b: 1\n c: 2", "line 3: it is not indented like its neighbours"},
			{"a: 1\nb 2\nc: 3", "line 2: a colon is missing after its first word"},
			{"a:\n  b: 1\n\tc: 2", "line 3: it begins with a tab, and templates are indented with blanks"}}) {
		try {
			Yaml::Parse(text);
			// Reached only if nothing was thrown, which would otherwise pass unnoticed.
			ADD_FAILURE() << text;
		}
		catch(const Error &e) {
			EXPECT_EQ(e.message, expected) << text;
		}
	}
}
