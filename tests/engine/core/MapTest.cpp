/*
 * Checks that a Map keeps the order in which keys were added, and that a loop over it survives
 * changes to the map.
 */
#include "engine/core/Map.h"

#include "engine/core/Texts.h"

using namespace std;

TEST(Maps, LoopsKeepTheOrderOfKeysAndBearChanges)
{
	Map<Text, int> map;
	for(const char *key : {"9", "a", "1", "b"})
		map.Add(key, map.Size());
	map.Set("9", 10);

	Text seen;
	for(auto [key, value] : map) {
		seen += key + to_string(value++);
		map.Remove("1");
		map.Set("c", 5);
	}
	// The removed "1" is skipped and the new "c" isn't visited; "9" shows 10, since Set kept its
	// place.
	EXPECT_EQ(seen, "910a1b3");
	EXPECT_EQ(map.At("a"), 2);
	EXPECT_EQ(Texts::Join(map.Keys(), ""), "9abc");
	EXPECT_THROW(map.Add("a", 1), KeyError);

	SharedList<Text> keys = map.Keys();
	keys.Clear();
	EXPECT_EQ(map.Size(), 4);
}
