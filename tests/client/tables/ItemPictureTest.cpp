/*
 * Walks through all items of the table and makes sure that each has a picture when owned and for
 * each size of heap.
 */
#include "client/tables/ItemPicture.h"

#include "client/tables/Items.h"
#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

using ItemPictureTest = StageFixture;

TEST_F(ItemPictureTest, EachItemHasOneInEachPlace)
{
	// An id that no item has: the answer is an empty name, which is what the loop rules out for
	// real items.
	constexpr int UNKNOWN = 5;
	EXPECT_EQ(ItemPicture::Of(UNKNOWN), "");
	for(const int itemId : Config::items.rows.Keys()) {
		EXPECT_NE(ItemPicture::Owned(itemId), "") << itemId;
		for(Heap heap : {Heap::NONE, Heap::SMALL, Heap::MEDIUM, Heap::LARGE, Heap::GREAT, Heap::GREATEST})
			EXPECT_NE(ItemPicture::Of(itemId, heap), "") << itemId << " " << int(heap);
	}

	EXPECT_NE(ItemPicture::Of(ItemId::CRYSTAL_RED), ItemPicture::Of(ItemId::CRYSTAL_BLUE));
	// Crystals differ in colour when shown alone, but share one picture in a pack.
	EXPECT_EQ(ItemPicture::InPack(ItemId::CRYSTAL_RED), ItemPicture::InPack(ItemId::CRYSTAL_BLUE));
}
