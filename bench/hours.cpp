// What a fish table gives back, by cannon and by source:
//     hours [how many [cannon ..]]         in so many hours
//     hours weak [how many [cannon ..]]    the same with weaker cannons than the player owns, at any fish or only at those with cards
//     hours first [how many [cannon ..]]   the first hour of so many newcomers: how often a catch pays twenty shots or more
//     hours hunts [how many [cannon ..]]   in hunts for the Sea Beast, cards included
//     hours visits [how many [cannon ..]]  in visits of bosses, for players who fire at nothing else
//     hours races [how many [room ..]]     who wins the treasure races in such rooms, when the player fires at the wanted fish and when not
//     hours bought [how many [cannon ..]]  how long the coins last that the shop sells for $6
#include "BonusFish.h"
#include "CannonId.h"
#include "Config.h"
#include "DateTime.h"
#include "FishKind.h"
#include "FishTables.h"
#include "RoomId.h"
#include "TablePlayer.h"
#include "TableRoom.h"
#include "Time.h"
#include "Worth.h"

using namespace std;
using namespace Rivu;

namespace {
constexpr int64_t START_COINS = 1'000'000'000'000;

// A server for a player with enough coins.
Obj<Sandbox> NewServer()
{
	Obj<Sandbox> server = New<Sandbox>();
	server->account.Set(Account::COINS, START_COINS);
	return server;
}

void SetNotes(Account &account, initializer_list<pair<const char *, int>> notes)
{
	for(const auto &[name, value] : notes)
		account.notes.Set(name, value);
}

// The usual level of a player with this cannon.
int LevelWith(int cannon) { return clamp(int(cbrt(double(ConfigTables::WeaponCost(cannon)) * 10)), 1, 90); }

// Whether this kind of fish brings cards for the best cannon.
bool HasCards(int kind) { return ConfigTables::Family(kind) == "golden" || ConfigTables::TypeOfFish(kind) >= BonusFish::TYPE; }

// Somebody who has caught some before: the first golden fish and the first boss pay more than all later ones.
void GiveCannon(Account &account, int cannon)
{
	Worth::SetBestCannon(account, cannon);
	SetNotes(account, {{"gunNow", cannon}, {"golden", 50}, {"bosses", 20}});
}

// What an hour at a table has cost and brought.
struct Hour {
	double staked = 0, paidBack = 0;
	map<Text, double> coinsBySource;
	map<Text, int64_t> itemCounts;

	double Payback() const { return paidBack / staked; }

