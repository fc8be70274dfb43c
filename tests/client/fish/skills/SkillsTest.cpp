/*
 * Checks when skill buttons ask the server, what a skill costs, and that its effects end. Press
 * clicks a button and counts the requests that reach the server, while the account tells what was
 * paid. Arrange changes what the client believes about the player, such as the VIP level or the
 * diamonds, without telling the server. The last two tests leave the buttons aside and hand events
 * and server messages straight to the client.
 */
#include "client/core/SkillId.h"
#include "client/fish/skills/SkillButtons.h"
#include "client/fish/table/MessageTip2.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/tasks/TreasureTaskPanel.h"
#include "client/fish/weapons/GameEffectLaser.h"
#include "client/player/Me.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/system/Settings.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

struct SkillsTest : TableFixture {
	// Presses impatiently, and returns how often the server was asked.
	int Press(Ref<UI_Skill> skill)
	{
		const int before = server->Count("table_call_skill_use");
		// The first two clicks come before any answer can arrive, the third half a second later,
		// when the skill may already run. All three together may cause one request at most.
		for(int i = 0; i < 2; ++i)
			skill->OnClick();
		App::Run(0.5f);
		skill->OnClick();
		App::Run(0.5f);
		return server->Count("table_call_skill_use") - before;
	}

	// The server's count and the number on the button must agree, so a label that was not
	// refreshed fails as well.
	void ExpectLeft(Ref<UI_Skill> skill, int itemId, int64_t left) const
	{
		SCOPED_TRACE(itemId);
		EXPECT_EQ(server->account.Count(itemId), left);
		EXPECT_EQ(skill->numText->text, to_string(left));
	}
};

TEST_F(SkillsTest, SkillsAreAskedForOnceAndPaidWhenTheyBegin)
{
	App::Run(1);
	Ref<UI_Lock> lock = FindAny<UI_Lock>();
	Ref<UI_Freeze> freeze = FindAny<UI_Freeze>();
	Ref<UI_Summon> summon = FindAny<UI_Summon>();

	EXPECT_EQ(Press(lock), 1);
	ExpectLeft(lock, ItemId::LOCK, 11);
	EXPECT_EQ(Press(freeze), 1);
	ExpectLeft(freeze, ItemId::FREEZE, 4);
	EXPECT_EQ(Press(summon), 0) << "nobody comes while all stand still";
	App::Run(10);
	EXPECT_EQ(Press(summon), 1);
	ExpectLeft(summon, ItemId::SUMMON, 7);
}

TEST_F(SkillsTest, WithoutAnItemFuryCostsDiamondsForHigherVipLevels)
{
	App::Run(1);
	Ref<UI_Fury> fury = FindAny<UI_Fury>();
	const int64_t diamonds = server->account.Count(CurrencyId::DIAMONDS);
	// With the question about diamonds switched off, the VIP level alone decides: level 2 is
	// refused with a message, level 3 may pay.
	Arrange(Me::isShowSkillUseDiamond) = false;
	Arrange(Me::vip).level = 2;
	EXPECT_EQ(Press(fury), 0);
	EXPECT_TRUE(FindAny<MessageBox>());

	Arrange(Me::vip).level = 3;
	// One diamond less than the price of 20. Only the client's number changes, so it is the client
	// that must hold the request back.
	Arrange(Me::diamond) = 19;
	EXPECT_EQ(Press(fury), 0);
	Arrange(Me::diamond) = diamonds;
	EXPECT_EQ(Press(fury), 1);
	EXPECT_EQ(server->account.Count(CurrencyId::DIAMONDS), diamonds - 20);
	EXPECT_EQ(HandlerPlayerProperty::diamond(), diamonds - 20);
}

