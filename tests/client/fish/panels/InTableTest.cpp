/*
 * Plays whole situations at a table and checks how its panels, skills and notices get along with
 * each other. Most tests hand the client a server message or an event, let the app run for a while
 * and then look at the scene, the global game state or the requests that were sent. Time is part
 * of what is tested: the length of a run often places a check just before or just after something
 * has to happen. Global state and settings that a test changes are put back by hand where a later
 * test could meet them.
 */
#include "Bankrupt.h"
#include "DieReason.h"
#include "GameAutoQuit.h"
#include "GameEffectLaser.h"
#include "GameFishBook.h"
#include "GameRewardItem.h"
#include "GameUIEmoji.h"
#include "GameUILottery.h"
#include "GameView.h"
#include "GameWeaponUpgrade.h"
#include "HandlerPlayerProperty.h"
#include "LevelUp.h"
#include "Me.h"
#include "MessageBox.h"
#include "MessageTip2.h"
#include "NoticeQueue.h"
#include "Popup.h"
#include "Position.h"
#include "QuietTable.h"
#include "RoomId.h"
#include "Screen.h"
#include "Settings.h"
#include "SkillId.h"
#include "SlotsLevelModel.h"
#include "Stage.h"
#include "TabGroups.h"
#include "TableEvents.h"
#include "Threads.h"
#include "TouchEngine.h"
#include "TreasureTaskView.h"
#include "UI.h"
#include "UI_Skill.h"
#include "UI_WeaponPanel.h"
#include "Where.h"

using namespace std;
using namespace Rivu;
using InTable = QuietTable;

TEST_F(InTable, WhoIsIdleForTenMinutesSeesTheLastSecondsAndLeaves)
{
	Ref<GameAutoQuit> idle = FindAny<GameAutoQuit>();
	// These 500 idle seconds and the 200 with automatic fire below make 700, more than ten
	// minutes. The player is still seated only if the automatic shots count as activity.
	App::Run(500, 0.25f);

	Game::play.isSkillAuto = true;
	table->SetQuiet(false);
	App::Run(200, 0.25f);
	table->SetQuiet(true);
	EXPECT_TRUE(Game::playing) << "his cannon fires by itself";

	// The count starts anew here. After 587 seconds the tip is still hidden, and 4 more make 591,
	// which leaves about 9 of the 600 seconds.
	idle->OnPlayerFire({Me::userId});
	// The rest of the countdown runs with the screen hidden, so leaving must not depend on a
	// visible screen.
	Screen::SetVisible(false);
	App::Run(587, 0.25f);
	EXPECT_FALSE(idle->tipsNode->IsActive()) << "counted from his last shot";

	App::Run(4, 0.1f);
	EXPECT_TRUE(idle->tipsNode->IsActive());
	int left = stoi(idle->tipsSecond->text);
	EXPECT_TRUE(left > 5 && left <= 10) << left;
	// If 9 seconds are left, 8 more bring the text to 1, with the player still seated.
	App::Run(float(left) - 1, 0.1f);
	EXPECT_EQ(idle->tipsSecond->text, "1");

	EXPECT_EQ(CountRequests("table_call_leave"), 0);
	App::Run(3, 0.1f);
	EXPECT_EQ(CountRequests("table_call_leave"), 1);
	EXPECT_FALSE(Game::playing);

	// Both are global and would otherwise reach the tests that follow.
	Game::play.isSkillAuto = false;
	Screen::SetVisible(true);
}

