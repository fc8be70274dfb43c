#include "SeaBeastHunt.h"

#include "ConfigTables.h"
#include "DateTime.h"
#include "FishKind.h"
#include "Items.h"
#include "Numbers.h"
#include "ReadNote.h"
#include "ServerDay.h"
#include "Staging.h"
#include "Timetable.h"
#include "UnpaidWins.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double EVERY = 1800, READY_FOR = 20, HUNT_FOR = 90, NEAR_END = 12, SYNC = 0.5;
	// How often a seat's hits are told, and every which time coins fall.
	constexpr double TELL = 0.9;
	constexpr int DROPS = 3;
	// Of what is shot at it so much falls at once, and so much lies in the chance of the last blow. The prize gives the rest back:
	// so much of his damage, and a little more with each place.
	constexpr double SHARE = 0.5, LAST_BLOW = 0.05, OF_DAMAGE = 0.43, A_PLACE = 0.005;
	// What the table's cannons do together in a second, in hits of each, and how long that takes.
	constexpr double HITS = 2.2, LASTS = 62;
	constexpr int PLACES = 10, SEATS = 4;
	constexpr size_t KEPT = 12;
	constexpr const char *HUNTS = "beastHunts", *REWARD = "hunt", *HURT = "beastHurt";

	// What is done at other tables when everybody is there. Those who come to a hunt may have a seventh of that strength.
	constexpr int64_t STRONGEST[] = {118'000'000, 104'000'000, 92'000'000, 31'000'000, 11'000'000, 3'500'000, 1'260'000, 420'000, 112'000, 21'000};
	constexpr double WEAKEST = 0.15;

	Text DayOf(double moment) { return DateTime::Utc(moment).Format("yyyyMMdd"); }
	Text Written(double moment) { return to_string(int64_t(moment)); }
	// What a place gives: by its numbers in the game's table, but coins by the damage done; before that is known, none that he would not notice.
	// They are all for who is not in the table. Whoever strikes the last blow gets what the second place gives, beside his own.
	vector<pair<int, int64_t>> Prizes(const Books &books, int place, int64_t damage = 0)
	{
		constexpr double SHOTS = 5;
		int row = place ? place : 2, better = max(PLACES + 1 - row, 0);
		int64_t coins = damage ? Numbers::Rounded(double(damage) * (OF_DAMAGE + A_PLACE * better), 3) : Worth::Gift(books, SHOTS);
		if(row > PLACES)
			return {{Money::COINS, coins}};
		vector<pair<int, int64_t>> prizes;
		for(int i = 1; i <= 3; ++i) {
			int item = ConfigTables::Cell("ct_big_monster_ranking", "reward_type_" + to_string(i), row), count = ConfigTables::Cell("ct_big_monster_ranking", "reward_number_" + to_string(i), row);
			prizes.emplace_back(item, item != Money::COINS || (!damage && count > coins) ? count : coins);
		}
		return prizes;
	}
	Json Told(const vector<pair<int, int64_t>> &prizes)
	{
		Json told = Json::Array();
		for(auto [item, count] : prizes)
			told.Append({{"icon", item == Money::COINS ? "icon_gold" : item == Money::DIAMONDS ? "icon_diamond" : Config::GetItem(item)->icon}, {"desc", Numbers::Short(count)}, {"coins", item == Money::COINS ? count : 0}});
		return told;
	}
	// What each of them got in that hunt, the last blow's prize among it.
	Json WithPrizes(const Books &books, const Json &ranking)
	{
		Json full = ranking.Clone();
		int place = 0;
		for(Json hunter : full.At("rank").Items()) {
			vector<pair<int, int64_t>> prizes = Prizes(books, ++place, hunter.At("damage").As<int64_t>());
			if(hunter.At("userId").As<int64_t>() == full.At("catchUserId").As<int64_t>())
				for(auto [item, count] : Prizes(books, 0)) {
					auto same = ranges::find(prizes, item, &pair<int, int64_t>::first);
					(same != prizes.end() ? *same : prizes.emplace_back(item, 0)).second += count;
				}
			hunter.Set("rewards", Told(prizes));
		}
		return full;
	}
}

[[maybe_unused]] static const bool isKnown = TableServer::Wears(FishKind::SEA_BEAST,
	[](Sandbox &server, int seatId, int fishId, TableServer::Shot shot) { server.At<SeaBeastHunt>().Hit(seatId, fishId, shot.Cost() * shot.count); });

double SeaBeastHunt::Next() const { return (floor(server.Now() / EVERY) + 1) * EVERY; }
double SeaBeastHunt::Coming() const { return phase == READY ? ends : called > server.Now() ? called : FirstOr(Next(), false); }

