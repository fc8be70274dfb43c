/*
 * Plays the special events of a table against the sandbox server: the monster hunt, the card
 * games, the treasure race and the lottery. A test writes a note that makes the event start soon,
 * sits down, and then drives the server's feature or the client's handlers while App::Run passes
 * the time. The server pays at once, but the client holds the amount back until its animation has
 * shown it. Most checks therefore compare Paid(), the server's coins, with Shown(), the client's,
 * first during the event and again at its end.
 */
#include "BigMonsterView.h"
#include "BigMonsterWindows.h"
#include "ConfigTables.h"
#include "FishKind.h"
#include "GameView.h"
#include "HandlerPlayerProperty.h"
#include "ItemId.h"
#include "Lottery.h"
#include "LotteryWindow.h"
#include "Me.h"
#include "MermaidGame.h"
#include "NetSender.h"
#include "NetworkFaults.h"
#include "NianMonster.h"
#include "NoticeQueue.h"
#include "Numbers.h"
#include "PhantomChief.h"
#include "Popup.h"
#include "QuietTable.h"
#include "RollingNumber.h"
#include "ScoreEffects.h"
#include "SeaBeastHunt.h"
#include "Staging.h"
#include "TableLottery.h"
#include "TableMiniGames.h"
#include "TableSender.h"
#include "TreasureRace.h"
#include "TreasureTaskView.h"
#include "XiaoGeiMu.h"

using namespace std;
using namespace Rivu;

struct TableEvents : QuietTable {
	// Sits down at a table where the event starts by itself.
	template <class T> void SitWith(const Note<T> &note, std::type_identity_t<T> value)
	{
		// The note must be written before the player sits down, as the table starts its event from
		// it. T is deduced from the note alone, so a plain 1 or a string literal converts to the
		// type of the note.
		server->account.Write(note, value);
		Sit();
	}

	int64_t Paid() const { return server->account.Coins(); }
	static int64_t Shown() { return HandlerPlayerProperty::gold; }
};

TEST_F(TableEvents, TheBigMonsterIsHuntedByAllSeatsAndPaysWhatItShows)
{
	server->account.Write(Staging::LUCK, 1);
	SitWith(Staging::SECONDS_TO_BEAST, 1);
	App::Run(2);
	Ref<BigMonsterTitle> title = FindAny<BigMonsterTitle>();
	ASSERT_TRUE(title);
	EXPECT_FALSE(FindAny<BigMonsterHp>());

	// At 2 s only the title was there; by 24 s the hunt is on and the bar for its life has
	// appeared.
	App::Run(22);
	Ref<BigMonsterHp> hp = FindAny<BigMonsterHp>();
	ASSERT_TRUE(hp);
	EXPECT_EQ(title->_leftTime->text.substr(0, 3), "01:");
	EXPECT_EQ(hp->_fntHpStage->text, "x3");

	SeaBeastHunt &monster = server->Feature<SeaBeastHunt>();
	int fish = 0;
	for(Ref<FishNode> swims : GameView::GetFishesInScreen()) {
		if(swims->fishResId == FishKind::SEA_BEAST)
			fish = swims->fishId;
	}
	ASSERT_TRUE(fish);

	set<Text> lives;
	// The seats 1 to 4 strike in turn: blow 0 is seat 1, blow 5 is seat 2. The limit of 20000 ends
	// the loop if the monster never dies.
	for(int blows = 0; NianMonster::IsHunted() && blows < 20000; ++blows) {
		monster.CountHit(1 + blows % 4, fish, ConfigTables::WeaponCost(table->seats.At(1 + blows % 4).weaponId));
		if(blows % 10 == 0)
			App::Run(0.05f);
		// App::Run may have ended the hunt or removed the bar, so both are asked again before the
		// bar is read.
		if(hp && NianMonster::IsHunted()) {
			lives.insert(hp->_fntHpStage->text);
			ASSERT_GT(hp->_barRed->fillAmount, 0) << "it lives";
		}
	}
	// All three stages must have been seen; the last one has no text.
	EXPECT_EQ(lives, (set<Text>{"x3", "x2", ""}));
	EXPECT_EQ(NianMonster::bigNianStat, NianMonster::NONE);

	Ref<GameEffectBigwin> win;
	// Waits up to 180 * 0.05 = 9 s and stops at the first sight of the window, since its amount is
	// read shortly after.
	for(int i = 0; i < 180 && !win; ++i) {
		App::Run(0.05f);
		win = FindAny<GameEffectBigwin>();
	}
	ASSERT_TRUE(win);
	App::Run(0.1f);
	const int64_t shownPrize = win->gain;
	EXPECT_EQ(win->text->text, Numbers::Format(shownPrize)) << "it has been counted";

	App::Run(9);
	EXPECT_FALSE(hp) << "nothing is left of the hunt";
	EXPECT_FALSE(title);
	Ref<BigMonsterReward> result = FindAny<BigMonsterReward>();
	ASSERT_TRUE(result);
	EXPECT_EQ(Shown(), Paid()) << "all that has fallen";
	EXPECT_GT(stoi(result->_labMyRank->text), 10) << "others have done more, and he gets something all the same";

	const int64_t before = Paid();
	result->OnBtnReceive();
	App::Run(1);
	EXPECT_EQ(Paid() - before, shownPrize);
	const int64_t once = Paid();
	// Asks the server again without the window, so it is the server that must refuse to pay twice.
	NetSender::Call("RequestMonsterReward", {"rank"});
	App::Run(1);
	EXPECT_EQ(Paid(), once) << "once";
}

