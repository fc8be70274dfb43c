/*
 * Follows a new level from the server's message to the place where the player sees it: over the
 * cannon, in a reward window in the lobby, or on a small board. The helpers of LevelUpTest bring
 * the level about and check the outcome, while the tests vary what gets in its way, such as open
 * weapons, a wheel, other words or leaving the table. LevelWindowTest uses a level that would open
 * a window and checks that the small board takes its place during a boss or automatic fire.
 */
#include "client/fish/panels/LevelUp.h"

#include "client/fish/panels/SlotsFishLevel.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/skills/UI_WeaponPanel.h"
#include "client/fish/table/MessageTip2.h"
#include "client/fish/table/Position.h"
#include "client/models/SlotsLevelModel.h"
#include "client/player/Where.h"
#include "client/rewards/RewardWindow.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/TableFixture.h"
#include "tests/stage/Threads.h"

using namespace std;
using namespace Rivu;

struct LevelUpTest : TableFixture {
	static constexpr int DIAMONDS = 40;

	// The server tells that the player has reached this level, and what it brings.
	void SendLevelUp(int level)
	{
		const Json result{
			{"gameId", FISH_GAME},
			{"userId", Account::USER_ID},
			{"uLv", level},
			{"gain", {{"chip", 0}, {"dmd", DIAMONDS}, {"items", Json::Object()}}},
		};
		server->Send({{"cmd", "lvup"}, {"result", result}});
	}

	// Pays the diamonds on the server before the client hears of them, so that both totals can be
	// compared once the reward is taken. SendLevelUp alone pays nothing, which is enough where
	// only the appearance matters.
	void PayLevelUp()
	{
		server->account.Add(CurrencyId::DIAMONDS, DIAMONDS);
		SendLevelUp(3);
	}

	void ExpectRewardInTheLobby()
	{
		for(int i = 0; i < 1000 && !FindAny<RewardWindow>(); ++i) {
			App::Run(0.1f);
			Threads::WaitForOthers();
		}
		EXPECT_TRUE(Where::IsInLobby());
		// A failed ASSERT leaves only this method, not the calling test. Here it also prevents a
		// call on a window that isn't there.
		ASSERT_TRUE(FindAny<RewardWindow>()) << "nobody has told what it brought";

		FindAny<RewardWindow>()->CloseWindow();
		App::Run(0.5f);
		EXPECT_EQ(HandlerPlayerProperty::diamond(), server->account.Count(CurrencyId::DIAMONDS));
	}

	static void ShowWords() { MessageTip2::ShowText("string_jinbibuzu"); }

	static void ShowNewLevel()
	{
		// The event carries no data, so a level has to be in the model's queue before it is
		// triggered.
		Arrange(NS_SLOTS::SlotsLevelModel::Inst().levelUpQueue).emplace();
		EventCenter::Trigger("evt_slots_level_up");
	}

	// Level and words stand over the cannon, one above the other or one after the other.
	static void ExpectLevelClearOfWords()
	{
		constexpr float PILL_HEIGHT = 47;
		Ref<Node> level = FindByName("rewardBoard");
		// Level and words may also follow each other, and then no distance is compared. The flag
		// makes sure that the level has appeared at all during these seven seconds.
		bool isLevelShown = false;
		for(int i = 0; i < 14; ++i) {
			App::Run(0.5f);
			isLevelShown |= level->IsLive();
			if(Ref<MessageTip2> words = FindAny<MessageTip2>(); words && level->IsLive())
				EXPECT_GE(abs(Position::GetNodePositionUI(*words->node).y - Position::GetNodePositionUI(*level).y), PILL_HEIGHT);
		}
		EXPECT_TRUE(isLevelShown);
	}
};

TEST_F(LevelUpTest, ANewLevelWaitsUntilTheWeaponsAreFolded)
{
	App::Run(1);
	Ref<UI_WeaponPanel> weapons = FindAny<UI_WeaponPanel>();
	weapons->OnClick();

	SendLevelUp(3);
	App::Run(2);
	Ref<LevelUp> level = FindAny<LevelUp>();
	EXPECT_FALSE(level && level->node->IsLive());

	weapons->OnClick();
	App::Run(1);
	level = FindAny<LevelUp>();
	EXPECT_TRUE(level && level->node->IsLive());
}

TEST_F(LevelUpTest, ANewLevelMakesWayForAWheel)
{
	App::Run(1);
	PayLevelUp();
	App::Run(3);
	const Ref<LevelUp> level = FindAny<LevelUp>();
	// The reward must still be waiting here, otherwise the wheel would have nothing to push aside.
	ASSERT_TRUE(level && !level->IsTaken());

	TableStage::SetOwnPrize(NewNode("wheel", level->node->Parent()));
	App::Run(1);
	// The reference turns false when its object is destroyed. The diamonds have to reach the
	// wallet even though nobody has collected them.
	EXPECT_FALSE(level);
	EXPECT_EQ(HandlerPlayerProperty::diamond(), server->account.Count(CurrencyId::DIAMONDS));
}

TEST_F(LevelUpTest, ANewLevelKeepsClearOfWordsOverTheCannon)
{
	ShowWords();
	ShowNewLevel();
	ExpectLevelClearOfWords();
}

TEST_F(LevelUpTest, WordsOverTheCannonKeepClearOfANewLevel)
{
	ShowNewLevel();
	ShowWords();
	ExpectLevelClearOfWords();
}

TEST_F(LevelUpTest, ARewardThatIsLeftAtTheTableIsShownInTheLobby)
{
	App::Run(1);
	PayLevelUp();
	// The message arrives, but the player leaves before the reward is taken.
	App::Run(0.05f);
	table->Leave();
	ExpectRewardInTheLobby();
}

TEST_F(LevelUpTest, ARewardThatComesAfterThePlayerHasLeftIsShownInTheLobby)
{
	App::Run(1);
	table->Leave();
	PayLevelUp();
	ExpectRewardInTheLobby();
}

// One level in five opens a window.
struct LevelWindowTest : TableFixture {
	void ReachLevelWithWindow()
	{
		// The level is set before the message, which brings no number itself. Five is a level that
		// opens a window.
		Arrange(NS_SLOTS::SlotsLevelModel::Inst().standing).user_level = 5;
		ReceiveMessage("user_level_up");
		App::Run(1);
	}

	Ref<Node> SmallBoard() const { return FindAny<NS_SLOTS::SlotsFishLevel>()->nodeRewardBoard; }
};

TEST_F(LevelWindowTest, IsASmallBoardWhenABossStaysTooLong)
{
	constexpr float ARRIVAL_SECONDS = 8;
	table->fishes.SendGroup("boss_mermaid");
	// The boss has to be there before the level comes, so that the window is held back.
	App::Run(ARRIVAL_SECONDS);
	ReachLevelWithWindow();
	EXPECT_FALSE(Popup::IsAnyOpen());

	// The board has up to twelve seconds to replace the window while the boss is still about.
	for(int i = 0; i < 24 && !SmallBoard()->IsActive(); ++i)
		App::Run(0.5f);
	EXPECT_TRUE(SmallBoard()->IsActive()) << "told beside the seat while it is news";
	EXPECT_FALSE(Popup::IsAnyOpen());
}

TEST_F(LevelWindowTest, IsASmallBoardDuringAutomaticFire)
{
	Game::play.SwitchAuto(true);
	ReachLevelWithWindow();
	EXPECT_FALSE(Popup::IsAnyOpen());
	// One second is enough here: during automatic fire the board comes without the wait that a
	// boss causes.
	EXPECT_TRUE(SmallBoard()->IsActive());
}