void SeaBeastHunt::TellHunt()
{
	server.Say("bigNianInfo", {{"bigNianOpen", 1}, {"bigNianStat", 2}, {"bigNianLeftTs", int(ends - server.Now())}, {"bigNianVersion", to_string(visit)},
		{"bigNianHp", hp}, {"stageHpInfo", Json::Array({lives[0], lives[1], lives[2]})}});
}

void SeaBeastHunt::Begin()
{
	double now = server.Now(), since = fmod(now, EVERY);
	// The server has ended in the middle of a hunt: what he had done by then is paid.
	if(int64_t hurt = phase == AWAY ? ReadNote<int64_t>(server.books, HURT) : 0) {
		damage = {{Books::USER, hurt}};
		Reward(PLACES + 1, false);
		UnpaidWins::Pay(server, REWARD);
	}
	// He has left it, and is back in time.
	if(phase == HUNT && ends - now > NEAR_END && !Staging::BeastIn(server.books)) {
		fishId = Table().SendGroup("bignian_01");
		return TellHunt();
	}
	// It was announced, here or at the table that he has left for this one.
	bool isAnnounced = (exchange(phase, AWAY) == READY && now < ends + HUNT_FOR) || (since <= READY_FOR && LastHunt() < now - since);
	bool isCalm = Table().isQuiet || Staging::IsCalm(server.books) || !Timetable::IsOpen(server.books, now, "beast");
	called = isCalm ? 0 : isAnnounced ? now : Next();
	if(called)
		called = FirstOr(called, true);
	if(optional<double> soon = Staging::BeastIn(server.books))
		called = now + *soon;
	else if(!isCalm && since > READY_FOR && since < READY_FOR + HUNT_FOR / 2 && LastHunt() < now - since) {
		// It is there already, and has suffered.
		visit = int64_t(now - since);
		called = 0;
		Start(READY_FOR + HUNT_FOR - since);
		hp = int64_t(double(hp) * 0.7);
		TellHunt();
	}
}

// The first one of a day does not keep a newcomer waiting: he may be gone by the full half hour. It comes some minutes after he
// has sat down for the first time, or has asked for it before, wherever he is then, and at the minute that he can read.
double SeaBeastHunt::FirstOr(double usual, bool isHere) const
{
	constexpr double SOON = 340, A_MOMENT = 20, MINUTE = 60, APART = 480;
	double now = server.Now();
	if(!Timetable::Day(server.books, now) || ServerDay::Has(server.books, now, "beastMet"))
		return usual;
	double first = ReadNote<double>(server.books, "satDown");
	auto told = [&first] { return ceil((first + SOON) / MINUTE) * MINUTE; };
	if(ServerDay::Number(first) != ServerDay::Number(now) || (!isHere && told() <= now))
		server.books.notes.Set("satDown", first = now);
	// Whoever changes tables meanwhile is kept to no other time; who comes too late is not kept waiting.
	double soon = told() > now ? told() : now + A_MOMENT;
	// With the next one at hand he waits for that: two in a row are one too many.
	return soon + APART <= usual ? soon : usual;
}

double SeaBeastHunt::LastHunt() const
{
	const Json hunts = server.books.notes.At(HUNTS);
	return hunts && hunts.Size() ? stod(hunts.Members().At(hunts.Size() - 1).name) : 0;
}

void SeaBeastHunt::Start(double left)
{
	phase = HUNT;
	ends = server.Now() + left;
	server.books.notes.Set("beastMet", ServerDay::Number(server.Now()));
	isNearEnd = false;
	blows.clear();
	damage.clear();
	double power = 0;
	for(int seat = 1; seat <= 4; ++seat)
		power += ConfigTables::Cost(Table().WeaponOf(seat));
	int64_t life = max<int64_t>(llround(power * HITS * LASTS / 3), 300);
	lives = {life, life, life};
	hp = toldHp = 3 * life;
	fishId = Table().SendGroup("bignian_01");
}

void SeaBeastHunt::Update()
{
	double now = server.Now();
	if(!Table().IsSeated()) {
		if(phase == HUNT && now >= ends)
			End(0);
		return;
	}
	if(phase == AWAY && called && now >= called) {
		phase = READY;
		ends = now + READY_FOR;
		visit = int64_t(called) / 60 * 60;
		called = 0;
		server.Say("game", {{"action", "big_nian_ready"}, {"userId", Books::USER}, {"leftTs", int(READY_FOR)}, {"bigNianVersion", to_string(visit)}});
	}
	else if(phase == READY && now >= ends) {
		Start(HUNT_FOR);
		server.Say("game", {{"action", "big_nian_start"}, {"leftTs", int(HUNT_FOR)}, {"stageHpInfo", Json::Array({lives[0], lives[1], lives[2]})}});
	}
	if(phase != HUNT)
		return;
	if(now >= nextSync && hp < toldHp) {
		nextSync = now + SYNC;
		toldHp = hp;
		server.Say("game", {{"action", "big_nian_co_hp"}, {"currentHp", hp}});
	}
	if(ends - now <= NEAR_END && !exchange(isNearEnd, true))
		server.Say("game", {{"action", "big_nian_near_end"}, {"userId", Books::USER}});
	if(now >= ends)
		End(0);
}

