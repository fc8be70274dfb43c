#include "client/core/FishKind.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/system/Files.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/FishFacts.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/table/TableServer.h"
#include "sandbox/table/UnpaidWins.h"
#include "tests/stage/SlotsPlayer.h"
#include "tests/walks/SteppedGame.h"

#include <regex>

using namespace std;
using namespace Rivu;

namespace {
constexpr const char *MACHINE =
	"tap Slots\nwait scene slotsHall\nwait 2s\nscroll to Lion Gold\ntap Lion Gold\nwait able Btn_spinWithAuto within 60s\nwait 0.5s\n";
constexpr const char *TABLE = "tap room1\nwait scene game\nwait 4s\n";

struct Payment {
	const char *name, *given, *way, *tap;
	// Until the server has paid, with a lag of three seconds per message.
	int seconds = 2;
	int stake = 0;
	// The way in which the player sees the payment: a window, words in the shop, or coins that fly from the page while the player looks
	// at it.
	enum { WINDOW, WORDS, FLIGHT } sign = WINDOW;
};
const Payment PAYMENTS[] = {
	{"CheckIn", "", "tap fold\nwait 0.5s\ntap Check in\nwait view sign_in\nwait 1s", "tap btnSign"},
	{"Pack", "given firstPackSold 1\ngiven user:conch 500",
		"tap coins/plus\nwait view SlotsStore\nwait 1.5s\ntap tabs/coins\nwait 1.2s\ntap SlotsStoreGoldItem\nwait btnOk\nwait 0.4s",
		"tap btnOk", 5},
	{.name = "PackForMoney",
		.given = "given firstPackSold 1",
		.way = "tap coins/plus\nwait view SlotsStore\nwait 1.5s\ntap tabs/coupons\nwait 1.2s",
		.tap = "tap $6",
		.seconds = 5,
		.sign = Payment::WORDS},
	{"PiggyBank", "given user:conch 200", "tap Piggy Bank\nwait btnBuy\nwait 0.6s\ntap btnBuy\nwait btnOk\nwait 0.5s", "tap btnOk"},
	{"Mail", "", "tap fold\nwait 0.5s\ntap Mail\nwait view mail\nwait 0.6s", "tap Collect"},
	{.name = "Goal",
		.given = "given catches 12\ngiven bestCannon 2114",
		.way = "tap Goals\nwait view achievement_main\nwait 0.6s",
		.tap = "tap Collect",
		.sign = Payment::FLIGHT},
	{"MagicBox", "", "tap Magic Box\nwait view activity_magicbox\nwait 1s", "tap btnSlot"},
	{.name = "Spin", .given = "given tour yes", .way = MACHINE, .tap = "tap Btn_spinWithAuto", .stake = 10'000},
};

struct LossMoment {
	const char *name, *before, *after;
	// When the steps of `after` begin.
	enum { AT_ONCE, WHEN_PAID } begin = AT_ONCE;
	// False when the request is lost.
	bool isPaid = true;
	// Whether the player sees the reward arrive.
	bool isWatched = false;
};
const LossMoment MOMENTS[] = {
	{.name = "BeforeItArrives", .before = "silence on", .after = "wait 1s\ncut line\nsilence off", .isPaid = false},
	{.name = "BeforeTheAnswer",
		.before = "lag 3s",
		.after = "silence on\nwait 3.2s\ncut line\nsilence off\nlag 0s",
		.begin = LossMoment::WHEN_PAID},
	{.name = "WhenTheAnswerIsLost", .before = "lag 3s", .after = "lose 1\nwait 3.2s\nlose 0\nlag 0s", .begin = LossMoment::WHEN_PAID},
	{.name = "WhileItIsShown", .before = "", .after = "wait 0.6s\ncut line\nwait btnOk\nwait 0.4s\ntap btnOk", .isWatched = true},
	{.name = "WindowClosed", .before = "lag 3s", .after = "wait 0.5s\nback\nwait 1s\nback\nwait 0.6s\nback\nwait 1s\nlag 0s"},
	{.name = "GameClosed",
		.before = "lag 3s",
		.after = "silence on\nwait 3.2s\nsilence off\nlag 0s\nstart again",
		.begin = LossMoment::WHEN_PAID},
};

// The number of reward windows, and their coins. A window that closes unread comes again, and counts once.
struct LoggedRewards {
	int windows = 0;
	int64_t coins = 0;
	Text words;

	// The rewards since the log was last taken.
	static LoggedRewards Take()
	{
		LoggedRewards rewards;
		static const regex COINS("Rewards for [^:]*:.*? 101 (\\d+).*");
		int64_t last = 0;
		for(const Text &line : Log::TakeLines()) {
			if(line.starts_with("Rewards for ")) {
				smatch found;
				last = regex_match(line, found, COINS) ? stoll(found[1]) : 0;
				rewards.coins += last;
				++rewards.windows;
				rewards.words += line + "\n";
			}
			else if(line == "Nobody has read that reward") {
				--rewards.windows;
				rewards.coins -= last;
			}
		}
		return rewards;
	}
};

int64_t SumOfGains(Walk &walk)
{
	int64_t all = 0;
	for(const auto &[itemName, count] : walk.Server().account.Gains())
		all += count;
	return all;
}
}

// Each payment is shown exactly once, whatever fails.
struct MissedRewards : testing::TestWithParam<tuple<Payment, LossMoment>>, SteppedGame {};

TEST_P(MissedRewards, AreShownOnce)
{
	const auto &[payment, moment] = GetParam();
	ASSERT_EQ(Play(Text(payment.given) + SteppedGame::LOGIN + payment.way), "");
	Log::TakeLines();

	const int64_t coins = walk.Server().account.Coins();
	const Text pause = moment.begin == LossMoment::WHEN_PAID ? "wait " + to_string(payment.seconds) + "s\n" : "";
	ASSERT_EQ(Play(Text(moment.before) + "\n" + payment.tap + "\n" + pause + moment.after), "");
	ASSERT_EQ(PlayUnseen("wait 40s"), "");
	ASSERT_EQ(Play("wait settled"), "");

	if(payment.sign == Payment::WORDS) {
		const Text reading = "expect text Your coupons have arrived.\nexpect text cardAmount 60\ntap btnOk\nwait 1s\n";
		EXPECT_EQ(Play((moment.isPaid ? reading : Text()) + "expect no text Your coupons have arrived"), "");
		return;
	}

	const LoggedRewards logged = LoggedRewards::Take();
	const bool needsWindow = payment.sign != Payment::FLIGHT || !moment.isWatched;
	EXPECT_EQ(logged.windows, moment.isPaid && needsWindow);
	if(logged.windows)
		EXPECT_EQ(logged.coins, walk.Server().account.Coins() - coins + payment.stake);
}

INSTANTIATE_TEST_SUITE_P(Each, MissedRewards, testing::Combine(testing::ValuesIn(PAYMENTS), testing::ValuesIn(MOMENTS)),
	[](const auto &info) { return Text(get<0>(info.param).name) + get<1>(info.param).name; });

// Cancelled payments, refunds for shots, coins from the cannon and visible dice are no gains, not even after the next start.
TEST(MissedRewards, AreNotToldOfWhatWasNotPaid)
{
	SteppedGame game;
	Log::TakeLines();
	const Text steps = Text("given calm 1\ngiven firstPackSold 1\ngiven bestCannon 2101\ngiven user:diamond 90000\nrefuse payment") +
		SteppedGame::LOGIN +
		"tap coins/plus\nwait view SlotsStore\nwait 1.5s\ntap tabs/coupons\nwait 1.2s\ntap $6\nwait 2s\nback\nwait 1s\n"
		"tap room1\nwait scene game\nwait 3s\ntap game_ui_weapon_upgrade/panel\nhold 0.5 0.6 for 20s\nhold 0.4 0.7 for 20s\nwait 5s\nstart "
		"again\n"
		"wait scene lobby\nwait 12s";
	EXPECT_EQ(game.Play(steps), "");
	const LoggedRewards logged = LoggedRewards::Take();
	EXPECT_EQ(logged.windows, 0) << logged.words;
}

namespace {
constexpr const char *LEAVE_MACHINE = "tap btnBack\nwait scene slotsHall\nwait 30s";
constexpr const char *LEAVE_TABLE = "tap btnShowMenu\nwait 0.5s\ntap btnLeave\nwait 0.5s\ntap btnOk\nwait scene lobby\nwait 15s";

// The player gets back only what the own stake or shots have cost.
struct WithoutGain {
	const char *name;
	Text way, end;
};
const WithoutGain WITHOUT_GAIN[] = {
	{"ASpinThatNobodyHasHeard", MACHINE, "silence on\ntap Btn_spinWithAuto\nwait 0.4s\nsilence off\n"s + LEAVE_MACHINE},
	{"ShotsInTheWater", TABLE + "tap skill_auto/disc\nwait 8s\n"s, LEAVE_TABLE},
};
}

struct NoMissedRewards : testing::TestWithParam<WithoutGain>, SteppedGame {};

TEST_P(NoMissedRewards, AreToldWhenThePlayerHasLeft)
{
	ASSERT_EQ(Play(Text("given firstPackSold 1\ngiven calm 1") + SteppedGame::LOGIN + GetParam().way), "");
	Log::TakeLines();
	const int64_t before = SumOfGains(walk);
	ASSERT_EQ(Play(GetParam().end), "");
	const LoggedRewards logged = LoggedRewards::Take();
	EXPECT_LE(logged.coins, SumOfGains(walk) - before) << logged.words;
	EXPECT_EQ(logged.windows, logged.coins > 0) << logged.words;
}

INSTANTIATE_TEST_SUITE_P(Each, NoMissedRewards, testing::ValuesIn(WITHOUT_GAIN), [](const auto &info) { return Text(info.param.name); });

// The message that delivers the pack doesn't list its contents.
TEST(MissedRewards, ACannonPackIsToldOnceToWhoLeavesItsTable)
{
	SteppedGame game;
	Log::TakeLines();
	const Text steps = Text("given calm 1\ngiven user:conch 3000\ngiven user:diamond 50") + SteppedGame::LOGIN +
		"tap room2\nwait scene game\nwait 4s\ntap giftBtn\nwait view weaponUpgradeGiftPanel1\nwait 0.6s\ntap btnBuy\nwait btnOk\n"
		"wait 0.4s\ntap btnOk\nwait view reward_5\n"
		"wait 1.5s\ntap btnCollect\nwait view unlock_fishroom\nwait 1s\ntap closeBtn\nwait no view unlock_fishroom\nwait 2s\n" +
		LEAVE_TABLE;
	EXPECT_EQ(game.Play(steps), "");
	const LoggedRewards logged = LoggedRewards::Take();
	EXPECT_EQ(logged.windows, 1) << logged.words;
}

// The player leaves after the last free game, before the reels have shown the total win.
TEST(MissedRewards, FreeGamesAreToldToWhoLeavesBeforeTheirSum)
{
	SteppedGame game;
	ASSERT_EQ(game.Play(Text("given tour yes\ngiven firstPackSold 1") + SteppedGame::LOGIN + MACHINE), "");
	MachineLogic &machine = game.walk.Server().Feature<SlotsServer>().Machine();

	auto play = [&](bool isFree) {
		for(int i = 0; i < 2000 && (machine.FreeSpins() || machine.HasOpenChoice()) != isFree; ++i) {
			ranges::any_of(array{"btnTurn", "btnCollect", "Btn_spinWithAuto"}, &SlotsPlayer::Press);
			ASSERT_EQ(game.Play("wait 0.25s"), "");
		}
	};

	int64_t sum = 0;
	for(int feature = 0; feature < 5 && !sum; ++feature) {
		play(true);
		const int64_t before = SumOfGains(game.walk);
		play(false);
		sum = SumOfGains(game.walk) - before;
	}
	ASSERT_GT(sum, 0);

	Log::TakeLines();
	LoadScene("slotsHall");
	ASSERT_EQ(game.Play("wait 20s"), "");
	const LoggedRewards logged = LoggedRewards::Take();
	EXPECT_EQ(logged.coins, sum) << logged.words;
}

namespace {
// The game, the connection or the servers stop in the middle of an action: one window names its cause and holds all of its gains.
struct UnderWay {
	const char *name, *given;
	Text way;
	const char *cause;
};

constexpr const char *LUCK = "given calm yes\ngiven luck 1";
const UnderWay DRILL{"Drill", LUCK,
	TABLE + "fish special_1401_2\nwait 9s\nhold fish 1401 for 4s\nwait event drill_set\nwait 1s\nwait settled"s, "string_left_at_table"};
const UnderWay LASER{"Laser", LUCK, TABLE + "tap button\nwait 0.3s\ntap laser2\nwait event laser_begin\nwait 0.5s"s, "string_not_fired"};
const UnderWay UNDER_WAY[] = {
	DRILL,
	LASER,
	{"Mermaid", LUCK, TABLE + "tap mini_game_card\nwait view mermaid\nwait 1s\ntap coin1/back\nwait 1s\ntap coin6/back\nwait 1s"s,
		"string_left_at_table"},
	{"Spin", "given tour yes", MACHINE + "tap Btn_spinWithAuto\nwait 0.7s"s, "The reward of your last machine."},
	{"Mail", "", "tap fold\nwait 0.5s\ntap Mail\nwait view mail\nwait 0.6s\nlag 2s\ntap Collect\nwait 0.2s\nlag 0s", "message_receive"},
};
struct End {
	const char *name, *steps;
};
const End ENDS[] = {
	{"GameClosed", "start again\nwait scene lobby"},
	{"LineLost", "cut line"},
	{"ServersRest",
		"fault error getUserInfo\ncut line\nwait text The server is being updated\nwait 0.4s\ntap btnOk\nwait scene slotsLogin\n"
		"fault none\nwait scene lobby within 40s"},
};
const End LOGOUT_AT_TABLE{"LoggedOut",
	"tap btnShowMenu\nwait 0.5s\ntap btnLeave\nwait 0.5s\ntap btnOk\nwait scene lobby\nback\nwait 0.6s\ntap btnOk\n"
	"wait text Guest\ntap Guest\nwait scene lobby"};
}

struct MissedRewardsAtBadMoments : testing::TestWithParam<tuple<UnderWay, End>>, SteppedGame {};

TEST_P(MissedRewardsAtBadMoments, AreToldOnceAndByTheirCause)
{
	const auto &[what, end] = GetParam();
	const Text given = "given firstPackSold 1\ngiven cards 2\ngiven cardGame 8101\ngiven item:13107 1\n";
	ASSERT_EQ(Play(given + what.given + SteppedGame::LOGIN + what.way), "");

	Log::TakeLines();
	const int64_t shown = HandlerPlayerProperty::gold();
	ASSERT_EQ(Play(end.steps), "");
	ASSERT_EQ(PlayUnseen("wait 25s"), "");
	ASSERT_EQ(Play("wait settled"), "");

	const LoggedRewards logged = LoggedRewards::Take();
	EXPECT_EQ(logged.windows, 1) << logged.words;
	EXPECT_EQ(logged.coins, walk.Server().account.Coins() - shown) << logged.words;
	EXPECT_NE(logged.words.rfind(Text("Rewards for ") + what.cause), Text::npos) << logged.words;
}

INSTANTIATE_TEST_SUITE_P(Each, MissedRewardsAtBadMoments, testing::Combine(testing::ValuesIn(UNDER_WAY), testing::ValuesIn(ENDS)),
	[](const auto &info) { return Text(get<0>(info.param).name) + get<1>(info.param).name; });
INSTANTIATE_TEST_SUITE_P(LoggedOut, MissedRewardsAtBadMoments,
	testing::Combine(testing::Values(DRILL, LASER), testing::Values(LOGOUT_AT_TABLE)),
	[](const auto &info) { return Text(get<0>(info.param).name); });

// The game ends or loses its connection in mid-spin. The player sees the win on another device, and returns within the hour.
struct MissedRewardsOfAnotherDevice : testing::Test, SteppedGame {
	const Text file = Paths::PersistentFile("untold-10001.json");
};

TEST_F(MissedRewardsOfAnotherDevice, AreToldThere)
{
	ASSERT_EQ(Play(Text("given tour yes") + SteppedGame::LOGIN + MACHINE + "tap Btn_spinWithAuto\nwait 0.7s"), "");
	const Text here = Files::ReadText(file);
	ASSERT_EQ(Play("start again\nwait 0.2s"), "");

	Files::Remove(file);
	ASSERT_EQ(Play("wait scene lobby\nwait 3s"), "");
	walk.Server().account.Add(CurrencyId::COINS, 50'000);
	ASSERT_EQ(Play("wait 3s\nwait settled\nstart again\nwait 0.2s"), "");

	Files::WriteText(file, here);
	Log::TakeLines();
	ASSERT_EQ(Play("wait scene lobby\nwait 12s"), "");
	const LoggedRewards logged = LoggedRewards::Take();
	EXPECT_EQ(logged.windows, 0) << logged.words;
}

TEST_F(MissedRewardsOfAnotherDevice, AreToldThereWhileTheLineIsLostHere)
{
	ASSERT_EQ(Play(SteppedGame::LOGIN + Text("wait 5s\ncut line")), "");
	walk.Server().Ask("bind_user", "");
	walk.Server().account.Add(CurrencyId::COINS, 50'000);
	Log::TakeLines();
	ASSERT_EQ(Play("later 0.2h\nwait btnOk\nwait 0.4s\ntap btnOk\nwait 20s\nwait settled"), "");
	const LoggedRewards logged = LoggedRewards::Take();
	EXPECT_EQ(logged.windows, 0) << logged.words;
}

// The game or the servers stop while a boss pays. The next start shows the whole prize, once.
TEST(MissedRewards, ACutShowIsToldOnceAtTheNextStart)
{
	SteppedGame game;
	ASSERT_EQ(game.Play(Text("given firstPackSold 1\n") + LUCK + SteppedGame::LOGIN + TABLE + "hold 0.5 0.3 for 5s\nwait 6s\nwait settled"),
		"");

	// Nobody is caught beside him.
	TableServer &server = game.walk.Server().Feature<TableServer>();
	server.SetQuiet(true);
	ASSERT_EQ(game.Play("wait 40s\nfish boss_phoenix\nwait 9s\nhold fish 1501 until event catch_boss\ngiven luck 0\nwait 2s"), "");
	const int64_t cost = ConfigTables::WeaponCost(server.seats.At(server.seats.OwnSeatId()).weaponId);
	Log::TakeLines();

	EXPECT_EQ(game.Play("start again\nwait scene lobby\nwait 12s"), "");
	const LoggedRewards logged = LoggedRewards::Take();
	EXPECT_EQ(logged.windows, 1) << logged.words;
	EXPECT_EQ(logged.coins % cost, 0) << logged.words;
	EXPECT_TRUE(FishFacts::Multiples(FishKind::PHOENIX).Has(int(logged.coins / cost))) << logged.words;
}

// The player leaves with shots in flight, and the server's first messages in the lobby are lost.
TEST(MissedRewards, LostMessagesDoNotHideWinsLeftAtATable)
{
	for(int64_t left : {0, 12000}) {
		SteppedGame game;
		const Text steps = Text("given firstPackSold 1\ngiven calm 1") + SteppedGame::LOGIN + TABLE +
			"given unpaidWins {\"cards\": {\"user:chip\": " + to_string(left) +
			"}}\n"
			"hold 0.5 0.6 for 5s\nlag 1s\ntap btnShowMenu\nwait 0.5s\ntap btnLeave\nwait 0.5s\ntap btnOk\nwait scene lobby\n"
			"lose 1\nwait 2s\nlose 0\nlag 0s\nwait 25s";

		Log::TakeLines();
		EXPECT_EQ(game.Play(steps), "");

		const LoggedRewards logged = LoggedRewards::Take();
		// If the request was lost as well, the win is still to be paid.
		if(!UnpaidWins::Of(game.walk.Server().account, UnpaidWins::CARDS).empty())
			left = 0;
		EXPECT_EQ(logged.windows, left > 0) << logged.words;
		EXPECT_EQ(logged.coins, left) << logged.words;
	}
}

// The gift comes while a question asks whether to log out.
TEST(MissedRewards, AGiftThatWaitsAtALogoutIsToldOnceAfterTheNextLogin)
{
	SteppedGame game;
	ASSERT_EQ(game.Play(Text("given firstPackSold 1\ngiven calm 1") + SteppedGame::LOGIN + "wait 6s\nback\nwait btnOk\nwait 1s"), "");
	Log::TakeLines();
	Mailbox::SendPaidMail(game.walk.Server(), "string_dock_vip", "string_vip_gift", Account::Rewards({{CurrencyId::COINS, 50'000}}));
	ASSERT_EQ(game.Play("wait 1s\ntap btnOk\nwait text Guest\ntap Guest\nwait scene lobby\nwait 25s\nwait settled"), "");
	const LoggedRewards logged = LoggedRewards::Take();
	EXPECT_EQ(logged.windows, 1) << logged.words;
	EXPECT_EQ(logged.coins, 50'000) << logged.words;
}

// A gain without a message is told by the next start, and again by the one after it while nobody has read it: the game may end before its
// window opens, or while the window has just opened.
TEST(MissedRewards, MissedGainsReturnUntilRead)
{
	for(const char *end : {"ask Shall it wait?\nwait 6s", "wait view reward_coin\nwait 0.3s"}) {
		SCOPED_TRACE(end);
		SteppedGame game;
		ASSERT_EQ(game.Play(Text("given firstPackSold 1\ngiven calm 1") + SteppedGame::LOGIN + "wait 6s\nwait settled"), "");
		game.walk.Server().account.Add(CurrencyId::COINS, 50'000);
		ASSERT_EQ(game.Play(end), "");

		for(const int windows : {1, 0}) {
			// Nothing is left of the game but its files.
			LoadScene("none");
			App::RunFrame(0.02f);
			EventCenter::Trigger("evt_other_player");
			Log::TakeLines();
			ASSERT_EQ(game.Play("start again\nwait scene lobby\nwait 25s\nwait settled"), "");

			const LoggedRewards logged = LoggedRewards::Take();
			EXPECT_EQ(logged.windows, windows) << logged.words;
			EXPECT_EQ(logged.coins, windows * 50'000) << logged.words;
		}
	}
}

// The player has seen the contents of a mail, but the new balance is lost. The next balance includes them.
TEST(MissedRewards, GainsThatWereReadAreNotShownAgain)
{
	SteppedGame game;
	Log::TakeLines();
	const Text steps = Text("given firstPackSold 1\ngiven calm 1") + SteppedGame::LOGIN +
		"tap fold\nwait 0.5s\ntap Mail\nwait view mail\nwait 0.6s\nfault lost chg\ntap Collect\nwait 6s\nfault none\nback\n"
		"wait 1s\ncut line\nwait 40s\nwait settled";
	EXPECT_EQ(game.Play(steps), "");
	const LoggedRewards logged = LoggedRewards::Take();
	EXPECT_EQ(logged.windows, 1) << logged.words;
}
