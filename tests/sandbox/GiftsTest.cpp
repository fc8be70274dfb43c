/*
 * Checks what free gifts are worth to players with weak and strong cannons, high and low bets, and
 * clocks that have jumped. The fixture holds a sandbox server in this process: tests write notes
 * and items straight into its account, send requests with Ask, and compare coins, items and notes
 * afterwards. Time passes through Sandbox::SkipTime, followed by Update where a new day has to
 * take effect. For the widest test, ReadRequests reads a list of requests, ChooseFromRange fills
 * in their numbers, and TakeAll replays them for two weeks and keeps the highest gains.
 */
#include "Cashier.h"
#include "Config.h"
#include "ConfigTables.h"
#include "CookieFeast.h"
#include "Festival.h"
#include "Files.h"
#include "GameRules.h"
#include "Levels.h"
#include "MachineNumber.h"
#include "Mailbox.h"
#include "Me.h"
#include "MonthCard.h"
#include "MonthlySignIn.h"
#include "Numbers.h"
#include "Products.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "SpareItems.h"
#include "SpinReport.h"
#include "Time.h"
#include "Timetable.h"
#include "Vip.h"
#include "Worth.h"

using namespace std;
using namespace Rivu;

namespace {
// One test expects these notes to be near the present after a clock has jumped, another expects
// them to be missing as long as goods are merely looked up.
const Note<int64_t> OFFER_ENDS[]{Notes::WHEEL_OFFER_ENDS, Notes::WELCOME_PACK_ENDS, Notes::FORGE_PACK_ENDS, Notes::CANNON_GIFT_ENDS};

struct GiftsTest : testing::Test {
	// Some tests add to STRONG to get a stronger cannon, so the ids above it have to rise with the
	// cannons' strength.
	static constexpr int STRONG = CannonId::X25000, WEAK = CannonId::X100;

	GiftsTest()
	{
		// The folder is set before Config::Init, so that the tables come from the game's own
		// content. The listener in main puts the old folder back after the test.
		Paths::SetPackaged(Paths::Root() + "content/");
		Config::Init();
		server->account.Write(Festival::TAKEN_GIFTS, {});
		server->account.Write(Notes::BEST_CANNON, STRONG);
		server->Ask("bind_user", "");
	}

	// The clock belongs to the whole process and not to this server, so skipped days would reach
	// the next test.
	~GiftsTest() override { Sandbox::SetStartTime(opened); }

	// Sends a request, and returns its gain in coins. Diamonds count as many coins as the shop sells for the same money.
	int64_t GainOf(const char *cmd, const char *action, Json params = Json::Object())
	{
		constexpr int64_t COINS_PER_DIAMOND = 1000;
		// The value of a diamond is worked out anew at each call. A request that raises it also
		// raises the worth of the diamonds that the player had before.
		auto worth = [&] {
			return server->account.Coins() +
				Worth::PurchaseCoins(server->account, COINS_PER_DIAMOND) * server->account.Count(Account::DIAMONDS);
		};
		const int64_t before = worth();
		server->Ask(cmd, action, params);
		return worth() - before;
	}

	// Adds coins for an evening at that bet.
	void Afford(int64_t bet) { server->account.Add(Account::COINS, 1000 * bet); }

	void NextDay()
	{
		// A full day keeps the time of day. Update then lets the server notice the new date before
		// the test goes on.
		Sandbox::SkipTime(ServerDay::DAY_SECONDS);
		server->Update();
	}

