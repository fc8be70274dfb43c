/*
 * Checks what the shark activity does with a reported hit and with a ranking reply. The page test
 * writes life into the shared activity state, triggers the refresh event, raises a hit, and then
 * reads the label and the height of the body. The ranking test builds a reply by hand and passes
 * it to Apply, so it needs no page.
 */
#include "client/fish/sharkhunt/HuntShark.h"
#include "tests/stage/Arrange.h"

#include "client/View.h"
#include "client/core/EventCenter.h"
#include "client/core/Raise.h"
#include "client/ui/windows/UI.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// The server sends the shark's remaining life only after the player has closed the reward.
TEST(HuntShark, AHitLowersTheHealthBeforeTheRewardOpens)
{
	Stage stage;
	stage.SkipFrames();
	stage.Enter("lobby");

	auto setLife = [](int64_t hp) {
		Arrange(ActivityHuntShark::state).currHp = hp;
		Arrange(ActivityHuntShark::state).fullHp = 2000;
		EventCenter::Trigger("update_new_year_data");
		App::Run(2);
	};

	Ref<HuntSharkMain> page = Asset::LoadPrefab<HuntSharkMain>(UI::view(), "ui_activity_hunt_shark", "tab1");
	const Ref<Node> body = page->node->Find("sea/shark/fall");
	const float swimmingHeight = body->localPos.y;

	// The state still holds the life before the hit, so the page subtracts by itself: 2000 - 1295
	// = 705. The second hit takes more than is left, 705 - 709 = -4, and must show 0.
	struct {
		int64_t left, damage;
		const char *shown;
		bool isBeaten;
	} cases[] = {{2000, 1295, "705/2,000", false}, {705, 709, "0/2,000", true}};
	for(const auto &hit : cases) {
		setLife(hit.left);
		Rewards paid;
		paid.Add(MsgGiftItem(CurrencyId::COINS, 10, WalletChange::NONE));
		paid.Add(MsgGiftItem(CurrencyId::DIAMONDS, 1, WalletChange::NONE));

		Raise(SharkHit{.rewards = New<WrappedValue<Rewards>>(paid), .damage = hit.damage});
		App::Run(2.5f);
		EXPECT_EQ(page->progress->text, hit.shown);
		EXPECT_EQ(body->localPos.y < swimmingHeight - 100, hit.isBeaten);
		App::Run(1);
	}

	// New life must bring the beaten body back to exactly its first height.
	setLife(2000);
	EXPECT_EQ(page->progress->text, "2,000/2,000");
	EXPECT_EQ(body->localPos.y, swimmingHeight);
	stage.Enter("none");
}

TEST(HuntShark, TheLastRowOfEachDayStandsForRanks6To10)
{
	Stage stage;
	HeroRankData::ResClass res;
	for(int rank = 1; rank <= 10; ++rank) {
		res.nowRanks.push_back({.uid = rank, .score = 100 - rank, .un = "Mia"});
		res.everydaySuperRewardForClientShow.push_back({.count = 1, .name = "chip", .textName = ""});
	}
	res.ysRanks = res.nowRanks;
	ActivityHuntShark::Apply(res);

	// Ten players give six rows: index 4 is still one player, index 5 ends at rank 10 and has a
	// text instead of a name.
	for(const vector<HurtItem> &rows : {ActivityHuntShark::hitRanking().hurtItems, ActivityHuntShark::hitRanking().yesterday}) {
		ASSERT_EQ(rows.size(), 6u);
		EXPECT_EQ(rows[4].lastRank, 5);
		EXPECT_EQ(rows[4].userName, "Mia");
		EXPECT_EQ(rows[5].lastRank, 10);
		EXPECT_EQ(rows[5].userName, Config::Str("string_qian10ming"));
	}
}
