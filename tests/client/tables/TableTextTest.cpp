/*
 * Feeds small tables as text to a Table of Sample rows and compares the rows and the logged
 * warnings. Load goes through Begin, Read and Publish; when Read fails, Publish is not reached and
 * the rows of the last good load stay.
 */
#include "client/tables/Table.h"

using namespace std;
using namespace Rivu;
using namespace Rivu::Config;

namespace {
struct Sample : Shared {
	int id = 0, number = 0;
	Text text;

	void Read(const RowReader &in)
	{
		in.ReadKey(id);
		COLUMNS(in, text, number);
	}
};

Table<Sample> &Rows()
{
	// One table for all loads, so that a test can see what a failed load leaves behind.
	static Table<Sample> rows(initializer_list<const char *>(), &Sample::id);
	return rows;
}

bool Load(const Text &content)
{
	Rows().source.Begin();
	Log::TakeLines();
	if(!RunGuarded("test", [&] { Rows().source.Read("test", content); }))
		return false;
	Rows().source.Publish();
	return true;
}
}

TEST(TableText, IsReadAsItStands)
{
	// Rows 8 and 9 have too few and too many cells and are dropped. Row 7 comes twice, so rows 7
	// and 3 remain.
	ASSERT_TRUE(Load("id\tnumber\ttext\r\n7\t+5\t \"as it\" is \r\n8\t1\n9\t1\tx\ty\n3\t2\ta\n7\t 6 \tlater\n\n"));
	EXPECT_EQ(Log::TakeLines(),
		(vector<Text>{"warning: test, row 8: 2 cells in place of 3", "warning: test, row 9: 4 cells in place of 3",
			"warning: test, row 7: 7 stands there twice"}));
	EXPECT_EQ(Rows().rows.Size(), 2) << "rows of another length are left out";
	EXPECT_EQ(Rows().rows.Keys().At(0), 7) << "the later row stands in the earlier one's place";
	EXPECT_EQ(Rows().Get(7)->text, "later");
	EXPECT_EQ(Rows().Get(7)->number, 6);
	EXPECT_FALSE(Rows().Get(8));
	EXPECT_EQ(Rows().Get(8, &Sample::number, 100), 100);

	ASSERT_TRUE(Load("id\tnumber\ttext\tnumbre\n1\t2\ta\t3\n"));
	EXPECT_EQ(Log::TakeLines(), vector<Text>{"warning: test: nobody reads the column numbre"});
	// A header without rows is a valid, empty table.
	ASSERT_TRUE(Load("id\tnumber\ttext"));
	EXPECT_EQ(Rows().rows.Size(), 0);
}

TEST(TableText, ThatCannotBeReadTellsWhereAndChangesNothing)
{
	ASSERT_TRUE(Load("id\tnumber\ttext\n1\t2\ta\n"));
	Obj<Sample> held = Rows().Get(1);
	// In turn: a letter after a number, an empty number, a missing column, the key 1 written as
	// 01, and a number too big for an int.
	for(Text bad : {"id\tnumber\ttext\n1\t2x\ta\n", "id\tnumber\ttext\n1\t\ta\n", "id\ttext\n1\ta\n",
			"id\tnumber\ttext\n1\t2\ta\n01\t2\tb\n", "id\tnumber\ttext\n1\t3000000000\ta\n"}) {
		EXPECT_FALSE(Load(bad));
		EXPECT_NE(Log::TakeLines().at(0).find("test, row "), Text::npos);
		// The very same row object, not just an equal one.
		EXPECT_EQ(Rows().Get(1), held);
	}
}
