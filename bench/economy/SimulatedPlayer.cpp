/*
 * Lives through a player's days in a sandbox and records what the player gains, meets and owns.
 * Play runs PlayDay for each day, whose rounds lead through halls, a table and machines. Requests
 * leave through Ask, which has gains book them; messages come back to OnMessage, which feeds
 * discoveries and, by way of READERS, the state that SendLine, CollectAtTable and Spin use later.
 * Catches and spins arrive through program-wide hooks and find their player through current, so
 * players must not overlap in time.
 */
#include "SimulatedPlayer.h"

#include "SandboxMessages.h"
#include "client/core/CannonLevel.h"
#include "client/core/SkillId.h"
#include "engine/core/Random.h"
#include "engine/scene/Time.h"
#include "engine/system/Paths.h"
#include "sandbox/answers/pearls/Pearls.h"
#include "sandbox/answers/tasks/DailyDash.h"
#include "sandbox/answers/tasks/Missions.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Bets.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/SpinReport.h"
#include "sandbox/slots/SlotsServer.h"

using namespace std;

namespace Rivu {
namespace {
	// 0 when the member is missing.
	int NumberIn(const Json &json, const char *name)
	{
		int number = 0;
		ReadMember(json, name, number);
		return number;
	}

	vector<Text> SplitWords(const Text &line)
	{
		istringstream in(line);
		return {istream_iterator<Text>(in), {}};
	}

	// All requests of bench/economy/halls.txt, by hall.
	map<Text, vector<Text>> ReadHalls()
	{
		map<Text, vector<Text>> halls;
		ifstream in(Paths::Root() + "bench/economy/halls.txt");
		Text hall;
		for(Text line; getline(in, line);) {
			// The line "[shop]" has its bracket at 5, so 4 characters are taken and the requests
			// below it belong to "shop".
			if(line.starts_with('['))
				hall = line.substr(1, line.find(']') - 1);
			else if(!line.empty() && line[0] != '#')
				halls[hall].push_back(line);
		}
		return halls;
	}

	const vector<Text> &RequestsOf(const Text &hall)
	{
		// The file is read once, at the first call. A hall that it doesn't name makes at() throw.
		static const map<Text, vector<Text>> HALLS = ReadHalls();
		return HALLS.at(hall);
	}

	// A server with a player who comes for the first time.
	Obj<Sandbox> NewServerOf(unsigned seed)
	{
		// Seeding comes before the sandbox is built, so that random draws during its creation
		// repeat with the seed as well.
		Random::Seed(seed);
		Obj<Sandbox> server = New<Sandbox>();
		server->account.ResetToFirstVisit();
		return server;
	}
}

ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	if(caught.isOwn)
		SimulatedPlayer::NoteNewIn(server, "fish " + to_string(caught.kind));
}

ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	if(spin.openedFeatures)
		SimulatedPlayer::NoteNewIn(server, "game of machine " + to_string(spin.gameId));
}

const map<Text, SimulatedPlayer::MessageReader> SimulatedPlayer::READERS{
	{"game_slot_chip_lottery_get_info", &SimulatedPlayer::ReadStake},
	{"hall_get_slot_game_list", &SimulatedPlayer::ReadMachines},
	{"catch_boss", &SimulatedPlayer::ReadBeatenBoss},
	{"game_big_nian_dead", &SimulatedPlayer::ReadEndOfHunt},
	{"game_big_nian_end", &SimulatedPlayer::ReadEndOfHunt},
	{"newUserTaskInfo", &SimulatedPlayer::ReadNewcomerTask},
};

// The header declares server ahead of gains and shopper, and this order must stay, since both are
// built from *server.
SimulatedPlayer::SimulatedPlayer(const Style &style, unsigned seed, int days)
	: days(size_t(days)), style(style), rng(seed), server(NewServerOf(seed)), gains(*server), shopper(*this, *server, style.dollarsPerDay)
{
	server->StartAnew<TableServer>(1, seed);
	server->StartAnew<SlotsServer>(seed);
	table.emplace(*server);
	// The callback keeps this, so the player must stay at the same address for as long as the
	// table exists.
	table->onMessage = [this](const Json &message) { OnMessage(message); };
	current = this;
}

