/*
 * Checks that the card of a machine in the hall follows the newest list from the server. Each test
 * sends the same machine twice with a changed value through Offer, which delivers the list, lets
 * the hall run for a moment and looks the card up again by name.
 */
#include "client/slots/hall/SlotsGameCell.h"

#include "client/net/NetCenter.h"
#include "client/slots/hall/SlotsJackpotRoll.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;
using namespace NS_SLOTS;

struct SlotsGameCellTest : testing::Test {
	SlotsGameCellTest()
	{
		stage.SkipFrames();
		stage.Enter("slotsHall");
		App::Run(1);
	}

	// The card of a machine that is the only one.
	static Ref<SlotsGameCell> Offer(const Json &machine)
	{
		NetCenter::Deliver({{"cmd", "hall"}, {"result", {{"action", "get_slot_game_list"}, {"info", Json::Array({machine})}}}});
		App::Run(0.2f);
		return FindByName("SlotCell")->Get<SlotsGameCell>();
	}

	Stage stage;
};

TEST_F(SlotsGameCellTest, AMachinePromisesWhatItWillPay)
{
	auto promisedJackpot = [](int64_t grand) {
		return Offer({{"slot_id", "308"}, {"slot_folder_name", "RezivivEdod"}, {"grand", grand}})->slot_jackpot_roll->grand->text;
	};
	// The second amount is the lower one, so a card that only ever counted upwards would fail
	// here.
	EXPECT_EQ(promisedJackpot(5'000'000), "5,000,000");
	EXPECT_EQ(promisedJackpot(2'000'000), "2,000,000") << "the player has bet less since";
}

TEST_F(SlotsGameCellTest, ANewDayIsADayLessToWait)
{
	auto promisedDays = [](int days) {
		return Offer({{"slot_id", "316"}, {"slot_folder_name", "Dazurizur"}, {"slot_state", 1}, {"opens_in", days}})->openingText->text;
	};
	EXPECT_NE(promisedDays(3).find("3"), Text::npos);
	EXPECT_NE(promisedDays(2).find("2"), Text::npos);
}