	// Holds the start time from before the test's first jump, for the destructor.
	const double opened = Sandbox::StartTime();
	Obj<Sandbox> server = New<Sandbox>("", [](Json) {});
};

// The gains of a player who makes the requests of bench/halls.txt for two weeks and takes all free things.
struct Taken {
	// The most coins that each has paid at once.
	map<Text, int64_t> coins;
	// Those that have brought a laser which is too weak for the cannon.
	set<Text> weakLasers;
};

// Each request's command and parameters, without those of the shop.
vector<pair<Text, Json>> ReadRequests()
{
	vector<pair<Text, Json>> requests;
	ifstream in(Paths::Root() + "bench/halls.txt");
	// Reading ends at the shop's heading, so the requests below it, which would buy things, are
	// left out.
	for(Text line; getline(in, line) && line != "[shop]";) {
		// Drops what stands up to the first "?" or "!". Without such a mark, find_first_of returns
		// npos, and npos + 1 is 0, so the whole line is read.
		istringstream words(line.substr(line.find_first_of("?!") + 1));
		Text cmd, action, name, value;
		words >> cmd >> action;
		Json params{{"action", action}, {"gameId", FISH_GAME}};
		// The rest of the line is read in pairs of a name and a value. A name without a value ends
		// the loop and is dropped.
		for(; words >> name >> value;)
			params.Set(name, value);

		// Lines whose first word begins with "#" or "[" are not requests.
		if(!cmd.starts_with('#') && !cmd.starts_with('['))
			requests.emplace_back(cmd, params);
	}
	return requests;
}

// Replaces a range such as "[1-9]" by one of its numbers. Returns false when there is no range.
bool ChooseFromRange(Json &params, int place)
{
	bool hasRange = false;
	// Goes through a copy, because Set changes the parameters during the loop.
	for(const auto &[name, value] : params.Clone().Members()) {
		const Text range = value.ToText();
		const size_t open = range.find('[');
		if(open == Text::npos)
			continue;

		// stoi stops at the first character that is no digit, so "[1-9]" gives 1 here and 9 below.
		const int first = stoi(range.substr(open + 1));
		const int last = stoi(range.substr(range.find('-') + 1));
		// The text around the brackets stays. "x[3-5]" becomes "x3" for place 0 and "x4" for place
		// 1, and from place 2 on it remains "x5".
		params.Set(name, range.substr(0, open) + to_string(min(first + place, last)) + range.substr(range.find(']') + 1));
		hasRange = true;
	}
	return hasRange;
}

// Plays two weeks on a server of its own and notes the highest gain of a request, not the sum, so
// that a small gift can't hide behind many repetitions. The clock stands 14 days later on return,
// and a second call starts from there; the fixture's destructor sets it back.
Taken TakeAll(int cannon)
{
	constexpr int DAYS = 14;
	const vector<pair<Text, Json>> requests = ReadRequests();
	Taken taken;
	Obj<Sandbox> server = New<Sandbox>("", [](Json) {});
	Account &account = server->account;
	// High counts of catches, so that prizes which ask for them are within reach from the first
	// day.
	for(const Note<int> &catches : {Notes::CATCHES, Notes::GOLDEN_CATCHES, Notes::ARMED_CATCHES, Notes::BOSS_CATCHES})
		account.Write(catches, 20'000);
	account.Write(Notes::FAN_PAGE_SEEN, false);
	account.Write(Notes::BEST_CANNON, cannon);
	account.Write(Notes::LAST_CANNON, cannon);

	for(int day = 0; day < DAYS; ++day, Sandbox::SkipTime(ServerDay::DAY_SECONDS)) {
		server->Update();
		server->Ask("bind_user", "");
		for(ServerDay::Task task : {ServerDay::FISH, ServerDay::SHOTS, ServerDay::MINUTES, ServerDay::SPINS})
			ServerDay::AddToTask(account, server->Now(), task, 1000);
		account.Write(Notes::REGATTA_CATCHES, {{"1", 400}, {"2", 150}, {"3", 3}});
		// Set fills these up to 40 every day instead of adding to them, so requests that use them
		// up find new ones the next morning.
		for(const char *itemName : {Account::TORPEDO_SHARK, Account::LASERBOX1, Account::LASERBOX3, Account::MONOPOLY_DICE})
			account.Set(itemName, 40);

		for(const auto &[cmd, params] : requests) {
			// Ten tries cover a range such as "[1-9]"; the tenth asks for 9 again. Of a wider
			// range only the first ten numbers are tried.
			for(int place = 0; place < 10; ++place) {
				Json chosen = params.Clone();
				const bool hasRange = ChooseFromRange(chosen, place);
				// A copy, since the request changes the account. Items that are missing from it
				// count as 0 below.
				map<Text, int64_t> before = account.ItemCounts();
				server->OnRequest({{"cmd", cmd}, {"params", chosen}});
				const Text request = cmd + " " + params.At("action").ToText();
				// A new entry begins at 0, so a request that costs coins stays at 0. Each request
				// gets an entry even if it pays nothing, which lets a test look up the same key in
				// the results of two runs.
				taken.coins[request] = max(taken.coins[request], account.Coins() - before[Account::COINS]);
				// Goes up to the card that suits the cannon, without it: a gain of one of the
				// cards before it is a gift that is too weak.
				for(int laser = ItemId::LASER1; laser < Worth::LaserCardForGift(account); ++laser) {
					if(account.Count(Account::Item(laser)) > before[Account::Item(laser)])
						taken.weakLasers.insert(request);
				}
				// Without a range the other tries would send the same request again.
				if(!hasRange)
					break;
			}
		}
	}
	return taken;
}
}

TEST_F(GiftsTest, GiftsAreWorthFiveShotsOfAStrongCannon)
{
	const int64_t least = 5 * ConfigTables::WeaponCost(STRONG);
	const tuple<const char *, const char *, Json> GIFTS[] = {
		{"get_share_info", "share_complete_reward", {}},
		{"game", "get_push_gift_reward", {}},
		{"game", "get_rewards_by_store_free_chip", {}},
		{"game", "gift_store_free_get", {}},
		{"game", "new_year_checkin_reward", {{"checkin_id", 1}}},
		{"game", "get_free_coin_rewards", {{"type", 1}}},
		{"game", "get_pinball_path", {{"b_pos", 2}}},
		{"game", "slot_get_free_coin_rewards", {{"type", 1}}},
		{"store_fish", "buy", {{"prodId", "MEDALX10X01"}}},
	};

	// Gifts without parameters are listed with {}, and an empty object is sent for them.
	for(const auto &[cmd, action, params] : GIFTS)
		EXPECT_GE(GainOf(cmd, action, params ? params : Json::Object()), least) << action;
}

// A sum that is the same for everybody is worth nothing to who has a strong cannon.
TEST_F(GiftsTest, GiftsGrowWithTheCannonWhateverPaysThem)
{
	constexpr int SHOTS = 5;
	// The weak player's run decides what counts as a gift: whatever has paid him coins. The strong
	// player must then get at least five of his own shots from the same request.
	const Taken few = TakeAll(WEAK);
	const Taken many = TakeAll(STRONG);
	for(const Text &request : many.weakLasers)
		ADD_FAILURE() << request << " brings a weak laser";

	// The fund pays for each cannon once, by its strength, and the bag buys things back at the price that it names.
	const set<Text> others{"game grow_up_fund_get_reward", "item fish_recycle"};
	int gifts = 0;
	for(const auto &[request, coins] : few.coins) {
		if(coins > 0 && !others.contains(request)) {
			++gifts;
			EXPECT_GE(many.coins.at(request), SHOTS * ConfigTables::WeaponCost(STRONG)) << request;
		}
	}
	// Guards against a test that passes because it has compared nothing, for instance when the
	// list of requests could not be read.
	EXPECT_GT(gifts, 20);
}

TEST_F(GiftsTest, GiftsHaveTheLaserForTheCannon)
{
	constexpr int BEST = CannonId::X100000, BELL = ItemId::RELIC_BELL;
	Account &account = server->account;
	for(int weapon : {WEAK, STRONG, BEST}) {
		account.Write(Notes::BEST_CANNON, weapon);
		// The medals pay for the purchase below, and are filled up again for each cannon.
		account.Set(Account::MEDALS, 1000);

		const int laser = Worth::LaserCardForGift(account);
		const int64_t before = account.Count(Account::Item(laser));
		server->Ask("store_fish", "buy", {{"prodId", "MEDALX200X06"}});
		EXPECT_EQ(account.Count(Account::Item(laser)), before + 5) << weapon;
		// Once the player holds the pieces that he was missing, another bell is of no use to him,
		// and the laser has to take its place.
		account.Set(Account::RELIC_BELL, Relics::PiecesMissing(account, BELL));
		EXPECT_EQ(SpareItems::RelicOrLaser(account, BELL), laser) << weapon;
	}
}

TEST_F(GiftsTest, GiftsForPlayingAreWorthManyShots)
{
	constexpr int LEVEL = 275;
	Account &account = server->account;
	NextDay();
	const int64_t shot = ConfigTables::WeaponCost(STRONG);
	for(ServerDay::Task task : {ServerDay::MINUTES, ServerDay::SPINS})
		ServerDay::AddToTask(account, server->Now(), task, 100);
	EXPECT_GE(GainOf("daily_quest", "reward", {{"rewardLevel", 1}}), 10 * shot);

	account.Set(Account::TORPEDO_SHARK, 1);
	EXPECT_GE(GainOf("game", "hitNian", {{"hitTimes", 1}}), 6 * shot);

	account.Write(Levels::PROGRESS, {.user_level = LEVEL, .user_level_exp = 1, .max_level = 500});
	// The first stake lets Levels work out the progress. The second one then stakes exactly the
	// number that stands in user_level_exp, and only its coins are compared.
	Levels::AddStake(*server, 1);
	const int64_t coins = account.Coins();
	Levels::AddStake(*server, account.Read(Levels::PROGRESS).user_level_exp);
	EXPECT_GE(account.Coins() - coins, 20 * shot);
}

// A stronger cannon or higher bets raise gifts on the same day, and low bets don't reduce what a window has promised.
TEST_F(GiftsTest, GiftsGrowWithTheCannonAndTheBetOfTheSameDay)
{
	constexpr int64_t BET = 5'000'000;
	Account &account = server->account;

	NextDay();
	// The same base of 10,000 is scaled throughout this test, so a difference between the results
	// comes from the cannon or the bets.
	const int64_t promised = Worth::ScaledGift(account, 10'000);
	Worth::SetBestCannon(account, STRONG + 5);
	const int64_t byCannon = Worth::ScaledGift(account, 10'000);
	EXPECT_GE(byCannon, 20 * ConfigTables::WeaponCost(STRONG + 5));
	EXPECT_GT(byCannon, promised);

	// Counts each spin for the day's task as well as reporting it, then returns the gift's new
	// size. It doesn't move the clock, so everything happens on one day.
	auto spin = [&](int times, int64_t bet) {
		while(times--) {
			ServerDay::AddToTask(account, server->Now(), ServerDay::SPINS);
			SpinReport{.gameId = MachineNumber::LION_GOLD, .bet = bet, .paidBet = bet}.Send(*server);
		}
		return Worth::ScaledGift(account, 10'000);
	};

	EXPECT_EQ(spin(1, BET), byCannon) << "one dear spin";
	// Coins for 1000 such bets. The gift follows high bets only if the player can afford them.
	Afford(BET);
	const int64_t byBet = spin(100, BET);
	EXPECT_GT(byBet, BET);
	// Three times as many cheap spins would pull an average down, but the gift must stay as it
	// was.
	EXPECT_EQ(spin(300, 1000), byBet);
}

// Gifts shrink some days after a player has stopped playing for high bets. Earlier promises and purchases keep their value.
TEST_F(GiftsTest, GiftsAreWorthAsMuchInALetterAsInTheirWindow)
{
	constexpr int SPINS = 200;
	constexpr int BET = 10'000'000;
	constexpr int PRIZE = 10'000;

	Account &account = server->account;
	Timetable::SetDay(account, server->Now(), 2);
	server->Ask("bind_user", "");
	Afford(BET);
	ServerDay::AddToTask(account, server->Now(), ServerDay::SPINS, SPINS);
	// 200 * 10,000,000 is 2,000,000,000, just below the largest int of 2,147,483,647. The cast
	// keeps the product from overflowing when one of the constants grows.
	ServerDay::AddToTask(account, server->Now(), ServerDay::STAKED, int64_t(SPINS) * BET);

	// The bets now belong to a day that is over, and the gifts promised today build on it.
	NextDay();
	server->Ask("bind_user", "");
	account.Write(Notes::REGATTA_CATCHES, {{"1", 400}});
	ServerDay::AddToTask(account, server->Now(), ServerDay::FISH);

	// Both sums are taken while the high bets still count, for comparison with those of ten days
	// later.
	const int64_t promised = Worth::ScaledGift(account, PRIZE);
	const int64_t bought = Worth::PurchaseCoins(account, PRIZE);
	// Nine days in one jump and a tenth by NextDay. The server updates just once, at the end, when
	// the regatta is long over and the gift has shrunk.
	Sandbox::SkipTime(9 * ServerDay::DAY_SECONDS);
	NextDay();
	EXPECT_LT(Worth::ScaledGift(account, PRIZE), promised);
	EXPECT_EQ(Worth::PurchaseCoins(account, PRIZE), bought);

	Text left;
	// The prize that was not fetched comes by letter. If several letters have this text, the last
	// one counts.
	for(const Letter &letter : account.Read(Mailbox::LETTERS)) {
		if(letter.text == "string_letter_regatta")
			left = letter.gifts.Dump();
	}
	// The letter must name the sum from the day of the promise, although the same gift would be
	// smaller by now.
	EXPECT_NE(left.find("\"count\":" + to_string(promised)), Text::npos) << promised << " in " << left;
}

TEST_F(GiftsTest, GiftsGrowWithTheBalance)
{
	constexpr int64_t WALLET = 6000 * 30'000;
	Account &account = server->account;
	account.Write(Notes::BEST_CANNON, STRONG + 1);
	// Adds the difference, which may also be negative, so that the player has exactly 180,000,000
	// coins.
	account.Add(Account::COINS, WALLET - account.Coins());
	NextDay();
	// For 180,000,000 coins the limits are 360,000 for the small gift, and 1,260,000 to 9,000,000
	// for the large one.
	EXPECT_GE(Worth::ScaledGift(account, 3000), WALLET * 2 / 1000);
	EXPECT_GE(Worth::ScaledGift(account, 300'000), WALLET * 7 / 1000);
	EXPECT_LE(Worth::ScaledGift(account, 300'000), WALLET * 5 / 100);
}

TEST_F(GiftsTest, GiftsFollowTheUsualBetAndNotASingleDearSpin)
{
	constexpr int64_t BET = 1'000'000;
	Account &account = server->account;
	// With a strong cannon the gift could be large without any bets, and their effect would not
	// show.
	account.Write(Notes::BEST_CANNON, WEAK);
	NextDay();

	auto afterADayOf = [&](int spins) {
		for(int i = 0; i < spins; ++i) {
			ServerDay::AddToTask(account, server->Now(), ServerDay::SPINS);
			SpinReport{.gameId = MachineNumber::LION_GOLD, .bet = BET, .paidBet = BET}.Send(*server);
		}
		NextDay();
		// A base of 0 leaves just the part of the gift that comes from the player's state.
		return Worth::ScaledGift(account, 0);
	};

	const int64_t without = afterADayOf(0);
	// One spin may raise the gift to 20,000 at most, unless it was higher without bets.
	EXPECT_LE(afterADayOf(1), max(without, BET / 50));
	EXPECT_LE(afterADayOf(200), max(without, BET / 50)) << "it would soon take all that he has";
	Afford(BET);
	// The same 200 spins as before, but now the player has 1000 times the bet, and the gift has to
	// reach 500,000.
	EXPECT_GE(afterADayOf(200), BET / 2);
}

TEST_F(GiftsTest, GiftsAreNotLockedByAClockThatOnceStoodAhead)
{
	constexpr double YEAR_SECONDS = 365 * ServerDay::DAY_SECONDS;
	Account &account = server->account;
	const pair<const char *, Json> GIFTS[] = {
		{"get_free_coin_rewards", {{"type", 1}}},
		{"slot_get_free_coin_rewards", {{"type", 1}}},
		{"member_daily_reward", Json::Object()},
	};
	// The month card has to outlast the jump of 365 days and the days around it, or the member's
	// reward would be refused for a different reason.
	account.Write(MonthCard::STATE, {.endDay = ServerDay::DayNumber(server->Now()) + 800});
	for(int i = 0; i < 3; ++i, NextDay())
		server->Ask("month_checkin_fish", "checkin_new");

	const int days = account.Read(MonthlySignIn::CALENDAR).signedDays;
	// Takes the gifts a year ahead, which leaves notes with dates that lie in the future once the
	// clock is set back.
	Sandbox::SkipTime(YEAR_SECONDS);
	for(const auto &[action, params] : GIFTS)
		EXPECT_GT(GainOf("game", action, params), 0) << action;
	server->Ask("month_checkin_fish", "checkin_new");

	Sandbox::SkipTime(-YEAR_SECONDS);
	for(const auto &[action, params] : GIFTS)
		EXPECT_GT(GainOf("game", action, params), 0) << action;
	server->Ask("month_checkin_fish", "checkin_new");
	// Of the two visits since the count was taken, just the one after the return may show in it.
	// The future one must neither block this day nor add to it.
	EXPECT_EQ(account.Read(MonthlySignIn::CALENDAR).signedDays, days + 1);
}

// The clock was ahead by hours or by a year: neither relief nor offers keep the longer wait.
TEST_F(GiftsTest, ReliefAndOffersComeAfterAClockStoodAhead)
{
	constexpr double WAIT_SECONDS = 60;
	Account &account = server->account;
	// Goes back to the start of a day, so that ten hours ahead are still the same day and a year
	// ahead is another one.
	Sandbox::SkipTime(-fmod(server->Now(), ServerDay::DAY_SECONDS));
	account.Write(Notes::WHEEL_OFFERED, true);
	const char *const offers[] = {"discount_gift_bkrpt", "get_gift_store_shelves", "weapon_privilege", "gift_level_up_get_info"};

	server->Ask("fish_benefits", "login");
	account.Set(Account::COINS, 0);
	for(double ahead : {36'000., 365. * ServerDay::DAY_SECONDS}) {
		Sandbox::SkipTime(ahead);
		server->Ask("fish_benefits", "login");
		for(const char *offer : offers)
			server->Ask("game", offer);

		Sandbox::SkipTime(-ahead);
		// Relief is for players without coins, and the visit ahead may have paid some.
		account.Set(Account::COINS, 0);
		server->Ask("fish_benefits", "login");
		// The wait begins with the login after the clock's return. A wait kept from the time ahead
		// would last ten hours or a year longer.
		Sandbox::SkipTime(WAIT_SECONDS);
		for(const char *offer : offers)
			server->Ask("game", offer);
		EXPECT_GT(GainOf("fish_benefits", "get"), 0) << ahead;
		account.Set(Account::COINS, 0);
		// Two hours are enough for a new offer, but an end that was set while the clock stood
		// ahead would lie at least ten hours away.
		for(const Note<int64_t> &end : OFFER_ENDS)
			EXPECT_NEAR(double(account.Read(end)), server->Now(), 2 * DateTime::HOUR_SECONDS) << end.name;
	}
}

TEST_F(GiftsTest, LookingUpGoodsStartsNoOffer)
{
	Account &account = server->account;
	account.Write(Notes::BEST_CANNON, WEAK);

	vector<Text> ids{"QX28TEXGIFTSTORE12101"};
	for(int level = 1; level <= 9; ++level)
		ids.push_back("QX28_GIFT_LEVEL_UP_0" + to_string(level));
	for(const Text &id : Config::products.rows.Keys())
		ids.push_back(id);

	// Enough of the goods must be found, or the missing notes below would prove nothing.
	int found = 0;
	for(const Text &id : ids)
		found += server->Feature<Cashier>().FindGoods(id).has_value();
	EXPECT_GT(found, 10);

	for(const Note<int64_t> &end : OFFER_ENDS)
		EXPECT_FALSE(account.Has(end)) << end.name;
	EXPECT_FALSE(account.Has(Notes::OFFERED_CANNON_GIFT));
}

// Documents share their content: whoever changes a copy of a note changes the note.
TEST_F(GiftsTest, LookingAtTheFeastAndAtRedDotsChangesNoNote)
{
	Account &account = server->account;
	// A feast that has begun, with a purchase in a nested object, gives the pages something that
	// they could change by mistake.
	account.Write(CookieFeast::PROGRESS, {.earnedCookies = 5, .takenSteps = "s1 ", .day = 1, .boughtToday = {{"prize1", 1}}});
	const Text before = account.notes.Dump();
	for(const char *page : CookieFeast::PAGES)
		CookieFeast::Page(account, server->Now(), page, 0);
	server->Feature<RedDots>().ToJson();
	EXPECT_EQ(account.notes.Dump(), before);
}

TEST_F(GiftsTest, TheCalendarBringsAsManyCrystalsOfEachColour)
{
	constexpr int DAYS = 60;
	Account &account = server->account;
	vector<int64_t> crystals;
	// Sixty days in a row cross at least one change of month, so the sums don't come from a single
	// calendar.
	for(int i = 0; i < DAYS; ++i, NextDay())
		server->Ask("month_checkin_fish", "checkin_new");
	for(const char *colour : {Account::CRYSTAL_PURPLE, Account::CRYSTAL_BLUE, Account::CRYSTAL_YELLOW, Account::CRYSTAL_RED})
		crystals.push_back(account.Count(colour));
	EXPECT_GE(ranges::min(crystals), 120);
	EXPECT_LE(ranges::max(crystals) - ranges::min(crystals), 40);
}

TEST_F(GiftsTest, ANewVipLevelPaysTheCoinsThatItsTextNames)
{
	Account &account = server->account;
	account.Write(Notes::DOLLARS_PAID, 0);
	account.Write(Notes::VIP_LEVEL, 0);
	Vip::Refresh(*server);

	for(int level = 1; level <= GameRules::HIGHEST_VIP; ++level) {
		const int64_t before = account.Coins();
		// Pays exactly what is missing: with 200 paid and the next level at 500, that would be
		// 300. The loop thus climbs one level at a time.
		Vip::AddPurchase(*server, account.Read(Notes::VIP).expNext - account.Read(Notes::DOLLARS_PAID));
		ASSERT_EQ(account.Read(Notes::VIP_LEVEL), level);
		// The gift comes after the player has read about his purchase.
		server->Update();
		EXPECT_EQ(account.Coins(), before);
		Sandbox::SkipTime(5);
		server->Update();

		const Text words = Config::Str("string_vip" + to_string(level) + "_desc");
		// Takes the number out of the sentence: "worth 1,250,000 coins" becomes "1250000 coins",
		// and stod reads up to the space.
		Text named = words.substr(words.find("worth ") + strlen("worth "));
		erase(named, ',');
		EXPECT_EQ(account.Coins() - before,
			Numbers::Round(double(Worth::PurchaseCoins(account, llround(Worth::AmountForCoupons(1, stod(named))))), 2))
			<< level;

		// Refreshes the level and waits as long as before. A gift that is not marked as paid would
		// come a second time.
		const int64_t then = account.Coins();
		Vip::Refresh(*server);
		Sandbox::SkipTime(5);
		server->Update();
		EXPECT_EQ(account.Coins(), then) << "once";
	}
}