TEST_F(SkillsTest, ThePlayerAgreesToPayDiamondsOnceAlsoForLaterTables)
{
	App::Run(1);
	Ref<UI_Fury> fury = FindAny<UI_Fury>();
	const int64_t diamonds = server->account.Count(CurrencyId::DIAMONDS);
	Arrange(Me::isShowSkillUseDiamond) = true;
	Arrange(Me::vip).level = 3;
	Arrange(Me::diamond) = diamonds;
	const Text agreed = "skill_agreed_" + to_string(fury->itemID) + "_" + to_string(Me::userId());
	// The consent is stored for each item and user. One left from an earlier run would skip the
	// question.
	Settings::Remove(agreed);

	// The first press only opens the question and sends nothing; OK then buys the first fury.
	EXPECT_EQ(Press(fury), 0);
	FindAny<MessageBox>()->OnbtnOk();
	// The first fury has to end before the button can ask again.
	App::Run(40);
	EXPECT_FALSE(FindAny<MessageBox>());
	EXPECT_EQ(Press(fury), 1);
	// Two furies at 20 each: one through the question, one without it.
	EXPECT_EQ(server->account.Count(CurrencyId::DIAMONDS), diamonds - 40);
	// The price is stored, not a mere yes.
	EXPECT_EQ(Settings::GetInt(agreed), 20);
}

TEST_F(SkillsTest, TheFirstFuryTellsWhatItCosts)
{
	constexpr float TIP_SECONDS = 4;
	Settings::Remove("fury_cost_told");
	Raise(FurySwitched{{.seatId = Game::seatId(), .isOn = true}});
	App::Run(0.2f);
	ASSERT_TRUE(FindAny<MessageTip2>());
	const Text told = FindAny<MessageTip2>()->textTips->text;
	EXPECT_TRUE(Texts::Contains(told, "2x the cost")) << told;

	Raise(FurySwitched{{.seatId = Game::seatId(), .isOn = false}});
	// The first tip must be gone by now, or it would be mistaken for a second one.
	App::Run(TIP_SECONDS);
	Raise(FurySwitched{{.seatId = Game::seatId(), .isOn = true}});
	App::Run(0.2f);
	EXPECT_FALSE(FindAny<MessageTip2>());
}

// The message that ends a skill may be lost. The player could no longer fire, or no fish would swim.
TEST_F(SkillsTest, SkillsEndWithoutTheServersMessage)
{
	// Adds the own seat to the message, so that the client takes the skill as its own.
	auto receive = [](const char *cmd, Json result) {
		result.Set("seatId", Game::seatId());
		Receive(cmd, result);
	};

	// The game waits a little longer than the skills last.
	constexpr float PATIENCE_SECONDS = 13;
	// All effects begin together, and their ends are not announced, except for the first lock's
	// further down.
	receive("focus_use", Json::Object());
	receive("storm_use", Json::Object());
	receive("skill_freeze", {{"frozenTime", server->Now()}});
	receive("laser_use", {{"skillId", SkillId::LASER3}});
	Raise(LaserFired{.seatId = Game::seatId(), .aim = {0, 100}, .skillId = SkillId::LASER3});
	receive("cmptt_task", {{"action", "start"}, {"taskId", 1}, {"timeLong", 18}});

	App::Run(GameRules::LOCK_SECONDS, 0.1f);
	EXPECT_TRUE(Game::play.isSkillLock() && Game::play.isSkillFury() && Game::play.isSkillLaser() && Game::clock.IsFrozen() &&
		TreasureTaskPanel::IsAnyOpen());

	// The timeout of a skill that has ended in time must not end the next one.
	receive("focus_release", Json::Object());
	receive("focus_use", Json::Object());
	App::Run(PATIENCE_SECONDS, 0.1f);
	EXPECT_TRUE(Game::play.isSkillLock());
	EXPECT_FALSE(Game::play.isSkillFury() || Game::play.isSkillLaser() || Game::clock.IsFrozen() || TreasureTaskPanel::IsAnyOpen());
	EXPECT_FALSE(FindAny<GameEffectLaser>());
	// The second lock gets no message about its end either, so its own timeout must end it.
	App::Run(GameRules::LOCK_SECONDS, 0.1f);
	EXPECT_FALSE(Game::play.isSkillLock());
}
