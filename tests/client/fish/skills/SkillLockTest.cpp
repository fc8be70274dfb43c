/*
 * Checks which fish the lock skill holds, and when it begins, is refused or changes its target.
 * The tests start it by a direct request, by its button or by a tap, let the game run so that
 * request and answer can pass, and then read the own player's lockFishId, where 0 means that there
 * is no target. Fury, lost messages, a new table, quest marks and windows are arranged first,
 * because each can disturb the choice.
 */
#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/core/SkillId.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/seats/Player.h"
#include "client/fish/seats/PlayerBattery.h"
#include "client/fish/skills/SkillButtons.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableSender.h"
#include "client/models/SlotsLevelModel.h"
#include "client/net/NetCenter.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"
#include "engine/system/Input.h"
#include "engine/ui/Touch.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

using SkillLockTest = TableFixture;

// With the strongest cannons, fury lasts longer than the countdown on its button.
TEST_F(SkillLockTest, IsNotSoldWhileFuryLocksAndOutlivesIt)
{
	// The best cannon is written before Sit, because the player's cannon is chosen when he sits
	// down.
	server->account.Write(Saved::BEST_CANNON, CannonLevel::WITH_LONGER_FURY);
	Sit();
	for(int itemName : {CurrencyId::DIAMONDS, ItemId::LOCK, ItemId::FURY})
		server->account.Set(itemName, 1000);
	App::Run(0.5f);

	NetSender::UseSkill(SkillId::FURY, true);
	App::Run(19);
	ASSERT_TRUE(Game::play.isSkillFury());

	// The button must refuse although the player owns plenty of locks. The direct request further
	// down goes past the button, and there the lock does begin.
	FindAny<UI_Lock>()->OnClick();
	App::Run(0.3f);
	EXPECT_FALSE(Game::play.isSkillLock());

	// A lock that starts during fury keeps its target when fury ends.
	NetSender::UseSkill(SkillId::LOCK, true);
	App::Run(0.3f);
	ASSERT_TRUE(Game::play.isSkillLock());
	Raise(TargetChosen{.fishId = 7});
	App::Run(2);
	EXPECT_FALSE(Game::play.isSkillFury());
	EXPECT_EQ(Game::players.Me()->lockFishId(), 7);
}

// The cannon's beam would miss the fish otherwise.
TEST_F(SkillLockTest, FuryTurnsTheCannonAfterItsTargetWhenTheLockHasEnded)
{
	for(int itemName : {ItemId::LOCK, ItemId::FURY})
		server->account.Set(itemName, 9);
	table->fishes.SendGroup("whale_1");
	App::Run(8);
	for(SkillId::Id skillId : {SkillId::LOCK, SkillId::FURY})
		NetSender::UseSkill(skillId, false);
	App::Run(1);

	// No shot turns the cannon.
	Raise(FireAllowed{.seatId = Game::seatId(), .isAllowed = false});
	// Ends the lock while fury goes on. The number of the fish stays in lockFishId, and from here
	// on only fury can turn the cannon.
	NetCenter::Deliver({{"cmd", "focus_release"}, {"result", {{"seatId", Game::seatId()}}}});
	App::Run(2);
	optional<Vec2> fish = GameView::GetFishPosUI(Game::players.Me()->lockFishId());
	ASSERT_TRUE(fish);
	// The aim leads from the own cannon's firing point to the fish. An aim of 90 degrees belongs
	// to a cannon that is not turned at all, hence the subtraction below.
	const Vec2 aim = *fish - Position::GetFirePositionUI(Position::GetOwnRelativeSeat());
	for(Ref<PlayerBattery> cannon : UI::canvas()->FindAll<PlayerBattery>()) {
		if(cannon->node->Parent()->Get<Player>()->seatId == Game::seatId())
			EXPECT_NEAR(cannon->weaponRoot->localEuler.z, aim.Angle() - 90, 1);
	}
}

TEST_F(SkillLockTest, AsksAgainForATargetThatWasNotConfirmed)
{
	server->account.Set(CurrencyId::DIAMONDS, 1000);
	table->fishes.SendGroup("school_clown_1");
	App::Run(6);

	// The server drops this command, so the chosen target is never confirmed and must not count as
	// locked.
	server->lost = {"table_call_skill_fish"};
	NetSender::UseSkill(SkillId::LOCK, true);
	App::Run(0.3f);
	Raise(TargetChosen{.fishId = GameView::GetBestFish()});
	App::Run(1);
	EXPECT_EQ(Game::players.Me()->lockFishId(), 0);

	server->lost.clear();
	// Nobody chooses a target again here. The game has to repeat the request by itself once
	// messages get through.
	App::Run(2);
	EXPECT_NE(Game::players.Me()->lockFishId(), 0);
}

