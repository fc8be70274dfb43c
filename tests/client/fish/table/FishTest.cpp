/*
 * Checks how fish swim, are found, hit, hidden and removed, from seats on both sides of the table.
 * The tests bring fish in by groups from the server or straight through GameView, let the game
 * run, and compare the fish on the screen with touches, shots, or the server's own list. Server
 * and client must agree on the number of each fish, because shots name fish by it. Points exist in
 * view and UI coordinates, and Position converts between them. A fish can vanish at any frame, so
 * tests hold it by Ref or look it up again by its number.
 */
#include "AnySeatFixture.h"
#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/fish/skills/SkillFire.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/fish/table/Track.h"
#include "engine/core/DateTime.h"
#include "engine/system/Paths.h"

using namespace std;
using namespace Rivu;

using FishTest = AnySeatFixture;

TEST_F(FishTest, ASchoolHoldsTogetherHoweverOldTheTableIs)
{
	// Starts the clock at the given age and lets the school enter at that moment, then notes the
	// places of fish 1 to 15 once a second. Fish that are not there are left out, so both runs
	// must yield equally many places before they can be compared in pairs.
	auto places = [&](double age) {
		SitAt(1);
		Game::clock.Start(age);
		Game::fishManager.Cache({.grpId = "school_blue_4", .enT = age, .fishesStartId = 1}, Game::clock);
		vector<Vec2> all;
		for(int i = 0; i < 12; ++i) {
			App::Run(1);
			for(int fish = 1; fish <= 15; ++fish) {
				if(Ref<FishNode> f = GameView::GetFish(fish))
					all.push_back(f->Pos());
			}
		}
		return all;
	};

	vector<Vec2> young = places(10);
	// 200 days are 17,280,000 seconds. A float of that size can only step by 2 seconds, so a fish
	// whose age were worked out from such times would jump instead of swim.
	vector<Vec2> old = places(200. * DateTime::DAY_SECONDS);
	ASSERT_EQ(young.size(), old.size());
	ASSERT_GT(young.size(), 100u);
	for(size_t i = 0; i < young.size(); ++i)
		EXPECT_LT((young[i] - old[i]).Length(), 0.002f);
}

// Shots name fish by their numbers. Whoever sits down during a school gets the rest of it, with the server's numbers.
TEST_F(FishTest, WhoeverComesDuringASchoolHitsTheFishOnTheScreen)
{
	SitAt(1);
	TableFishes &fishes = table->fishes;
	// The numbers run on from group to group: the first number of the second school marks the end
	// of the first one.
	const int first = fishes.SendGroup("school_blue_4"), end = fishes.SendGroup("school_clown_1");
	// The gap must stay a gap. A newcomer who simply counted the remaining fish would give all
	// later ones a number too small.
	fishes.Remove(first + 3);

	int partly = 0;
	for(int seconds = 0; seconds < 60; ++seconds) {
		FishSync sync;
		sync.Read({{"groups", fishes.GroupsToJson()}});
		// A new manager in each round knows only what the server sends, like a player who sits
		// down at this second.
		FishManager late;
		late.SyncFish(sync, Game::clock);

		vector<int> there, seen;
		for(int id = first; id < end; ++id) {
			const TableFishes::Fish *fish = fishes.FindFish(id);
			if(fish && !fish->IsGone(Time::RealTime()))
				there.push_back(id);
			if(late.GetByFishId(id))
				seen.push_back(id);
		}
		EXPECT_EQ(seen, there) << "client/fish/table/FishManager.cpp: after " << seconds
							   << " s the fish have other numbers than on the server";
		// Counts the seconds at which some, but not all, of the school were there, apart from the
		// fish removed above. Without such a moment the comparison would not have tested a partial
		// school.
		partly += !there.empty() && int(there.size()) < end - first - 1;
		App::Run(1);
	}
	EXPECT_GT(partly, 0);
}