// No window opens while the player shoots: the ribbon shows the result, and brings the reward.
TEST_F(TableEvents, WhoFiresOnAfterTheHuntIsPaidAllTheSame)
{
	server->account.Write(Staging::LUCK, 1);
	SitWith(Staging::SECONDS_TO_BEAST, 1);
	App::Run(24);

	const int64_t cost = ConfigTables::WeaponCost(table->seats.At(1).weaponId);
	for(int blows = 0; NianMonster::IsHunted() && blows < 1000; ++blows) {
		server->Feature<SeaBeastHunt>().CountHit(1, 1, cost * 20);
		App::Run(0.05f);
	}

	const int64_t before = Paid();
	Text shownPrize;
	// Fires every half second for 12 s. No window may open in that time, and nobody presses a
	// button for the reward, yet the coins must arrive.
	for(int i = 0; i < 24; ++i) {
		EventCenter::Trigger("player_fire", {Me::userId});
		App::Run(0.5f);
		EXPECT_FALSE(NoticeQueue::IsWindowOpen()) << i;
		if(Ref<BigMonsterTip> ribbon = FindAny<BigMonsterTip>())
			shownPrize = ribbon->prizes.At(0)->text;
	}

	EXPECT_GT(Paid(), before);
	EXPECT_EQ(shownPrize, Numbers::FormatShort(Paid() - before)) << "with the prize for the last blow";
	EXPECT_EQ(Shown(), Paid());
	App::Run(6);
	EXPECT_FALSE(FindAny<BigMonsterReward>()) << "he knows";
}

TEST_F(TableEvents, AShareBelowWhatItHasCostIsNoBigWin)
{
	SitWith(Staging::SECONDS_TO_BEAST, 1);
	App::Run(24);

	for(int blows = 0; NianMonster::IsHunted() && blows < 1000; ++blows) {
		// Seat 1 strikes three times and seat 2 does the rest, so the player's share is too small
		// for a big win.
		const int seatId = blows < 3 ? 1 : 2;
		server->Feature<SeaBeastHunt>().CountHit(seatId, 1, ConfigTables::WeaponCost(table->seats.At(seatId).weaponId) * 20);
		App::Run(0.05f);
	}

	int64_t shownPrize = 0;
	for(int i = 0; i < 24; ++i) {
		App::Run(0.5f);
		EXPECT_FALSE(FindAny<GameEffectBigwin>()) << i;
		// The largest amount seen counts, since the ribbon may still be counting up or have gone
		// by the last pass.
		if(Ref<BigMonsterTip> ribbon = FindAny<BigMonsterTip>())
			shownPrize = max(shownPrize, ribbon->sum->Amount());
	}
	EXPECT_GT(shownPrize, 0) << "plainly";
}

