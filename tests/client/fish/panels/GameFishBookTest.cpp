/*
 * Opens the fish book as a popup and checks which of the two variants of its first page a room
 * gets, and that the fish are drawn large enough for their cells. Pages are turned through the
 * toggles of the book's group, where toggle n belongs to page n of elements.
 */
#include "client/fish/panels/GameFishBook.h"
#include "client/core/RoomKind.h"
#include "client/fish/fishes/FishNode.h"
#include "client/ui/widgets/ToggleGroups.h"
#include "client/ui/windows/Popup.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;
using GameFishBookTest = TableFixture;

TEST_F(GameFishBookTest, TheFishBookHasAFirstPageOfItsOwnInTheLastRoom)
{
	for(int room : {RoomKind::STORM_OCEAN, RoomKind::ABYSS}) {
		SCOPED_TRACE(room);
		Sit(room);
		Ref<GameFishBook> book = Popup::Show("ui_game", "fish_book")->Get<GameFishBook>();
		App::Run(0.2f);
		EXPECT_TRUE(book->elements.At(0)->IsActive());
		EXPECT_EQ(book->elements.At(0)->Child(0)->IsActive(), room == RoomKind::ABYSS);
		EXPECT_EQ(book->elements.At(0)->Child(1)->IsActive(), room != RoomKind::ABYSS);

		book->group->node->Child(2)->Get<Toggle>()->SetOn(true);
		EXPECT_FALSE(book->elements.At(0)->IsActive());
		EXPECT_TRUE(book->elements.At(2)->IsActive());
	}
}

TEST_F(GameFishBookTest, EachFishFillsItsCell)
{
	constexpr float MIN_FILLED_RATIO = 0.6f;
	Ref<GameFishBook> book = Popup::Show("ui_game", "fish_book")->Get<GameFishBook>();
	for(int tab = 0; tab < book->elements.Size(); ++tab) {
		book->group->node->Child(tab)->Get<Toggle>()->SetOn(true);
		App::Run(0.2f);
		for(Ref<FishView> view : book->elements.At(tab)->FindAll<FishView>()) {
			const Ref<Node> fish = view->node->FindAbove<FishNode>()->node;
			// The bounds don't include the scale of the fish, which has to be applied before they
			// compare with the size of the cell.
			const auto [least, most] = view->BoundsAt(0);
			const Vec2 filled = (most - least) * fish->localScale.x, room = fish->Parent()->size;
			// One side is enough: a flat fish that fills 0.9 of the width and 0.2 of the height
			// passes with 0.9.
			EXPECT_GT(max(filled.x / room.x, filled.y / room.y), MIN_FILLED_RATIO) << fish->name;
		}
	}
}