TEST_F(FishTest, WhoeverComesLaterSeesTheBossWhoSwimsThere)
{
	SitAt(1);
	const int path = Track::GetWaves("boss_phoenix")->at(0).pathId;
	// The boss entered 4 seconds ago, so the client has missed the beginning of its path and must
	// still show it.
	GameView::inst->AddFish({.fishResId = FishKind::PHOENIX, .fishId = 1000, .pathId = path, .enterTime = Game::clock.FishTime() - 4});
	App::Run(2);
	const Ref<FishNode> boss = GameView::GetFish(1000);
	ASSERT_TRUE(boss);
	EXPECT_FALSE(boss->view->IsHidden());
}

// The position of a fish on the screen and the touches that hit it agree, also for seats on the opposite side.
TEST_F(FishTest, FindsFishByPointsOnTheScreen)
{
	for(int seatId : {1, 3}) {
		SitAt(seatId);
		WaitForFish("octopus_1", 1);
		App::Run(4);
		const int fishId = FishInScreen()[0]->fishId();
		GameView &view = *GameView::inst;
		// Touches are looked up in view coordinates, while the fish gives its place in UI
		// coordinates.
		const Vec2 at = Position::UI2View(*view.GetFishPosUI(fishId));

		EXPECT_EQ(view.GetFishAtPosition(at), fishId);
		EXPECT_EQ(view.GetFishAtPosition(at + Vec2{1, 0}), 0);
		// The first line slants through the middle of the fish; the second runs level, one unit
		// above, and must miss.
		EXPECT_EQ(view.GetFishAtLine(at - Vec2{3, 0.2f}, at + Vec2{3, -0.2f}, 0.1f), vector{fishId});
		EXPECT_TRUE(view.GetFishAtLine(at + Vec2{-3, 1}, at + Vec2{3, 1}, 0.1f).empty());
		EXPECT_EQ(view.GetFishesInRangeEvenly(at, 1, 2), vector{fishId}) << "one point, the middle";
		EXPECT_TRUE(view.GetFishesInRangeEvenly(at, 0.4f, 2).empty());
	}
}

TEST_F(FishTest, AFingerOnAFishHitsItFromEverySeatAndAtEveryFrameRate)
{
	for(int seatId = 1; seatId <= 4; ++seatId) {
		// In frames of 1/8 s a bullet moves far at each step, and it must not leap over the fish.
		for(float frame : {1 / 60.f, 1 / 25.f, 1 / 8.f}) {
			SCOPED_TRACE(testing::Message() << "seat " << seatId << ", frame " << frame);
			SitAt(seatId);
			WaitForFish("octopus_1", 1);
			App::Run(4, frame);
			const Vec2 at = *GameView::GetFishPosUI(FishInScreen().at(0)->fishId());
			EXPECT_GT(Position::Inward(Position::GetRelativeSeat(seatId)).y, 0) << "the own seat is at the bottom";

			ASSERT_TRUE(FindAny<SkillFire>()->OnTouchBegin(at));
			FindAny<SkillFire>()->OnTouchEnd();
			App::Run(1.2f, frame);
			EXPECT_EQ(table->seats.StatsOf(seatId).shots, 1);
			EXPECT_EQ(table->seats.StatsOf(seatId).hits, 1) << "a straight shot, not one that came back from an edge";
		}
	}
}

// Shots hit the visible body, and miss in the water beside it.
TEST_F(FishTest, ShotsMeetAWhaleFromHeadToTail)
{
	for(int seatId : {1, 3}) {
		SitAt(seatId);
		WaitForFish("whale_1", 1);
		App::Run(14);
		Ref<FishNode> whale = FishInScreen().at(0);
		// The offsets below are shares of this size, so they only mean something for a large fish.
		ASSERT_GT(whale->view->size, 2);

		const Vec2 at = Position::UI2View(*GameView::GetFishPosUI(whale->fishId()));
		// Each line is vertical and has no width, so it meets the whale only if the body really
		// reaches that far. For a whale of size 3, the outermost lines lie 1.08 from its middle.
		for(float x : {-0.36f, -0.2f, 0.f, 0.2f, 0.36f}) {
			EXPECT_EQ(GameView::GetFishAtLine(at + Vec2{x * whale->view->size, -2}, at + Vec2{x * whale->view->size, 2}, 0).size(), 1u)
				<< x;
		}
		// Three corners and a point above the middle lie close to the whale, yet outside its body.
		// A plain box around the fish might count them as hits.
		for(Vec2 corner : {Vec2{-0.48f, 0.48f}, {0.48f, -0.48f}, {-0.48f, -0.48f}, {0, 0.6f}})
			EXPECT_FALSE(GameView::GetFishAtPosition(at + corner * whale->view->size)) << corner.x << ", " << corner.y;
	}
}

