#include "client/fish/skills/SkillFire.h"

#include "client/core/FishKind.h"
#include "client/core/SkillId.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/panels/PlayerChangeMultiple.h"
#include "client/fish/panels/SlotsFishLevel.h"
#include "client/fish/table/DieReason.h"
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

using SkillFireTest = TableFixture;

TEST_F(SkillFireTest, FiringByItselfPausesWhenThePlayerDoesNotSeeTheTable)
{
	stage.PaintFrames();
	table->SetQuiet(false);
	App::Run(15);
	auto shotsIn = [&](float seconds) {
		int before = table->seats.StatsOf(1).shots;
		App::Run(seconds);
		return table->seats.StatsOf(1).shots - before;
	};
	auto othersShots = [&] { return table->seats.StatsOf(2).shots + table->seats.StatsOf(3).shots + table->seats.StatsOf(4).shots; };

	Game::play.SwitchAuto(true);
	EXPECT_GT(shotsIn(10), 5);
	Ref<Node> tip = Popup::Show("ui_base", "message_tips");
	EXPECT_GT(shotsIn(10), 5) << "he sees the table";
	DestroyNow(tip);

	auto expectPause = [&] {
		// Lets the shots in flight arrive first.
		App::Run(0.5f);
		int before = othersShots();
		EXPECT_EQ(shotsIn(10), 0);
		EXPECT_GT(othersShots(), before);
	};

	for(auto open : {+[] { return Popup::Show("ui_common", "setting"); },
			+[] { return Asset::LoadPrefab(FindByTag("View"), "ui_lottery", "lottery_window"); }}) {
		Ref<Node> window = open();
		SCOPED_TRACE(window->name);
		expectPause();
		DestroyNow(window);
		EXPECT_GT(shotsIn(10), 5);
	}

	Screen::SetVisible(false);
	expectPause();
	Screen::SetVisible(true);
	EXPECT_GT(shotsIn(10), 5);
	Game::play.SwitchAuto(false);
}

TEST_F(SkillFireTest, IsExplainedUntilHeKnowsIt)
{
	Settings::Remove("shots_to_learn");
	Sit();
	table->SetQuiet(false);

	auto isHintShown = [] {
		App::Run(31);
		return bool(FindByName("ui_yindao_kaipao_tishi"));
	};
	auto fire = [](float seconds) {
		Game::play.SwitchAuto(true);
		App::Run(seconds);
		Game::play.SwitchAuto(false);
	};

	EXPECT_TRUE(isHintShown());
	fire(1);
	EXPECT_TRUE(isHintShown()) << "a few shots may be chance";
	fire(20);
	EXPECT_FALSE(isHintShown());

	Sit();
	EXPECT_FALSE(isHintShown()) << "nor when he comes again";
}

TEST_F(SkillFireTest, IsNotDisturbedByWhatCanWait)
{
	table->SetQuiet(false);
	App::Run(5);
	Settings::SetInt("quality_level", 2);
	Game::play.SwitchAuto(true);
	App::Run(1);

	for(int i = 0; i < 2; ++i) {
		Arrange(FPS::fps2) = 20;
		FindAny<GameQuality>()->CheckFPS();
		App::Run(5);
	}
	EXPECT_EQ(Settings::GetInt("quality_level"), 0);

	Game::play.SwitchAuto(false);
	table->SetQuiet(true);
	App::Run(60);
	EXPECT_FALSE(FindAny<MessageBox>()) << "he is asked in the lobby";
}

// One level-up in five opens a window.
TEST_F(SkillFireTest, IsNotEndedByALevelUpInAHuntOrByItself)
{
	auto reachLevel = [&] {
		Arrange(NS_SLOTS::SlotsLevelModel::Inst().standing).user_level = 5;
		ReceiveMessage("user_level_up");
		App::Run(1);
	};

	table->fishes.SendGroup("boss_mermaid");
	App::Run(8);
	reachLevel();
	EXPECT_FALSE(Popup::IsAnyOpen());

	Ref<Node> board = FindAny<NS_SLOTS::SlotsFishLevel>()->nodeRewardBoard;
	for(int i = 0; i < 24 && !board->IsActive(); ++i)
		App::Run(0.5f);
	EXPECT_TRUE(board->IsActive()) << "told beside his seat while it is news";
	EXPECT_FALSE(Popup::IsAnyOpen());
	App::Run(10);

	Game::play.SwitchAuto(true);
	reachLevel();
	EXPECT_FALSE(Popup::IsAnyOpen());
	EXPECT_TRUE(board->IsActive());
	Game::play.SwitchAuto(false);
}

