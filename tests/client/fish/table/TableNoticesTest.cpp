/*
 * Checks that notices at the table don't cover, repeat or cut each other. A case sits down, raises
 * an event or plays a server message, runs the app for a while and then reads texts or compares
 * rectangles. Level-ups come in two ways: LevelReached opens the LevelUp window, while those of
 * the slots wait in the model's levelUpQueue until evt_slots_level_up is triggered.
 * NoticeQueue::BlockWhileShown holds notices back as long as the given node is there.
 */
#include "AnySeatFixture.h"
#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/lobby/NewsTicker.h"
#include "client/fish/panels/LevelUp.h"
#include "client/fish/panels/SlotsFishLevel.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/skills/SkillFire.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/WingTip.h"
#include "client/models/SlotsLevelModel.h"
#include "client/player/Me.h"
#include "client/player/PlayerEvents.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/DataFiller.h"
#include "sandbox/shared/Levels.h"
#include "tests/stage/Arrange.h"

using namespace std;
using namespace Rivu;

using TableNoticesTest = AnySeatFixture;

// With two level-ups before the window opens, it shows the higher level and the rewards of both.
TEST_F(TableNoticesTest, TwoLevelsAreToldAsOne)
{
	SitAt(1);
	// Both are raised before the app runs again, so the second comes while the first still waits
	// for its window.
	for(int level : {12, 13})
		Raise(LevelReached{.level = level, .diamonds = 10, .items = Json{{"3101", 2}}});
	App::Run(1);
	SharedList<Ref<LevelUp>> panels = UI::canvas()->FindAll<LevelUp>();
	ASSERT_EQ(panels.Size(), 1);
	// The level is the higher one, 13. Diamonds add up to 10 + 10 = 20 and the item to 2 + 2 = 4.
	EXPECT_EQ(panels.At(0)->textLevel->text + " " + panels.At(0)->count1->text + " " + panels.At(0)->count2->text, "13 20 4");

	// The window doesn't cover a later win.
	Ref<Node> chest = NewNode("chest", UI::canvas());
	NoticeQueue::BlockWhileShown(chest);
	App::Run(0.1f);
	// Either end will do: the window is gone, which makes its Ref false, or its reward is already
	// taken.
	EXPECT_TRUE(!panels.At(0) || panels.At(0)->IsTaken());
	Destroy(chest);
}

TEST(LevelUpOfTheSlots, TakesTheNextOneIn)
{
	NS_SLOTS::LevelUp first{.level = 10, .wnd_type = NS_SLOTS::LevelUp::RED_WINDOW, .reward = {{5000, "user:chip"}, {50, "user:diamond"}}};
	// The second one names no window type and brings no diamonds, so both have to survive from the
	// first. Only the chips are in both and add up.
	first.Merge({.level = 11, .reward = {{6000, "user:chip"}}});
	EXPECT_EQ(first.level, 11);
	EXPECT_EQ(first.wnd_type, NS_SLOTS::LevelUp::RED_WINDOW);
	EXPECT_EQ(first.reward.at(0).count, 11000);
	EXPECT_EQ(first.reward.at(1).count, 50);
}

TEST_F(TableNoticesTest, WinsStandBesideEachOther)
{
	SitAt(1);
	vector<pair<Ref<Node>, Vec2>> shown;
	for(Vec2 size : {Vec2{300, 300}, Vec2{190, 190}, Vec2{262, 78}}) {
		Ref<Node> win = NewNode("win", UI::canvas());
		win->size = size;
		win->localPos = WinPanelPlaces::ReserveOverSeat(win, size, Position::LOWER_LEFT, 175);

		for(auto [other, otherSize] : shown) {
			// With localPos as the centre, two boxes are apart if on one axis their centres are at
			// least half the sum of their sizes away. For the first two wins that is (300 + 190) /
			// 2 = 245; both sides are doubled here.
			EXPECT_TRUE(abs(other->localPos.x - win->localPos.x) * 2 >= size.x + otherSize.x ||
				abs(other->localPos.y - win->localPos.y) * 2 >= size.y + otherSize.y);
		}
		// Added after the comparison, or the win would be compared with itself.
		shown.emplace_back(win, size);
	}
}

