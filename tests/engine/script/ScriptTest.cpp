/*
 * Feeds script source to the parser and checks what expressions then yield. The fixture holds one
 * script: Run parses source into it, and Eval turns either a value or a failure's reason into one
 * text, so most tests are tables of expression and expected text. Rows of a table share that
 * script and run from top to bottom, so a call in one row can change what a later row sees.
 * Mistakes are sought in source alone, without the fixture's script. The CPU budget outlives a
 * test, so tests that lower it grant 1 again.
 */
#include "HostileScript.h"

#include <random>

using namespace std;
using namespace Engine::CS;

namespace {
struct TemplateScripts : testing::Test {
	void Run(const Text &source) { Parser::Run(script, source); }

	// The prefix tells apart values that print alike: the number 1 gives "int 1", the text gives
	// "text 1". Booleans go without one, as a text True would still read "text True".
	static Text KindOf(const Value &value)
	{
		switch(value.GetType()) {
			case Value::Boolean: return "";
			case Value::Integer: return "int ";
			case Value::Float: return "real ";
			case Value::String: return "text ";
			default: return "nothing";
		}
	}

	// The value and its type.
	Text Eval(const Text &text)
	{
		// Filled from inside the callback, or by the handler if evaluation throws. Only
		// ScriptError is turned into text; another exception fails the test.
		Text result;
		try {
			script.Run([&] {
				Value value = Evaluator::Eval(script, text);
				result = KindOf(value) + value.ToText();
			});
		}
		catch(const ScriptError &e) {
			result = e.reason;
		}
		return result;
	}

	// This path is the start of the messages that name a failure's place.
	Script script{"shop/offers.script"};
};
}

TEST_F(TemplateScripts, CalculateAndCompare)
{
	Run("x = 5; flag = true; name = \"Mia\";");
	// Sums wrap at 32 bits: 2147483647 + 1 gives -2147483648. Dividing that by -1 would overflow
	// in C++, so the rows pin the results, -2147483648 and remainder 0. Dividing by zero gives 0,
	// and the remainder by zero leaves the left side. 16777217 and 16777216 are the same number as
	// 32-bit floats, so whole numbers must not be compared that way. In ("1" + "2" + 3) the first
	// sum gives 12, which is then read as a number, so the result is 15.
	const pair<Text, Text> CASES[] = {
		{"1 + 2 * 3", "int 7"},
		{"(1 + 2) * 3", "int 9"},
		{"7 / 2", "int 3"},
		{"7.0 / 2", "real 3.5"},
		{"7 % 0", "int 7"},
		{"7 / 0", "int 0"},
		{"-7 / 2", "expected a value on each side of - in -7 / 2"},
		{"-7", "int -7"},
		{"5-3", "int 2"},
		{"2 < 3 && 3 <= 3", "True"},
		{"3 != 3", "False"},
		{"3 != 4", "True"},
		{"3 == 3.0", "True"},
		{"true == 1", "False"},
		{"16777217 > 16777216", "True"},
		{"x * x - 1", "int 24"},
		{"x", "int 5"},
		{"(x)", "text x"},
		{"unknown", "text unknown"},
		{"!flag", "False"},
		{"!false && !false", "True"},
		{"!name", "expected true or false after !, got Mia"},
		{"name + 1", "text Mia1"},
		{"1 + name", "text 1Mia"},
		{"(\"a\" + \"b\")", "text ab"},
		// Each operator reads the joined text anew. A text with a quote at each end is one text.
		{"(\"1\" + \"2\" + 3)", "int 15"},
		{"\"a\" + \"b\"", "text a\" + \"b"},
		{"name + 1.5", "real 1.5"},
		{"name == \"Mia\"", "True"},
		{"name == 3", "expected values of one kind around ==, got a text and a number"},
		{"2147483647 + 1", "int -2147483648"},
		{"(2147483647 + 1) / (0 - 1)", "int -2147483648"},
		{"(2147483647 + 1) % (0 - 1)", "int 0"},
		{"3000000000", "expected a number, got 3000000000"},
		{"1.2.3", "expected a number, got 1.2.3"},
		{"(1 + 2", "expected ) in (1 + 2"},
		{"0.00001 * 1", "real 1E-05"},
		{"4.0 / 3", "real 1.333333"},
		{"None()", "nothing"},
		{"", "nothing"},
	};

	for(const auto &[text, value] : CASES)
		EXPECT_EQ(Eval(text), value) << text;
}