	void Add(const Hour &other)
	{
		staked += other.staked;
		paidBack += other.paidBack;
		for(const auto &[source, coins] : other.coinsBySource)
			coinsBySource[source] += coins;
		for(const auto &[itemName, count] : other.itemCounts)
			itemCounts[itemName] += count;
	}
};

struct ShotStyle {
	// None for the best cannon.
	optional<int> weakCannon = {};
	// Fires only at fish that bring cards.
	bool isPicky = false;
};

Hour PlayHour(int cannon, int number, ShotStyle style)
{
	Obj<Sandbox> server = NewServer();
	Account &account = server->account;
	for(int item : {ItemId::LOCK, ItemId::FREEZE, ItemId::SUMMON, ItemId::LASER1, ItemId::NBOMB})
		account.Set(Account::Item(item), 0);
	GiveCannon(account, cannon);
	map<Text, int64_t> before = account.ItemCounts();
	Json level = account.notes.At("slotsLevel");
	level.Set("user_level", LevelWith(cannon));
	account.notes.Set("slotsLevel", level);

	server->Open<TableServer>(1, unsigned(cannon * 1000 + number + 1));
	TablePlayer player(*server);
	double coinsOfLevels = 0;
	player.onMessage = [&](const Json &message) {
		if(message.At("cmd").ToText() == "user_level_up")
			coinsOfLevels += double(message.At("result").At("gain").At(0).At("count").As<int64_t>());
	};
	player.Sit(style.weakCannon ? TableRoom::DeepestFor(*style.weakCannon, START_COINS).id : 0);
	if(style.weakCannon)
		server->Feature<TableServer>().ChangeWeapon(*style.weakCannon);
	if(style.isPicky)
		player.wants = HasCards;
	player.Play(DateTime::HOUR_SECONDS);
	player.Leave();

	const TableSeats::Stats &stats = server->Feature<TableServer>().seats.StatsOf(1);
	Hour hour;
	hour.staked = double(stats.paid);
	hour.paidBack = double(account.Coins() - START_COINS) + hour.staked;
	double others = hour.paidBack - coinsOfLevels;
	for(const auto &[source, coins] : stats.winsBySource) {
		hour.coinsBySource[source] = double(coins);
		others -= double(coins);
	}
	hour.coinsBySource["levels"] = coinsOfLevels;
	hour.coinsBySource["others"] = others;
	for(const auto &[itemName, count] : account.ItemCounts())
		hour.itemCounts[itemName] = count - before[itemName];
	return hour;
}

// Says of which source the best hour had most, against the usual: a single lucky prize, or a fault.
void PrintBestHour(const vector<Hour> &hours, const Hour &all)
{
	const Hour &best = *ranges::max_element(hours, {}, &Hour::Payback);
	auto excess = [&](const auto &entry) {
		auto usual = all.coinsBySource.find(entry.first);
		return entry.second / best.staked - usual->second / all.staked;
	};
	const auto source = ranges::max_element(best.coinsBySource, {}, excess);
	printf("        the best hour gave %.0f %%, with %.0f of %s more than usual\n", best.Payback() * 100, excess(*source) * 100,
		source->first.c_str());
}

void PlayHours(int cannon, int count, ShotStyle style = {})
{
	vector<Hour> hours;
	Hour all;
	double squares = 0;
	for(int number = 0; number < count; ++number) {
		hours.push_back(PlayHour(cannon, number, style));
		all.Add(hours.back());
	}
	for(const Hour &hour : hours)
		squares += pow(hour.Payback() - all.Payback(), 2);

	if(style.weakCannon) {
		printf("shoots for %d at %s\n", ConfigTables::WeaponCost(*style.weakCannon),
			style.isPicky ? "golden fish, bonus fish and bosses" : "any fish");
	}
	printf("%7d  %5.1f %% (give or take %.1f) of %12.0f ", ConfigTables::WeaponCost(cannon), all.Payback() * 100,
		100 * sqrt(squares) / count, all.staked / count);
	for(const auto &[source, coins] : all.coinsBySource)
		printf("  %s %.1f", source.c_str(), coins / all.staked * 100);
	printf("\n        an hour brings");
	for(const auto &[itemName, number] : all.itemCounts) {
		if(number && itemName != Account::COINS)
			printf("  %s %.1f", itemName.c_str(), double(number) / count);
	}
	printf("\n");
	PrintBestHour(hours, all);
}

void PlayWithBestCannon(int cannon, int hours) { PlayHours(cannon, hours); }

void PlayWeakly(int cannon, int hours)
{
	constexpr int STEPS[] = {10, 26};
	for(int steps : STEPS) {
		for(bool isPicky : {false, true}) {
			if(cannon - steps >= CannonId::FIRST)
				PlayHours(cannon, hours, {.weakCannon = cannon - steps, .isPicky = isPicky});
		}
	}
}

// The worth of the cards won since `before`.
double WorthOfNewCards(const Account &account, map<Text, int64_t> before)
{
	double value = 0;
	for(int item = ItemId::LASER1; item <= ItemId::LASER4; ++item)
		value += Worth::ValueOfItem(account, item, double(account.Count(Account::Item(item)) - before[Account::Item(item)]));
	return value;
}

// The player fires at the Sea Beast only.
void PlayHunts(int cannon, int hunts)
{
	constexpr double BEAST_SECOND = 1;
	constexpr double READY_SECONDS = 22;
	constexpr double HUNT_SECONDS = 95;
	double staked = 0, coins = 0, cards = 0;
	int diamonds = 0, blows = 0, beaten = 0;

	for(int hunt = 0; hunt < hunts; ++hunt) {
		// The strength of players at other tables changes from hunt to hunt.
		Sandbox::SkipTime(1800);
		Obj<Sandbox> server = NewServer();
		Account &account = server->account;
		SetNotes(account, {{"gunLevel", cannon}, {"gunNow", cannon}, {"beastIn", int(BEAST_SECOND)}});

		server->Open<TableServer>(1, unsigned(cannon * 1000 + hunt + 1));
		TablePlayer player(*server);
		player.usesItems = false;
		player.onMessage = [&](const Json &message) { beaten += message.At("result").At("action").ToText() == "big_nian_dead"; };
		player.Sit();
		player.secondsPerShot = READY_SECONDS;
		player.Play(BEAST_SECOND + READY_SECONDS);

		map<Text, int64_t> before = account.ItemCounts();
		const TableSeats::Stats stats = server->Feature<TableServer>().seats.StatsOf(1);
		player.secondsPerShot = 0.25;
		player.hunting = TablePlayer::Hunting::ONLY;
		player.Play(HUNT_SECONDS);
		player.Leave();
		server->OnRequest({{"cmd", "game"}, {"params", {{"action", "server_big_nian_get_reward"}, {"gameId", FISH_GAME}}}});

		double paid = double(server->Feature<TableServer>().seats.StatsOf(1).paid - stats.paid);
		staked += paid;
		coins += double(account.Coins() - before[Account::COINS]) + paid;
		diamonds += int(account.Count(Account::DIAMONDS) - before[Account::DIAMONDS]);
		const double worthOfCards = WorthOfNewCards(account, before);
		cards += worthOfCards;
		blows += worthOfCards > 0 ? 1 : 0;
	}

	printf("%7d  %5.1f %% in coins and %4.1f %% in cards of %10.0f, %d diamonds, cards in one of %.0f; %d %% beaten\n",
		ConfigTables::WeaponCost(cannon), coins / staked * 100, cards / staked * 100, staked / hunts, diamonds / hunts,
		double(hunts) / max(blows, 1), beaten * 100 / hunts);
}

// The player fires only while a boss is there. The Golden Pig and the Sea Beast pay from a pool of their own, and don't count.
void PlayBossVisits(int cannon, int visits)
{
	constexpr double PLAY_SECONDS = 5;
	double staked = 0, paidBack = 0, cards = 0;
	int caught = 0;
	vector<double> returns;

	for(int visit = 0; visit < visits; ++visit) {
		Obj<Sandbox> server = NewServer();
		SetNotes(server->account, {{"gunLevel", cannon}, {"gunNow", cannon}, {"bosses", 1}});

		server->Open<TableServer>(1, unsigned(cannon * 1000 + visit + 1));
		TablePlayer player(*server);
		player.usesItems = false;
		player.hunting = TablePlayer::Hunting::NEVER;
		player.wants = [](int kind) {
			return ConfigTables::TypeOfFish(kind) == Config::Fish::BOSS && kind != FishKind::GOLDEN_PIG && kind != FishKind::SEA_BEAST;
		};

		player.Sit();
		map<Text, int64_t> before = server->account.ItemCounts();
		TableServer &table = server->Feature<TableServer>();
		do
			player.Play(PLAY_SECONDS);
		while(!table.seats.StatsOf(1).paid || table.water.HasBoss());

		const TableSeats::Stats stats = table.seats.StatsOf(1);
		staked += double(stats.paid);
		paidBack += double(stats.won);
		caught += stats.catches > 0 ? 1 : 0;
		cards += WorthOfNewCards(server->account, before);
		returns.push_back(double(stats.won) / double(stats.paid));
	}

	ranges::sort(returns);
	printf("%7d  %5.1f %% in coins and %4.1f %% in cards of %10.0f, the median %3.0f %%; he catches %2.0f %%\n",
		ConfigTables::WeaponCost(cannon), paidBack / staked * 100, cards / staked * 100, staked / double(returns.size()),
		returns[returns.size() / 2] * 100, 100. * caught / double(returns.size()));
}

// What the messages of a treasure race tell.
struct RaceWatcher {
	set<int> wantedKinds;
	bool isOver = false;
	// Who got the reward; nobody when the race ended without a winner.
	enum Winner { NOBODY, PLAYER, NEIGHBOUR };
	Winner winner = NOBODY;
	int caught = 0;