// A goal is reached before the great catch, or while its win is shown.
TEST_F(TableNoticesTest, AGreatCatchAndAGoalAreReadBesideEachOtherAtEverySeat)
{
	constexpr float SHOWN_SECONDS = 12, STEP_SECONDS = 0.2f;
	for(int seatId = 1; seatId <= 4; ++seatId) {
		for(bool isGoalFirst : {true, false}) {
			SCOPED_TRACE(testing::Message() << "seat " << seatId << (isGoalFirst ? ", goal first" : ", catch first"));
			SitAt(seatId);
			const Catch shark{.seatId = seatId, .fishResId = FishKind::SHARK, .gold = 21'600, .weaponId = CannonLevel::X100};
			// The pair holds one true and one false, so each round plays both notices and
			// isGoalFirst only decides their order.
			for(bool isGoal : {isGoalFirst, !isGoalFirst}) {
				if(isGoal)
					ASSERT_TRUE(server->SendMessageFile("game_get_achievement_detail"));
				else
					GameEffect::inst->GoldTurntable(shark);
				App::Run(1);
			}

			bool wasGoalShown = false, wasWinShown = false;
			for(float seconds = 0; seconds < SHOWN_SECONDS; seconds += STEP_SECONDS) {
				App::Run(STEP_SECONDS);
				// Goal and wheel are looked up anew in each step, because either may come or go
				// during the 12 seconds.
				Ref<Node> goal = NoticePlace::ByName(NoticePlace::GOAL)->notice;
				Ref<GameEffectTurntable> wheel = FindAny<GameEffectTurntable>();
				wasGoalShown |= bool(goal);
				wasWinShown |= bool(wheel);
				if(goal && wheel)
					EXPECT_FALSE(wheel->node->Find("plate")->WorldRect().Overlaps(goal->Parent()->WorldRect())) << seconds;
			}
			// Overlap is tested only while both are there. Without this line the case would also
			// pass if one of them had never appeared.
			EXPECT_TRUE(wasGoalShown && wasWinShown);
		}
	}
}

TEST_F(TableNoticesTest, TheBoardOfANewLevelWaitsForTheEndOfAShow)
{
	SitAt(1);
	Ref<Node> show = NewNode("show", UI::canvas());
	NoticeQueue::BlockWhileShown(show);
	// Queued before the event goes out, so that whoever hears the event finds the level-up.
	Arrange(NS_SLOTS::SlotsLevelModel::Inst().levelUpQueue) = NS_SLOTS::LevelUp{.level = 6, .reward = {{5000, "user:chip"}}};
	EventCenter::Trigger("evt_slots_level_up");
	// Waiting alone doesn't open the board. It comes within a second once the node that blocks it
	// is destroyed.
	App::Run(15);
	Ref<Node> board = FindAny<NS_SLOTS::SlotsFishLevel>()->nodeRewardBoard;
	EXPECT_FALSE(board->IsActive());
	DestroyNow(show);
	App::Run(1);
	EXPECT_TRUE(board->IsActive());
}

TEST_F(TableNoticesTest, LevelsThatFollowEachOtherAreToldInOneSum)
{
	SitAt(1);
	// Queues one level-up, tells of it and lets 1.5 seconds pass. That is less than the board
	// stays up, so the second call meets a board that is still open.
	auto rise = [](int level, int64_t coins) {
		Arrange(NS_SLOTS::SlotsLevelModel::Inst().levelUpQueue) = NS_SLOTS::LevelUp{.level = level, .reward = {{coins, "user:chip"}}};
		EventCenter::Trigger("evt_slots_level_up");
		App::Run(1.5f);
	};
	rise(6, 5000);
	rise(7, 6000);
	const auto bar = FindAny<NS_SLOTS::SlotsFishLevel>();
	EXPECT_TRUE(bar->nodeRewardBoard->IsActive());
	// 5000 + 6000: the second reward is added to the first and doesn't replace it.
	EXPECT_EQ(bar->levelUpRewardCoin->text, "11,000");
	// The board is still up 1.5 seconds after the second level and has to be gone after 2.5.
	App::Run(1);
	EXPECT_FALSE(bar->nodeRewardBoard->IsActive()) << "each was told for its full time";
}

// The fish table shares its level with the slots, and pays the level's coins once.
TEST_F(TableNoticesTest, ShotsRaiseTheLevel)
{
	SitAt(1);
	LevelProgress level = server->account.Read(Saved::LEVEL_PROGRESS);
	// A shot costs 400, so 900 falls to 500 and then to 100. The third shot goes past zero and
	// raises the level from 5 to 6.
	level.stakesLeft = 900;
	server->account.Write(Saved::LEVEL_PROGRESS, level);
	NS_SLOTS::SlotsLevelModel &model = NS_SLOTS::SlotsLevelModel::Inst();
	// The client's model is filled from the account just written, so that server and client count
	// from the same point.
	model.ParseLevelInfo(DataFiller(server->account, server->Now(), {}).Fill("$levelInfo"));
	// With the queue empty, a level-up seen later can only come from these shots.
	Arrange(model.levelUpQueue).reset();
	const int64_t coins = server->account.Coins();

	for(int shot = 1; shot <= 3; ++shot) {
		EXPECT_EQ(model.standing().user_level, 5);
		FindAny<SkillFire>()->OnTouchBegin({0, 100});
		FindAny<SkillFire>()->OnTouchEnd();
		App::Run(0.5f);
		// 500 after the first shot and 100 after the second. The third begins a new level, so the
		// formula no longer holds.
		if(shot < 3)
			EXPECT_EQ(model.standing().user_level_exp, 900 - 400 * shot);
	}

	EXPECT_EQ(model.standing().user_level, 6);
	EXPECT_FALSE(NS_SLOTS::SlotsLevelModel::HasLevelUp()) << "it was shown";

	// The coins of the level arrive in one piece, while the player goes on shooting.
	int64_t most = 0;
	// 720 frames of 1/60 second are 12 seconds. The largest gain within one frame is kept: coins
	// that trickled in would leave it below 5000.
	for(int frame = 0; frame < 720; ++frame) {
		int64_t before = HandlerPlayerProperty::gold();
		App::Run(1 / 60.f);
		most = max(most, HandlerPlayerProperty::gold() - before);
	}
	EXPECT_EQ(most, 5000);
	// Three shots at 400 and one reward. A reward paid twice would show up here, even if the
	// largest gain were right.
	EXPECT_EQ(server->account.Coins(), coins - 1200 + 5000);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
}

// Words are never cut: most news take two lines, and of longer ones the next two follow.
TEST_F(TableNoticesTest, NewsIsReadFromTheFirstLetterToTheLast)
{
	const Text line = "Suki caught the Mermaid: 160,000 coins!";
	// The first round has the news once, the second has it twice in a row, which is too long to be
	// read at one go.
	for(const Text &news : {line, line + " " + line}) {
		SCOPED_TRACE(news);
		SitAt(1);
		Raise(TickerLine{.text = news});
		App::Run(0.5f);
		const Ref<Node> bar = FindByName("led");
		ASSERT_TRUE(bar);
		const Ref<Node> mask = bar->Find("bg/mask"), text = mask->Find("label");
		const Vec2 room = mask->WholeSize(), size = text->WholeSize();
		EXPECT_LE(size.x, room.x);
		// The upper edge of the text, its centre plus half its height, may not stand above that of
		// the mask, or the first words would be hidden. The 0.1 allows for rounding.
		EXPECT_LE(text->localPos.y + size.y / 2, room.y / 2 + 0.1f);
		// Long news needs time to move on to its last lines. Short news has to show its lower edge
		// right away.
		if(news != line)
			App::Run(5);
		// The bar must not have closed before the end was read, and the text below hangs under it.
		ASSERT_TRUE(bar);
		EXPECT_GE(text->localPos.y - size.y / 2, -room.y / 2 - 0.1f);
	}
}

TEST_F(TableNoticesTest, WhatComesInIsReadBesideTheBalanceAndWhatWingsDo)
{
	for(int seatId : {1, 2}) {
		SCOPED_TRACE(seatId);
		SitAt(seatId);
		WingTip::Show(WingTip::speedUp);
		App::Run(0.5f);
		// The amount is the new balance and not the gain, so the present balance is added to what
		// shall be seen coming in.
		Raise(CoinsChanged{.userId = Me::userId(), .amount = HandlerPlayerProperty::gold() + 12'125'000});
		Raise(DiamondsChanged{.userId = Me::userId(), .amount = HandlerPlayerProperty::diamond() + 120});
		App::Run(0.5f);
		const Ref<Node> balance = FindByName("level_up_fish"), tip = FindByName("wing_tip");
		ASSERT_TRUE(balance && tip);
		const vector<Ref<Node>> read{balance, balance->Find("gains/gold"), balance->Find("gains/diamonds"), tip->Find("bg")};
		for(size_t i = 0; i < read.size(); ++i) {
			// With j below i each pair is compared once and no node with itself: six pairs for the
			// four nodes.
			for(size_t j = 0; j < i; ++j)
				EXPECT_FALSE(read[i]->WorldRect().Overlaps(read[j]->WorldRect())) << read[i]->name << " lies on " << read[j]->name;
		}
	}
}
