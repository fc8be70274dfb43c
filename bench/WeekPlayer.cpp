/*
 * Plays a number of days as one simulated player and records for each day where coins and diamonds
 * come from, what is met for the first time and how long the waits between are. Play leads him
 * through halls, fishing and slot machines. Ask sends a request and books what it changes under
 * the request's name; messages come back to Hear, which fills the lists and flags that later steps
 * work off. The hook `meet` serves one player at a time, so two must not play side by side.
 */
#include "WeekPlayer.h"

#include "Bets.h"
#include "Cashier.h"
#include "ConfigTables.h"
#include "Files.h"
#include "GameRules.h"
#include "Levels.h"
#include "Pearls.h"
#include "Random.h"
#include "ServerDay.h"
#include "SlotsServer.h"
#include "SpinReport.h"
#include "Time.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The price of the smallest packet of coupons, in dollars.
	constexpr int64_t PACKET_DOLLARS = 6;

	// 0 when the member is missing.
	int Number(const Json &json, const char *name)
	{
		int32_t number = 0;
		ReadMember(json, name, number);
		return number;
	}

	vector<Text> Words(const Text &line)
	{
		istringstream in(line);
		return {istream_iterator<Text>(in), {}};
	}

	// Answers with the prize of a task: by day, week, quest, feast, contest, pearls and voyage.
	const set<Text> TASKS{"daily_quest_reward", "hall_task_system_get_daily_reward", "hall_task_system_get_week_reward",
		"hall_daily_task_system_get_pass_reward", "hall_daily_task_system_super_reward", "game_slot_fq_get_rewards",
		"activity_fish_theme_get_task_reward", "cmp_rank_competition_get_task_reward", "game_peal_present_reward",
		"game_monopoly_task_get"};
	// The modules whose red dot counts as a finished task in Hear.
	const set<Text> DOTS{"dailyTask", "missions", "monopoly", "theme_task"};

	// The requests of a hall in bench/halls.txt.
	const vector<Text> &Deeds(const Text &where)
	{
		// The file is read at the first call and kept. A name in brackets heads the lines below
		// it; empty lines and those that begin with # are left out. A hall without any lines makes
		// `at` throw.
		static map<Text, vector<Text>> deeds;
		if(deeds.empty()) {
			ifstream in(Paths::Root() + "bench/halls.txt");
			Text hall;
			for(Text line; getline(in, line);) {
				if(line.starts_with('['))
					hall = line.substr(1, line.find(']') - 1);
				else if(!line.empty() && line[0] != '#')
					deeds[hall].push_back(line);
			}
		}
		return deeds.at(where);
	}

	// The worth in coins. Diamonds, and things that diamonds buy, count as the coins that the shop has for the same money.
	double WorthOf(const Account &account, const Text &thing, int64_t count)
	{
		constexpr int64_t A_DIAMOND = 1000;
		constexpr double A_CRYSTAL = 0.3;
		// The number after "item:" lies ItemId::SERVER above the item's own id. 0 stands for
		// everything that is not an item.
		const int item = thing.starts_with("item:") ? stoi(thing.substr(5)) - ItemId::SERVER : 0;
		double diamonds = thing == Account::DIAMONDS;
		if(item)
			diamonds = ItemId::IsCrystal(item) ? A_CRYSTAL : double(ConfigTables::DiamondPrice(item));
		if(thing == Account::COINS)
			return double(count);
		// The higher of two values counts: the coins for the same diamonds, or the item's own
		// value. If PurchaseCoins gives 50, ten crystals are worth 10 x 0.3 x 50 = 150 coins,
		// unless ValueOfItem gives more than 15 for one.
		return double(count) *
			max(diamonds * double(Worth::PurchaseCoins(account, A_DIAMOND)), item ? Worth::ValueOfItem(account, item) : 0);
	}

	// Called for each fish that the current player catches, and for each game that a machine opens for him.
	function<void(const Text &)> meet;
	// Both listeners are registered once, before main begins, and stay for the whole run. They do
	// nothing while `meet` is empty. The second is registered only if the first call returns true.
	const bool isListening = TableServer::AddCatchListener([](Sandbox &server, TableServer::Caught &caught) {
		if(meet && caught.isOwn)
			meet("fish " + to_string(caught.kind));
	}) &&
		SpinReport::Register([](Sandbox &, const SpinReport &spun) {
			if(meet && spun.features)
				meet("game of machine " + to_string(spun.gameId));
		});
}

