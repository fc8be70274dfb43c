/*
 * Checks when the prompts of the table, such as the lottery and cannon panels, hints and goal
 * cards, may show up and when they have to wait. Events, server messages and button handlers ask
 * for them, and running frames lets them come and go. A node handed to the notice queue or the
 * table stage holds them back until it is destroyed.
 */
#include "client/fish/equipment/GameWeaponUpgrade.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/lottery/GameUILottery.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/DieReason.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;
using TablePromptTest = TableFixture;

TEST_F(TablePromptTest, NothingAsksForAttentionWhileAShowRunsUnlessItWasOpened)
{
	App::Run(1);
	Ref<GameUILottery> pool = FindAny<GameUILottery>();
	Ref<Node> panel = pool->panel->node;
	// The panel is out once its x is negative. One without a canvas group counts as opaque.
	auto isSeen = [&] { return panel->localPos.x < 0 && !(panel->Get<CanvasGroup>() && panel->Get<CanvasGroup>()->alpha < 1); };

	Ref<Node> show = NewNode("show", UI::Effect());
	NoticeQueue::BlockWhileShown(show);
	EventCenter::Trigger("evt_lottery_fish");
	App::Run(5);
	EXPECT_FALSE(isSeen());

	// The button opens the panel although the show still blocks the queue. It is gone again after
	// 1 + 3 seconds.
	pool->OnBtnShowLottery();
	App::Run(1);
	EXPECT_TRUE(isSeen());
	App::Run(3);
	EXPECT_FALSE(isSeen());

	EventCenter::Trigger("evt_lottery_fish");
	App::Run(5);
	DestroyNow(show);
	App::Run(2);
	EXPECT_TRUE(isSeen()) << "it has waited for somebody who looks";
	App::Run(4);
	EXPECT_FALSE(isSeen());
}

TEST_F(TablePromptTest, AHintAndAPanelComeOneAfterTheOther)
{
	constexpr float SLIDE_SECONDS = 0.5f;
	App::Run(3);
	auto isHintShown = [] { return bool(NoticePlace::ByName("text_notice")->notice); };
	Ref<TablePrompt> panel = FindAny<GameUILottery>()->panel;

	EventCenter::Trigger("evt_lottery_fish");
	App::Run(SLIDE_SECONDS);
	// The hint is asked for while the panel is already out or on its way, so the two compete.
	NoticeQueue::AddText(NoticeQueue::HINT, 30, "Catch 5 fish");

	bool wasHintShown = false;
	// 75 steps of 0.2 seconds watch 15 seconds. The flag proves that the hint did come, as the
	// check for an overlap would also pass without it.
	for(int i = 0; i < 75; ++i) {
		App::Run(0.2f);
		wasHintShown |= isHintShown();
		EXPECT_FALSE(isHintShown() && panel->IsOpen());
	}
	EXPECT_TRUE(wasHintShown);
}

TEST_F(TablePromptTest, ACardStaysUntilTheChoiceAndATapThatComesTooLateIsNoShot)
{
	stage.PaintFrames();
	// With diamonds, the button of the cannons would buy one.
	server->account.Set(CurrencyId::DIAMONDS, 0);
	Sit();
	App::Run(3);
	Ref<GameUILottery> pool = FindAny<GameUILottery>();
	Ref<GameWeaponUpgrade> upgrade = FindAny<GameWeaponUpgrade>();
	auto isOut = [](Ref<TablePrompt> panel) { return panel->node->localPos.x < 0; };

	pool->OnBtnShowLottery();
	upgrade->OnClickWeapon();
	// Ten seconds are far longer than a panel stays that an event has opened.
	App::Run(10);
	EXPECT_TRUE(isOut(pool->panel) && isOut(upgrade->panel));

	pool->OnBtnShowLottery();
	upgrade->OnClickWeapon();
	App::Run(1);
	EXPECT_FALSE(isOut(pool->panel) || isOut(upgrade->panel)) << "the button closes it again";

	// A panel that opens by itself closes by itself.
	EventCenter::Trigger("evt_lottery_fish");
	App::Run(1);
	ASSERT_TRUE(isOut(pool->panel));

	const Vec2 place = Touch::ToScreen(*pool->lateTapGuard->node);
	// What lies on top at this place receives a tap, so finding the touch engine there means that
	// the tap would be a shot.
	auto isWater = [&] { return bool(Touch::NodeAt(place)->Get<TouchEngine>()); };
	// Stops within 0.1 seconds of the panel's closing, so the guard is looked at about half a
	// second after it and once more a second later.
	for(int i = 0; i < 50 && isOut(pool->panel); ++i)
		App::Run(0.1f);
	App::Run(0.4f);
	EXPECT_FALSE(isWater());
	App::Run(1);
	EXPECT_TRUE(isWater());
}

TEST_F(TablePromptTest, AGoalIsToldWhileItCanBeCollectedAndNoBossIsAbout)
{
	auto isGoalShown = [] { return bool(FindByName("cards")); };

	Ref<Node> show = NewNode("show");
	NoticeQueue::BlockWhileShown(show);
	ReceiveMessage("game_get_achievement_detail");
	// The goal is queued and collected while the show blocks, so it is already outdated when its
	// turn comes.
	ReceiveMessage("game_get_achievement_reward");
	DestroyNow(show);

	for(int i = 0; i < 20; ++i) {
		App::Run(0.5f);
		EXPECT_FALSE(isGoalShown()) << "the player has it already";
	}

	table->fishes.SendGroup("boss_hound");
	App::Run(12, 0.05f);
	ASSERT_TRUE(GameView::IsBossInScreen());
	ReceiveMessage("game_get_achievement_detail");
	App::Run(2);
	EXPECT_FALSE(isGoalShown());

	for(Ref<FishNode> fish : GameView::GetFishesInScreen())
		GameView::FishDie(fish->fishId(), DieReason::EXIT);
	bool wasGoalShown = false;
	for(int i = 0; i < 20; ++i) {
		App::Run(0.5f);
		wasGoalShown |= isGoalShown();
	}
	EXPECT_TRUE(wasGoalShown);
}

TEST_F(TablePromptTest, AGoalThatMadeWayForASceneIsToldAfterIt)
{
	auto comesWithin = [](int steps) {
		// Stops at the first sight of the cards. 40 steps of 0.25 seconds wait up to 10 seconds.
		while(steps-- > 0 && !FindByName("cards"))
			App::Run(0.25f);
		return bool(FindByName("cards"));
	};
	ReceiveMessage("game_get_achievement_detail");
	ASSERT_TRUE(comesWithin(40));

	Ref<Node> scene = NewNode("scene");
	TableStage::BeginScene(scene);
	App::Run(0.5f);
	EXPECT_FALSE(FindByName("cards"));
	DestroyNow(scene);
	EXPECT_TRUE(comesWithin(40));
}