void SeaBeastHunt::Hit(int seatId, int id, int64_t cost)
{
	if(phase != HUNT)
		return;
	int64_t lose = max<int64_t>(cost * (80 + Table().Dice(41)) / 100, 1);
	hp = max<int64_t>(hp - lose, 0);
	damage[Table().UserOf(seatId)] += lose;
	Blow &blow = blows[seatId];
	blow.lose += lose;
	blow.due += double(cost) * SHARE;
	double now = server.Now();
	if(now < blow.told + TELL && hp)
		return;
	blow.told = now;
	bool drops = ++blow.count % DROPS == 0 || !hp;
	Tell(seatId, id, drops ? max<int64_t>(llround(exchange(blow.due, 0) * (0.6 + 0.2 * Table().Dice(5))), 1) : 0);
	if(!hp)
		End(Killer(seatId));
}

void SeaBeastHunt::Tell(int seatId, int id, int64_t coins)
{
	if(seatId == Table().OwnSeat())
		server.books.notes.Set(HURT, damage[Books::USER]);
	Json rewards = Json::Array();
	if(coins) {
		rewards.Append({{"name", Books::COINS}, {"count", coins}});
		Table().Earn(seatId, coins, "monster");
	}
	server.Say("game", {{"action", "big_nian_lose_hp"}, {"catchUserId", Table().UserOf(seatId)}, {"lose", exchange(blows[seatId].lose, 0)}, {"fishId", id}, {"leftHp", hp}, {"rewards", rewards}});
}

// Whoever has hit it last. What that is worth may be more than the player's shots can bear: then a neighbour was as quick as he.
// For those who want to see something, it is the player.
int SeaBeastHunt::Killer(int seatId)
{
	int own = Table().OwnSeat();
	if(Staging::IsLucky(server.books))
		return own;
	vector<int> others = Table().Robots();
	double worth = 0;
	for(auto [item, count] : Prizes(server.books, 0))
		worth += Worth::Of(server.books, item, double(count));
	if(seatId != own || others.empty() || Table().IsOneIn(worth / LAST_BLOW / double(lives[0] + lives[1] + lives[2])))
		return seatId;
	return others[size_t(Table().Dice(int(others.size())))];
}

Json SeaBeastHunt::Ranking(int64_t when, int killer) const
{
	mt19937 luck{unsigned(when)};
	double strength = pow(WEAKEST, OtherPlayers::Luck(when));
	vector<pair<int64_t, int64_t>> hunters;
	for(size_t i = 0; i < size(STRONGEST); ++i) {
		// The richest, as they are ranked; for who stays away somebody else comes.
		constexpr unsigned COMES = 6, OTHERS = 10;
		int64_t hurt = int64_t(double(STRONGEST[i]) * strength) * int64_t(80 + luck() % 41) / 100, somebody = Books::USER + 1 + int64_t(OTHERS * i + luck() % OTHERS);
		bool comes = luck() % COMES && i < size(OtherPlayers::RANKED);
		hunters.emplace_back(hurt, comes ? OtherPlayers::AtSeat(OtherPlayers::RANKED[i].seat, OtherPlayers::RANKED[i].guest) : somebody);
	}
	for(const auto &[userId, hurt] : when == visit ? damage : map<int64_t, int64_t>())
		hunters.emplace_back(hurt, userId);
	ranges::sort(hunters, greater());
	Json rank = Json::Array();
	for(const auto &[hurt, userId] : hunters) {
		auto [name, vip] = OtherPlayers::Of(server.books, userId);
		rank.Append({{"userName", name}, {"userIcon", ""}, {"vip_level", vip}, {"userId", userId}, {"hasShareBuff", 0}, {"damage", hurt}});
	}
	int64_t killerId = killer ? server.At<TableServer>().UserOf(killer) : 0;
	auto [name, vip] = killer ? OtherPlayers::Of(server.books, killerId) : OtherPlayers::Face();
	return {{"catchUserId", killerId}, {"catchUserVipLevel", vip}, {"catchUserName", name}, {"rewards", killer ? Told(Prizes(server.books, 0)) : Json::Array()}, {"rank", rank}};
}