// The name by which Hear and the sets know a message: the command, then the action if there is
// one. An answer to table_call2 with the action "gup" becomes "game_gup". Anything but an object
// gives an empty name.
Text WeekPlayer::KeyOf(const Json &message)
{
	if(!message.IsObject())
		return "";
	const Json result = message.At("result");
	Text cmd = message.At("cmd").ToText(), action = result && result.IsObject() ? result.At("action").ToText() : "";
	return (cmd == "table_call2" ? "game" : cmd) + (action.empty() ? "" : "_" + action);
}

WeekPlayer::WeekPlayer(const Style &style, unsigned seed, const set<Text> &windows, int days)
	: days(size_t(days)), style(style), windows(windows), rng(seed), server(New<Sandbox>())
{
	Random::Seed(seed);
	server->account.ResetToFirstVisit();
	server->Open<TableServer>(1, seed);
	server->Open<SlotsServer>(seed);
	table.emplace(*server);
	table->hear = [this](const Json &said) { Hear(said); };
	meet = [this](const Text &what) { Meet(what); };
	// Book compares with these two, so what the account starts with does not count as income.
	coins = Coins();
	diamonds = server->account.Count(Account::DIAMONDS);
}

// The listeners outlive the player, and `meet` holds his address.
WeekPlayer::~WeekPlayer() { meet = nullptr; }

void WeekPlayer::Play()
{
	constexpr double SITTING_MINUTES = 12;
	for(day = 0; day < int(days.size()); ++day) {
		double began = Time::RealTime();
		// `played` counts only the time at the game, so a wait does not include the night.
		lastNewAt = dayBegan = played;
		Today().minCoins = Coins();
		Ask("bind_user", "");
		Buy();

		// The day is split into sittings of about twelve minutes, at least one: 30 minutes give
		// 2.5 + 0.5 = 3 rounds of 600 seconds, 5 minutes give one round of 300.
		int rounds = max(int(style.minutes / SITTING_MINUTES + 0.5), 1);
		double here = style.minutes * 60 / rounds;
		isFedUp = false;
		for(int round = 0; round < rounds && !isFedUp; ++round) {
			VisitHall("lobby");
			if(!round)
				Today().shotsAtFirst = double(Coins()) / double(Worth::ShotCost(server->account));
			Fish(here * (1 - style.atMachines));
			if(isFedUp)
				break;
			VisitHall("machines");
			Spin(here * style.atMachines);
			VisitHall("machines");
		}
		if(!isFedUp)
			VisitHall("lobby");

		Today().coins = Coins();
		Today().diamonds = server->account.Count(Account::DIAMONDS);
		Today().cannon = ConfigTables::WeaponCost(server->account.Read(Notes::BEST_CANNON));
		Today().weekday = ServerDay::Weekday(server->Now());
		Today().dashPoints = Number(server->account.notes.At("dash"), "score");
		Today().missionPoints = Number(server->account.notes.At("missions"), "points");
		for(int colour = 0; colour < 4; ++colour)
			Today().crystals[size_t(colour)] = server->account.Count(Account::Item(ItemId::CRYSTAL_PURPLE + colour));
		// Ask has added up coins here. Divided by the cost of today's cannon, which must be set by
		// now, they become shots.
		for(auto &[name, worth] : Today().shotsBy)
			worth /= Today().cannon;
		EndWait("the end");

		// The player begins the next day with a cannon that he can afford for a while.
		constexpr int64_t SHOTS = 2000;
		server->account.Write(Notes::LAST_CANNON, Strongest(SHOTS));
		// The next day begins at the same time of day, so the time already played is taken off:
		// after an hour, a day of 86,400 seconds leaves 82,800.
		Sandbox::startTime += double(ServerDay::DAY) - (Time::RealTime() - began);
	}
}