SimulatedPlayer::~SimulatedPlayer() { current = nullptr; }

void SimulatedPlayer::Play()
{
	for(day = 0; day < ssize(days); ++day) {
		const double start = Time::RealTime();
		PlayDay();

		// The player begins the next day with a cannon for which the coins last a while.
		constexpr int64_t SHOTS = 2000;
		server->account.Write(Saved::LAST_CANNON, StrongestCannonFor(SHOTS));
		// Only the part of the day that PlayDay has not used is skipped, so each day begins at the
		// same time of day.
		Sandbox::SkipTime(double(ServerDay::DAY_SECONDS) - (Time::RealTime() - start));
	}
}

void SimulatedPlayer::NoteNewIn(const Sandbox &server, const Text &what)
{
	// The hooks fire for any sandbox in the program; comparing addresses leaves out those in which
	// this player doesn't play.
	if(current && &*current->server == &server)
		current->discoveries.Note(what);
}

void SimulatedPlayer::PlayDay()
{
	discoveries.BeginDay();
	gains.BeginDay();
	Ask("bind_user", "");
	shopper.BeginDay(RequestsOf("shop"));
	PlayRounds();
	RecordEvening();
	// Each cast assigns one base of Day only, so the fields that RecordEvening and the rounds have
	// filled are kept.
	static_cast<Discoveries::Day &>(Today()) = discoveries.EndDay();
	static_cast<CashFlow::Day &>(Today()) = gains.EndDay();
}

// A round leads from the lobby to a table, then to the machines.
void SimulatedPlayer::PlayRounds()
{
	constexpr double ROUND_MINUTES = 12;
	// 30 minutes make 3 rounds of 600 seconds. 5 minutes would round to 0, so max gives one round
	// of 300 seconds.
	const int rounds = max(int(style.minutesPerDay / ROUND_MINUTES + 0.5), 1);
	const double roundSeconds = style.minutesPerDay * 60 / rounds;
	hasStopped = false;

	for(int round = 0; round < rounds; ++round) {
		VisitHall("lobby");
		if(!round)
			Today().shotsAtFirst = double(Coins()) / double(Economy::ShotCost(server->account));
		Fish(roundSeconds * (1 - style.shareAtMachines));
		// A player who has stopped visits neither the machines nor the lobby again that day.
		if(hasStopped)
			return;
		VisitHall("machines");
		Spin(roundSeconds * style.shareAtMachines);
		VisitHall("machines");
	}

	VisitHall("lobby");
}

void SimulatedPlayer::RecordEvening()
{
	const Account &account = server->account;
	Today().coins = Coins();
	Today().diamonds = account.Count(CurrencyId::DIAMONDS);
	Today().shotCost = ConfigTables::WeaponCost(account.Read(Saved::BEST_CANNON));
	Today().weekday = ServerDay::Weekday(server->Now());
	Today().dashPoints = account.Read(Saved::DAILY_DASH).rewards.score;
	Today().missionPoints = account.Read(Saved::MISSIONS).points;
	// This counts on the ids of the four crystals following one another, starting with purple.
	for(int colour = 0; colour < 4; ++colour)
		Today().crystals[colour] = account.Count(ItemId::CRYSTAL_PURPLE + colour);
}

void SimulatedPlayer::OnMessage(const Json &message)
{
	const Json result = message.At("result");
	const Text key = SandboxMessages::KeyOf(message);
	// A code or reason other than 0 marks a refusal, which must neither count as a discovery nor
	// change any state.
	const bool isRefusal = result.IsObject() && (NumberIn(result, "code") || NumberIn(result, "reason"));
	if(isRefusal)
		return;

	discoveries.NoteMessage(key, result);
	Today().windows += SandboxMessages::Get().OpensWindow(key);
	if(auto reader = READERS.find(key); reader != READERS.end())
		(this->*reader->second)(result);
}

void SimulatedPlayer::ReadStake(const Json &result) { stake = result.At("info").At("bet_scope").At(0).ToText(); }

