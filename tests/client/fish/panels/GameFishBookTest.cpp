#include "client/fish/panels/GameFishBook.h"
#include "client/core/RoomKind.h"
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