// The row of each hunt shows the win of that hunt, not of the latest.
TEST_F(TableEvents, PastHuntsTellWhatEachHasPaid)
{
	vector<Text> paid;
	// One strong blow per hunt, worth 20 and then 100 shots, gives two different wins, so that the
	// rows can be told apart later.
	for(int shots : {20, 100}) {
		SitWith(Staging::SECONDS_TO_BEAST, 1);
		App::Run(24);
		server->Feature<SeaBeastHunt>().CountHit(1, 1, ConfigTables::WeaponCost(table->seats.At(1).weaponId) * shots);
		App::Run(100);

		const int64_t before = Paid();
		// Used as a condition: the reward is taken once if the window is there, and the loop ends.
		for(Ref<BigMonsterReward> result = FindAny<BigMonsterReward>(); result; result = nullptr)
			result->OnBtnReceive();
		App::Run(1);
		paid.push_back(Numbers::FormatShort(Paid() - before));
	}
	ASSERT_NE(paid[0], paid[1]);

	NetSender::Call("RequestMonsterIntro", {});
	App::Run(1);
	FindAny<BigMonsterIntro>()->OnBtnRecents();
	App::Run(1);

	// Finds the player's own row among those of the hunt on show. The list opens with the latest
	// hunt, and OnBtnPre goes back to the one before.
	auto read = [] {
		Ref<Node> rows = FindAny<BigMonsterRecents>()->_list->content;
		for(Ref<Node> child : rows->Children()) {
			if(auto row = child->Get<BigMonsterRewardCell>(); row->own->IsActive())
				return Text(row->rewardNames.At(0)->text);
		}
		return Text("none");
	};
	EXPECT_EQ(read(), paid[1]);

	FindAny<BigMonsterRecents>()->OnBtnPre();
	App::Run(0.1f);
	EXPECT_EQ(read(), paid[0]);
}

TEST_F(TableEvents, BeforeTheFirstHuntOfADayThoseOfTheDayBeforeAreShown)
{
	NetSender::Call("RequestMonsterIntro", {});
	App::Run(1);
	// The empty rankInfo stands for a day without a hunt so far; the window must then fill its
	// list from somewhere else and not say that there were none.
	NetCenter::Deliver({{"cmd", "game"},
		{"result", {{"action", "big_nian_rank_info"}, {"userId", Me::userId}, {"rankInfo", Json::Object()}}}});
	App::Run(1);
	Ref<BigMonsterRecents> recents = FindAny<BigMonsterRecents>();
	ASSERT_TRUE(recents);
	EXPECT_GT(recents->_list->content->ChildCount(), 5);
	EXPECT_FALSE(recents->noHuntsText->IsActive());
}

TEST_F(TableEvents, TheMonsterIsMetInTheMiddleOfItsHuntAndForgottenAtTheNextTable)
{
	ReceiveMessage("bigNianInfo");
	ASSERT_TRUE(FindAny<BigMonsterHp>());
	EXPECT_EQ(FindAny<BigMonsterHp>()->_fntHpStage->text, "x3");

	// Late messages with more life than the bar shows are outdated.
	for(auto [left, stage] : {pair{4000, "x2"}, {5000, "x2"}, {2900, ""}}) {
		NetCenter::Deliver({{"cmd", "game"}, {"result", {{"action", "big_nian_co_hp"}, {"currentHp", left}}}});
		EXPECT_EQ(FindAny<BigMonsterHp>()->_fntHpStage->text, stage) << left;
	}

	// Takes the player to another table in the middle of the hunt; bar and title belong to the old
	// one and must go.
	server->Ask("game", "quick_start", {{"gameId", FISH_GAME}});
	App::Run(0.5f);
	EXPECT_FALSE(FindAny<BigMonsterHp>());
	EXPECT_FALSE(FindAny<BigMonsterTitle>());
}

