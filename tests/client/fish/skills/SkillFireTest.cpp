/*
 * Counts shots at a table with a local server to tell when the own cannon fires, pauses or gives
 * way to another one. The server keeps a running total for each seat, so a test compares two
 * readings and lets game time pass between them. Fixtures built on the common one prepare
 * automatic fire, a measured fire rate, or a look at a locked cannon. Each of their SetUp methods
 * calls the base's first and then changes the table.
 */
#include "client/fish/skills/SkillFire.h"

#include "client/core/SkillId.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/panels/PlayerChangeMultiple.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/Weapon.h"
#include "client/fish/table/Wing.h"
#include "client/models/GameConfig.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/scenes/FPS.h"
#include "client/ui/scenes/GameQuality.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Clock.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"
#include "engine/system/Settings.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

struct SkillFireTest : TableFixture {
	// Moves the game on by this time as well, so each call also brings the test closer to the end
	// of a skill or a preview.
	int ShotsIn(float seconds)
	{
		const int before = table->seats.StatsOf(OWN_SEAT).shots;
		App::Run(seconds);
		return table->seats.StatsOf(OWN_SEAT).shots - before;
	}

	// Enough for all skills, and for long fire with any cannon.
	void MakeRich()
	{
		server->account.Set(CurrencyId::DIAMONDS, 1000);
		server->account.Set(CurrencyId::COINS, 100'000'000);
	}

	void SendWhale()
	{
		constexpr float ARRIVAL_SECONDS = 6;
		table->fishes.SendGroup("whale_1");
		App::Run(ARRIVAL_SECONDS);
	}
};

// The cannon fires by itself, among neighbours who fire, too.
struct AutomaticFireTest : SkillFireTest {
	static constexpr float WATCHED_SECONDS = 10;

	void SetUp() override
	{
		// The neighbours need time to begin, because ExpectPause relies on their shots.
		constexpr float SECONDS_UNTIL_ALL_FIRE = 15;
		SkillFireTest::SetUp();
		stage.PaintFrames();
		table->SetQuiet(false);
		App::Run(SECONDS_UNTIL_ALL_FIRE);
		// Shots straight up could fly for long.
		Game::play.AimAt({0, 0});
		Game::play.SwitchAuto(true);
	}

	// This is a total since the table began. Only the difference between two calls tells whether
	// the neighbours fired in between.
	int NeighboursShots() const
	{
		int shots = 0;
		for(int seatId : table->seats.RobotSeatIds())
			shots += table->seats.StatsOf(seatId).shots;
		return shots;
	}

	void ExpectFire()
	{
		constexpr int FEW_SHOTS = 5;
		EXPECT_GT(ShotsIn(WATCHED_SECONDS), FEW_SHOTS);
	}

	// Silence alone would prove little, since a game that stands still fires nothing either. The
	// neighbours must therefore go on firing. Their total is read before ShotsIn, because that
	// call lets the ten seconds pass.
	void ExpectPause()
	{
		constexpr float FLIGHT_SECONDS = 0.5f;
		// The last shots arrive.
		App::Run(FLIGHT_SECONDS);
		const int before = NeighboursShots();
		EXPECT_EQ(ShotsIn(WATCHED_SECONDS), 0);
		EXPECT_GT(NeighboursShots(), before);
	}
};

TEST_F(AutomaticFireTest, GoesOnBelowATip)
{
	Popup::Show("ui_base", "message_tips");
	ExpectFire();
}

TEST_F(AutomaticFireTest, PausesBehindAWindow)
{
	auto openSettings = [] { return Popup::Show("ui_common", "setting"); };
	auto openLottery = [] { return Asset::LoadPrefab(FindByTag("View"), "ui_lottery", "lottery_window"); };
	// The plus signs turn the two lambdas, which have different types, into function pointers of
	// one type, so that one list can hold both.
	for(auto open : {+openSettings, +openLottery}) {
		Ref<Node> window = open();
		SCOPED_TRACE(window->name);
		ExpectPause();
		// Nobody switches automatic fire on again: it must resume by itself once the window is
		// gone.
		DestroyNow(window);
		ExpectFire();
	}
}

TEST_F(AutomaticFireTest, PausesWhileTheProgramIsHidden)
{
	Screen::SetVisible(false);
	ExpectPause();
	Screen::SetVisible(true);
	ExpectFire();
}

TEST_F(AutomaticFireTest, IsNotInterruptedWhenTheQualityIsLowered)
{
	Settings::SetInt(GameQuality::QUALITY_SETTING, GameQuality::HIGH);
	// Each check lowers the quality by one level, from HIGH to MEDIUM and then to LOW, so the
	// order of this list matters.
	for(int lowerLevel : {GameQuality::MEDIUM, GameQuality::LOW}) {
		Arrange(FPS::fps2) = 20;
		FindAny<GameQuality>()->CheckFPS();
		ASSERT_EQ(Settings::GetInt(GameQuality::QUALITY_SETTING), lowerLevel);
		ExpectFire();
	}

	// A message that was only held back by the fire would appear during this quiet minute.
	Game::play.SwitchAuto(false);
	table->SetQuiet(true);
	App::Run(60);
	EXPECT_FALSE(FindAny<MessageBox>()) << "the player is told in the lobby";
}