TEST_F(InTable, SkillsAreAskedForOnceAndPaidWhenTheyBegin)
{
	App::Run(1);
	// Clicks twice at once, again after half a second, and returns how many requests came of it. A
	// result of 1 from three clicks shows that a skill is not asked for again while its answer is
	// awaited or while it runs.
	auto press = [&](Ref<UI_Skill> skill) {
		int before = CountRequests("table_call_skill_use");
		for(int i = 0; i < 2; ++i)
			skill->OnClick();
		App::Run(0.5f);
		skill->OnClick();
		App::Run(0.5f);
		return CountRequests("table_call_skill_use") - before;
	};
	// Compares the server's stock with the number on the button, so a use that only one side has
	// counted is noticed.
	auto expectLeft = [&](Ref<UI_Skill> skill, const char *itemName, int64_t left) {
		SCOPED_TRACE(itemName);
		EXPECT_EQ(server->account.Count(itemName), left);
		EXPECT_EQ(skill->numText->text, to_string(left));
	};

	Ref<UI_Lock> lock = FindAny<UI_Lock>();
	Ref<UI_Freeze> freeze = FindAny<UI_Freeze>();
	Ref<UI_Summon> summon = FindAny<UI_Summon>();
	Ref<UI_Fury> fury = FindAny<UI_Fury>();

	EXPECT_EQ(press(lock), 1);
	expectLeft(lock, Account::LOCK, 11);
	EXPECT_EQ(press(freeze), 1);
	expectLeft(freeze, Account::FREEZE, 4);
	// The freeze from the press above is still running. Ten seconds later it is over and the same
	// press goes through, so the order of these skills matters.
	EXPECT_EQ(press(summon), 0) << "nobody comes while all stand still";
	App::Run(10);
	EXPECT_EQ(press(summon), 1);
	expectLeft(summon, Account::SUMMON, 7);

	// Without an item left, fury costs diamonds for players whose VIP level allows it.
	int64_t diamonds = server->account.Count(Account::DIAMONDS);
	// With the question about diamonds switched off, the VIP level alone decides: level 2 gets a
	// message box and no request, level 3 may pay.
	Me::isShowSkillUseDiamond = false;
	Me::vipLevel = 2;
	EXPECT_EQ(press(fury), 0);
	EXPECT_TRUE(FindAny<MessageBox>());

	Me::vipLevel = 3;
	// One diamond less than the price of 20. This changes only the client's number, not the
	// server's account, and it has to be restored before the press that pays.
	Me::diamond = 19;
	EXPECT_EQ(press(fury), 0);
	Me::diamond = diamonds;
	EXPECT_EQ(press(fury), 1);
	EXPECT_EQ(server->account.Count(Account::DIAMONDS), diamonds - 20);
	EXPECT_EQ(HandlerPlayerProperty::diamond, diamonds - 20);

	// The player agrees to pay diamonds only once, also for later tables.
	Me::isShowSkillUseDiamond = true;
	Text agreed = "skill_agreed_3104_" + to_string(Me::userId);
	// Consent is stored per user and outlives a run, so an old entry would keep the question from
	// being asked.
	Settings::Remove(agreed);
	// The refused presses above may have left boxes open. FindAny could return one of those below,
	// and the OK button would then answer the wrong box.
	while(Ref<MessageBox> box = FindAny<MessageBox>())
		DestroyNow(box->node);

	// The fury paid for above has to end first, or the press would be refused for that reason and
	// no question would appear.
	App::Run(40);
	EXPECT_EQ(press(fury), 0);
	FindAny<MessageBox>()->OnbtnOk();
	App::Run(40);
	EXPECT_FALSE(FindAny<MessageBox>());
	EXPECT_EQ(press(fury), 1);
	// Three furies at 20 diamonds each: the one before the question, the one that the OK button
	// starts and the last press.
	EXPECT_EQ(server->account.Count(Account::DIAMONDS), diamonds - 60);
	EXPECT_EQ(Settings::GetInt(agreed), 20);

	Settings::Remove(agreed);
	Me::vipLevel = 0;
}