void SimulatedPlayer::ReadMachines(const Json &result)
{
	// The new list replaces the old one, so machines that have closed since are no longer chosen
	// by Spin.
	machines.clear();
	for(const Json &machine : result.At("info").Items()) {
		// A missing slot_state reads as 0 and so counts as open.
		if(!NumberIn(machine, "slot_state")) {
			machines.push_back(NumberIn(machine, "slot_id"));
			discoveries.Note("machine " + machine.At("slot_name").ToText());
		}
	}
}

void SimulatedPlayer::ReadBeatenBoss(const Json &result)
{
	// Bosses that neighbours beat bring this player no show.
	if(NumberIn(result, "seatId") != server->Feature<TableServer>().seats.OwnSeatId())
		return;
	// The bound is included: 0 rounds give one show, 2 rounds give three.
	for(int round = 0; round <= NumberIn(result, "rounds"); ++round)
		bossShows.push_back(NumberIn(result, "fId"));
}

void SimulatedPlayer::ReadEndOfHunt(const Json &) { isHuntOver = true; }

void SimulatedPlayer::ReadNewcomerTask(const Json &result)
{
	if(NumberIn(result.At("new_user_task_info"), "isFinish"))
		isTaskDone = true;
}

void SimulatedPlayer::Ask(const Text &cmd, const Text &action, Json params)
{
	if(!action.empty())
		params.Set("action", action);
	// Requests for a machine bring their own gameId, which must not be overwritten.
	if(!params.Has("gameId"))
		params.Set("gameId", FISH_GAME);

	gains.RecordRequest(cmd + (action.empty() ? "" : " " + action), {{"cmd", cmd}, {"params", params}});
}

void SimulatedPlayer::Advance(double seconds)
{
	constexpr double STEP_SECONDS = 0.25;
	// Time moves in quarter seconds with an update after each, so the server never has to catch up
	// on a long wait in one jump.
	for(double end = Time::RealTime() + seconds; Time::RealTime() < end; server->Update())
		Time::Advance(float(STEP_SECONDS));
	discoveries.Pass(seconds);
}

void SimulatedPlayer::SendLine(const Text &line)
{
	const size_t open = line.find('[');
	const size_t close = line.find(']');
	// "[1-3]" is replaced by 1, 2 and 3 in turn. Each call resolves the first range, so a line
	// with two ranges sends every combination; a falling range sends nothing.
	if(open != Text::npos) {
		const int first = stoi(line.substr(open + 1));
		const int last = stoi(line.substr(line.find('-', open) + 1));
		for(int number = first; number <= last; ++number)
			SendLine(line.substr(0, open) + to_string(number) + line.substr(close + 1));
		return;
	}

	vector<Text> words = SplitWords(line);
	Json params = Json::Object();
	// These words stand for values known only at run time; stake is the latest that ReadStake has
	// seen. Other words are passed on as they are.
	const map<Text, Json> known{{"true", true}, {"stake", stake}, {"today", to_string(ServerDay::DayNumber(server->Now()))}};
	// Names and values alternate from the third word on; a last name without a value is dropped.
	for(size_t i = 2; i + 1 < words.size(); i += 2) {
		auto value = known.find(words[i + 1]);
		params.Set(words[i], value == known.end() ? Json(words[i + 1]) : value->second);
	}
	Ask(words.at(0), words.size() > 1 ? words[1] : "", params);
}

void SimulatedPlayer::SendIfDue(const Text &line)
{
	const size_t mark = line.find_first_of("?!");
	if(mark == Text::npos)
		return SendLine(line);
	// An event before "?", a message before "!".
	const Text what = line.substr(0, mark);
	const bool isDue = line[mark] == '?' ? Timetable::IsOpen(server->account, server->Now(), what) : !HasMet(what);
	if(isDue)
		SendLine(line.substr(mark + 1));
}

void SimulatedPlayer::VisitHall(const char *name)
{
	constexpr double LOOK_SECONDS = 15;
	shopper.BuyCrystals();
	for(const Text &line : RequestsOf(name))
		SendIfDue(line);
	// The wait comes before the look at the items, so that things which arrive during it are noted
	// too.
	Advance(LOOK_SECONDS);
	for(const auto &[itemId, count] : server->account.ItemCounts()) {
		if(count > 0)
			discoveries.Note(Account::NameOf(itemId));
	}
}

