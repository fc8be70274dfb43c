/*
 * Follows the golden pig from the pool it pays out of, through the three reels that show a prize,
 * to the pop-ups that wait for the end of its show. PigHunt pays on the server, and the client
 * hears of it only through catch_success. So a case calls PayCatcher before TellOfCatch, and the
 * player's visible coins lag behind the account until the reels have been shown.
 */
#include "client/fish/tasks/GoldenPig.h"
#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/core/Numbers.h"
#include "client/fish/tasks/GoldenPigSlot.h"
#include "client/fish/tasks/UIRollPool.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/table/PigHunt.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

struct GoldenPigTest : TableFixture {
	// Delivers the news of a catch at seat 1, with the pig's number as fish and as bullet. It pays
	// nothing itself.
	static void TellOfCatch(int pig)
	{
		NetCenter::Deliver({{"cmd", "catch_success"}, {"seatId", 1}, {"bulletId", pig}, {"weaponId", CannonLevel::FIRST}, {"fishId", pig},
			{"dirx", 0}, {"diry", 1}, {"items", Json::Array()}});
	}
};

// The server may send any values, and repeat them.
TEST_F(GoldenPigTest, ThePigsPoolFallsOnlyWhenSomebodyHasWonOutOfIt)
{
	Ref<UIRollPool> pool = NewNode("pool")->Add<UIRollPool>();
	pool->pool = pool->node->Add<Label>();
	auto shown = [&] { return stoll(Texts::Replace(pool->pool->text, ",", "")); };
	pool->Init(1'250'000);

	int64_t last = 1'250'000;
	// Fifteen sums, from 1,250,000 to 1,255,600. The first repeats the value given to Init.
	for(int64_t sum = last; sum < 1'256'000; sum += 400) {
		pool->Set(sum);
		// Six seconds for each sum, looked at 60 times: the number may stand still or climb, but
		// not dip on its way.
		for(int i = 0; i < 60; ++i) {
			App::Run(0.1f);
			EXPECT_GE(shown(), last);
			last = shown();
		}
		EXPECT_EQ(last, sum);
	}

	pool->Set(900'000);
	App::Run(0.5f);
	// A fall first dips below the new sum and then climbs to it, which takes about a second in
	// all.
	EXPECT_LT(shown(), 800'000);
	App::Run(0.6f);
	EXPECT_EQ(shown(), 900'000);

	DestroyNow(pool->node);
}

TEST_F(GoldenPigTest, GoldenPigsPayWhatTheirReelsShowAlsoTwoAtOnce)
{
	int64_t before = server->account.Coins();
	vector<int64_t> won;

	for(int pig : {6001, 6002}) {
		AddFish(FishKind::GOLDEN_PIG, pig);
		int64_t had = server->account.Coins();
		server->Feature<PigHunt>().PayCatcher(1);
		// The growth of the account is the prize, kept for the comparison with the reels.
		won.push_back(server->account.Coins() - had);
		ASSERT_GT(won.back(), 0);

		App::Run(0.1f);
		// The same catch is told twice, yet the two pigs may open only two slots.
		TellOfCatch(pig);
		TellOfCatch(pig);
	}

	App::Run(8.5f);
	Ref<Node> view = FindByTag("View");
	SharedList<Ref<GoldenPigSlot>> slots = view->FindAll<GoldenPigSlot>();
	ASSERT_EQ(slots.Size(), 2);
	EXPECT_GT((slots.At(0)->node->WorldPos() - slots.At(1)->node->WorldPos()).Length(), 2) << "side by side";

	for(int i = 0; i < 2; ++i) {
		const PigPrize &win = slots.At(i)->Prize();
		EXPECT_EQ(win.rewardChip, won[i]);
		int64_t sum = 0;
		for(int reel = 0; reel < 3; ++reel) {
			sum += win.reels.at(reel).coins;
			EXPECT_EQ(slots.At(i)->slotCoin->coins.At(reel)->text, Numbers::Format(win.reels.at(reel).coins));
		}
		// The reels add up to the prize, or to half of it if it is doubled.
		EXPECT_EQ(sum * (win.isDoubled ? 2 : 1), win.rewardChip);
	}

	EXPECT_EQ(HandlerPlayerProperty::gold(), before) << "held back until the player has seen it";
	App::Run(18);
	EXPECT_EQ(HandlerPlayerProperty::gold(), before + won[0] + won[1]);
	App::Run(30);
	// Hidden ones are searched too, so the slots have to be gone and not just switched off.
	EXPECT_FALSE(view->FindFirst<GoldenPigSlot>(WITH_HIDDEN));
	EXPECT_FALSE(view->FindFirst<GoldenPigLucky>(WITH_HIDDEN));
}

TEST_F(GoldenPigTest, NoNewsOpenFromThePigsComingToTheEndOfItsShow)
{
	bool isOpen = false;
	ReceiveMessage("game_gold_pig_start");
	PopUpQueue::Add(PopUpQueue::NEWS, [&] { isOpen = true; });
	App::Run(10);
	EXPECT_FALSE(isOpen) << "the pig has not swum in yet";

	AddFish(FishKind::GOLDEN_PIG, 6001);
	server->Feature<PigHunt>().PayCatcher(1);
	App::Run(0.1f);
	TellOfCatch(6001);

	// Waits up to 30 seconds in steps of half a second and stops as soon as the show begins.
	for(int i = 0; i < 60 && !FindAny<GoldenPigLucky>(); ++i)
		App::Run(0.5f);
	ASSERT_TRUE(FindAny<GoldenPigLucky>());
	EXPECT_FALSE(isOpen) << "the pig has not paid yet";

	App::Run(8);
	EXPECT_TRUE(isOpen);
}