void WeekPlayer::EndWait(const Text &by)
{
	constexpr double HOUR_SECONDS = 3600, LONG_SECONDS = 600;
	// The reference is chosen before `lastNewAt` changes, so a wait belongs to the hour in which
	// it began. One from minute 55 to minute 70 counts for the first hour and, being longer than
	// ten minutes, is listed as "15 minutes".
	double &longest = lastNewAt - dayBegan < HOUR_SECONDS ? Today().longestWait : Today().longestWaitLater;
	const double since = played - exchange(lastNewAt, played);
	longest = max(longest, since);
	if(since > LONG_SECONDS)
		Today().longWaits.push_back(to_string(int(since / 60)) + " minutes, then " + by);
}

void WeekPlayer::Meet(const Text &what)
{
	// `met` is kept for all days, so a thing is new only once and a repeat does not end a wait.
	if(!met.insert(what).second)
		return;
	Today().newThings.push_back(what);
	EndWait(what);
}

// Whatever has changed since the last booking goes to `by`, losses as negative amounts. A step is
// therefore booked both before and after it, or its name would also get the changes that came
// earlier.
void WeekPlayer::Book(const Text &by)
{
	if(int64_t more = Coins() - coins)
		Today().coinsBy[by] += more;
	if(int64_t more = server->account.Count(Account::DIAMONDS) - diamonds)
		Today().diamondsBy[by] += more;
	coins = Coins();
	diamonds = server->account.Count(Account::DIAMONDS);
	Today().minCoins = min(Today().minCoins, coins);
}

void WeekPlayer::Hear(const Json &said)
{
	const Json result = said.At("result");
	const Text key = KeyOf(said);
	// An answer with a code or reason other than 0 is dropped whole: it counts as nothing new and
	// changes no list or flag.
	if(result.IsObject() && (Number(result, "code") || Number(result, "reason")))
		return;

	Meet(key);
	Today().windows += windows.contains(key);
	// The running number makes each text different, so that Meet does not pass over a second prize
	// with the same key.
	if(TASKS.contains(key))
		Meet("task " + to_string(++tasks) + ", " + key);
	// Meets each entry of a list, by the named member or, without one, by the entry itself.
	auto all = [&](const Json &list, const Text &kind, const char *member) {
		for(const Json &one : list.Items())
			Meet(kind + (member ? one.At(member) : one).ToText());
	};

	if(key == "activity_fish_update" || key == "activity_fish_get_theme_info")
		all(result.At("info"), "event ", "Id");
	else if(key == "new_activity_update")
		all(result.At("openNewAct"), "button ", nullptr);
	else if(key == "menu_list")
		all(result.At("menus"), "menu ", nullptr);
	else if(key == "game_activeGunCrg")
		all(result.At("crgIds"), "cannon ", nullptr);
	else if(key == "game_update_wing_info")
		for(const auto &[wing, left] : result.At("udata").At("wingsInfo").Members())
			Meet("wing " + wing);
	else if(key == "game_get_achievement_detail")
		Meet("goal " + result.At("ret").At("active_achievement_id").ToText());
	else if(key == "gup")
		Meet("a cannon of " + to_string(ConfigTables::WeaponCost(Number(result, "gLv"))));
	// The red dot of a finished task comes at once, while its prize may be taken later.
	else if(key == "module_tip_update") {
		for(const Json &module : result.At("modules").Items())
			if(Text name = module.At("name").ToText(); Number(module, "count") && DOTS.contains(name))
				Meet("done " + to_string(++tasks) + ", " + name);
	}
	else if(key == "game_slot_chip_lottery_get_info")
		stake = result.At("info").At("bet_scope").At(0).ToText();
	else if(key == "user_level_up")
		Meet("level " + result.At("user_level").ToText());
	else if(key == "hall_get_slot_game_list") {
		// The list is built anew each time. Machines with a `slot_state` other than 0 are left
		// out, so Spin cannot choose them.
		machines.clear();
		for(const Json &machine : result.At("info").Items()) {
			if(!Number(machine, "slot_state")) {
				machines.push_back(Number(machine, "slot_id"));
				Meet("machine " + machine.At("slot_name").ToText());
			}
		}
	}
	else if(key == "catch_boss" && Number(result, "seatId") == server->Feature<TableServer>().seats.OwnSeat())
		for(int round = 0; round <= Number(result, "rounds"); ++round)
			shows.push_back(Number(result, "fId"));
	else if(key == "game_big_nian_dead" || key == "game_big_nian_end")
		isHuntOver = true;
	else if(key == "newUserTaskInfo" && Number(result.At("new_user_task_info"), "isFinish"))
		isTaskDone = true;
}

