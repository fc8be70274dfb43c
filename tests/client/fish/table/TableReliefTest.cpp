/*
 * Lets a player shoot with 407 or 400 coins, which leaves too few for another shot, and checks
 * that the help panel comes, pays 90,000 coins and goes. Each case freezes the clock at the
 * sandbox's time before the shot and lets it go at its end.
 */
#include "BenefitView.h"
#include "Clock.h"
#include "FishTable.h"
#include "HandlerPlayerProperty.h"
#include "SkillFire.h"

using namespace std;
using namespace Rivu;

struct TableReliefTest : FishTable {};

TEST_F(TableReliefTest, TheLastFewCoinsAreNoDeadEnd)
{
	Sit(1);
	Clock::Freeze(int64_t(sandbox->Now() * 1000));
	sandbox->account.Set(Account::COINS, 407);
	App::Run(0.5f);
	HandlerPlayerProperty::SyncUserData();
	SkillFire::inst->OnTouchBegin({0, 100});
	SkillFire::inst->OnTouchEnd();
	App::Run(7);

	Ref<BenefitGame> help = FindAny<BenefitGame>();
	ASSERT_TRUE(help);
	help->OnBtnReceive();
	App::Run(4);
	EXPECT_FALSE(help);
	// 407 - 400 for the shot + 90,000.
	EXPECT_EQ(HandlerPlayerProperty::gold, 90007);
	Clock::Unfreeze();
}

TEST_F(TableReliefTest, WhoHasNothingLeftIsHelpedAfterAWait)
{
	Sit(1);
	Clock::Freeze(int64_t(sandbox->Now() * 1000));
	sandbox->account.Set(Account::COINS, 400);
	App::Run(0.5f);
	HandlerPlayerProperty::SyncUserData();

	SkillFire::inst->OnTouchBegin({0, 100});
	SkillFire::inst->OnTouchEnd();
	App::Run(1);

	Ref<BenefitGame> help = FindAny<BenefitGame>();
	ASSERT_TRUE(help);
	EXPECT_TRUE(help->textTime->node->Parent()->IsActive());
	// The wait shows one second after the shot and has to be over six seconds later, before the
	// coins are taken.
	App::Run(6);
	EXPECT_FALSE(help->textTime->node->Parent()->IsActive());

	help->OnBtnReceive();
	App::Run(4);
	EXPECT_FALSE(help);
	EXPECT_EQ(HandlerPlayerProperty::gold, 90000);
	EXPECT_TRUE(SkillFire::inst->OnTouchBegin({0, 100}));
	Clock::Unfreeze();
}