// On a slow device the player pays and fires as fast as on others, and so do the neighbours.
struct FireRateTest : SkillFireTest {
	void SetUp() override
	{
		SkillFireTest::SetUp();
		MakeRich();
		Game::play.SwitchAuto(true);
	}

	// Runs one frame. There is no fish to hit, and no shot may fail because too many bullets are in flight.
	static void RunFrameWithoutBullets(float seconds)
	{
		constexpr int HIGHEST_BULLET_ID = 80;
		App::RunFrame(seconds);
		for(int bullet = 1; bullet <= HIGHEST_BULLET_ID; ++bullet)
			GameView::BulletDie(OWN_SEAT, bullet);
	}

	// Compares the shots of 60 seconds with 60 / interval. An interval of 0.2 s would mean 300
	// shots, give or take 3. If each shot waited for the next whole frame, frames of 1/8 s would
	// stretch 0.2 s to 0.25 s and leave only 240, far outside the tolerance.
	void ExpectShotEvery(float interval)
	{
		constexpr double SECONDS = 60;
		constexpr double TOLERATED_SHOTS = 3;
		struct FrameSeconds {
			float shortest, longest;
		};

		// Without a seed the generator yields the same numbers in each run, so the uneven frames
		// of the last case can be repeated.
		mt19937 rng;
		for(auto [shortest, longest] : {FrameSeconds{1 / 60.f, 1 / 60.f}, {1 / 12.f, 1 / 12.f}, {1 / 8.f, 1 / 8.f}, {0.005f, 0.5f}}) {
			uniform_real_distribution frameSeconds(shortest, longest);
			const int before = table->seats.StatsOf(OWN_SEAT).shots;
			for(const double end = Time::RealTime() + SECONDS; Time::RealTime() < end;)
				RunFrameWithoutBullets(frameSeconds(rng));
			EXPECT_NEAR(table->seats.StatsOf(OWN_SEAT).shots - before, SECONDS / double(interval), TOLERATED_SHOTS) << longest;
		}
	}
};

TEST_F(FireRateTest, IsTheCannonsAtAnyFrameRate) { ExpectShotEvery(Game::players.Me()->curWeapon().interval); }

TEST_F(FireRateTest, IsHigherWithWingsAtAnyFrameRate)
{
	// The wings must outlast all four measurements of a minute each.
	constexpr int HOUR_SECONDS = 3600;
	Arrange(GameConfig::wingConfig) = {ItemId::WING_WIND};
	Wing::InitWingsInfo({{ItemId::WING_WIND, Clock::UnixSeconds() + HOUR_SECONDS}});
	ExpectShotEvery(Wing::FAST_INTERVAL_SECONDS);
}

TEST_F(SkillFireTest, GoesOnBelowAFingerThatStaysWhenASkillEnds)
{
	stage.PaintFrames();
	MakeRich();
	SendWhale();
	NetSender::UseSkill(SkillId::LOCK, 1);
	App::Run(1);
	ASSERT_TRUE(Game::play.isSkillLock());

	const Vec2 finger = Position::UI2Screen({100, 60});
	Input::Press(finger);
	// The lock began a second before the finger came down, so it ends during this wait, while the
	// finger stays where it is.
	App::Run(GameRules::LOCK_SECONDS);
	ASSERT_FALSE(Game::play.isSkillLock());
	EXPECT_GT(ShotsIn(2), 3);

	Input::Release(finger);
	App::Run(1);
	EXPECT_EQ(ShotsIn(2), 0);
}

// The first locked cannon can be looked at, but not fired.
struct LockedCannonTest : SkillFireTest {
	void SetUp() override
	{
		SkillFireTest::SetUp();
		stage.PaintFrames();
		MakeRich();
		SendWhale();
	}

	static const PlayerInfo &Me() { return *Game::players.Me(); }

	// Goes one step up from the best cannon the player owns, which leads to the first locked one.
	// A failed ASSERT leaves only this method, and the calling test would go on.
	static void ShowLockedCannon()
	{
		Weapon::SelectWeapon(Me().maxWeapon().weaponId);
		FindAny<PlayerChangeMultiple>()->OnBtnAddMultiple();
		App::Run(1);
		ASSERT_TRUE(Me().IsPreview());
	}
};

TEST_F(LockedCannonTest, StaysWhileThePlayerOnlyLooks)
{
	ShowLockedCannon();
	App::Run(5);
	EXPECT_TRUE(Me().IsPreview());
}

TEST_F(LockedCannonTest, MakesWayForASkillAtOnce)
{
	ShowLockedCannon();
	NetSender::UseSkill(SkillId::FURY, 1);
	// The skill needs a cannon that can fire, so the preview must end within this short time,
	// without another tap.
	App::Run(0.3f);
	ASSERT_TRUE(Game::play.isSkillFury());
	EXPECT_EQ(Me().curWeapon().weaponId, Me().maxWeapon().weaponId);
}

TEST_F(LockedCannonTest, MakesWayForAutomaticFireWhenThePlayerHasSeenIt)
{
	Game::play.SwitchAuto(true);
	ShowLockedCannon();
	// With the second inside ShowLockedCannon the player has looked for 2.5 s. Without automatic
	// fire the preview lasts at least 6 s, as the test of the player who only looks shows.
	App::Run(1.5f);
	EXPECT_EQ(Me().curWeapon().weaponId, Me().maxWeapon().weaponId);
}