	void Read(const Json &message)
	{
		if(message.At("cmd").ToText() != "cmptt_task" || isOver)
			return;
		const Json result = message.At("result");
		const Text action = result.At("action").ToText();
		if(action == "ready") {
			for(const char *target : {"target1", "target2", "target3"})
				wantedKinds.insert(ConfigTables::ReadCell("ct_treasure_task", target, result.At("taskId").As<int>()));
		}
		if(action == "finish")
			ReadEnd(result);
	}

	void ReadEnd(const Json &result)
	{
		isOver = true;
		const Json ranks = result.At("ranks");
		if(!ranks)
			return;
		for(const auto &[place, seat] : ranks.Members()) {
			if(seat.At("uid").As<int64_t>() == Account::USER_ID) {
				for(const auto &[kind, count] : seat.At("catch").Members())
					caught += count.As<int>();
			}
		}
		if(result.At("reward").Size())
			winner = ranks.At("1").At("uid").As<int64_t>() == Account::USER_ID ? PLAYER : NEIGHBOUR;
	}
};

// Half of the player's bullets hit another fish on their way to the wanted one.
void PlayRaces(int roomId, int races)
{
	constexpr double OTHER_FISH_SHARE = 0.08;
	constexpr double SECONDS_TO_RACE = 20;
	constexpr double START_SECONDS = 12;
	mt19937 rng{7};

	for(bool prefersWanted : {true, false}) {
		int won = 0, lost = 0, caught = 0;
		double seconds = 0;
		for(int race = 0; race < races; ++race) {
			Obj<Sandbox> server = NewServer();
			server->account.Write(Notes::BEST_CANNON, CannonId::X25000);
			server->account.Write(Notes::LAST_CANNON, TableRoom::ForRoom(roomId).minWeaponId + 4);
			server->account.notes.Set("raceIn", SECONDS_TO_RACE);
			server->Open<TableServer>(1, unsigned(roomId * 1000 + race + 1));
			TablePlayer player(*server);
			player.usesItems = false;
			RaceWatcher watcher;
			player.onMessage = [&](const Json &message) { watcher.Read(message); };
			if(prefersWanted) {
				player.wants = [&](int kind) {
					const bool isWanted = watcher.wantedKinds.empty() || watcher.wantedKinds.contains(kind);
					return isWanted || double(rng()) < OTHER_FISH_SHARE * double(rng.max());
				};
			}

			player.Sit(roomId);
			player.Play(SECONDS_TO_RACE + START_SECONDS);
			do {
				player.Play(1);
				++seconds;
			} while(!watcher.isOver);
			if(watcher.winner == RaceWatcher::PLAYER)
				++won;
			if(watcher.winner == RaceWatcher::NEIGHBOUR)
				++lost;
			caught += watcher.caught;
		}

		printf("%7d  %s: he wins %d %%, a neighbour %d %%, after %.0f s; he catches %.1f\n", roomId,
			prefersWanted ? "fires for it" : "at any fish", won * 100 / races, lost * 100 / races, seconds / races, double(caught) / races);
	}
}

// The player fires until the bought coins are gone, for three hours at most.
void SpendBoughtCoins(int cannon, int packs)
{
	constexpr int64_t SMALLEST_PACK_COINS = 60'000;
	constexpr double PLAY_SECONDS = 10, MAX_SECONDS = 3 * DateTime::HOUR_SECONDS;
	vector<double> minutes;
	int64_t shots = 0;

	for(int pack = 0; pack < packs; ++pack) {
		Obj<Sandbox> server = New<Sandbox>();
		server->account.Write(Notes::BEST_CANNON, cannon);
		server->account.Write(Notes::LAST_CANNON, cannon);
		shots = Worth::PurchaseCoins(server->account, SMALLEST_PACK_COINS) / ConfigTables::WeaponCost(cannon);
		server->account.Set(Account::COINS, shots * ConfigTables::WeaponCost(cannon));

		server->Open<TableServer>(1, unsigned(cannon * 1000 + pack + 1));
		TablePlayer player(*server);
		player.usesItems = false;
		player.Sit();
		double lasted = 0;
		while(lasted < MAX_SECONDS && player.Play(PLAY_SECONDS))
			lasted += PLAY_SECONDS;
		minutes.push_back(lasted / 60);
	}

	ranges::sort(minutes);
	printf("%7d  %lld shots last %.0f minutes, a quarter of the packs less than %.0f, a quarter more than %.0f\n",
		ConfigTables::WeaponCost(cannon), static_cast<long long>(shots), minutes[minutes.size() / 2], minutes[minutes.size() / 4],
		minutes[minutes.size() * 3 / 4]);
}

// The first hour of newcomers who keep their cannon: how often a catch pays at least FELT_SHOTS.
void PlayFirstHours(int cannon, int players)
{
	constexpr int FELT_SHOTS = 20, SECONDS = 600;
	constexpr size_t PARTS = 6;
	for(bool wantsSmallFish : {false, true}) {
		array<double, PARTS> felt{}, coins{};
		double longest = 0;
		int dry = 0;

		for(int number = 1; number <= players; ++number) {
			Obj<Sandbox> server = New<Sandbox>();
			server->account.ResetToFirstVisit();
			for(const char *name : {"gunLevel", "gunNow"})
				server->account.notes.Set(name, cannon);

			server->Open<TableServer>(1, unsigned(number));
			TablePlayer player(*server);
			if(wantsSmallFish)
				player.wants = [](int kind) { return ConfigTables::MeanMultiple(kind) < FELT_SHOTS; };
			size_t part = 0;
			double last = Time::RealTime(), gap = 0;
			player.onMessage = [&](const Json &message) {
				if(message.At("cmd").ToText() != "catch_success" || message.At("seatId").As<int>() != 1 ||
					message.At("items").At(0).At("count").As<int64_t>() <
						FELT_SHOTS * ConfigTables::WeaponCost(message.At("weaponId").As<int>()))
					return;
				++felt[part];
				gap = max(gap, Time::RealTime() - exchange(last, Time::RealTime()));
			};

			player.Sit();
			for(; part < PARTS && player.Play(SECONDS); ++part)
				coins[part] += double(server->account.Coins());
			dry += part < PARTS ? 1 : 0;
			longest += gap;
		}

		printf("%7d  %s: %d of %d run dry, %.0f s at most without a catch of %dx\n", ConfigTables::WeaponCost(cannon),
			wantsSmallFish ? "small fish" : "any fish", dry, players, longest / players, FELT_SHOTS);
		for(size_t part = 0; part < PARTS; ++part) {
			printf("        after %zu minutes %.0f coins, %.1f such catches a minute\n", (part + 1) * SECONDS / 60, coins[part] / players,
				felt[part] / players / (SECONDS / 60));
		}
	}
}
}

