/*
 * Plays hunts for the sea beast from its arrival to the reward, and compares what the windows tell
 * with what the account receives. Most tests sit down shortly before a hunt, count hits directly
 * on the server and let frames run until the bar, the ribbon or the result has followed. Others
 * deliver single server messages to see how the windows cope with late, empty or shortened ones.
 * Coins are read before and after a step, so just the difference counts.
 */
#include "client/core/FishKind.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/seabeast/BigMonsterTip.h"
#include "client/fish/seabeast/BigMonsterView.h"
#include "client/fish/seabeast/NianMonster.h"
#include "client/fish/seabeast/SeaBeastWindows.h"
#include "client/net/NetSender.h"
#include "client/player/Me.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/table/SeaBeastHunt.h"
#include "tests/client/fish/table/PreparedTable.h"

using namespace std;
using namespace Rivu;

struct BeastHuntTest : PreparedTable {
	// Stops the clock at the server's time, turned from seconds into milliseconds, so dates and
	// countdowns start from the same moment.
	BeastHuntTest() { Clock::Freeze(int64_t(server->Now() * 1000)); }

	// Sits down before a hunt, and waits until the beast has come.
	void Meet()
	{
		SitWith(TestSettings::SECONDS_TO_BEAST, 1);
		App::Run(24);
	}

	// So many shots of a seat hit the beast.
	void Hit(int seatId, int shots, int fishId = 1)
	{
		// A hit weighs what it has cost: 20 shots of a cannon that costs 100 count as 2,000.
		server->Feature<SeaBeastHunt>().CountHit(seatId, fishId, ConfigTables::WeaponCost(table->seats.At(seatId).weaponId) * shots);
	}

	// All seats fire in turn until it is beaten. Returns what its bar has told of its lives.
	set<Text> BeatTogether()
	{
		int fishId = 0;
		for(Ref<FishNode> swims : GameView::GetFishesInScreen()) {
			if(swims->fishResId() == FishKind::SEA_BEAST)
				fishId = swims->fishId();
		}
		// An id of 0 means that no beast was on the screen.
		EXPECT_TRUE(fishId);

		Ref<BigMonsterHp> hp = FindAny<BigMonsterHp>();
		set<Text> lives;
		// The limit on blows ends the loop even if the beast can't be beaten.
		for(int blows = 0; NianMonster::IsHunted() && blows < 20000; ++blows) {
			// Goes through the seats 1, 2, 3, 4 and begins again with 1.
			Hit(1 + blows % 4, 1, fishId);
			// One short run for ten blows is enough for the bar to keep up with the damage.
			if(blows % 10 == 0)
				App::Run(0.05f);
			// The frames just run may have ended the hunt or removed the bar, so both are asked
			// for again.
			if(hp && NianMonster::IsHunted()) {
				lives.insert(hp->_fntHpStage->text);
				EXPECT_GT(hp->_barRed->fillAmount, 0) << "it lives";
			}
		}
		return lives;
	}

	// What the window with the result tells: the reward for the last blow, and that for the player's place.
	static int64_t ToldCoins(const BigMonsterReward &result)
	{
		auto coinsIn = [](Text text) {
			// Amounts are written with commas, and stoll would stop at the first: "12,500" has to
			// become "12500".
			erase(text, ',');
			return stoll(text);
		};
		int64_t told = coinsIn(result.bigRewards.At(0)->text);
		// The list also holds the rows of other players, so just the active row marked as the
		// player's own is added.
		for(Ref<Node> child : result._list->content->Children()) {
			if(auto row = child->Get<BigMonsterRewardCell>(); row->own->IsActive())
				told += coinsIn(row->rewardNames.At(0)->text);
		}
		return told;
	}
};

TEST_F(BeastHuntTest, TheSeaBeastLosesItsLivesToAllSeats)
{
	SitWith(TestSettings::SECONDS_TO_BEAST, 1);
	App::Run(2);
	Ref<BigMonsterTitle> title = FindAny<BigMonsterTitle>();
	ASSERT_TRUE(title);
	// Two seconds after sitting down the title announces the hunt, but the bar comes with the
	// beast. The 22 seconds below complete the 24 that Meet waits.
	EXPECT_FALSE(FindAny<BigMonsterHp>());

	App::Run(22);
	Ref<BigMonsterHp> hp = FindAny<BigMonsterHp>();
	ASSERT_TRUE(hp);
	EXPECT_EQ(title->_leftTime->text.substr(0, 3), "01:");
	EXPECT_EQ(hp->_fntHpStage->text, "x3");

	// The last of the three lives is shown by an empty text, not by "x1".
	EXPECT_EQ(BeatTogether(), (set<Text>{"x3", "x2", ""}));
	EXPECT_EQ(NianMonster::hunt().bigNianStat, BeastHunt::NONE);
	App::Run(18);
	EXPECT_FALSE(hp) << "nothing is left of the hunt";
	EXPECT_FALSE(title);
}

