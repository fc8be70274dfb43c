/*
 * Lets a seated player shoot with almost no coins and checks that the help panel comes, pays
 * 90,000 coins and goes. FireWith brings the table to that point and Take collects, so the cases
 * differ in how many coins are left and when the panel may be used.
 */
#include "AnySeatFixture.h"
#include "client/fish/panels/BenefitView.h"
#include "client/fish/skills/SkillFire.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/core/Clock.h"

using namespace std;
using namespace Rivu;

struct TableBenefitsTest : AnySeatFixture {
	// Lets a player with so few coins fire once. Returns the panel that helps.
	Ref<BenefitGame> FireWith(int64_t coins)
	{
		SitAt(1);
		Clock::Freeze(int64_t(server->Now() * 1000));
		server->account.Set(CurrencyId::COINS, coins);
		App::Run(0.5f);
		HandlerPlayerProperty::SyncUserData();
		FindAny<SkillFire>()->OnTouchBegin({0, 100});
		FindAny<SkillFire>()->OnTouchEnd();
		App::Run(1);
		return FindAny<BenefitGame>();
	}

	// Takes the free coins; the panel goes.
	void Take(Ref<BenefitGame> help)
	{
		help->OnBtnReceive();
		App::Run(4);
		EXPECT_FALSE(help);
	}
};

TEST_F(TableBenefitsTest, TheLastFewCoinsAreNoDeadEnd)
{
	FireWith(407);
	App::Run(6);
	// Looked up again after the wait, since the panel need not be there yet when FireWith returns.
	Ref<BenefitGame> help = FindAny<BenefitGame>();
	ASSERT_TRUE(help);
	Take(help);
	// 407 - 400 for the shot + 90,000: the odd 7 coins are kept.
	EXPECT_EQ(HandlerPlayerProperty::gold(), 90007);
}

TEST_F(TableBenefitsTest, WhoHasNothingLeftIsHelpedAfterAWait)
{
	Ref<BenefitGame> help = FireWith(400);
	ASSERT_TRUE(help);
	Ref<Node> wait = help->textTime->node->Parent();
	EXPECT_TRUE(wait->IsActive());
	App::Run(6);
	EXPECT_FALSE(wait->IsActive());

	Take(help);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 90000);
	EXPECT_TRUE(FindAny<SkillFire>()->OnTouchBegin({0, 100}));
}
