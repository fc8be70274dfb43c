/*
 * Opens the mission window, shows the silver pigs and delivers rewards as if pigs had been hit.
 * Both answers name the same reward_id, so only piggy_type tells which row is meant.
 */
#include "client/slots/tasks/SlotsLuckypiggy.h"

#include "client/net/NetCenter.h"
#include "client/ui/windows/Popup.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;
using namespace NS_SLOTS;

// The answer may take so long that the player has gone on to the silver ones.
TEST(LuckyPiggy, ABlowAtAGoldenPigLeavesTheSilverOnesWhole)
{
	Stage stage;
	stage.SkipFrames();
	stage.Enter("slotsHall");
	App::Run(1);
	// The panel starts hidden, so the search must include hidden nodes, and its parent is switched
	// on before it.
	Ref<SlotsLuckypiggyReward> pigs = Popup::Show("slots_mission", "mission")->FindFirst<SlotsLuckypiggyReward>(WITH_HIDDEN);
	pigs->node->Parent()->SetActive(true);
	App::Run(1);
	pigs->node->SetActive(true);

	auto breakFirst = [&](EPiggyType type) {
		const Json result{{"action", "lucky_piggy_get_reward"}, {"code", 1}, {"reward_id", 1}, {"piggy_type", int(type)}};
		NetCenter::Deliver({{"cmd", "hall"}, {"result", result}});
		App::Run(1.5f);
	};
	auto isWhole = [&] { return pigs->silverPiggy->Child(0)->Get<SlotsLuckypiggyCell>()->unbrokenPiggy->IsActive(); };

	pigs->SetPiggy(EPiggyType::SilverPiggy);
	ASSERT_TRUE(isWhole());
	breakFirst(EPiggyType::GoldPiggy);
	EXPECT_TRUE(isWhole());
	// The same answer for silver does break the pig, which proves that the check above could have
	// failed.
	breakFirst(EPiggyType::SilverPiggy);
	EXPECT_FALSE(isWhole());
}
