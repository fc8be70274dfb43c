/*
 * Checks the JSON type from text to C++ values and back. Parse and Dump must keep the order of
 * members and the form of numbers, copies must not see later changes, and errors must name the
 * line. READ fills variables from members of the same name and leaves a variable alone where its
 * member can't be used, while READ_REQUIRED throws in such cases. Other tests cover missing
 * members, conversions and variants.
 */
#include "engine/core/JsonFields.h"

#include "engine/core/Variant.h"

#include <gtest/gtest.h>

using namespace std;

TEST(Json, IsWrittenAsItWasRead)
{
	// 9007199254740993 is 2^53 + 1, which a double can't hold, so whole numbers must not pass
	// through one.
	for(const char *text : {R"({"z":1,"a":[1,2.5,"x",null,true,{}],"7":{"b":[]}})", "[]", "\"a\\\"b\\\\c\\n\"", "9007199254740993", "3.0",
			"-0.25", R"(["多","\u0001"])"})
		EXPECT_EQ(Json::Parse(text).Dump(), text);
	// A repeated name keeps its first place but takes the last value.
	EXPECT_EQ(Json::Parse(R"({"a":1,"b":2,"a":3})").Dump(), R"({"a":3,"b":2})");
	EXPECT_EQ(Json::Parse("3.0").ToText(), "3");
	EXPECT_EQ(Json({{"a", 1}, {"b", {1, 2}}}).DumpIndented(), "{\n  \"a\": 1,\n  \"b\": [\n    1,\n    2\n  ]\n}");
	for(const char *text : {"", "{", "{\"a\":}", "[1] 2", "nul"})
		EXPECT_THROW(Json::Parse(text), ParseError) << text;
	EXPECT_THROW(Json::ParseObject("[]"), ParseError);
	// Such deep nesting must end in an error before it exhausts the stack.
	EXPECT_THROW(Json::Parse(Text(5000, '[')), ParseError);
}

// An answer's members are in any order, and a server could send any number of them.
TEST(Json, ReadsManyMembersAsSoonAsManyValues)
{
	constexpr int COUNT = 200'000;
	Text members = "{", values = "[";
	for(int i = 0; i < COUNT; ++i) {
		members += "\"" + to_string(i) + "\":0,";
		values += "\"" + to_string(i) + "\",0,";
	}

	auto secondsFor = [&](const Text &text) {
		const clock_t begun = clock();
		EXPECT_GT(Json::Parse(text).Size(), COUNT);
		return double(clock() - begun) / CLOCKS_PER_SEC;
	};
	// The list has as many texts and zeros as the object, so its time is the measure for this
	// machine. The half second absorbs noise in short times; a search through all earlier members
	// for each new one would take far longer than 20 times as much.
	const double usual = secondsFor(values + "0]");
	// The second "0" replaces a member and adds none, so "last" is needed to get the size above
	// COUNT.
	EXPECT_LT(secondsFor(members + "\"0\":1,\"last\":2}"), 0.5 + 20 * usual);
	EXPECT_EQ(Json::Parse(members + "\"0\":1}").At("0").As<int>(), 1);
}

TEST(Json, ChangesNoCopy)
{
	Json rows = {{{"id", 1}}, {{"id", 2}}};
	const Json before = rows;
	Json row = rows.At(1);
	row.Set("id", 5);
	EXPECT_TRUE(rows == before);

	rows[1].Set("id", 5);
	rows[0]["rewards"] = Json::Array({7});
	EXPECT_EQ(rows.Dump(), R"([{"id":1,"rewards":[7]},{"id":5}])");
	EXPECT_TRUE(rows.At(1) == row);
	EXPECT_EQ(before.Dump(), R"([{"id":1},{"id":2}])");

	int seen = 0;
	// The loop must go over the items as they were at its start: the first pass empties rows, yet
	// both ids are added, 1 + 5 = 6.
	for(const Json &each : rows.Items()) {
		seen += each.At("id").As<int>();
		rows.Clear();
	}
	EXPECT_EQ(seen, 6);
	EXPECT_TRUE(rows.IsEmpty());
}