TEST_F(TableEvents, BothSmallGamesPayWithEachDrawAndShowItAtTheEnd)
{
	for(int card : {XiaoGeiMu::MERMAID, XiaoGeiMu::CHESTS}) {
		SCOPED_TRACE(card);
		server->account.Write(Staging::CARD_GAME, card);
		SitWith(TableMiniGames::CARDS, 2);

		const int64_t before = Paid();
		NetSender::Call("StartMiniGame", {});
		App::Run(3);
		ASSERT_EQ(Popup::GetListViewCount(), 1);
		// The server's note still counts 2 games after the start and falls to 1 once one has been
		// played, so opening a game alone does not use it up.
		EXPECT_EQ(server->account.Read(TableMiniGames::CARDS), 2) << "until he has touched something";

		if(card == XiaoGeiMu::MERMAID) {
			for(int coin = 0; coin < 12; ++coin) {
				NetSender::Call("MermaidDraw", {to_string(coin), card});
				App::Run(0.2f);
			}
			// The server has paid with each coin while the wallet still shows the old balance;
			// both agree only when the game has closed.
			EXPECT_GT(Paid(), before);
			EXPECT_EQ(Shown(), before) << "while he plays";
			App::Run(5);
			EXPECT_EQ(FindAny<MermaidGame>()->textScore->Amount(), Paid() - before);
			App::Run(6);
		}
		else {
			// A double tap opens one chest.
			for(const char *chest : {"2", "3"})
				NetSender::Call("OpenChest", {chest});
			App::Run(7);
			EXPECT_EQ(FindAny<PhantomChief>()->textScore->Amount(), Paid() - before);
			// Goes on after the first chest; the score must still match the sum that the server
			// has paid.
			FindAny<PhantomChief>()->OnBtnStart();
			App::Run(14);
			EXPECT_EQ(FindAny<PhantomChief>()->textScore->Amount(), Paid() - before);
			EXPECT_EQ(Shown(), before);
			App::Run(10);
		}

		EXPECT_EQ(Shown(), Paid());
		EXPECT_EQ(server->account.Read(TableMiniGames::CARDS), 1);
		EXPECT_FALSE(Popup::IsAnyOpen());
	}
}

TEST_F(TableEvents, WhoIsThrownOutOfASmallGameKeepsWhatHeHasFoundAndGetsTheRest)
{
	server->account.Write(Staging::CARD_GAME, int(XiaoGeiMu::MERMAID));
	SitWith(TableMiniGames::CARDS, 1);
	const int64_t before = Paid();
	NetSender::Call("StartMiniGame", {});
	App::Run(3);

	NetSender::Call("MermaidDraw", {"0", int(XiaoGeiMu::MERMAID)});
	App::Run(1);
	const int64_t found = Paid();
	ASSERT_GT(found, before);

	// Leaving for another table ends the game on the server, which pays the rest at once. The
	// wallet follows only after the player has been told.
	server->Ask("game", "quick_start", {{"gameId", FISH_GAME}});
	App::Run(1);
	EXPECT_FALSE(FindAny<MermaidGame>());
	EXPECT_GT(Paid(), found);
	EXPECT_LT(Shown(), Paid()) << "told first";

	App::Run(12);
	EXPECT_EQ(Shown(), Paid());
}

TEST_F(TableEvents, ACoinWhoseAnswerWasLostIsTurnedByTheNextTap)
{
	server->account.Write(Staging::CARD_GAME, int(XiaoGeiMu::MERMAID));
	SitWith(TableMiniGames::CARDS, 1);
	const int64_t before = Paid();
	NetSender::Call("StartMiniGame", {});
	App::Run(3);

	// Loses everything sent while the server turns coin 0, so it has paid but the client knows
	// nothing. Losses are switched off again before the taps.
	NetworkFaults::LoseOneIn(1);
	server->Feature<TableMiniGames>().DrawCard(0);
	App::Run(1);
	NetworkFaults::LoseOneIn(0);

	const int64_t found = Paid() - before;
	ASSERT_GT(found, 0);

	// The server must answer for a coin that it has already turned with the amount found, and pay
	// nothing more, even for two taps.
	for(int taps = 0; taps < 2; ++taps)
		NetSender::Call("MermaidDraw", {"0", int(XiaoGeiMu::MERMAID)});
	App::Run(4);
	EXPECT_EQ(FindAny<MermaidGame>()->textScore->Amount(), found);
	EXPECT_EQ(Paid() - before, found);
}

