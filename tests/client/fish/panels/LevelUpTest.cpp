#include "client/fish/panels/LevelUp.h"
#include "client/fish/skills/UI_WeaponPanel.h"
#include "client/fish/table/MessageTip2.h"
#include "client/fish/table/Position.h"
#include "client/models/SlotsLevelModel.h"
#include "client/player/Where.h"
#include "client/rewards/RewardWindow.h"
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

TEST_F(LevelUpTest, WordsOverTheCannonKeepClearOfANewLevel)
{
	constexpr float PILL_HEIGHT = 47;
	Ref<Node> board = FindByName("rewardBoard");

	for(bool areWordsFirst : {true, false}) {
		SCOPED_TRACE(areWordsFirst);
		if(areWordsFirst)
			MessageTip2::ShowText("string_jinbibuzu");
		Arrange(NS_SLOTS::SlotsLevelModel::Inst().levelUpQueue).emplace();
		EventCenter::Trigger("evt_slots_level_up");
		if(!areWordsFirst)
			MessageTip2::ShowText("string_jinbibuzu");

		bool isLevelTold = false;
		for(int i = 0; i < 14; ++i) {
			App::Run(0.5f);
			isLevelTold |= board->IsLive();
			if(Ref<MessageTip2> tip = FindAny<MessageTip2>(); tip && board->IsLive())
				EXPECT_GE(abs(Position::GetNodePositionUI(*tip->node).y - Position::GetNodePositionUI(*board).y), PILL_HEIGHT);
		}
		EXPECT_TRUE(isLevelTold);
	}
}

// The level-up comes before the player leaves the table without collecting it, or after.
TEST_F(LevelUpTest, LevelRewardsAreShownInTheNextScene)
{
	for(bool isLate : {false, true}) {
		SCOPED_TRACE(isLate ? "after he has left" : "before");
		App::Run(1);
		if(isLate)
			table->Leave();

		server->account.Add(Account::DIAMONDS, DIAMONDS);
		SendLevelUp(isLate ? 4 : 3);
		App::Run(0.05f);
		if(!isLate)
			table->Leave();

		for(int i = 0; i < 1000 && !FindAny<RewardWindow>(); ++i) {
			App::Run(0.1f);
			Threads::WaitForOthers();
		}

		EXPECT_TRUE(Where::IsInLobby());
		ASSERT_TRUE(FindAny<RewardWindow>()) << "nobody has told what it brought";
		FindAny<RewardWindow>()->CloseWindow();
		App::Run(0.5f);
		EXPECT_EQ(HandlerPlayerProperty::diamond(), server->account.Count(Account::DIAMONDS));
		Sit();
	}
}