TEST_F(BeastHuntTest, TheSeaBeastPaysOnceWhatItShows)
{
	server->account.Write(TestSettings::LUCK, 1);
	Meet();
	BeatTogether();

	Ref<GameEffectBigwin> win;
	// Looks for the big win every 0.05 seconds for up to 9 seconds, to catch it soon after it
	// appears.
	for(int i = 0; i < 180 && !win; ++i) {
		App::Run(0.05f);
		win = FindAny<GameEffectBigwin>();
	}
	ASSERT_TRUE(win);
	App::Run(0.1f);
	const int64_t shownReward = win->gain();
	EXPECT_EQ(win->text->text, Numbers::Format(shownReward)) << "it has been counted";

	App::Run(9);
	Ref<BigMonsterReward> result = FindAny<BigMonsterReward>();
	ASSERT_TRUE(result);
	// By now the coins that fell during the hunt have been counted in. The reward itself follows
	// with the button below.
	EXPECT_EQ(ShownCoins(), Coins()) << "all that has fallen";
	EXPECT_GT(stoi(result->_labMyRank->text), 10) << "others have done more, and yet there is a reward";
	EXPECT_EQ(ToldCoins(*result), shownReward) << "the last blow and the place, each told once";

	const int64_t before = Coins();
	result->OnBtnReceive();
	App::Run(1);
	EXPECT_EQ(Coins() - before, shownReward);
	const int64_t once = Coins();
	// Asks the server directly for the same reward, past the window that has already been used.
	// The coins must not change.
	NetSender::Call("RequestMonsterReward", {"rank"});
	App::Run(1);
	EXPECT_EQ(Coins(), once) << "once";
}

// No window opens while the player shoots: the ribbon shows the result, and brings the reward.
TEST_F(BeastHuntTest, WhoFiresOnAfterTheHuntIsPaidAllTheSame)
{
	server->account.Write(TestSettings::LUCK, 1);
	Meet();
	for(int blows = 0; NianMonster::IsHunted() && blows < 1000; ++blows) {
		// Here the player's seat alone beats the beast, with 20 shots for each step.
		Hit(OWN_SEAT, 20);
		App::Run(0.05f);
	}

	const int64_t before = Coins();
	Text shownReward;
	for(int i = 0; i < 24; ++i) {
		// A shot every half second keeps the player busy for all 12 seconds, so the result must
		// not open as a window.
		Raise(PlayerFired{.userId = Me::userId()});
		App::Run(0.5f);
		EXPECT_FALSE(NoticeQueue::IsWindowOpen()) << i;
		if(Ref<BigMonsterTip> ribbon = FindAny<BigMonsterTip>())
			shownReward = ribbon->rewardNames.At(0)->text;
	}

	EXPECT_GT(Coins(), before);
	EXPECT_EQ(shownReward, Numbers::FormatShort(Coins() - before)) << "with the reward for the last blow";
	EXPECT_EQ(ShownCoins(), Coins());
	App::Run(6);
	EXPECT_FALSE(FindAny<BigMonsterReward>()) << "the player knows";
}

TEST_F(BeastHuntTest, AShareBelowWhatItHasCostIsNoBigWin)
{
	Meet();
	for(int blows = 0; NianMonster::IsHunted() && blows < 1000; ++blows) {
		// The player fires 3 times 20 shots, and seat 2 does all the rest, so the share stays
		// small.
		Hit(blows < 3 ? OWN_SEAT : 2, 20);
		App::Run(0.05f);
	}

	int64_t shownReward = 0;
	for(int i = 0; i < 24; ++i) {
		App::Run(0.5f);
		EXPECT_FALSE(FindAny<GameEffectBigwin>()) << i;
		if(Ref<BigMonsterTip> ribbon = FindAny<BigMonsterTip>())
			shownReward = max(shownReward, ribbon->sum->Amount());
	}
	EXPECT_GT(shownReward, 0) << "plainly";
}