// Free relief for empty wallets comes after a while. Players who spend money may first buy the packs that are offered then.
void SimulatedPlayer::ClaimBenefit()
{
	++Today().timesBroke;
	Ask("fish_benefits", "login");
	Ask("table_call2", "discount_gift_bkrpt");
	Ask("table_call2", "peal_present_discount_gift_info");

	if(shopper.HasMoney() && rng() % 2) {
		shopper.TopUp();
		Ask("store_fish", "buy", {{"prodId", Pearls::AreDropped(*server) ? "QX28PG006010001" : "QX28BKRPTEX01"}});
		Ask("table_call2", "discount_gift_lottery");
		Ask("game", "peal_present_free_discount_rewards");
	}

	Advance(6);
	Ask("fish_benefits", "get");
}

// Goes down from the best cannon until the coins cover the shots. With 50,000 coins and 200 shots,
// it stops at the first that costs 250 or less. The weakest cannon is returned even when the coins
// don't cover it.
int SimulatedPlayer::StrongestCannonFor(int64_t shots) const
{
	int cannon = server->account.Read(Saved::BEST_CANNON);
	while(cannon > CannonLevel::FIRST && ConfigTables::WeaponCost(cannon) * shots > Coins())
		--cannon;
	return cannon;
}

// For how many shots the coins must suffice depends on the player's mood.
void SimulatedPlayer::ChooseCannon()
{
	constexpr int64_t SHOTS_BY_MOOD[] = {600, 200, 80, 40};
	// Planning for 600 shots leads to a weak cannon, planning for 40 to a strong one that empties
	// the purse sooner.
	Ask("table_call2", "gchg", {{"gLv", StrongestCannonFor(SHOTS_BY_MOOD[rng() % size(SHOTS_BY_MOOD)])}});
}

void SimulatedPlayer::Fish(double seconds)
{
	constexpr double TURN_SECONDS = 20;
	// Drawn once per visit: how many shots the player wants from the last coins when stepping down
	// to a weaker cannon.
	const int64_t lastShots = rng() % 2 ? 30 : 8;

	table->habits.secondsPerShot = 0.35;
	table->habits.hunting = rng() % 3 ? TablePlayer::Hunting::WHILE_THERE : TablePlayer::Hunting::NEVER;
	table->Sit();
	Advance(1);
	Ask("table_chat", "", {{"msg", "1"}, {"isFace", 1}});
	Ask("table_call", "smile", {{"smileId", 11301}, {"toSeatId", 2}});
	ChooseCannon();

	// 50 seconds are played as turns of 20, 20 and 10.
	for(double left = seconds; left > 0; left -= TURN_SECONDS) {
		UseSkills();
		const bool isOver = !FireFor(min(left, TURN_SECONDS));
		// Being over may only mean that the current cannon is too dear. The player is broke when
		// even the first cannon can't be paid.
		if(isOver && Coins() < ConfigTables::WeaponCost(CannonLevel::FIRST)) {
			// Some players stop for the day when their coins are gone.
			hasStopped = rng() % 3 == 0;
			if(hasStopped)
				break;
			ClaimBenefit();
		}

		// Another table may be luckier.
		if(rng() % 50 == 0) {
			table->Leave();
			Advance(5);
			table->Sit();
		}
		// isOver still holds after ClaimBenefit, so the cannon is chosen anew for the coins that
		// have just come in.
		if(isOver && shopper.TryBuyCoins())
			ChooseCannon();
		else if(isOver)
			Ask("table_call2", "gchg", {{"gLv", StrongestCannonFor(lastShots)}});
		CollectAtTable();
	}

	table->Leave();
	Advance(1);
	gains.RecordTable();
}