TEST_F(TableEvents, TheTreasureGoesToWhoeverHasCaughtAllFirst)
{
	for(auto [winner, prize] : {pair{1, "chip"}, {1, "dmd"}, {1, "items"}, {3, "chip"}}) {
		SCOPED_TRACE(prize);
		server->account.Write(Staging::RACE_PRIZE, prize);
		SitWith(Staging::SECONDS_TO_RACE, 1);

		// things() is what the server holds and seen() what the client shows, in the same order,
		// so the two can be compared as a whole.
		auto things = [&] { return tuple(Paid(), server->account.Count(Account::DIAMONDS), server->account.Count(Account::LOCK)); };
		auto seen = [] {
			return tuple(HandlerPlayerProperty::gold, HandlerPlayerProperty::diamond, HandlerPlayerProperty::GetItemCount(ItemId::LOCK));
		};

		auto before = things();
		App::Run(11);
		Ref<TreasureTaskPanel> panel = FindAny<TreasureTaskPanel>();
		ASSERT_TRUE(panel);

		// Twelve catches of each kind in the range complete the race for the winner. In the last
		// case that is seat 3: the windows still appear, but the player's balances stay the same.
		for(int kind = FishKind::BLUEFIN; kind <= FishKind::SEA_TURTLE; ++kind) {
			for(int i = 0; i < 12; ++i)
				server->Feature<TreasureRace>().CountCatch(winner, kind);
		}
		App::Run(1);

		EXPECT_EQ(things() != before, winner == 1);
		ASSERT_TRUE(FindAny<TreasureWin>());
		if(winner == 1 && Text(prize) == "chip")
			EXPECT_EQ(panel->prizes.At(0)->Find("count")->Get<LabelBase>()->text, Numbers::Format(Paid() - get<0>(before)));
		EXPECT_EQ(seen(), before) << "until it has come out of the box";

		App::Run(9);
		EXPECT_EQ(seen(), things());
		App::Run(6);
		EXPECT_FALSE(panel);
		EXPECT_FALSE(FindAny<TreasureWin>());
	}
}

// Of six cards, the one that the player turns over shows the amount that was paid.
TEST_F(TableEvents, TheLotteryPaysWhatItsCardShowsInEveryGrade)
{
	constexpr int64_t POOLS[] = {50'000, 150'000, 1'200'000, 2'500'000, 5'000'000, 13'000'000, 26'000'000};
	for(int64_t pool : POOLS) {
		SCOPED_TRACE(pool);

		// Client and server each keep the count of fish and the pool, so both are set alike, or
		// the window would show another grade than the server pays.
		Lottery::lotteryFishNum = 5;
		Lottery::lotteryPool = pool;
		server->account.Write(TableLottery::FISH_COUNT, 5);
		server->account.Write(TableLottery::SHOWN_POOL, pool);

		map<Text, int64_t> before = server->account.ItemCounts();
		Ref<LotteryWindow> window = Asset::LoadPrefab<LotteryWindow>(FindByTag("View"), "ui_lottery", "lottery_window");
		App::Run(0.5f);
		NetSender::LotteryTask();
		App::Run(2.5f);

		Ref<LotteryCard> card = window->cardBtnArr.At(4);
		card->OnClick();
		// The second card is tapped before any answer and must change nothing; the check below
		// looks at the first.
		window->cardBtnArr.At(2)->OnClick();
		App::Run(2);

		int64_t paid = 0;
		// The prize may be coins or an item, so all differences are added up. An item that was not
		// there before counts from 0, as the map creates it on access.
		for(const auto &[itemName, count] : server->account.ItemCounts())
			paid += count - before[itemName];
		ASSERT_GT(paid, 0);
		EXPECT_EQ(card->num->text, Numbers::Format(paid));
		EXPECT_EQ(Shown(), before[Account::COINS]);

		window->OnBtnContinue();
		App::Run(10);
		EXPECT_EQ(Shown(), Paid());
		EXPECT_FALSE(window);
		EXPECT_FALSE(FindAny<LotteryCard>());
	}
}

TEST_F(TableEvents, FishGoOnComingAfterTheMachineHasSlept)
{
	// The start time is static and is put back at the end. The check before that is an EXPECT, so
	// a failure does not skip the reset.
	const double before = Sandbox::StartTime();
	Sandbox::SkipTime(30'000);
	App::Run(0.5f);
	table->water.SendGroup("school_clown_1");
	App::Run(8);
	EXPECT_FALSE(GameView::GetFishesInScreen().empty());
	Sandbox::SetStartTime(before);
}