// On a slow device the player pays and fires as fast as on others, and so do the neighbours.
TEST_F(SkillFireTest, IsAsFastOnASlowDevice)
{
	constexpr double SECONDS = 60;
	mt19937 rng;
	server->account.Set(Account::COINS, 100'000'000);
	Game::play.SwitchAuto(true);

	for(bool hasWings : {false, true}) {
		if(hasWings) {
			Arrange(GameConfig::wingConfig) = {ItemId::WING_WIND};
			Wing::InitWingsInfo({{ItemId::WING_WIND, Clock::UnixSeconds() + 10'000}});
		}

		for(auto [from, to] : {pair(1 / 60.f, 1 / 60.f), pair(1 / 12.f, 1 / 12.f), pair(1 / 8.f, 1 / 8.f), pair(0.005f, 0.5f)}) {
			uniform_real_distribution frame(from, to);
			int before = table->seats.StatsOf(1).shots;
			for(double end = Time::RealTime() + SECONDS; Time::RealTime() < end;) {
				App::RunFrame(frame(rng));
				// No more than ten bullets fly at a time, and there is no fish to hit.
				for(int bullet = 1; bullet <= 80; ++bullet)
					GameView::BulletDie(1, bullet);
			}
			const float interval = hasWings ? Wing::FAST_INTERVAL_SECONDS : Game::players.Me()->curWeapon().interval;
			EXPECT_NEAR(table->seats.StatsOf(1).shots - before, SECONDS / double(interval), 3) << to;
		}
	}
	Game::play.SwitchAuto(false);
}

TEST_F(SkillFireTest, GoesOnBelowAFingerThatStaysWhenASkillEnds)
{
	stage.PaintFrames();
	server->account.Set(Account::DIAMONDS, 1000);
	table->fishes.SendGroup("whale_1");
	App::Run(6);
	NetSender::UseSkill(SkillId::LOCK, 1);
	App::Run(1);
	ASSERT_TRUE(Game::play.isSkillLock());

	Vec2 at = Position::UI2Screen({100, 60});
	Input::Press(at);
	App::Run(18);
	ASSERT_FALSE(Game::play.isSkillLock());

	int before = table->seats.StatsOf(1).shots;
	App::Run(2);
	EXPECT_GT(table->seats.StatsOf(1).shots, before + 3);

	Input::Release(at);
	App::Run(1);
	before = table->seats.StatsOf(1).shots;
	App::Run(2);
	EXPECT_EQ(table->seats.StatsOf(1).shots, before);
}

TEST_F(SkillFireTest, IsNotHeldUpByALookAtALockedCannon)
{
	stage.PaintFrames();
	server->account.Set(Account::DIAMONDS, 1000);
	server->account.Set(Account::COINS, 100'000'000);
	table->fishes.SendGroup("whale_1");
	App::Run(6);

	const PlayerInfo &me = *Game::players.Me();
	auto showLockedCannon = [&] {
		Weapon::SelectWeapon(me.maxWeapon().weaponId);
		FindAny<PlayerChangeMultiple>()->OnBtnAddMultiple();
		ASSERT_TRUE(me.IsPreview());
		App::Run(1);
	};

	showLockedCannon();
	App::Run(5);
	EXPECT_TRUE(me.IsPreview()) << "he only looks";

	showLockedCannon();
	NetSender::UseSkill(SkillId::FURY, 1);
	App::Run(0.3f);
	ASSERT_TRUE(Game::play.isSkillFury());
	EXPECT_EQ(me.curWeapon().weaponId, me.maxWeapon().weaponId);
	App::Run(20);
	ASSERT_FALSE(Game::play.isSkillFury());

	Game::play.SwitchAuto(true);
	showLockedCannon();
	EXPECT_TRUE(me.IsPreview()) << "long enough to see what it takes";
	App::Run(1.5f);
	EXPECT_EQ(me.curWeapon().weaponId, me.maxWeapon().weaponId);
	Game::play.SwitchAuto(false);
}

// A small fish swims on during the tap, and a finger covers more than a point.
TEST_F(SkillFireTest, ATapBesideAFishLocksIt)
{
	stage.PaintFrames();
	server->account.Set(Account::DIAMONDS, 1000);
	server->account.Set(Account::COINS, 100'000'000);
	Sit();

	// Without a tap the lock prefers the whale.
	table->fishes.SendGroup("whale_1");
	App::Run(6);
	NetSender::UseSkill(SkillId::LOCK, 1);
	App::Run(1);
	ASSERT_TRUE(Game::play.isSkillLock());

	int number = 6000;
	for(auto [offset, isTaken] : {pair(0.f, true), {34.f, true}, {-34.f, true}, {110.f, false}}) {
		SCOPED_TRACE(offset);
		GameView::inst->AddFish({.fishResId = FishKind::BLUEFIN,
			.fishId = ++number,
			.pathId = 1,
			.enterTime = Game::clock.FishTime() - 8,
			.isLastWave = false});
		App::Run(0.3f);
		optional<Vec2> at = GameView::GetFishPosUI(number);
		ASSERT_TRUE(at);

		Vec2 finger = Position::UI2Screen(*at + Vec2{0, offset});
		Input::Press(finger);
		App::Run(0.1f);
		Input::Release(finger);
		App::Run(0.3f);

		EXPECT_EQ(Game::players.Me()->lockFishId == number, isTaken);
		GameView::FishDie(number, DieReason::EXIT);
		App::Run(1);
	}
}
