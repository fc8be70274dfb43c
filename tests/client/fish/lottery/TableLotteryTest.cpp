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
#include "tests/client/fish/table/PreparedTable.h"
#include "tests/stage/Arrange.h"

using namespace std;
using namespace Rivu;

using TableLotteryTest = PreparedTable;

TEST_F(TableLotteryTest, TheLotteryCountsOwnBonusFishAndBossesAfterTheirShow)
{
	constexpr int BONUS = FishKind::SHARK;
	constexpr int BOSS = FishKind::SKY_HOUND;
	int number = 5000;
	auto caught = [&](int kind, int seatId, const char *cmd = "catch_success") {
		AddFish(kind, ++number);
		Json items = Json::Array({{{"itemId", ItemId::LASER1}, {"count", 2}}, {{"itemId", ItemId::COIN}, {"count", 9000}}});
		NetCenter::Deliver({{"cmd", cmd}, {"seatId", seatId}, {"bulletId", 1}, {"weaponId", CannonLevel::FIRST}, {"fishId", number},
			{"dirx", 0}, {"diry", 1}, {"items", items}, {"result", {{"seatId", seatId}, {"fId", number}, {"rounds", 1}, {"gain", items}}}});
		App::Run(0.1f);
		return pair(int(Lottery::lotteryFishNum), int64_t(Lottery::lotteryPool));
	};

	constexpr int64_t SHARE = 334'333;
	EXPECT_EQ(caught(FishKind::BLUEFIN, 1), pair(0, int64_t(0)));
	EXPECT_EQ(caught(BONUS, 2), pair(0, int64_t(0)));
	EXPECT_EQ(caught(BONUS, 1), pair(1, SHARE));
	EXPECT_EQ(caught(BOSS, 1, "catch_boss"), pair(1, SHARE)) << "his show has only begun";
	for(int i = 0; i < 2; ++i)
		Raise(BossShowOver{.fishId = number, .fishResId = BOSS});
	EXPECT_EQ(Lottery::lotteryPool, 2 * SHARE);

	Ref<GameUILottery> panel = FindAny<GameUILottery>();
	App::Run(1);
	EXPECT_EQ(panel->fishNum->text, "2/5");
	EXPECT_EQ(panel->poolChip->text, "668K");

	panel->node->SetActive(false);
	EXPECT_EQ(caught(BONUS, 1).first, 3) << "also where something else has the panel's place";
	panel->node->SetActive(true);
	for(int i = 0; i < 2; ++i)
		caught(BONUS, 1);
	EXPECT_TRUE(panel->textLottery->node->IsActive());

	ReceiveMessage("lottery_task-of_another");
	EXPECT_EQ(Lottery::lotteryFishNum, 5);
	ReceiveMessage("lottery_task");
	EXPECT_EQ(pair(int(Lottery::lotteryFishNum), int64_t(Lottery::lotteryPool)), pair(0, int64_t(0)));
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
		server->account.Write(TableLottery::FISH_COUNT, 5);
		server->account.Write(TableLottery::SHOWN_POOL, pool);

		map<Text, int64_t> before = server->account.ItemCounts();
		Ref<LotteryWindow> window = Asset::LoadPrefab<LotteryWindow>(FindByTag("View"), "ui_lottery", "lottery_window");
		App::Run(0.5f);
		NetSender::LotteryTask();
		App::Run(2.5f);

		Ref<LotteryCard> card = window->cardBtnArr.At(4);
		card->OnClick();
		window->cardBtnArr.At(2)->OnClick();
		App::Run(2);

		int64_t paid = 0;
		for(const auto &[itemName, count] : server->account.ItemCounts())
			paid += count - before[itemName];
		ASSERT_GT(paid, 0);
		// A single prize shows its name alone.
		EXPECT_EQ(card->num->text, paid > 1 ? Numbers::Format(paid) : "");
		EXPECT_EQ(ShownCoins(), before[Account::COINS]);

		window->OnBtnContinue();
		App::Run(10);
		EXPECT_EQ(ShownCoins(), Coins());
		EXPECT_FALSE(window);
		EXPECT_FALSE(FindAny<LotteryCard>());
	}
}