void WeekPlayer::Ask(const Text &cmd, const Text &action, Json params)
{
	if(!action.empty())
		params.Set("action", action);
	if(!params.Has("gameId"))
		params.Set("gameId", 28);
	// Coins that came while time passed would otherwise be counted for this request.
	Book("by itself");
	const Text name = cmd + (action.empty() ? "" : " " + action);
	map<Text, int64_t> before = server->account.ItemCounts();
	server->OnRequest({{"cmd", cmd}, {"params", params}});
	// Only gains are valued here. What a request costs in coins or diamonds shows in Book.
	for(const auto &[thing, count] : server->account.ItemCounts())
		if(count > before[thing])
			Today().shotsBy[name] += WorthOf(server->account, thing, count - before[thing]);
	Book(name);
}

// The clock moves in quarters of a second and may go past the end by less than one step; `played`
// takes the seconds that were asked for.
void WeekPlayer::Advance(double seconds)
{
	constexpr double STEP_SECONDS = 0.25;
	for(double end = Time::RealTime() + seconds; Time::RealTime() < end; server->Update())
		Time::Advance(float(STEP_SECONDS));
	played += seconds;
}

void WeekPlayer::SendLine(const Text &line)
{
	// A range in brackets sends the line once for each number: "a b[1-3] c" becomes "a b1 c", "a
	// b2 c" and "a b3 c". Each of these passes through here again, so a second range is expanded
	// as well.
	if(size_t open = line.find('['), close = line.find(']'); open != Text::npos) {
		for(int number = stoi(line.substr(open + 1)); number <= stoi(line.substr(line.find('-', open) + 1)); ++number)
			SendLine(line.substr(0, open) + to_string(number) + line.substr(close + 1));
		return;
	}
	vector<Text> words = Words(line);
	Json params = Json::Object();
	const map<Text, Json> known{{"true", true}, {"stake", stake}, {"today", to_string(ServerDay::DayNumber(server->Now()))}};
	// After the command and the action, words go in pairs of name and value. Values stay text
	// unless `known` replaces them, as "stake" by the bet that Hear noted last. A name without a
	// value at the end is left out.
	for(size_t i = 2; i + 1 < words.size(); i += 2) {
		auto value = known.find(words[i + 1]);
		params.Set(words[i], value == known.end() ? Json(words[i + 1]) : value->second);
	}
	Ask(words.at(0), words.size() > 1 ? words[1] : "", params);
}

void WeekPlayer::DoDeed(const Text &line)
{
	size_t mark = line.find_first_of("?!");
	if(mark == Text::npos)
		return SendLine(line);
	// An event before "?", a message before "!".
	const Text what = line.substr(0, mark);
	// "x?line" sends the line while the event x is open, "x!line" only until x has been met.
	// SendLine gets the rest, so a line can have one condition.
	if(line[mark] == '?' ? Timetable::IsOpen(server->account, server->Now(), what) : !met.contains(what))
		SendLine(line.substr(mark + 1));
}

void WeekPlayer::VisitHall(const char *name)
{
	constexpr double LOOK_SECONDS = 15;
	BuyCrystals();
	for(const Text &line : Deeds(name))
		DoDeed(line);
	Advance(LOOK_SECONDS);
	for(const auto &[thing, count] : server->account.ItemCounts())
		if(count > 0)
			Meet(thing);
}