TEST_F(TemplateScripts, RunTheirStatementsInOrder)
{
	// The first loop adds 0, 1 and 2, then 100 in place of 3, then 4, and breaks at 5: sum is 107.
	// The while loop takes i from 5 over 3 and 1 to -1.
	Run(R"(
// Sums, and what ends loops.
sum = 0;

for (i = 0; i < 10; i = i + 1)
{
    if (i == 3) { sum = sum + 100; } else if (i == 5) { break; }
    else { sum = sum + i; }
}

while (i > 0) { i = i - 2; }
address = "http://x/y;{"; // the rest is for people
int typed = 1;
forgotten = 1
void Add(int a, int b) { return a + b; }

Grade(points)
{
    for (k = 0; k < 9; k = k + 1) { if (k * 10 > points) { return "grade " + k; } }
    return "best";
}

Outer() { for (a = 0; a < 3; a = a + 1) { for (b = 0; b < 3; b = b + 1) { rounds = rounds + 1; break; } } after = true; }
Chain() { if (true) { r = 1; } if (true) { r = 2; } return r; }
format = 1; y = 2;
Parse() { returnCode = 1; r = 2; }
rounds = 0; after = false;
Outer();
close.onClick = Close;
panel/take.onClick { taken = true; }
)");
	// Grade(25) returns at k = 3, the first k with k * 10 above 25; for 99 even 80 is too small,
	// so the loop runs out. The inner break ends both loops, hence one round, yet the statement
	// behind them still runs. In Chain the second if has no effect once the first held. Names that
	// begin like a keyword count as that keyword: y is never set on the line of format, and
	// returnCode = 1 makes Parse return.
	const pair<Text, Text> CASES[] = {
		{"sum", "int 107"},
		{"i", "int -1"},
		{"address", "text http://x/y;{"},
		{"typed", "int 1"},
		{"forgotten", "text forgotten"},
		{"Add(2, Add(3, 4))", "int 9"},
		{"Grade(25)", "text grade 3"},
		{"Grade(99)", "text best"},
		{"rounds", "int 1"},
		{"after", "True"},
		{"Chain()", "int 1"},
		{"format", "int 1"},
		{"y", "text y"},
		{"Parse()", "text 1"},
		{"Add(1) + Add(2)", "text 1Add(2b"},
	};
	for(const auto &[text, value] : CASES)
		EXPECT_EQ(Eval(text), value) << text;
}

TEST_F(TemplateScripts, FunctionsSeeTheVariablesOfTheirCallers)
{
	Run(R"(
x = 5;
Own(y) { y = y + 1; return y; }
Change(x) { return x; }
Two(a, b) { return b; }
Again() { return 1; }
Again() { return 2; }
Outer() { inner = 1; Inner(); return inner; }
Inner() { inner = 7; }
Fact(n) { if (n < 2) { return 1; } return n * Fact(n - 1); }
)");

	// Change(3) assigns to the x that is already there, so x is 3 in the next row and no longer 5.
	// Own finds no y outside, so its y is gone after the call. A parameter without an argument
	// reads as its own name, and of two functions with one name the first counts. Inner changes
	// the variable its caller made.
	const pair<Text, Text> CASES[] = {
		{"Own(3)", "int 4"},
		{"y", "text y"},
		{"Change(3)", "int 3"},
		{"x", "int 3"},
		{"Two(1)", "text b"},
		{"Again()", "int 1"},
		{"Outer()", "int 7"},
		{"inner", "text inner"},
	};
	for(const auto &[text, value] : CASES)
		EXPECT_EQ(Eval(text), value) << text;
}

TEST_F(TemplateScripts, AFailureNamesItsPlaceAndLeavesNoScopeBehind)
{
	Run(R"(total = 0;

Fail(mine)
{
    total = total + 1;
    if (mine) { total = 9; }
}

Endless() { while (true) { } }
Deep(n) { Deep(n); }
Double() { t = "ab"; while (true) { t = t + "" + t; } }
)");

	// Returns the whole message, with path and line, where Eval gives only the reason. Empty means
	// that nothing was thrown.
	auto error = [&](const char *function, const Inputs &values = {}) {
		try {
			script.CallFunction(function, values);
		}
		catch(const Error &e) {
			return e.message;
		}
		return Text();
	};

	EXPECT_EQ(error("Fail", {Value(3)}), "shop/offers.script:6: expected true or false as a condition, got 3");
	// The parameter is gone although the call was left by an exception, while the change made to
	// total before the failure stays.
	EXPECT_EQ(Eval("mine"), "text mine");
	EXPECT_EQ(Eval("total"), "int 1");

	CpuBudget::Grant(0.02);
	EXPECT_EQ(error("Endless"), "shop/offers.script:9: expected an end: it has run for too long");
	// Endless has used up its small budget. Deep needs a larger one, so that it meets the limit on
	// nested calls and not the one on time.
	CpuBudget::Grant(1);
	EXPECT_EQ(error("Deep", {Value(1)}), "shop/offers.script:10: expected an end of calls within calls");
	EXPECT_EQ(error("Fail", {Value(false)}), "");
}