TEST_F(FishTest, LinkedShotsHitOnceEvenWhenTheirFishIsGone)
{
	for(int cannon : {108, 109}) {
		for(bool isCaught : {false, true}) {
			SCOPED_TRACE(testing::Message() << cannon << (isCaught ? ", caught by another" : ""));
			SitAt(1);
			WaitForFish("octopus_1", 1);
			App::Run(3);
			const int fishId = FishInScreen()[0]->fishId();

			Ref<Node> bullet = Asset::LoadPrefab(GameView::inst->node, "ui_fire", "bullet_" + to_string(cannon));
			Ref<BulletNode> link = bullet->Get<BulletNode>();
			const BulletInfo shot{
				.seatId = 1,
				.bulletId = 5,
				.isLocal = true,
				.isFury = true,
				.weapon = PlayerInfo::WeaponInfo(CannonLevel::FIRST),
				.fishId = fishId,
			};
			link->Init(shot, {}, GameView::GetFish(fishId));

			// A linked shot needs more than 0.1 s and at most 0.3 s to arrive, also when its fish
			// is caught on the way.
			link->Step(0.1f);
			EXPECT_FALSE(link->HasArrived());
			if(isCaught) {
				GameView::FishDie(fishId, DieReason::CATCH, 2);
				link->MoveFreely();
				EXPECT_EQ(link->HasArrived(), cannon == 108) << "one lets go at once, the other holds on";
			}

			link->Step(0.2f);
			EXPECT_TRUE(link->HasArrived());
			// The shot must still name its fish after that fish has gone, or the hit could not be
			// reported.
			EXPECT_EQ(link->fishId(), fishId);
			link->Die(true);
			App::Run(0.1f);
			EXPECT_FALSE(bullet);
		}
	}
}

TEST_F(FishTest, FishTakenByAShowAreNoLongerFound)
{
	SitAt(1);
	WaitForFish("octopus_1", 1);
	App::Run(3);
	Ref<Node> show = NewNode("show", FindByTag("EffectRoot"));
	// The fish now hangs below the show's node and is destroyed with it, without having died in
	// the usual way. Neither search may return it afterwards.
	GameView::GetFish(FishInScreen()[0]->fishId())->MoveIntoShow(show);
	DestroyNow(show);
	EXPECT_EQ(GameView::GetFishesInRangeEvenly({}, 10, 2), vector<int>());
	EXPECT_EQ(GameView::GetBestFish(), 0);
}

TEST_F(FishTest, AHitPushesNoFishBelowTheButtons)
{
	for(int seatId : {1, 3}) {
		for(const char *track : {"turtles_1", "turtles_2"}) {
			SCOPED_TRACE(testing::Message() << "seat " << seatId << ", " << track);
			SitAt(seatId);
			WaitForFish(track, 1);
			Ref<FishNode> fish = FishInScreen()[0];
			// Waits up to 1000 frames of 0.02 s, so 20 s, until the fish has left the edge.
			for(int i = 0; i < 1000 && !GameView::IsInTheOpen(fish->fishId()); ++i)
				App::RunFrame(0.02f);
			// The push goes outwards, to the side the fish is already on, which is the worst case
			// for the buttons there.
			const float side = fish->Pos().x > 0 ? 1 : -1;
			GameView::FishDie(fish->fishId(), DieReason::CATCH, seatId, {side * 100, 0});
			App::Run(0.4f);
			ASSERT_TRUE(fish);
			// Multiplying by the side turns both halves of the table into one: the distance is
			// positive as long as the fish stays on its own side.
			const float fromMiddle = Position::View2UI(fish->node->localPos.Flat()).x * side;
			// Adds 50 for each unit of size: a fish of size 2 reaches 100 beyond its middle.
			const float rim = fromMiddle + fish->view->size * 50;
			EXPECT_GT(fromMiddle, 0);
			EXPECT_LT(rim, Position::SizeUI().x / 2 - TableEdge::COLUMN_WIDTH);
		}
	}
}