void SeaBeastHunt::End(int killer)
{
	phase = AWAY;
	called = Next();
	// What has come loose and not fallen yet.
	for(auto &[seatId, blow] : blows)
		if(int64_t coins = Table().IsSeated() ? llround(exchange(blow.due, 0)) : 0)
			Tell(seatId, fishId, coins);
	Json ranking = Ranking(visit, killer);
	int place = 0, own = 0;
	for(const Json &hunter : ranking.At("rank").Items()) {
		++place;
		if(hunter.At("userId").As<int64_t>() == Books::USER)
			own = place;
	}
	Reward(own, killer == Table().OwnSeat());
	Json hunts = ReadNote(server.books, HUNTS, Json::Object()), kept = Json::Object();
	hunts.Set(to_string(visit), ranking);
	size_t skipped = hunts.Size() > int(KEPT) ? size_t(hunts.Size()) - KEPT : 0;
	for(const auto &[when, ranks] : hunts.Members())
		if(!skipped)
			kept.Set(when, ranks);
		else
			--skipped;
	server.books.notes.Set(HUNTS, kept);
	// Who has gone meanwhile has what it gave all the same.
	if(!Table().IsSeated())
		return UnpaidWins::Pay(server, REWARD);
	Table().Remove(fishId);
	Json week = Season();
	server.Say("game", {{"action", killer ? "big_nian_dead" : "big_nian_end"}, {"fishId", fishId}, {"hasShareBuff", 0}, {"mineDamage", damage[Books::USER]}, {"nextTs", week.At("nextTs")},
		{"startDate", week.At("startDate")}, {"endDate", week.At("endDate")}, {"catchUserId", killer ? Table().UserOf(killer) : 0}, {"rankInfo", WithPrizes(server.books, ranking)}});
}

// It lasts a week, from Monday on.
Json SeaBeastHunt::Season() const
{
	double monday = double((ServerDay::Number(server.Now()) - ServerDay::Weekday(server.Now())) * ServerDay::DAY);
	Json days = Json::Array();
	for(int day = 0; day < 7; ++day)
		days.Append(DayOf(monday + day * ServerDay::DAY));
	return {{"startDate", Written(monday)}, {"endDate", Written(monday + 6 * ServerDay::DAY)}, {"dayList", days}, {"nextTs", Written(Coming())}};
}

// Those that the player has seen, and some that he has not.
Json SeaBeastHunt::Ranks(const Text &day)
{
	constexpr int HOURS[] = {0, 4, 8, 12, 16, 20};
	map<Text, Json> hunts;
	DateTime date = DateTime::Parse(day, "yyyyMMdd");
	for(int hour : HOURS)
		if(int64_t when = int64_t(date.AddSeconds(hour * 3600).ToUnix()); double(when) < server.Now() - HUNT_FOR)
			hunts[to_string(when)] = Ranking(when, 0);
	if(server.books.notes.Has(HUNTS))
		for(const auto &[when, ranks] : server.books.notes.At(HUNTS).Members())
			if(DayOf(stod(when)) == day)
				hunts[when] = ranks;
	Json all = Json::Object();
	for(const auto &[when, ranks] : hunts)
		all.Set(when, WithPrizes(server.books, ranks));
	return all;
}

// It waits beside that of an earlier hunt until it is taken.
void SeaBeastHunt::Reward(int place, bool isKiller)
{
	UnpaidWins::Things due = UnpaidWins::Of(server.books, REWARD);
	auto add = [&](int its) {
		for(auto [item, count] : Prizes(server.books, its, its ? damage[Books::USER] : 0))
			due[ConfigTables::Thing(item)] += count;
	};
	if(place)
		add(place);
	if(isKiller)
		add(0);
	// To who has left, this is what had come loose, too.
	if(int64_t coins = llround(exchange(blows[Table().OwnSeat()].due, 0)))
		due[Books::COINS] += coins;
	UnpaidWins::Set(server.books, REWARD, due);
	server.books.notes.Set(HURT, 0);
}

Json SeaBeastHunt::TakeReward()
{
	Json rewards = Books::Rewards(UnpaidWins::Of(server.books, REWARD));
	server.books.Earn(rewards);
	UnpaidWins::Set(server.books, REWARD);
	return rewards.Size() ? rewards : Json();
}

Json SeaBeastHunt::Rewards(const Books &books)
{
	Json all = Json::Object();
	for(int place = 0; place <= int(size(STRONGEST)) + SEATS; ++place)
		all.Set(to_string(place), Told(Prizes(books, place)));
	return all;
}
}