// Scripts that parse, but do something else than they seem to.
TEST_F(TemplateScripts, MistakesAreFoundBeforeTheyRun)
{
	// Gives the first mistake or an empty text. The callback accepts close as the only button,
	// which is why take is reported below.
	auto first = [](const Text &source) {
		vector<Text> mistakes = Parser::FindMistakes("a.script", source, [](const Text &path) { return path == "close"; });
		return mistakes.empty() ? "" : mistakes[0];
	};

	// Close is used before it is defined, and the two functions call each other; neither is a
	// mistake.
	constexpr const char *GOOD = R"(close.onClick = Close;
Close() { x = 1 + (2 * 3); F(x, "a b"); return x; }
F(a, b) { for (i = 0; i < a; i = i + 1) { Close(); } })";
	EXPECT_EQ(first(GOOD), "");

	const pair<Text, Text> CASES[] = {
		{"x = 1;\ny = 2", "2: expected ; behind y = 2"},
		{"x = a == b;", "1: expected a value without =, got x = a == b;"},
		{"Close();", "1: expected a function that is there, got Close"},
		{"take.onClick = F;", "1: expected a button at take"},
		{"F() {\n  if (x) y = 1;\n}", "2: expected { behind if (x) y = 1;"},
		{"x = 1 +;", "1: expected a value on each side of + in 1 +"},
		{"F() {\n", "1: expected } at the end of F()"},
		{"F()\n{\n\tfor (i = 0; i < 3; i = i + 1) { }\n}", "3: expected blanks before for, not a tab"},
		{"x = \"a\" + \"b\";", "1: expected one text, got \"a\" + \"b\"; put a sum in parentheses"},
		{"CS_Nothing(1);", "1: expected a known call, got CS_Nothing"},
		{"for (i = 0) { }", "1: expected for (start; condition; step), got for (i = 0)"},
		{"x = \"open;", "1: expected \" at the end of a text"},
		{"returnCode = 1;", "1: expected return at the beginning, got returnCode = 1;"},
	};
	for(const auto &[source, mistake] : CASES)
		EXPECT_EQ(first(source), "a.script:" + mistake) << source;
}

// Random pieces of the language, with some letters changed.
TEST_F(TemplateScripts, ScribblesDoNoHarm)
{
	// The semicolon is listed twice, so it is drawn twice as often as most other pieces.
	static constexpr const char *PIECES[] = {"if (", "else", "for (", "while (", "return ", "break;", "{", "}", "(", ")", ";", ";", "\n",
		"\"", "//", ",", "=", "==", " + ", "!", "-", "&&", "1", "2.5", "x", "F", "F(x, 1)", "CS_", "true", "this", ".onClick = ", "a/b",
		" ", "\t", "x = 1;", "F(a, b) {", "for (i = 0; i < 3; i = i + 1) {", "0", "\xE4\xBD\xA0", "()", "((", "% 0"};

	CpuBudget::Grant(0.001);
	// The fixed seed gives the same texts in each run; only the number of rounds reached within
	// two seconds may differ.
	mt19937 rng(7);
	auto end = chrono::steady_clock::now() + 2s;
	for(int rounds = 0; rounds < 20'000 && chrono::steady_clock::now() < end; ++rounds) {
		Text text;
		for(int count = int(rng() % 60); count > 0; --count)
			text += PIECES[rng() % size(PIECES)];
		// Every third round overwrites one byte of a text that isn't empty with a random one,
		// which can also break a UTF-8 character.
		if(!text.empty() && rounds % 3 == 0)
			text[rng() % text.size()] = char(rng());
		RunHostileScript(text);
	}

	// Nested far deeper than any real script.
	for(const char *piece : {"for (;;) {", "F(", "(", "if (x) {", "!", "a + ", "F() {"}) {
		// The piece is repeated 2000 times and never closed, so it tries the limits on nesting
		// rather than the grammar.
		Text text;
		for(int i = 0; i < 2000; ++i)
			text += piece;
		RunHostileScript(text);
	}
	CpuBudget::Grant(1);
}
