/*
 * Tests how bosses are announced, how they swim in, and what makes way for them. Most tests send a
 * group from the sandbox table and let time pass until the announcement, the fish or the buttons
 * have reached the state in question. Others build an entrance by hand under the effect layer to
 * look at one detail, and destroy it at once afterwards. Freezing, the treasure race and another
 * boss's show each shift or suppress an entrance.
 */
#include "client/fish/bosses/BossEntrances.h"
#include "BossFixture.h"
#include "client/core/FishKind.h"
#include "client/fish/bosses/GameEffectBossBase.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/table/TableEvents.h"
#include "client/ui/notices/NoticeQueue.h"
#include "tests/stage/Arrange.h"

using namespace std;
using namespace Rivu;

using BossEntrancesTest = BossFixture;

TEST_F(BossEntrancesTest, ABossWhoHasComeDuringAnothersShowIsNoNewsAfterIt)
{
	auto isAnnounced = [] { return bool(FindByName("boss_coming_1504")); };
	int boss = Come("boss_crocodile");
	// Seat 1 is the player's own, so this show holds the announcement of the iron shark back.
	Catch(boss, 1, 1);
	table->fishes.SendGroup("boss_iron_shark");
	Advance(10);
	EXPECT_FALSE(isAnnounced());

	while(!ended[boss])
		Advance(0.5f);
	Advance(1);
	EXPECT_FALSE(isAnnounced()) << "its great sum would cover it";

	// The queue gets at most 20 seconds to run dry, so a show that hangs cannot stall the test.
	for(int i = 0; i < 40 && NoticeQueue::IsShowRunning(); ++i)
		Advance(0.5f);
	Advance(1);
	EXPECT_FALSE(isAnnounced()) << "the player has seen it for long";
}

TEST_F(BossEntrancesTest, ABossSwimsInAfterHisAnnouncement)
{
	constexpr float READING_SECONDS = 2, DARK_SECONDS = 0.5f, STEP_SECONDS = 0.1f;
	for(const char *track : {"boss_hound", "boss_iron_shark", "boss_fire_dragon", "boss_phoenix", "boss_mermaid", "boss_storm_dragon"}) {
		SCOPED_TRACE(track);
		table->fishes.SendGroup(track);
		Advance(STEP_SECONDS);
		Ref<GameEffectEnter> entrance = GameEffect::inst->node->FindFirst<GameEffectEnter>();
		ASSERT_TRUE(entrance);
		const int boss = entrance->fishId();
		float shownSeconds = 0, secondsBefore = 0;
		// The loop lasts as long as the entrance exists. secondsBefore keeps the last moment at
		// which the boss was not yet on screen, so shownSeconds - secondsBefore is the time both
		// could be seen, and must stay below 0.6 seconds.
		for(; entrance; shownSeconds += STEP_SECONDS) {
			Ref<FishNode> fish = GameView::GetFish(boss);
			if(!fish || !fish->isInScreen())
				secondsBefore = shownSeconds;
			Advance(STEP_SECONDS);
		}
		EXPECT_GT(secondsBefore, READING_SECONDS);
		EXPECT_LT(shownSeconds - secondsBefore, DARK_SECONDS + STEP_SECONDS) << "he is there twice";
		EXPECT_TRUE(GameView::GetFish(boss)->isInScreen()) << "the dark has lifted from an empty table";
		// The boss leaves the server's table as well as the client's view, so that the next track
		// starts without him.
		table->fishes.Remove(boss);
		GameView::FishDie(boss, DieReason::EXIT);
		Advance(6);
	}
}

TEST_F(BossEntrancesTest, TheNameOfAnEntranceStandsInTheMiddleAndLootMakesWay)
{
	Come("boss_iron_shark", 14);
	// The bags of loot are put up first, so that the entrance has something to clear away.
	GameEffect::CompetitionFly(GameEffect::inst->node, {}, {500, 0}, 3);
	Ref<Node> bags = FindByName("competition_drop_fly_revision_new");
	ASSERT_TRUE(bags);
	Ref<GameEffectEnter1501> entrance = NewNode("entrance", GameEffect::inst->node)->Add<GameEffectEnter1501>();
	entrance->Begin({.fishResId = FishKind::PHOENIX});
	Ref<Node> name = entrance->node->Find("phoenix_chuchang/name");
	ASSERT_TRUE(name);
	// The name is checked before any time passes, so it must stand in the middle from the start.
	EXPECT_EQ(name->localPos.x, 0);
	Advance(1.2f);
	EXPECT_FALSE(bags) << "they would lie on the phoenix";
	DestroyNow(entrance->node);
}