// Buys the smallest packet of coupons.
void WeekPlayer::TopUp()
{
	Ask("store_fish", "order_transaction", {{"prodId", "QX28T000601"}});
	Cashier &cashier = server->Feature<Cashier>();
	// The payment is confirmed for the order placed here, whatever the request before has done.
	cashier.ConfirmPayment(cashier.PlaceOrder("QX28T000601"));
	budget -= PACKET_DOLLARS;
	Advance(3);
}

// Buys a middle-sized packet of coins, for several packets of coupons.
bool WeekPlayer::TryBuyCoins()
{
	constexpr int PACKETS = 5;
	// Five packets cost 30 dollars. With less in the budget nothing is spent, as fewer packets are
	// not tried.
	if(budget < PACKETS * PACKET_DOLLARS)
		return false;
	for(int i = 0; i < PACKETS; ++i)
		TopUp();
	Ask("store_fish", "buy", {{"prodId", "QX28TEXC0030001"}});
	return true;
}

// Half of the budget is spent on arrival, first on products that the player has not had yet. The rest is kept until coins run low.
void WeekPlayer::Buy()
{
	if(!style.dollars)
		return;
	Ask("game", "prod_list");
	budget += style.dollars;
	// The half to keep is fixed before the loop. From a budget of 40, packets are bought down to
	// 34, 28 and 22; a fourth would leave less than 20.
	for(int64_t later = budget / 2; budget - PACKET_DOLLARS >= later;)
		TopUp();

	// Products are bought again only out of plenty, since the player saves for the month card.
	constexpr int64_t PLENTY = 400;
	auto coupons = [this] { return server->account.Count(Account::COUPONS); };
	for(bool isNew : {true, false}) {
		// Whether there is plenty is judged once, before the second pass. Without it that pass has
		// an empty list.
		for(const Text &want : isNew || coupons() > PLENTY ? Deeds("shop") : vector<Text>()) {
			// Each line of the shop begins with its price in coupons; the deed follows after the
			// first space.
			int64_t price = stoi(want), before = coupons();
			if(had.contains(want) == isNew)
				continue;
			// The player saves for this product instead of buying a cheaper one.
			if(before < price)
				break;
			DoDeed(want.substr(want.find(' ') + 1));
			// Fewer coupons than before show that the purchase went through. One that failed stays
			// new and is tried again on another day.
			if(coupons() < before)
				had.insert(want);
		}
	}

	if(Timetable::IsOpen(server->account, server->Now(), "store_deal"))
		Ask("game", "store_deal_lottery");
}

// Free relief for empty purses comes after a while. Players who spend money may first buy the packs that are offered then.
void WeekPlayer::AskForRelief()
{
	++Today().timesBroke;
	Ask("fish_benefits", "login");
	Ask("table_call2", "discount_gift_bkrpt");
	Ask("table_call2", "peal_present_discount_gift_info");
	if(style.dollars && rng() % 2) {
		TopUp();
		Ask("store_fish", "buy", {{"prodId", Pearls::CurrentDay(*server) ? "QX28PG006010001" : "QX28BKRPTEX01"}});
		Ask("table_call2", "discount_gift_lottery");
		Ask("game", "peal_present_free_discount_rewards");
	}
	Advance(6);
	Ask("fish_benefits", "get");
}