void SimulatedPlayer::UseSkills()
{
	for(int skill : {SkillId::LOCK, SkillId::FREEZE, SkillId::SUMMON, SkillId::FURY}) {
		Ask("table_call", "skill", {{"subAction", "use"}, {"skillId", skill}, {"useDmd", 0}});
		Ask("table_call", "skill", {{"subAction", "fish"}, {"skillId", skill}, {"fId", 1}});
	}
	Ask("table_call2", "chgGunCrg", {{"crgId", 1}});
	Ask("table_call2", "sbomb_locs", {{"locs", Json::Array()}});
}

bool SimulatedPlayer::FireFor(double seconds)
{
	constexpr int64_t FEW_SHOTS = 30;
	const double began = Time::RealTime();
	// Changes since the last record are booked first, so that "fishing" gets only what the next
	// call to Play brings.
	gains.Record("by itself");
	const bool hasCoins = table->Play(seconds);
	gains.Record("fishing");
	// The table moves the time itself, without Advance, so the seconds are passed on here. They
	// are measured, as Play may end early.
	discoveries.Pass(Time::RealTime() - began);
	// The purse is checked after the turn, and then the whole turn counts as dry: at 100 coins a
	// shot, when fewer than 3000 are left.
	if(Coins() < FEW_SHOTS * Economy::ShotCost(server->account))
		Today().drySeconds += Time::RealTime() - began;
	return hasCoins;
}

void SimulatedPlayer::CollectAtTable()
{
	// The list is emptied before the requests go out, so a boss beaten meanwhile is kept for the
	// next turn and can't disturb this loop. The two flags below are cleared first for the same
	// reason.
	for(int fish : exchange(bossShows, {})) {
		for(const char *show : {"boss_round_show", "fire_phoenix_dead"})
			Ask("table_call", show, {{"fishId", fish}, {"fIds", Json::Array()}});
	}
	if(exchange(isHuntOver, false))
		Ask("game", "server_big_nian_get_reward");
	if(exchange(isTaskDone, false))
		Ask("table_call2", "new_user_task_reward");
	Ask("table_call2", "lottery_task");
	Ask("game", "update_lottery_types");
	Ask("game", "notify_peal_task_info");

	// The player tries a new cannon at once.
	const int cannonBefore = server->account.Read(Saved::BEST_CANNON);
	Ask("table_call2", "gup");
	if(server->account.Read(Saved::BEST_CANNON) > cannonBefore)
		ChooseCannon();
}

void SimulatedPlayer::Spin(double seconds)
{
	constexpr double SPIN_SECONDS = 3.5;
	constexpr int64_t MIN_BET = 5000;
	constexpr int64_t SPINS_BY_MOOD[] = {200, 150, 60, 20};
	if(machines.empty())
		return;

	int machine = machines[rng() % machines.size()];
	Ask("game", "quick_start", {{"gameId", machine}});
	Advance(2);
	SlotsServer &hall = server->Feature<SlotsServer>();
	auto affordable = [&](int64_t spins) {
		// 3,000,000 coins for 150 spins allow 20,000 each. Poorer players still get MIN_BET as the
		// limit, which clamp requires to be no higher than the highest bet of the level.
		return Bets::HighestUpTo(clamp(Coins() / spins, MIN_BET, Levels::HighestBet(server->account)));
	};
	int64_t bet = affordable(SPINS_BY_MOOD[rng() % size(SPINS_BY_MOOD)]);

	// SecondsPlayed grows through Advance, which also runs after continue, so an answered choice
	// takes 3.5 seconds like a spin.
	for(double end = discoveries.SecondsPlayed() + seconds; discoveries.SecondsPlayed() < end; Advance(SPIN_SECONDS)) {
		if(hall.Machine().HasOpenChoice()) {
			hall.Choose(Json::Object());
			gains.Record("table_call spin");
			continue;
		}
		// Free spins go on without coins. Otherwise the bet is lowered to last for 10 spins, and
		// the player gives up when even that is too high.
		if(!hall.Machine().FreeSpins() && Coins() < bet) {
			bet = affordable(10);
			if(bet > Coins())
				break;
		}
		Ask("table_call", "spin", {{"gameId", machine}, {"bet", bet}});
	}

	// Reached after a break as well, so a machine that was started is always left.
	Ask("table_call", "leave", {{"gameId", machine}});
}
}