// The race starts on time.
TEST_F(BossEntrancesTest, BossesAreAnnouncedAfterTheTreasureRace)
{
	auto isAnnounced = [] { return bool(FindByName("boss_coming_1504")); };
	ReceiveMessage("cmptt_task_ready");
	Advance(7);
	// The shark comes between the race's ready and start messages. His announcement is held until
	// the start, not dropped.
	table->fishes.SendGroup("boss_iron_shark");
	Advance(0.5f);
	EXPECT_FALSE(isAnnounced());
	ReceiveMessage("cmptt_task_start");
	Advance(2);
	EXPECT_TRUE(isAnnounced());
}

TEST_F(BossEntrancesTest, SideButtonsAreGoneAsLongAsABossIsFought)
{
	constexpr float FADING_SECONDS = 2;
	table->fishes.SendGroup("boss_hound");
	while(!FocusAreas::IsBossFought())
		Advance(0.05f);

	// The buttons fade rather than vanish, so their alpha is read after the fade has had time to
	// end.
	Advance(FADING_SECONDS);
	for(const char *side : {"left", "right"}) {
		Ref<CanvasGroup> buttons = FindByName("dock_game")->Find(side)->Get<CanvasGroup>();
		EXPECT_EQ(buttons->alpha, 0) << side;
		EXPECT_FALSE(buttons->blocksTouches) << "a tap there is a shot at the boss";
	}

	while(FocusAreas::IsBossFought())
		Advance(0.5f);
	Advance(FADING_SECONDS);
	EXPECT_EQ(FindByName("dock_game")->Find("left")->Get<CanvasGroup>()->alpha, 1);
}

TEST_F(BossEntrancesTest, AFrozenShellBurstsLaterByTheTimeInIce)
{
	// The shell bursts after whirling for this long, with time in ice not counted.
	constexpr float WHIRL_SECONDS = 4.7f;
	auto hasBurst = [] { return FindByName("public_baozha01") != nullptr; };
	auto freeze = [&] { Receive("skill_freeze", {{"seatId", Game::seatId()}, {"frozenTime", server->Now()}}); };
	table->fishes.SendGroup("boss_dragon_turtle");
	while(!FindByName("e_longguixuanzhuan_001"))
		Advance(0.05f);

	Advance(1);
	freeze();
	Advance(3);
	// The second freeze falls into the first. All six seconds in ice have to count, not just the
	// three since the last message.
	freeze();
	Advance(3);
	Receive("freeze_release", {{"releaseTime", server->Now()}});
	// One second of whirling before the ice and 3.4 after it make 4.4, just short of 4.7. The next
	// 0.6 bring it to 5.0, past the burst.
	Advance(WHIRL_SECONDS - 1.3f);
	EXPECT_FALSE(hasBurst());
	Advance(0.6f);
	EXPECT_TRUE(hasBurst());
}

TEST_F(BossEntrancesTest, TheDragonTurtlesShellStandsStillOnAFrozenTable)
{
	// The table is frozen before the entrance exists, so the entrance has to ask for the state and
	// cannot rely on an event.
	Game::clock.Freeze(Game::clock.Now());
	Ref<GameEffectEnter1506> entrance = NewNode("entrance", GameEffect::inst->node)->Add<GameEffectEnter1506>();
	entrance->Begin({.fishResId = FishKind::DRAGON_TURTLE});
	Ref<Animator> whirl = entrance->node->Find("e_longguixuanzhuan_001")->Get<Animator>();
	EXPECT_EQ(whirl->speed, 0);
	Raise(TableUnfrozen{});
	EXPECT_EQ(whirl->speed, 1);
	DestroyNow(entrance->node);
}

// Seats 3 and 4 see the shell turned.
TEST_F(BossEntrancesTest, TheDragonTurtlesNameStandsUprightForAllSeats)
{
	// One seat from each side of the table is enough to cover both ways the shell can lie.
	for(int seatId : {1, 3}) {
		Arrange(Game::seatId) = seatId;
		Ref<GameEffectEnter1506> entrance = NewNode("entrance", GameEffect::inst->node)->Add<GameEffectEnter1506>();
		entrance->Begin({.fishResId = FishKind::DRAGON_TURTLE});
		App::Run(0.2f);
		Ref<Node> name = entrance->node->Find("e_longguixuanzhuan_001/upright/name");
		ASSERT_TRUE(name);
		// The remainder maps a full turn to 0, and 359.995 degrees to -0.005, so an upright name
		// passes however its angle is written.
		EXPECT_NEAR(remainder(name->WorldEuler().z, 360.f), 0, 0.01f);
		DestroyNow(entrance->node);
	}
	// The seat is shared state, and other tests expect the player in his own.
	Arrange(Game::seatId) = OWN_SEAT;
}
