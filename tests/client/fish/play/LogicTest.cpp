/*
 * Checks that entering a locked room offers the missing cannon upgrade, or leads to the store when
 * diamonds are short.
 */
#include "client/fish/play/Logic.h"

#include "client/View.h"
#include "client/core/RoomKind.h"
#include "client/fish/table/TableSender.h"
#include "client/net/NetSender.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

using LogicTest = CannonFixture;

TEST_F(LogicTest, APadlockLeadsToTheStepThatIsMissing)
{
	// The price from 8,000x to 9,000x.
	constexpr int NEEDED = 608;
	// With 608 diamonds the upgrade is paid and the player is seated. With 607 the box tells that
	// 1 is missing, and its button opens the store.
	for(int diamonds : {NEEDED, NEEDED - 1}) {
		Enter("lobby", CannonLevel::X8000, diamonds);
		Logic::EnterRoom(RoomKind::STORM_OCEAN, Logic::ANOTHER_TABLE);
		ASSERT_TRUE(FindAny<MessageBox>()) << diamonds;
		EXPECT_NE(FindAny<MessageBox>()->tips->text.find(diamonds < NEEDED ? "You need 1 more" : "608 diamonds"), Text::npos);

		FindAny<MessageBox>()->OnbtnOk();
		App::Run(10);
		EXPECT_EQ(server->Feature<TableServer>().IsSeated(), diamonds == NEEDED);
		EXPECT_EQ(Popup::IsOpen("SlotsStore"), diamonds < NEEDED);
		// Leaves the table, so the second round starts without a seat.
		NetSender::LeaveGame();
		App::Run(1);
	}
}