TEST_F(InTable, TheFirstFuryTellsWhatItCosts)
{
	// Without this, an entry from an earlier run would keep even the first tip away.
	Settings::Remove("fury_cost_told");
	for(bool isFirst : {true, false}) {
		EventCenter::Trigger("set_fury_stat", ToArgs(SkillSwitched{.seatId = Game::seatId, .isOn = true}));
		App::Run(0.2f);
		Ref<MessageTip2> tip = FindAny<MessageTip2>();
		ASSERT_EQ(bool(tip), isFirst);
		if(tip)
			EXPECT_NE(tip->textTips->text.find("2x the cost"), Text::npos) << tip->textTips->text;
		EventCenter::Trigger("set_fury_stat", ToArgs(SkillSwitched{.seatId = Game::seatId, .isOn = false}));
		// The first tip has to be gone before the next round, or FindAny would take it for a
		// second one.
		App::Run(4);
	}
}

TEST_F(InTable, WordsOverTheCannonKeepClearOfANewLevel)
{
	constexpr float PILL_HEIGHT = 47;
	Ref<Node> board = FindByName("rewardBoard");

	for(bool areWordsFirst : {true, false}) {
		SCOPED_TRACE(areWordsFirst);
		if(areWordsFirst)
			MessageTip2::ShowText("string_jinbibuzu");
		// The model gets the new level before the event is triggered, because the event carries no
		// data of its own.
		NS_SLOTS::SlotsLevelModel::Inst().ReturnLevelUp({});
		EventCenter::Trigger("evt_slots_level_up");
		if(!areWordsFirst)
			MessageTip2::ShowText("string_jinbibuzu");

		// The distance is compared only while both are visible. Without this flag the test would
		// also pass if the board never appeared.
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

TEST_F(InTable, ChatAppearsBesideItsSeatForAWhile)
{
	Ref<GameUIEmoji> chat = FindAny<GameUIEmoji>();
	App::Run(0.1f);
	for(float pause : {2.f, 1.2f, 0.1f}) {
		chat->SelectEmoji(3);
		App::Run(pause);
	}
	EXPECT_EQ(CountRequests("table_chat"), 2) << "a face each three seconds";
	// Lets the player's own face disappear, since the checks below need a layer without one.
	App::Run(6);

	Ref<Node> layer = FindByTag("EffectRoot");
	auto say = [&](int seatId, int isFace, const Text &msg) {
		NetCenter::Deliver({{"cmd", "table_chat"},
			{"result", {{"gameId", FISH_GAME}, {"seatId", seatId}, {"isFace", isFace}, {"msg", msg}}}});
		App::Run(0.1f);
	};

	EXPECT_FALSE(layer->Find("emoji"));
	say(3, 0, "Hi");
	EXPECT_EQ(layer->Find("text")->size, (Vec2{169, 92}));
	EXPECT_LT(layer->Find("text")->localPos.y, 200) << "below the seat opposite";

	say(3, 0, "Has anybody seen the golden whale, or has it gone home for today already?");
	EXPECT_GT(layer->Find("text")->size.x, 169);
	// Line breaks, a large font and a very long word each strain the limit in their own way, so
	// wrapping alone can't keep the text small.
	say(3, 0, Text(60, '\n') + "<size=90>" + Text(5000, 'W'));
	EXPECT_LT(layer->Find("text")->size.y, 250) << "nobody covers the table with words";

	say(3, 1, "3");
	EXPECT_FALSE(layer->Find("text")) << "one at a time";
	EXPECT_TRUE(layer->Find("emoji"));
	say(3, 1, "no number");
	App::Run(5);
	EXPECT_FALSE(layer->Find("emoji"));
}

TEST_F(InTable, TheFishBookHasAFirstPageOfItsOwnInTheLastRoom)
{
	for(int room : {RoomId::STORM_OCEAN, RoomId::ABYSS}) {
		SCOPED_TRACE(room);
		Sit(room);
		// The book is opened anew after each change of room, as the room decides which variant of
		// the first page is active.
		Ref<GameFishBook> book = Popup::Show("ui_game", "fish_book")->Get<GameFishBook>();
		App::Run(0.2f);
		EXPECT_TRUE(book->elements.At(0)->IsActive());
		EXPECT_EQ(book->elements.At(0)->Child(0)->IsActive(), room == RoomId::ABYSS);
		EXPECT_EQ(book->elements.At(0)->Child(1)->IsActive(), room != RoomId::ABYSS);

		book->group->node->Child(2)->Get<Toggle>()->SetOn(true);
		EXPECT_FALSE(book->elements.At(0)->IsActive());
		EXPECT_TRUE(book->elements.At(2)->IsActive());
	}
}

TEST_F(InTable, AMarkShowsWhoHasNothingLeft)
{
	Ref<Bankrupt> marks = FindAny<Bankrupt>();
	auto isMarked = [&] { return marks->bps.At(1)->IsActive(); };
	EXPECT_FALSE(isMarked());
	NetCenter::Deliver({{"cmd", "bkrpt"}, {"result", {{"seatId", 2}}}});
	EXPECT_TRUE(isMarked());
	// This message names the user and the bankruptcy names the seat, so the mark is cleared only
	// if the user is matched to seat 2.
	NetCenter::Deliver({{"cmd", "chg"},
		{"result", {{"gameId", FISH_GAME}, {"userId", table->seats.UserIdOf(2)}, {"ud", {{"chip", 500}}}}}});
	App::Run(0.1f);
	EXPECT_FALSE(isMarked());
}

TEST_F(InTable, AGoalIsToldWhileItCanBeCollectedAndNoBossIsAbout)
{
	auto isGoalShown = [] { return bool(FindByName("cards")); };

	Ref<Node> show = NewNode("show");
	// The goal arrives while the queue is blocked and is collected before the queue is free again.
	// When the show is destroyed, the goal must be dropped and not shown late.
	NoticeQueue::BlockWhileShown(show);
	ReceiveMessage("game_get_achievement_detail");
	ReceiveMessage("game_get_achievement_reward");
	DestroyNow(show);

	for(int i = 0; i < 20; ++i) {
		App::Run(0.5f);
		EXPECT_FALSE(isGoalShown()) << "he has it already";
	}

	table->water.SendGroup("boss_hound");
	App::Run(12, 0.05f);
	// Without a boss on the screen the next check would prove nothing.
	ASSERT_TRUE(GameView::inst->IsBossInScreen());
	ReceiveMessage("game_get_achievement_detail");
	App::Run(2);
	EXPECT_FALSE(isGoalShown());

	// With every fish gone the boss no longer holds the goal back. It has ten seconds to appear,
	// and each half second is looked at because it may also go away again.
	for(Ref<FishNode> fish : GameView::inst->GetFishesInScreen())
		GameView::inst->FishDie(fish->fishId, DieReason::EXIT);
	bool wasGoalShown = false;
	for(int i = 0; i < 20; ++i) {
		App::Run(0.5f);
		wasGoalShown |= isGoalShown();
	}
	EXPECT_TRUE(wasGoalShown);
}

// The message that ends a skill may be lost. The player could no longer fire, or no fish would swim.
TEST_F(InTable, SkillsEndWithoutTheServersMessage)
{
	// Adds the player's own seat to each message, so that the effects begin for him and not for a
	// neighbour.
	auto say = [&](const char *cmd, Json result) {
		result.Set("seatId", Game::seatId);
		NetCenter::Deliver({{"cmd", cmd}, {"result", result}});
	};

	say("focus_use", Json::Object());
	say("storm_use", Json::Object());
	say("skill_freeze", {{"frozenTime", server->Now()}});
	say("laser_use", {{"skillId", SkillId::LASER3}});
	EventCenter::Trigger("laser_fire", ToArgs(LaserFired{.seatId = Game::seatId, .aim = {0, 100}, .skillId = SkillId::LASER3}));
	say("cmptt_task", {{"action", "start"}, {"taskId", 1}, {"timeLong", 18}});

	App::Run(18, 0.1f);
	// After 18 seconds all five are still on: the client's own timeouts must not cut short what
	// the server has yet to end.
	EXPECT_TRUE(Game::play.isSkillLock && Game::play.isSkillFury && Game::play.isSkillLaser && Game::clock.IsFrozen() &&
		TreasureTaskPanel::openPanel);

	// The timeout of a skill that has ended in time must not end the next one.
	say("focus_release", Json::Object());
	say("focus_use", Json::Object());
	App::Run(13, 0.1f);
	EXPECT_TRUE(Game::play.isSkillLock);
	EXPECT_FALSE(Game::play.isSkillFury || Game::play.isSkillLaser || Game::clock.IsFrozen() || TreasureTaskPanel::openPanel);
	EXPECT_FALSE(FindAny<GameEffectLaser>());
	App::Run(18, 0.1f);
	EXPECT_FALSE(Game::play.isSkillLock);
}

TEST_F(InTable, ANewLevelWaitsUntilTheWeaponsAreFolded)
{
	App::Run(1);
	Ref<UI_WeaponPanel> weapons = FindAny<UI_WeaponPanel>();
	// Unfolds the weapons before the level arrives. The second click below folds them again.
	weapons->OnClick();

	server->Send({{"cmd", "lvup"},
		{"result",
			{{"gameId", FISH_GAME}, {"userId", Account::USER_ID}, {"uLv", 3},
				{"gain", {{"chip", 0}, {"dmd", 40}, {"items", Json::Object()}}}}}});
	App::Run(2);
	Ref<LevelUp> level = FindAny<LevelUp>();
	// The level may not exist yet or may be there but hidden; either counts as waiting. It is
	// therefore looked up again after the weapons are folded.
	EXPECT_FALSE(level && level->node->IsLive());

	weapons->OnClick();
	App::Run(1);
	level = FindAny<LevelUp>();
	EXPECT_TRUE(level && level->node->IsLive());
}

TEST_F(InTable, NothingAsksForAttentionWhileAShowRunsUnlessItWasOpened)
{
	App::Run(1);
	Ref<GameUILottery> pool = FindAny<GameUILottery>();
	Ref<Node> panel = pool->panel->node;
	// The panel is seen when it has slid to a negative x and is not faded. A CanvasGroup with an
	// alpha below 1 counts as hidden, even if the panel stands in its place.
	auto isSeen = [&] { return panel->localPos.x < 0 && !(panel->Get<CanvasGroup>() && panel->Get<CanvasGroup>()->alpha < 1); };

	Ref<Node> show = NewNode("show", UI::Effect);
	NoticeQueue::BlockWhileShown(show);
	EventCenter::Trigger("evt_lottery_fish");
	App::Run(5);
	EXPECT_FALSE(isSeen());

	// Opened by the button, the panel comes out although the show is still running.
	pool->OnBtnShowLottery();
	App::Run(1);
	EXPECT_TRUE(isSeen());
	App::Run(3);
	EXPECT_FALSE(isSeen());

	// The request must be kept while the show runs. Five seconds pass here, and only after the
	// show is destroyed does the panel come out; it is still there after 2 seconds and gone after
	// 6.
	EventCenter::Trigger("evt_lottery_fish");
	App::Run(5);
	DestroyNow(show);
	App::Run(2);
	EXPECT_TRUE(isSeen()) << "it has waited for somebody who looks";
	App::Run(4);
	EXPECT_FALSE(isSeen());
}

TEST_F(InTable, AHintWaitsForThePanelThatStandsAtItsPlace)
{
	constexpr float SLIDE_SECONDS = 0.5f;
	App::Run(3);
	auto isHintShown = [] { return bool(NoticePlace::ByName("words")->notice); };
	Ref<Node> panel = FindAny<GameUILottery>()->panel->node;

	EventCenter::Trigger("evt_lottery_fish");
	// Gives the panel time to slide out, so that the place is taken when the hint is added.
	App::Run(SLIDE_SECONDS);
	NoticeQueue::AddText(NoticeQueue::HINT, 30, "Catch 5 fish");

	bool wasHintShown = false;
	for(int i = 0; i < 40; ++i) {
		App::Run(0.2f);
		wasHintShown |= isHintShown();
		// Hint and panel may never be out in the same sample. The flag makes sure that the hint
		// was only delayed and not lost.
		EXPECT_FALSE(isHintShown() && panel->localPos.x < 0);
	}
	EXPECT_TRUE(wasHintShown);
}

TEST_F(InTable, ACardStaysUntilHeHasChosenAndATapThatComesTooLateIsNoShot)
{
	Stage stage;
	App::Run(3);
	Ref<GameUILottery> pool = FindAny<GameUILottery>();
	Ref<GameWeaponUpgrade> upgrade = FindAny<GameWeaponUpgrade>();
	auto isOut = [](Ref<AttentionCue> panel) { return panel->node->localPos.x < 0; };

	pool->OnBtnShowLottery();
	upgrade->OnClickWeapon();
	App::Run(10);
	// With no show running, ten seconds are not enough to close panels that the player has opened
	// himself.
	EXPECT_TRUE(isOut(pool->panel) && isOut(upgrade->panel));

	pool->OnBtnShowLottery();
	upgrade->OnClickWeapon();
	App::Run(1);
	EXPECT_FALSE(isOut(pool->panel) || isOut(upgrade->panel)) << "the button closes it again";

	// A panel that opens by itself closes by itself.
	EventCenter::Trigger("evt_lottery_fish");
	App::Run(1);
	ASSERT_TRUE(isOut(pool->panel));

	// The place is measured while the panel is out, as this is where a tap meant for it would
	// land.
	const Vec2 place = Touch::ToScreen(*pool->lateTaps->node);
	auto isWater = [&] { return bool(Touch::NodeAt(place)->Get<TouchEngine>()); };
	// Waits at most five seconds, in short steps, so that the next check falls just after the
	// panel has gone.
	for(int i = 0; i < 50 && isOut(pool->panel); ++i)
		App::Run(0.1f);
	App::Run(0.4f);
	// For a moment after the panel has gone, a tap at its place must still be kept from the water,
	// or it would fire the cannon. A second later the water takes taps again.
	EXPECT_FALSE(isWater());
	App::Run(1);
	EXPECT_TRUE(isWater());
}

// The level-up comes before the player leaves the table without collecting it, or after.
TEST_F(InTable, LevelRewardsAreShownInTheNextScene)
{
	for(bool isLate : {false, true}) {
		SCOPED_TRACE(isLate ? "after he has left" : "before");
		App::Run(1);
		if(isLate)
			table->Leave();

		// The message only tells of the diamonds. They are paid into the account here, so that
		// both sides can be compared at the end.
		server->account.Add(Account::DIAMONDS, 40);
		server->Send({{"cmd", "lvup"},
			{"result",
				{{"gameId", FISH_GAME}, {"userId", Account::USER_ID}, {"uLv", 3 + isLate},
					{"gain", {{"chip", 0}, {"dmd", 40}, {"items", Json::Object()}}}}}});
		// Long enough to deliver the message, too short for the reward to be collected at the
		// table.
		App::Run(0.05f);
		if(!isLate)
			table->Leave();

		// Gives up after 1000 rounds of 0.1 seconds, so a window that never comes fails the check
		// below and does not hang the test.
		for(int i = 0; i < 1000 && !FindAny<RewardWindow>(); ++i) {
			App::Run(0.1f);
			Threads::Rest();
		}

		EXPECT_TRUE(Where::IsInLobby());
		ASSERT_TRUE(FindAny<RewardWindow>()) << "nobody has told what it brought";
		FindAny<RewardWindow>()->CloseWindow();
		App::Run(0.5f);
		EXPECT_EQ(HandlerPlayerProperty::diamond, server->account.Count(Account::DIAMONDS));
		// The next round starts at a table again.
		Sit();
	}
}