TEST_F(FishTest, AShotWhoseFishAShowTakesHitsAnother)
{
	SitAt(1);
	WaitForFish("octopus_1", 1);
	App::Run(3);
	const int fishId = FishInScreen()[0]->fishId();
	Game::players.Me()->Lock(fishId);
	Game::bulletManager.Seat(1)
		.Cache({.seatId = 1, .isLocal = true, .weapon = PlayerInfo::WeaponInfo(CannonLevel::FIRST), .fishId = fishId});
	App::Run(0.1f);
	ASSERT_EQ(GameView::inst->BulletCount(), 1);

	// Removes the fish as the end of a show would, while the bullet that was meant for it is still
	// under way.
	Destroy(GameView::GetFish(fishId)->node);
	table->fishes.SendGroup("school_clown_1");
	App::Run(25);
	// The bullet must have found a fish of the new school. One that still looked for its old
	// target would fly on.
	EXPECT_EQ(GameView::inst->BulletCount(), 0);
}

// Tries fish that swim in either direction, as the player sees them.
TEST_F(FishTest, NoFishSwimsOnItsBack)
{
	for(int seatId : {1, 3}) {
		SitAt(seatId);
		const int path = Track::GetWaves("boss_mermaid")->at(0).pathId;
		int number = 1000;
		map<int, Ref<FishNode>> fishes;

		// Each file is named after the number of a kind, so new kinds are tried without a change
		// here. A file with any other name would make stoi throw.
		for(const auto &file : filesystem::directory_iterator(Paths::Root() + "content/fish")) {
			const int kind = stoi(file.path().stem().string());
			GameView::inst->AddFish({.fishResId = kind,
				.fishId = ++number,
				.pathId = path,
				.enterTime = Game::clock.FishTime(),
				.isLastWave = false});
			fishes[kind] = GameView::GetFish(number);
			FishView &view = *fishes[kind]->view;
			// Kinds without a bone get an empty one, so that the measurement below works for all.
			if(!view.bone)
				view.bone = NewNode("bone", view.node);
		}

		map<int, float> lowest;
		set<bool> ways;
		float lastX = 0;
		for(int i = 0; i < 900; ++i) {
			App::RunFrame(1 / 30.f);
			for(auto &[kind, fish] : fishes) {
				// The direction in which the fish's upper side points on the screen: y is positive
				// when it is upright and negative when it lies on its back.
				const Vec3 back = fish->view->bone->World() * Vec3{0, 1, 0} - fish->view->bone->WorldPos();
				lowest[kind] = min(lowest[kind], back.y);
			}

			// exchange stores the new x and returns the old one, so the set receives true for a
			// move to the right and false otherwise. Both values must occur, or one direction
			// would have gone untested.
			float x = fishes[FishKind::SKY_HOUND]->Pos().x;
			ways.insert(x > exchange(lastX, x));
		}

		EXPECT_EQ(ways.size(), 2u) << "they have turned about";
		// For a direction of length 1, -0.35 is a roll of about 20 degrees beyond lying on the
		// side. That much is allowed in steep turns.
		for(auto [kind, height] : lowest)
			EXPECT_GT(height, -0.35f) << kind << ", seat " << seatId;
	}
}

struct FishLifeTest : FishTest {
	// Everything that can happen to a fish on the screen.
	void Live(int kind, int fishId)
	{
		// The fish must be on the screen and solid before it is frozen, thawed and hit. It stays
		// alive here, and the caller decides how it dies.
		AddFish(kind, fishId);
		Ref<FishNode> fish = GameView::GetFish(fishId);
		ASSERT_TRUE(fish);
		fish->SetMark(FishAnchor::LOCK, true);
		App::Run(0.1f);
		EXPECT_TRUE(fish->isInScreen());
		EXPECT_TRUE(fish->CheckCollision(fish->Pos()));

		fish->view->Freeze();
		fish->view->Unfreeze();
		fish->view->OnBulletHit();
	}