// The cannon would stay silent for the whole lock.
TEST_F(SkillLockTest, TakesAnotherFishWhenTheLastOneHasGoneWithItsTable)
{
	server->account.Set(ItemId::LOCK, 2);
	// Sends a new whale each time and returns the fish that is locked then. Looking the fish up
	// matters: a number left over from a fish that has gone is not 0, but finds nothing.
	auto lock = [&] {
		table->fishes.SendGroup("whale_1");
		App::Run(8);
		NetSender::UseSkill(SkillId::LOCK, false);
		App::Run(1);
		return GameView::GetFish(Game::players.Me()->lockFishId());
	};

	ASSERT_TRUE(lock());
	EventCenter::Trigger("table_info");
	// The first lock ends.
	App::Run(30);
	EXPECT_TRUE(lock());
}

// Without such a quest the skill takes the best fish.
TEST_F(SkillLockTest, TakesWhatTheQuestPointsAt)
{
	constexpr int CLOWN = FishKind::CLOWNFISH;
	server->account.Set(ItemId::LOCK, 2);
	// Both must be there, or the lock would have no choice between the better fish and the marked
	// one.
	for(const char *track : {"whale_1", "school_clown_1"})
		table->fishes.SendGroup(track);
	App::Run(8);

	auto locked = [&] {
		NetSender::UseSkill(SkillId::LOCK, false);
		App::Run(1);
		Ref<FishNode> fish = GameView::GetFish(Game::players.Me()->lockFishId());
		// Without a target this gives 0, so the test fails by comparison and does not touch a
		// missing fish.
		return fish ? fish->fishResId() : 0;
	};

	GameView::SetTargetMark({CLOWN});
	EXPECT_EQ(locked(), CLOWN);
}

// Only a tap where the window had its button may be meant for that button.
TEST_F(SkillLockTest, IsUsedByATapRightAfterAWindowHasGone)
{
	stage.PaintFrames();
	server->account.Set(ItemId::LOCK, 9);
	// With 0 the finger comes down and goes up without a frame in between; with 0.06 the game runs
	// while it is down.
	for(float length : {0.f, 0.06f}) {
		Sit();
		App::Run(15);

		Arrange(NS_SLOTS::SlotsLevelModel::Inst().standing).user_level = 5;
		ReceiveMessage("user_level_up");
		for(int i = 0; i < 100 && !Popup::IsAnyOpen(); ++i)
			App::Run(0.1f);
		App::Run(1);

		// The place is read while the window still has its button, because the tap comes after
		// both are gone.
		Vec2 collect = Touch::ToScreen(*FindByName("btnCollect"));
		// Nobody presses anything: the window has to close by itself within 100 steps of 0.1 s.
		for(int i = 0; i < 100 && Popup::IsAnyOpen(); ++i)
			App::Run(0.1f);

		auto tap = [length](Vec2 at) {
			Input::Press(at);
			if(length > 0)
				App::Run(length);
			Input::Release(at);
			App::Run(0.1f);
		};

		Ref<Node> lock = FindAny<UI_Lock>()->node;
		tap(collect);
		// The lock's button is still blocked at this moment, yet the next tap must use the skill.
		EXPECT_FALSE(lock->Get<Button>()->IsInteractable());
		tap(Touch::ToScreen(*lock));
		App::Run(0.2f);
		EXPECT_TRUE(Game::play.isSkillLock()) << length;
	}
}

// A small fish swims on during the tap, and a finger covers more than a point.
TEST_F(SkillLockTest, TakesAFishWithinAFingersWidthOfTheTap)
{
	constexpr float NEAR = 34, FAR = 110;
	stage.PaintFrames();
	server->account.Set(ItemId::LOCK, 1);

	// Without a tap the lock prefers the whale.
	table->fishes.SendGroup("whale_1");
	App::Run(6);
	NetSender::UseSkill(SkillId::LOCK, true);
	App::Run(1);
	ASSERT_TRUE(Game::play.isSkillLock());

	int fishId = 6000;
	// The distances are in UI units, above and below the fish: 34 is still close enough, 110 is
	// not, and then the lock must not change to this fish.
	for(auto [offset, isTaken] : {pair(0.f, true), {NEAR, true}, {-NEAR, true}, {FAR, false}}) {
		SCOPED_TRACE(offset);
		AddFish(FishKind::BLUEFIN, ++fishId);
		App::Run(0.3f);
		const optional<Vec2> fish = GameView::GetFishPosUI(fishId);
		ASSERT_TRUE(fish);

		const Vec2 finger = Position::UI2Screen(*fish + Vec2{0, offset});
		Input::Press(finger);
		App::Run(0.1f);
		Input::Release(finger);
		App::Run(0.3f);

		EXPECT_EQ(Game::players.Me()->lockFishId() == fishId, isTaken);
		// The fish leaves before the next round, so that the next tap cannot meet it.
		GameView::FishDie(fishId, DieReason::EXIT);
		App::Run(1);
	}
}