// As the forge proposes: all that are missing, if enough diamonds are left for the cannon.
void WeekPlayer::BuyCrystals()
{
	const int cannon = server->account.Read(Notes::BEST_CANNON);
	// Without a price in diamonds there is no upgrade to save for.
	int64_t price = ConfigTables::ReadCell("ct_weapon_upgrade", "diamond", cannon);
	if(!price)
		return;
	map<int, int64_t> missing;
	for(auto [crystal, column] : {pair(ItemId::CRYSTAL_PURPLE, "purplecrystal"), {ItemId::CRYSTAL_BLUE, "bluecrystal"},
			{ItemId::CRYSTAL_YELLOW, "yellowcrystal"}, {ItemId::CRYSTAL_RED, "redcrystal"}})
		if(int64_t lacks = ConfigTables::ReadCell("ct_weapon_upgrade", column, cannon) - server->account.Count(Account::Item(crystal));
			lacks > 0) {
			missing[crystal] = lacks;
			price += lacks * ConfigTables::DiamondPrice(crystal);
		}
	// It is all or nothing: for a cannon at 100 diamonds and three missing crystals at 10 each,
	// the player must have 130. With less he buys no crystals at all.
	if(server->account.Count(Account::DIAMONDS) >= price)
		for(auto [crystal, count] : missing)
			Ask("item", "fish_buy", {{"itemId", ItemId::SERVER + crystal}, {"count", count}});
}

// Steps down from the best cannon until the coins last for `shots` shots: 10,000 coins and 200
// shots allow a cost of up to 50. The first cannon is returned even if the coins do not suffice
// for it.
int WeekPlayer::Strongest(int64_t shots)
{
	int cannon = server->account.Read(Notes::BEST_CANNON);
	while(cannon > GameRules::FIRST_CANNON && ConfigTables::WeaponCost(cannon) * shots > Coins())
		--cannon;
	return cannon;
}

// For how many shots the coins must suffice depends on the player's mood.
void WeekPlayer::ChooseCannon()
{
	constexpr int64_t MOODS[] = {600, 200, 80, 40};
	Ask("table_call2", "gchg", {{"gLv", Strongest(MOODS[rng() % size(MOODS)])}});
}

void WeekPlayer::Fish(double seconds)
{
	constexpr double TURN_SECONDS = 20;
	// Drawn once for the visit: how many shots the cannon must last for when the coins have run
	// low.
	const int64_t lastShots = rng() % 2 ? 30 : 8;

	table->interval = 0.35;
	// One draw in three gives 0, and then he leaves the beast alone on this visit.
	table->hunts = rng() % 3;
	table->Sit();
	Advance(1);
	Ask("table_chat", "", {{"msg", "1"}, {"isFace", 1}});
	Ask("table_call", "smile", {{"smileId", 11301}, {"toSeatId", 2}});
	ChooseCannon();

	// The last turn is cut to what is left: 50 seconds make turns of 20, 20 and 10.
	for(double left = seconds; left > 0; left -= TURN_SECONDS) {
		UseSkills();
		const bool isOver = !FireFor(min(left, TURN_SECONDS));
		// Relief is only for those who cannot pay for a shot of the first cannon. Others go on
		// with bought coins or a weaker cannon.
		if(isOver && Coins() < ConfigTables::WeaponCost(GameRules::FIRST_CANNON)) {
			// Some players stop for the day when their coins are gone.
			isFedUp = rng() % 3 == 0;
			if(isFedUp)
				break;
			AskForRelief();
		}

		// Another table may be luckier.
		if(rng() % 50 == 0) {
			table->Leave();
			Advance(5);
			table->Sit();
		}
		if(isOver && TryBuyCoins())
			ChooseCannon();
		else if(isOver)
			Ask("table_call2", "gchg", {{"gLv", Strongest(lastShots)}});
		CollectAtTable();
	}

	table->Leave();
	Advance(1);
	BookTable();
}

void WeekPlayer::UseSkills()
{
	// These requests go out without a look at what the player owns.
	for(const char *skill : {"5101", "5102", "5103", "5104"}) {
		Ask("table_call", "skill", {{"subAction", "use"}, {"skillId", skill}, {"useDmd", 0}});
		Ask("table_call", "skill", {{"subAction", "fish"}, {"skillId", skill}, {"fId", 1}});
	}
	Ask("table_call2", "chgGunCrg", {{"crgId", 1}});
	Ask("table_call2", "sbomb_locs", {{"locs", Json::Array()}});
}