// The row of each hunt shows the win of that hunt, not of the latest.
TEST_F(BeastHuntTest, PastHuntsTellWhatEachHasPaid)
{
	vector<Text> paid;
	// The two hunts get different numbers of shots, so their rewards differ and a mixed-up row can
	// be noticed.
	for(int shots : {20, 100}) {
		Meet();
		Hit(OWN_SEAT, shots);
		App::Run(100);

		// Read before the window is confirmed, so the difference is what its button brings.
		const int64_t before = Coins();
		if(Ref<BigMonsterReward> result = FindAny<BigMonsterReward>())
			result->OnBtnReceive();
		App::Run(1);
		paid.push_back(Numbers::FormatShort(Coins() - before));
	}
	ASSERT_NE(paid[0], paid[1]);

	NetSender::Call("RequestMonsterIntro", {});
	App::Run(1);
	FindAny<BigMonsterIntro>()->OnBtnRecents();
	App::Run(1);

	auto read = [] {
		// Looks for the window anew at each call, and returns "none" if the player has no row in
		// the list shown.
		Ref<Node> rows = FindAny<BigMonsterRecents>()->_list->content;
		for(Ref<Node> child : rows->Children()) {
			if(auto row = child->Get<BigMonsterRewardCell>(); row->own->IsActive())
				return Text(row->rewardNames.At(0)->text);
		}
		return Text("none");
	};
	EXPECT_EQ(read(), paid[1]);

	// The list opens with the latest hunt, and this button goes back to the one before.
	FindAny<BigMonsterRecents>()->OnBtnPre();
	App::Run(0.1f);
	EXPECT_EQ(read(), paid[0]);
}

TEST_F(BeastHuntTest, BeforeTheFirstHuntOfADayThoseOfTheDayBeforeAreShown)
{
	NetSender::Call("RequestMonsterIntro", {});
	App::Run(1);
	// An answer without hunts for the day: the list must then fill with earlier ones instead of
	// telling that there are none.
	NetCenter::Deliver({{"cmd", "game"},
		{"result", {{"action", "big_nian_rank_info"}, {"userId", Me::userId()}, {"rankInfo", Json::Object()}}}});
	App::Run(1);
	Ref<BigMonsterRecents> recents = FindAny<BigMonsterRecents>();
	ASSERT_TRUE(recents);
	EXPECT_GT(recents->_list->content->ChildCount(), 5);
	EXPECT_FALSE(recents->noHuntsText->IsActive());
}

// The server may leave out the season and the next visit.
TEST_F(BeastHuntTest, ResultAndSeasonAreToldWithoutDates)
{
	const Json ranking{{"rank", Json::Array()}};
	Receive("game", {{"action", "big_nian_end"}, {"mineDamage", 10}, {"rankInfo", ranking}});
	// Waits up to 10 seconds for the ribbon, but goes on as soon as it is there.
	for(int i = 0; i < 100 && !FindAny<BigMonsterTip>(); ++i)
		App::Run(0.1f);
	ASSERT_TRUE(FindAny<BigMonsterTip>());
	EXPECT_EQ(FindAny<BigMonsterTip>()->damageText->text, "10");

	App::Run(10);
	EXPECT_TRUE(FindAny<BigMonsterReward>());
	App::Run(20);
	EXPECT_FALSE(FindAny<BigMonsterReward>()) << "it closes by itself";

	Receive("game", {{"action", "get_bigNianInfo"}, {"code", 0}, {"userId", Me::userId()}, {"dayList", Json::Array()}});
	App::Run(1);
	ASSERT_TRUE(FindAny<BigMonsterIntro>());
	EXPECT_FALSE(FindAny<BigMonsterIntro>()->next->IsActive());
}

TEST_F(BeastHuntTest, TheSeaBeastIsMetInTheMiddleOfItsHuntAndForgottenAtTheNextTable)
{
	ReceiveMessage("bigNianInfo");
	ASSERT_TRUE(FindAny<BigMonsterHp>());
	EXPECT_EQ(FindAny<BigMonsterHp>()->_fntHpStage->text, "x3");

	// Late messages with more life than the bar shows are outdated.
	for(auto [left, stage] : {pair{4000, "x2"}, {5000, "x2"}, {2900, ""}}) {
		NetCenter::Deliver({{"cmd", "game"}, {"result", {{"action", "big_nian_co_hp"}, {"currentHp", left}}}});
		// 4,000 leaves two lives. The 5,000 that follows must not raise the bar again, and 2,900
		// brings it to the last life, whose text is empty.
		EXPECT_EQ(FindAny<BigMonsterHp>()->_fntHpStage->text, stage) << left;
	}
	Ref<BigMonsterHp> hp = FindAny<BigMonsterHp>();
	// Hiding and showing the bar repeats whatever it does on appearing, which must not set it back
	// to three lives.
	hp->node->SetActive(false);
	hp->node->SetActive(true);
	EXPECT_EQ(hp->_fntHpStage->text, "") << "a bar that is shown again does not forget what the beast has lost";

	server->Ask("game", "quick_start", {{"gameId", FISH_GAME}});
	App::Run(0.5f);
	EXPECT_FALSE(FindAny<BigMonsterHp>());
	EXPECT_FALSE(FindAny<BigMonsterTitle>());
}