TEST(Json, TellsMissingFromNullFromEmpty)
{
	Json j = Json::Parse(R"({"null":null,"empty":{}})");
	EXPECT_TRUE(j.Has("null"));
	EXPECT_FALSE(j.Has("none"));
	// A missing member can be read as an empty text, but looking for a member inside it throws.
	EXPECT_EQ(j.At("none").GetKind(), Json::NONE);
	EXPECT_EQ(j.At("none").As<Text>(), "");
	EXPECT_THROW(j.At("null").As<int>(), NoneError);
	EXPECT_THROW(j.At("none").At("x"), NoneError);
	EXPECT_THROW(j.Add("empty", 1), KeyError);
	EXPECT_THROW(Json::Array().At(0), RangeError);
	// An object counts as one item, however many members it has; none and null count as no items.
	for(const auto &[value, size] : {pair(Json(), 0), {nullptr, 0}, {"one", 1}, {j, 1}, {{7, 8}, 2}})
		EXPECT_EQ(value.ItemsOrSelf().Size(), size) << value.Dump();
}

TEST(Json, TellsWhereACommaIsWrong)
{
	// The error names the line where the comma belongs, not the one where the parser stumbles.
	for(const auto &[text, expected] : {std::pair("{\"a\": 1\n\"b\": 2}", "line 1: a comma is missing at the end"),
			{"[{}\n\n{}]", "line 1: a comma is missing at the end"}, {"[1,\n2,\n]", "line 2: there is a comma too many"},
			{"{\"a\": [1 2]}", "line 1: a comma is missing"}, {"{\"a\": 10,000}", "line 1: a number is written without commas: 10000, 0.5"},
			{"{'a': 1}", "line 1: names and texts stand in \"double\" quotes"}, {"{\"a\": \"b, \"c\": 1}", "line 1: a quote is missing"}}) {
		try {
			Json::Parse(text);
			ADD_FAILURE() << text;
		}
		catch(const Error &e) {
			EXPECT_EQ(e.message, expected) << text;
		}
	}
}

TEST(Json, ReadsNumbersInEveryForm)
{
	struct {
		Json value;
		// Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
		int64_t whole;
	} good[] = {{7, 7}, {2.5, 2}, {3.5, 4}, {" 0052 ", 52}, {true, 1}, {9007199254740993, 9007199254740993}};
	for(const auto &[value, whole] : good)
		EXPECT_EQ(value.As<int64_t>(), whole) << value.Dump();
	for(const Json &bad : {Json("2.5"), Json("7x"), Json::Array(), Json("")})
		EXPECT_THROW(bad.As<int>(), CastError) << bad.Dump();
	EXPECT_THROW(Json(5'000'000'000).As<int32_t>(), CastError);
	EXPECT_THROW(Json("maybe").As<bool>(), CastError);

	// Fields accept texts and nulls in place of numbers.
	struct {
		int32_t a = 1, b = 2, c = 3;
		vector<vector<int>> d;
	} r;
	auto &[a, b, c, d] = r;
	Json in = {{"a", "none"}, {"b", nullptr}, {"d", {{1, 2}, Json::Array()}}};
	READ(in, a, b, c, d);
	// A text that is no number gives 0, while null and a missing member leave the value as it was.
	EXPECT_EQ(vector({a, b, c}), vector({0, 2, 3}));
	EXPECT_EQ(d, (vector<vector<int>>{{1, 2}, {}}));
	EXPECT_THROW(READ_REQUIRED(in, c), KeyError);

	for(const auto &[text, expected] : {pair{"2.5", 2.5}, {"inf", 0.}, {"nan", 0.}}) {
		double number = 1;
		ReadValue(text, number);
		EXPECT_EQ(number, expected) << text;
	}
}

TEST(Json, ABadMemberCostsOnlyWhatItDescribes)
{
	struct Wing {
		int32_t left = 1;
		void Read(const Json &in) { READ_REQUIRED(in, left); }
	} wing;

	SharedList<int32_t> gains{7};
	int32_t coins = 3;
	Text name;

	Json in = Json::Parse(R"({"wing":{},"gains":[1,{}],"coins":{},"name":"Mia"})");
	READ(in, wing, gains, coins, name);
	// One bad item costs the whole list: gains keeps its 7 and doesn't take the 1 before the bad
	// item.
	EXPECT_EQ(vector({wing.left, gains.Size(), gains.At(0), coins}), vector({1, 1, 7, 3}));
	EXPECT_EQ(name, "Mia");
	EXPECT_THROW(READ_REQUIRED(in, wing), KeyError);
	EXPECT_THROW(READ_REQUIRED(in, coins), CastError);
}

TEST(Json, TravelsInVariants)
{
	Json row = {{"id", 1}};
	Variant variant = row;
	EXPECT_TRUE(variant.As<Json>() == row);
	EXPECT_EQ(Json::FromValue(Args{Variant(1), Variant("x"), Variant(), Variant(0.5f), variant}).Dump(), R"([1,"x",null,0.5,{"id":1}])");
}
