/*
 * Tests the lottery at a table, where catches of bonus fish fill a pool and five of them allow a
 * draw. The first tests deliver catches to the client as messages and watch its count, its pool
 * and the panel. The later ones have the sandbox server pay a draw, for which the client's values
 * and the saved ones must be set alike, as the two sides keep their own. They then compare the
 * payment with the card, the shown coins and the panel, also when the answer is lost.
 */
#include "sandbox/table/TableLottery.h"

#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/lottery/GameUILottery.h"
#include "client/fish/lottery/Lottery.h"
#include "client/fish/lottery/LotteryWindow.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableSender.h"
#include "sandbox/NetworkFaults.h"
#include "tests/client/fish/table/PreparedTable.h"
#include "tests/stage/Arrange.h"

using namespace std;
using namespace Rivu;

struct TableLotteryTest : PreparedTable {
	// What each catch here adds to the pool.
	static constexpr int64_t SHARE = 334'333;

	// The seat catches a fish with two lasers and some coins. Returns the fish's number at the table.
	int Catch(int kind, int seatId, const char *cmd = "catch_success")
	{
		// The fish must be at the table before the message names it. Counting on from 5000 gives
		// every catch a number of its own, starting at 5001.
		AddFish(kind, ++lastFish);
		const Json items = Json::Array({{{"itemId", ItemId::LASER1}, {"count", 2}}, {{"itemId", ItemId::COIN}, {"count", 9000}}});
		// The catch is described both at the top level and under "result", so that one message
		// serves for either command.
		NetCenter::Deliver({{"cmd", cmd}, {"seatId", seatId}, {"bulletId", 1}, {"weaponId", CannonLevel::FIRST}, {"fishId", lastFish},
			{"dirx", 0}, {"diry", 1}, {"items", items},
			{"result", {{"seatId", seatId}, {"fId", lastFish}, {"rounds", 1}, {"gain", items}}}});
		App::Run(0.1f);
		return lastFish;
	}

	static void ExpectPool(int fish, int64_t coins)
	{
		EXPECT_EQ(Lottery::lotteryFishNum(), fish);
		EXPECT_EQ(Lottery::lotteryPool(), coins);
	}

	int lastFish = 5000;
};

TEST_F(TableLotteryTest, OnlyOwnBonusFishCount)
{
	// Neither catch counts: the first is the player's own but no bonus fish, the second is a bonus
	// fish of another seat.
	Catch(FishKind::BLUEFIN, 1);
	Catch(FishKind::SHARK, 2);
	ExpectPool(0, 0);
	Catch(FishKind::SHARK, 1);
	ExpectPool(1, SHARE);
}

TEST_F(TableLotteryTest, ABossCountsOnceWhenItsShowIsOver)
{
	const int boss = Catch(FishKind::SKY_HOUND, 1, "catch_boss");
	ExpectPool(0, 0);
	// The end of the show is reported twice, but the boss may enter the pool once.
	for(int i = 0; i < 2; ++i)
		Raise(BossShowOver{.fishId = boss, .fishResId = FishKind::SKY_HOUND});
	ExpectPool(1, SHARE);
}

TEST_F(TableLotteryTest, ThePanelShowsWhatHasComeUntilThePlayerDraws)
{
	Ref<GameUILottery> panel = FindAny<GameUILottery>();
	for(int i = 0; i < 2; ++i)
		Catch(FishKind::SHARK, 1);
	App::Run(1);
	EXPECT_EQ(panel->fishNum->text, "2/5");
	// Two shares make 668'666, and the panel cuts this down to thousands instead of rounding it to
	// 669K.
	EXPECT_EQ(panel->poolChip->text, "668K");

	// A catch must count even while the panel is switched off and cannot follow it.
	panel->node->SetActive(false);
	Catch(FishKind::SHARK, 1);
	ExpectPool(3, 3 * SHARE);
	panel->node->SetActive(true);
	for(int i = 0; i < 2; ++i)
		Catch(FishKind::SHARK, 1);
	// With 2 + 1 + 2 fish the five are complete, and the draw is offered.
	EXPECT_TRUE(panel->textLottery->node->IsActive());

	// Another player's draw leaves the pool alone; the player's own, below, empties it.
	ReceiveMessage("lottery_task-of_another");
	ExpectPool(5, 5 * SHARE);
	ReceiveMessage("lottery_task");
	ExpectPool(0, 0);
	EXPECT_EQ(panel->poolChip->text, "0");
}

// Of six cards, the one that the player turns over shows the amount that was paid.
TEST_F(TableLotteryTest, TheLotteryPaysWhatItsCardShowsInEveryGrade)
{
	constexpr int64_t POOLS[] = {50'000, 150'000, 1'200'000, 2'500'000, 5'000'000, 13'000'000, 26'000'000};
	for(int64_t pool : POOLS) {
		SCOPED_TRACE(pool);

		Arrange(Lottery::lotteryFishNum) = 5;
		Arrange(Lottery::lotteryPool) = pool;
		server->account.Write(Saved::LOTTERY_FISH_COUNT, 5);
		server->account.Write(Saved::SHOWN_LOTTERY_POOL, pool);

		// Taken before the draw is requested, so the difference at the end is exactly what it
		// paid, in whatever item.
		Account::Counts before = server->account.ItemCounts();
		Ref<LotteryWindow> window = Asset::LoadPrefab<LotteryWindow>(FindByTag("View"), "ui_lottery", "lottery_window");
		App::Run(0.5f);
		NetSender::LotteryTask();
		App::Run(2.5f);

		Ref<LotteryCard> card = window->cardBtnArr.At(4);
		card->OnClick();
		// A second card is tapped right after the first, yet the first one must still show the
		// paid amount.
		window->cardBtnArr.At(2)->OnClick();
		App::Run(2);

		int64_t paid = 0;
		for(const auto &[itemName, count] : server->account.ItemCounts())
			paid += count - before[itemName];
		ASSERT_GT(paid, 0);
		// A single prize shows its name alone.
		EXPECT_EQ(card->num->text, paid > 1 ? Numbers::Format(paid) : "");
		// The prize is in the account by now, but the shown coins stay as they were until the
		// player continues.
		EXPECT_EQ(ShownCoins(), before[CurrencyId::COINS]);

		window->OnBtnContinue();
		App::Run(10);
		EXPECT_EQ(ShownCoins(), Coins());
		EXPECT_FALSE(window);
		EXPECT_FALSE(FindAny<LotteryCard>());
	}
}

// The server has paid the draw, but the game has not heard of it.
TEST_F(TableLotteryTest, OffersNoDrawThatIsGoneWhenItsAnswerWasLost)
{
	constexpr float REPEAT_SECONDS = 28;
	server->account.Write(Saved::LOTTERY_FISH_COUNT, GameRules::FISH_PER_DRAW);
	Arrange(Lottery::lotteryFishNum) = GameRules::FISH_PER_DRAW;
	EventCenter::Trigger("evt_lottery_fish");

	NetSender::LotteryTask();
	// Losses begin after the request has been sent, so it is the answer that gets lost.
	NetworkFaults::LoseOneIn(1);
	App::Run(0.2f);
	NetworkFaults::LoseOneIn(0);
	// Long enough for the client to ask again and learn that the draw is gone, after which the
	// count is zero and the offer hidden.
	App::Run(REPEAT_SECONDS);
	EXPECT_EQ(Lottery::lotteryFishNum(), 0);
	EXPECT_FALSE(FindAny<GameUILottery>()->textLottery->node->IsActive());
}