	// `caughtFish` is 0 when the shot has caught nothing that the game knows.
	void TellOfCatch(int seatId, int caughtFish)
	{
		constexpr int BULLET_IDS = 250;
		// Bullet numbers go round: shot 249 has 249, shot 250 has 0, and shot 251 has 1 again.
		NetCenter::Deliver({
			{"cmd", "catch_success"},
			{"seatId", seatId},
			{"bulletId", ++shots % BULLET_IDS},
			{"weaponId", CannonLevel::FIRST},
			{"fishId", caughtFish},
			{"dirx", 0},
			{"diry", 1},
			{"items", {{{"itemId", ItemId::COIN}, {"count", 900}}}},
		});
	}

	// Equal messages would count as copies: each shot has its own number.
	int shots = 0;
};

TEST_F(FishLifeTest, EveryKindOfFishLivesAndDies)
{
	constexpr float LONGEST_DEATH_SECONDS = 14;
	SitAt(1);
	// Empties the log, so that whatever it holds at the end comes from the fish of this test.
	Log::TakeLines();

	int fishId = 1000;
	for(const auto &file : filesystem::directory_iterator(Paths::Root() + "content/fish")) {
		const int kind = stoi(file.path().stem().string());
		SCOPED_TRACE(kind);
		for(DieReason::Type reason : {DieReason::CATCH, DieReason::Run, DieReason::EXIT}) {
			Live(kind, ++fishId);
			// Only a fish that is really caught is named in the message. For the other two ways to
			// go, another seat reports a catch whose fish the client does not know, which must do
			// no harm.
			if(reason == DieReason::CATCH)
				TellOfCatch(1, fishId);
			else
				TellOfCatch(2, 0);
			GameView::FishDie(fishId, reason, 1);
			App::Run(0.1f);
		}
	}

	App::Run(LONGEST_DEATH_SECONDS);
	// Both must be empty: a fish could be gone from the list and still leave its node in the
	// scene.
	EXPECT_EQ(GameView::inst->FishCount(), 0);
	EXPECT_EQ(GameView::inst->node->Find("fishRoot")->ChildCount(), 0);

	// Every line counts here, not only errors, because a warning about one kind would be lost
	// among so many fish.
	for(const Text &line : Log::TakeLines())
		ADD_FAILURE() << line;
}

// Half a fish that sticks out behind a whale would seem to be a part of it.
TEST_F(FishTest, NobodyIsSeenBehindAWhale)
{
	constexpr float FADE_SECONDS = 0.4f, STEP_SECONDS = 0.1f;
	SitAt(1);
	for(const char *group : {"whale_1", "school_clown_1", "school_blue_2", "turtles_1", "jellies_2", "octopus_1", "shark_1"})
		table->fishes.SendGroup(group);
	map<int, float> secondsBehind;
	int hidden = 0;
	for(int i = 0; i < 300; ++i) {
		App::Run(STEP_SECONDS);
		for(Ref<FishNode> whale : FishInScreen()) {
			// Any visible fish of size 2.5 or more is treated as a whale. A hidden one covers
			// nobody.
			if(whale->view->size < 2.5f || whale->view->IsHidden())
				continue;
			const auto [least, most] = whale->Bounds();
			for(Ref<FishNode> fish : FishInScreen()) {
				const Vec2 at = fish->Pos();
				// A fish counts as behind when its middle lies within the whale's bounds, even if
				// its tail still sticks out.
				const bool isBehind = fish != whale && at.x > least.x && at.x < most.x && at.y > least.y && at.y < most.y;
				hidden += isBehind && fish->view->IsHidden();
				float &seconds = secondsBehind[fish->fishId()];
				// Adds up how long a fish has been behind the whale and visible without a break,
				// and starts again at 0 when either ends. Three steps, 0.3 s, leave time to fade
				// out; a fourth is too long.
				seconds = isBehind && !fish->view->IsHidden() ? seconds + STEP_SECONDS : 0;
				EXPECT_LT(seconds, FADE_SECONDS) << fish->fishResId();
			}
		}
	}
	// Without a single hidden fish the limit above could hold merely because nobody ever came near
	// a whale.
	EXPECT_GT(hidden, 0);
}