bool WeekPlayer::FireFor(double seconds)
{
	constexpr int64_t FEW_SHOTS = 30;
	const double began = Time::RealTime();
	// Closes the books on what came before, so that "fishing" gets only what this turn has cost
	// and won.
	Book("by itself");
	const bool hasCoins = table->Play(seconds);
	Book("fishing");
	// The time is measured, since Play stops early when the coins run out.
	played += Time::RealTime() - began;
	if(Coins() < FEW_SHOTS * Worth::ShotCost(server->account))
		Today().drySeconds += Time::RealTime() - began;
	return hasCoins;
}

void WeekPlayer::CollectAtTable()
{
	// The list is emptied first, because answers to these requests may add to `shows` through Hear
	// while the loop runs. Hear enters a boss once for each round from 0 on, so a boss with 2
	// rounds is asked about three times.
	for(int fish : exchange(shows, {}))
		for(const char *show : {"boss_round_show", "fire_phoenix_dead"})
			Ask("table_call", show, {{"fishId", fish}, {"fIds", Json::Array()}});
	if(exchange(isHuntOver, false))
		Ask("game", "server_big_nian_get_reward");
	if(exchange(isTaskDone, false))
		Ask("table_call2", "new_user_task_reward");
	Ask("table_call2", "lottery_task");
	Ask("game", "update_lottery_types");
	Ask("game", "notify_peal_task_info");

	// The player tries a new cannon at once.
	const int cannonBefore = server->account.Read(Notes::BEST_CANNON);
	Ask("table_call2", "gup");
	// Only a higher best cannon shows that the request has worked; otherwise the present cannon
	// stays.
	if(server->account.Read(Notes::BEST_CANNON) > cannonBefore)
		ChooseCannon();
}

void WeekPlayer::BookTable()
{
	const TableSeats &seats = server->Feature<TableServer>().seats;
	const TableSeats::Stats &book = seats.StatsOf(seats.OwnSeat());
	// The table keeps running totals, so only the difference to the last booking is added. Stakes
	// count as negative, which lets the entries of a day add up to its net result.
	Today().tableBy["staked"] -= book.paid - tableBefore.paid;
	for(const auto &[by, coins] : book.winsBySource)
		Today().tableBy[by] += coins - tableBefore.winsBySource[by];
	tableBefore = book;
}

void WeekPlayer::Spin(double seconds)
{
	constexpr double SPIN_SECONDS = 3.5;
	constexpr int64_t MIN_BET = 5000, MOODS[] = {200, 150, 60, 20};
	// Hear fills the list from the halls' answers. Without a machine the player's time here is not
	// used up.
	if(machines.empty())
		return;

	int machine = machines[rng() % machines.size()];
	Ask("game", "quick_start", {{"gameId", machine}});
	Advance(2);
	SlotsServer &hall = server->Feature<SlotsServer>();
	auto affordable = [&](int64_t spins) {
		// With 1,200,000 coins and 60 spins the limit is 20,000, kept between MIN_BET and the
		// highest bet of the player's level. MIN_BET must not exceed the latter, as `clamp`
		// requires.
		return Bets::HighestUpTo(clamp(Coins() / spins, MIN_BET, Levels::HighestBet(server->account)));
	};
	int64_t bet = affordable(MOODS[rng() % size(MOODS)]);

	for(double end = played + seconds; played < end; Advance(SPIN_SECONDS)) {
		// An open choice is made before the next spin. It goes straight to the hall and not
		// through Ask, so its win is booked by hand.
		if(hall.Machine().HasOpenChoice()) {
			hall.Choose(Json::Object());
			Book("table_call spin");
			continue;
		}
		// Free spins go on even when the coins are below the bet. Otherwise the bet is lowered to
		// a tenth of the coins, and the player stops if he cannot pay that either.
		if(!hall.Machine().FreeSpins() && Coins() < bet) {
			bet = affordable(10);
			if(bet > Coins())
				break;
		}
		Ask("table_call", "spin", {{"gameId", machine}, {"bet", bet}});
	}
	Ask("table_call", "leave", {{"gameId", machine}});
}
}