int main(int count, char **words)
{
	Config::Init();
	using Bench = void (*)(int cannonOrRoom, int times);
	const map<Text, Bench> benches{
		{"hunts", &PlayHunts},
		{"visits", &PlayBossVisits},
		{"races", &PlayRaces},
		{"bought", &SpendBoughtCoins},
		{"weak", &PlayWeakly},
		{"first", &PlayFirstHours},
	};
	const auto named = count > 1 ? benches.find(words[1]) : benches.end();
	const Bench bench = named == benches.end() ? &PlayWithBestCannon : named->second;
	const int firstNumber = named == benches.end() ? 1 : 2;
	const int times = count > firstNumber ? stoi(words[firstNumber]) : 10;

	vector<int> cannonsOrRooms;
	for(int i = firstNumber + 1; i < count; ++i)
		cannonsOrRooms.push_back(stoi(words[i]));
	if(cannonsOrRooms.empty() && bench == &PlayRaces)
		cannonsOrRooms = {RoomId::SHALLOW_BAY, RoomId::CORAL_GARDEN, RoomId::SUNKEN_CITY, RoomId::STORM_OCEAN, RoomId::ABYSS};
	if(cannonsOrRooms.empty())
		cannonsOrRooms = {
			CannonId::FIRST, CannonId::X100, CannonId::X300, CannonId::X1000, CannonId::X3000, CannonId::X9000, CannonId::X25000};
	for(int cannonOrRoom : cannonsOrRooms)
		bench(cannonOrRoom, times);
}
