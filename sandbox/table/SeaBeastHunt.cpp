#include "SeaBeastHunt.h"

#include "ConfigTables.h"
#include "DateTime.h"
#include "FishKind.h"
#include "Items.h"
#include "Numbers.h"
#include "ServerDay.h"
#include "Staging.h"
#include "Timetable.h"
#include "UnpaidWins.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double VISIT_INTERVAL_SECONDS = 1800;
	constexpr double READY_SECONDS = 20;
	constexpr double HUNT_SECONDS = 90;
	constexpr double NEAR_END_SECONDS = 12;
	constexpr double SYNC_SECONDS = 0.5;
	// Seconds between two messages about a seat's hits.
	constexpr double REPORT_SECONDS = 0.9;
	// One in so many of these messages brings coins.
	constexpr int REPORTS_PER_DROP = 3;
	// The share of the stakes that falls out at once.
	constexpr double DROP_SHARE = 0.5;
	// The share of the damage that the prize for the last blow gives back on average.
	constexpr double LAST_BLOW_SHARE = 0.05;
	// The part of the player's damage that the prize of the last rank pays.
	constexpr double DAMAGE_SHARE = 0.43;
	// How much more each better rank pays.
	constexpr double SHARE_PER_RANK = 0.005;
	// How often each cannon hits the beast.
	constexpr double HITS_PER_SECOND = 2.2;
	// How long the beast lives while all cannons fire.
	constexpr double USUAL_SECONDS = 62;
	constexpr int SEATS = TableSeats::SEATS, LIVES = 3;
	// The ranks in the game's table of prizes.
	constexpr int RANKS_WITH_ITEMS = 10;

	// The rankings of the last visits, oldest first. The account's file has them by the times of the visits.
	struct PastHunts {
		vector<SeaBeastRanking> rankings;

		void Read(const Json &in)
		{
			for(const auto &[visitTime, saved] : in.Members()) {
				SeaBeastRanking ranking{.visitTime = stoll(visitTime)};
				ranking.Read(saved);
				rankings.push_back(ranking);
			}
		}

		Json Write() const
		{
			Json saved = Json::Object();
			for(const SeaBeastRanking &ranking : rankings)
				saved.Set(to_string(ranking.visitTime), ranking.Write());
			return saved;
		}
	};
	const Note<PastHunts> HUNTS{"beastHunts"};
	// The player's damage in a hunt that has not ended.
	const Note<int64_t> OWN_DAMAGE{"beastHurt"};
	// The last day on which the player has met the beast.
	const Note<int64_t> LAST_MET{"beastMet"};
	// When the first visit of a newcomer's day was planned.
	const Note<double> FIRST_VISIT_PLANNED_AT{"satDown"};

	// The damage of players at other tables when everybody is there. In a weak hunt they have WEAKEST_FACTOR of that strength.
	constexpr int64_t RIVAL_DAMAGE[] = {
		118'000'000, 104'000'000, 92'000'000, 31'000'000, 11'000'000, 3'500'000, 1'260'000, 420'000, 112'000, 21'000};
	constexpr double WEAKEST_FACTOR = 0.15;

	Text DayOf(double moment) { return DateTime::Utc(moment).Format("yyyyMMdd"); }
	Text FormatMoment(double moment) { return to_string(int64_t(moment)); }

	struct Prize {
		// The item's number in the tables.
		int item;
		int64_t count;
	};
	using Prizes = vector<Prize>;

	void AddPrize(Prizes &prizes, int item, int64_t count)
	{
		auto known = ranges::find(prizes, item, &Prize::item);
		if(known == prizes.end())
			prizes.push_back({item, count});
		else
			known->count += count;
	}

	// The prizes of a rank in the game's table, with the laser that fits the player's cannon.
	Prizes TablePrizes(const Account &account, int rank)
	{
		constexpr int PRIZES_PER_RANK = 3;
		Prizes prizes;
		for(int i = 1; i <= PRIZES_PER_RANK; ++i) {
			int item = ConfigTables::ReadCell("ct_big_monster_ranking", "reward_type_" + to_string(i), rank);
			const int count = ConfigTables::ReadCell("ct_big_monster_ranking", "reward_number_" + to_string(i), rank);
			if(ItemId::IsLaser(item))
				item = Worth::LaserCardForGift(account, item);
			prizes.push_back({item, count});
		}
		return prizes;
	}

	// The same as a gift, with `minCoins` or more.
	Prizes GiftOfRank(const Account &account, int rank, int64_t minCoins)
	{
		Prizes prizes = TablePrizes(account, rank);
		for(auto &[item, count] : prizes) {
			if(item == Money::COINS)
				count = max(count, minCoins);
		}
		return prizes;
	}

	// The prizes of a rank before any damage is known. Ranks below the table get coins only.
	Prizes PreviewOfRank(const Account &account, int rank)
	{
		constexpr double GIFT_SHOTS = 5;
		const int64_t coins = Worth::GiftOfShots(account, GIFT_SHOTS);
		return rank > RANKS_WITH_ITEMS ? Prizes{{Money::COINS, coins}} : GiftOfRank(account, rank, coins);
	}

	// The prizes of a rank, with a part of the hunter's damage in place of the table's coins.
	Prizes PrizesOfRank(const Account &account, int rank, int64_t damage)
	{
		if(!damage)
			return PreviewOfRank(account, rank);
		const int ranksAboveLast = max(RANKS_WITH_ITEMS + 1 - rank, 0);
		const int64_t coins = Numbers::Round(double(damage) * (DAMAGE_SHARE + SHARE_PER_RANK * ranksAboveLast), 3);
		if(rank > RANKS_WITH_ITEMS)
			return {{Money::COINS, coins}};

		Prizes prizes = TablePrizes(account, rank);
		for(auto &[item, count] : prizes) {
			if(item == Money::COINS)
				count = coins;
		}
		return prizes;
	}

	// The last blow brings the reward of the second rank on top.
	Prizes PrizesOfLastBlow(const Account &account)
	{
		constexpr double GIFT_SHOTS = 100;
		constexpr int LAST_BLOW_RANK = 2;
		return GiftOfRank(account, LAST_BLOW_RANK, Worth::GiftOfShots(account, GIFT_SHOTS));
	}

	Text IconOf(int item)
	{
		if(item == Money::COINS)
			return "icon_gold";
		return item == Money::DIAMONDS ? "icon_diamond" : Config::GetItem(item)->icon;
	}

	Json PrizesToJson(const Prizes &prizes)
	{
		Json list = Json::Array();
		for(auto [item, count] : prizes)
			list.Append({{"icon", IconOf(item)}, {"desc", Numbers::FormatShort(count)}, {"coins", item == Money::COINS ? count : 0}});
		return list;
	}

	// Lists the hunters with the prizes of their ranks. The one who has struck the last blow also has the sum with the prize for it.
	Json RankingToJson(const Account &account, const SeaBeastRanking &ranking)
	{
		Json rows = Json::Array();
		int rank = 0;
		for(const SeaBeastRanking::Hunter &hunter : ranking.hunters) {
			Prizes prizes = PrizesOfRank(account, ++rank, hunter.damage);
			Json row{
				{"userName", hunter.profile.name},
				{"userIcon", ""},
				{"vip_level", hunter.profile.vip},
				{"userId", hunter.userId},
				{"hasShareBuff", 0},
				{"damage", hunter.damage},
				{"rewards", PrizesToJson(prizes)},
			};
			if(hunter.userId == ranking.killerId) {
				for(auto [item, count] : PrizesOfLastBlow(account))
					AddPrize(prizes, item, count);
				row.Set("allRewards", PrizesToJson(prizes));
			}
			rows.Append(row);
		}

		return {
			{"catchUserId", ranking.killerId},
			{"catchUserVipLevel", ranking.killer.vip},
			{"catchUserName", ranking.killer.name},
			{"rewards", ranking.lastBlowPrizes},
			{"rank", rows},
		};
	}

	// None for a user who has not taken part.
	optional<int> RankOf(const SeaBeastRanking &ranking, int64_t userId)
	{
		int rank = 0;
		for(const SeaBeastRanking::Hunter &hunter : ranking.hunters) {
			++rank;
			if(hunter.userId == userId)
				return rank;
		}
		return {};
	}
}

void SeaBeastHunt::Begin()
{
	const double now = server.Now();
	const double secondsSinceHalfHour = fmod(now, VISIT_INTERVAL_SECONDS);

	// The server has stopped in the middle of a hunt: the player's damage is paid.
	if(int64_t unpaid = phase == AWAY ? server.account.Read(OWN_DAMAGE) : 0) {
		damage = {{Account::USER_ID, unpaid}};
		KeepReward(RANKS_WITH_ITEMS + 1, false);
		UnpaidWins::MailToPlayer(server, UnpaidWins::BEAST_PRIZE);
	}

	const optional<double> stagedSeconds = Staging::SecondsToBeast(server.account);
	// The player has left the hunt, and is back in time.
	if(phase == HUNT && phaseEndTime - now > NEAR_END_SECONDS && !stagedSeconds) {
		beastId = Table().water.SendGroup("bignian_01");
		return SendHunt();
	}

	// The visit was announced, here or at the player's last table.
	const bool wasReady = phase == READY;
	phase = AWAY;
	const bool hasMissedVisit = LastRankedVisitTime() < now - secondsSinceHalfHour;
	const bool isAnnounced = (wasReady && now < phaseEndTime + HUNT_SECONDS) || (hasMissedVisit && secondsSinceHalfHour <= READY_SECONDS);
	const bool isCalm = !Table().IsLively() || !Timetable::IsOpen(server.account, now, "beast");

	nextVisitTime.reset();
	if(!isCalm) {
		// The time of the first visit stays when the player changes tables.
		if(!IsFirstVisitPlanned())
			PlanFirstVisit();
		nextVisitTime = FirstVisitOr(isAnnounced ? now : NextScheduledVisit());
	}

	const bool isInFirstHalf = secondsSinceHalfHour > READY_SECONDS && secondsSinceHalfHour < READY_SECONDS + HUNT_SECONDS / 2;
	if(stagedSeconds)
		nextVisitTime = now + *stagedSeconds;
	else if(!isCalm && hasMissedVisit && isInFirstHalf)
		JoinHunt(secondsSinceHalfHour);
}

void SeaBeastHunt::Update()
{
	const double now = server.Now();
	if(!Table().IsSeated()) {
		if(phase == HUNT && now >= phaseEndTime)
			End({});
		return;
	}

	if(phase == AWAY && nextVisitTime && now >= *nextVisitTime)
		AnnounceVisit();
	else if(phase == READY && now >= phaseEndTime) {
		Start(HUNT_SECONDS);
		server.Send("game", {{"action", "big_nian_start"}, {"leftTs", int(HUNT_SECONDS)}, {"stageHpInfo", LivesToJson()}});
	}
	if(phase == HUNT)
		UpdateHunt(now);
}

void SeaBeastHunt::CountHit(int seatId, int fishId, int64_t cost)
{
	constexpr double MIN_DROP_FACTOR = 0.6, DROP_FACTOR_STEP = 0.2;
	if(phase != HUNT)
		return;

	// The damage is between 80 and 120 % of the stake.
	const int64_t loss = max<int64_t>(cost * Table().rng.Between(80, 120) / 100, 1);
	hp = max<int64_t>(hp - loss, 0);
	damage[Table().seats.UserIdOf(seatId)] += loss;

	SeatHits &hits = unreportedHits[seatId];
	hits.damage += loss;
	hits.coinsToDrop += double(cost) * DROP_SHARE;

	const double now = server.Now();
	if(now < hits.lastReportTime + REPORT_SECONDS && hp)
		return;

	hits.lastReportTime = now;
	const bool drops = ++hits.reportCount % REPORTS_PER_DROP == 0 || !hp;
	// Sometimes less and sometimes more falls than is due.
	const double dropFactor = drops ? MIN_DROP_FACTOR + DROP_FACTOR_STEP * Table().rng(5) : 0;
	SendDamage(seatId, fishId, drops ? max<int64_t>(llround(exchange(hits.coinsToDrop, 0) * dropFactor), 1) : 0);
	if(!hp)
		End(ChooseKiller(seatId));
}

void SeaBeastHunt::OnVisitTimeAsked()
{
	if(phase == READY || nextVisitTime > server.Now())
		return;
	if(!IsFirstVisitPlanned() || FirstVisitTime() <= server.Now())
		PlanFirstVisit();
}

Json SeaBeastHunt::Ranks(const Text &day)
{
	constexpr int LISTED_HOURS[] = {0, 4, 8, 12, 16, 20};
	map<int64_t, SeaBeastRanking> rankings;
	const auto midnight = int64_t(DateTime::Parse(day, "yyyyMMdd").UtcToUnix());
	for(int hour : LISTED_HOURS) {
		const int64_t visitTime = midnight + hour * DateTime::HOUR_SECONDS;
		if(double(visitTime) < server.Now() - HUNT_SECONDS)
			rankings[visitTime] = Ranking(visitTime, {});
	}
	// The hunts that the player has seen replace made-up ones.
	const PastHunts seen = server.account.Read(HUNTS);
	for(const SeaBeastRanking &ranking : seen.rankings) {
		if(DayOf(double(ranking.visitTime)) == day)
			rankings[ranking.visitTime] = ranking;
	}

	Json all = Json::Object();
	for(const auto &[visitTime, ranking] : rankings)
		all.Set(to_string(visitTime), RankingToJson(server.account, ranking));
	return all;
}

Json SeaBeastHunt::SeasonToJson() const
{
	// A season is a week, from Monday on.
	const double monday = double(ServerDay::StartOfDay(server.Now()) - ServerDay::Weekday(server.Now()) * ServerDay::DAY_SECONDS);
	Json days = Json::Array();
	for(int day = 0; day < 7; ++day)
		days.Append(DayOf(monday + day * ServerDay::DAY_SECONDS));
	return {
		{"startDate", FormatMoment(monday)},
		{"endDate", FormatMoment(monday + 6 * ServerDay::DAY_SECONDS)},
		{"dayList", days},
		{"nextTs", FormatMoment(NextVisibleVisit())},
	};
}

Json SeaBeastHunt::ClaimReward()
{
	Json rewards = Account::Rewards(UnpaidWins::OwedWins(server.account, UnpaidWins::BEAST_PRIZE));
	server.account.AddRewards(rewards);
	UnpaidWins::Set(server.account, UnpaidWins::BEAST_PRIZE);
	return rewards.Size() ? rewards : Json();
}

Json SeaBeastHunt::Rewards(const Account &account)
{
	Json all{{"0", PrizesToJson(PrizesOfLastBlow(account))}};
	for(int rank = 1; rank <= int(size(RIVAL_DAMAGE)) + SEATS; ++rank)
		all.Set(to_string(rank), PrizesToJson(PreviewOfRank(account, rank)));
	return all;
}

void SeaBeastHunt::AnnounceVisit()
{
	phase = READY;
	phaseEndTime = server.Now() + READY_SECONDS;
	latestVisitTime = int64_t(*nextVisitTime) / 60 * 60;
	nextVisitTime.reset();
	server.Send("game",
		{
			{"action", "big_nian_ready"},
			{"userId", Account::USER_ID},
			{"leftTs", int(READY_SECONDS)},
			{"bigNianVersion", to_string(latestVisitTime)},
		});
}

void SeaBeastHunt::Start(double secondsLeft)
{
	constexpr int64_t MIN_LIFE = 300;
	phase = HUNT;
	phaseEndTime = server.Now() + secondsLeft;
	ServerDay::MarkDone(server.account, server.Now(), LAST_MET);
	isEndAnnounced = false;
	unreportedHits.clear();
	damage.clear();

	double power = 0;
	for(int seatId = 1; seatId <= SEATS; ++seatId)
		power += ConfigTables::WeaponCost(Table().seats.At(seatId).weaponId);
	lifeHp = max<int64_t>(llround(power * HITS_PER_SECOND * USUAL_SECONDS / LIVES), MIN_LIFE);
	hp = sentHp = LIVES * lifeHp;
	beastId = Table().water.SendGroup("bignian_01");
}

Json SeaBeastHunt::LivesToJson() const { return vector<int64_t>(LIVES, lifeHp); }

// Shows a hunt that has begun before the player came.
void SeaBeastHunt::JoinHunt(double secondsSinceAnnouncement)
{
	constexpr double HP_LEFT = 0.7;
	latestVisitTime = int64_t(server.Now() - secondsSinceAnnouncement);
	nextVisitTime.reset();
	Start(READY_SECONDS + HUNT_SECONDS - secondsSinceAnnouncement);
	hp = int64_t(double(hp) * HP_LEFT);
	SendHunt();
}

void SeaBeastHunt::UpdateHunt(double now)
{
	if(now >= nextSyncTime && hp < sentHp) {
		nextSyncTime = now + SYNC_SECONDS;
		sentHp = hp;
		server.Send("game", {{"action", "big_nian_co_hp"}, {"currentHp", hp}});
	}
	if(phaseEndTime - now <= NEAR_END_SECONDS && !isEndAnnounced) {
		isEndAnnounced = true;
		server.Send("game", {{"action", "big_nian_near_end"}, {"userId", Account::USER_ID}});
	}
	if(now >= phaseEndTime)
		End({});
}

// Chooses the seat that kills the beast. If the prize for the last blow is worth much more than the player's damage, a robot may get it.
int SeaBeastHunt::ChooseKiller(int seatId)
{
	const int ownSeatId = Table().seats.OwnSeatId();
	if(Staging::IsLucky(server.account))
		return ownSeatId;
	vector<int> others = Table().RobotSeatIds();
	double prizeValue = 0;
	for(auto [item, count] : PrizesOfLastBlow(server.account))
		prizeValue += Worth::ValueOfItem(server.account, item, double(count));
	if(seatId != ownSeatId || others.empty())
		return seatId;

	const double timesTooDear = prizeValue / LAST_BLOW_SHARE / double(SEATS * damage[Account::USER_ID]);
	return Table().rng.RollOneIn(timesTooDear) ? seatId : Table().rng.Pick(others);
}

void SeaBeastHunt::End(optional<int> killer)
{
	phase = AWAY;
	nextVisitTime = NextScheduledVisit();

	// Coins that have not fallen yet.
	if(Table().IsSeated()) {
		for(auto &[seatId, hits] : unreportedHits) {
			if(const int64_t coins = llround(exchange(hits.coinsToDrop, 0)))
				SendDamage(seatId, beastId, coins);
		}
	}

	const SeaBeastRanking ranking = Ranking(latestVisitTime, killer);
	KeepReward(RankOf(ranking, Account::USER_ID), killer == Table().seats.OwnSeatId());
	KeepRanking(ranking);

	// A player who has left gets the reward by letter.
	if(!Table().IsSeated())
		return UnpaidWins::MailToPlayer(server, UnpaidWins::BEAST_PRIZE);

	Table().water.Remove(beastId);
	const Json week = SeasonToJson();
	server.Send("game",
		{
			{"action", killer ? "big_nian_dead" : "big_nian_end"},
			{"fishId", beastId},
			{"hasShareBuff", 0},
			{"mineDamage", damage[Account::USER_ID]},
			{"nextTs", week.At("nextTs")},
			{"startDate", week.At("startDate")},
			{"endDate", week.At("endDate")},
			{"catchUserId", ranking.killerId},
			{"rankInfo", RankingToJson(server.account, ranking)},
		});
}

void SeaBeastHunt::SendHunt()
{
	server.Send("bigNianInfo",
		{
			{"bigNianOpen", 1},
			{"bigNianStat", 2},
			{"bigNianLeftTs", int(phaseEndTime - server.Now())},
			{"bigNianVersion", to_string(latestVisitTime)},
			{"bigNianHp", hp},
			{"stageHpInfo", LivesToJson()},
		});
}

void SeaBeastHunt::SendDamage(int seatId, int fishId, int64_t coins)
{
	if(seatId == Table().seats.OwnSeatId())
		server.account.Write(OWN_DAMAGE, damage[Account::USER_ID]);

	Json rewards = Json::Array();
	if(coins) {
		rewards.Append({{"name", Account::COINS}, {"count", coins}});
		Table().seats.PayWin(seatId, coins, "monster");
	}

	server.Send("game",
		{
			{"action", "big_nian_lose_hp"},
			{"catchUserId", Table().seats.UserIdOf(seatId)},
			{"lose", exchange(unreportedHits[seatId].damage, 0)},
			{"fishId", fishId},
			{"leftHp", hp},
			{"rewards", rewards},
		});
}

// Adds the player's prizes to those of earlier hunts that wait to be taken.
void SeaBeastHunt::KeepReward(optional<int> rank, bool isKiller)
{
	UnpaidWins::ItemCounts due = UnpaidWins::OwedWins(server.account, UnpaidWins::BEAST_PRIZE);
	auto add = [&](const Prizes &prizes) {
		for(auto [item, count] : prizes)
			due[ConfigTables::RewardName(item)] += count;
	};

	if(rank)
		add(PrizesOfRank(server.account, *rank, damage[Account::USER_ID]));
	if(isKiller)
		add(PrizesOfLastBlow(server.account));

	// A player who has left gets coins that had not fallen yet, too.
	if(int64_t coins = llround(exchange(unreportedHits[Table().seats.OwnSeatId()].coinsToDrop, 0)))
		due[Account::COINS] += coins;
	UnpaidWins::Set(server.account, UnpaidWins::BEAST_PRIZE, due);
	server.account.Write(OWN_DAMAGE, 0);
}

void SeaBeastHunt::KeepRanking(const SeaBeastRanking &ranking)
{
	constexpr size_t MAX_HUNTS = 12;
	PastHunts hunts = server.account.Read(HUNTS);
	// A beast that is staged may come twice in a minute.
	erase_if(hunts.rankings, [&](const SeaBeastRanking &known) { return known.visitTime == ranking.visitTime; });
	hunts.rankings.push_back(ranking);
	while(hunts.rankings.size() > MAX_HUNTS)
		hunts.rankings.erase(hunts.rankings.begin());
	server.account.Write(HUNTS, hunts);
}

// The other hunters of a visit, always the same ones for the same time. Some ranked players are away, and others come in their place.
vector<SeaBeastRanking::Hunter> SeaBeastHunt::RivalsAt(int64_t visitTime)
{
	constexpr unsigned PLAYERS_PER_ABSENT = 6, REPLACEMENTS = 10;
	Rng rng{unsigned(visitTime)};
	const double strength = pow(WEAKEST_FACTOR, OtherPlayers::RivalStrength(visitTime));

	vector<SeaBeastRanking::Hunter> rivals;
	for(size_t i = 0; i < size(RIVAL_DAMAGE); ++i) {
		const int64_t usual = int64_t(double(RIVAL_DAMAGE[i]) * strength);
		const int64_t rivalDamage = usual * rng.Between(80, 120) / 100;
		const int64_t replacement = Account::USER_ID + 1 + int64_t(REPLACEMENTS * i + rng() % REPLACEMENTS);
		const bool comes = rng() % PLAYERS_PER_ABSENT && i < size(OtherPlayers::RANKED);
		rivals.push_back({rivalDamage,
			comes ? OtherPlayers::UserIdAt(OtherPlayers::RANKED[i].seatId, OtherPlayers::RANKED[i].robot) : replacement});
	}
	return rivals;
}

SeaBeastRanking SeaBeastHunt::Ranking(int64_t visitTime, optional<int> killer) const
{
	SeaBeastRanking ranking{.visitTime = visitTime, .hunters = RivalsAt(visitTime)};
	if(visitTime == latestVisitTime) {
		for(const auto &[userId, userDamage] : damage)
			ranking.hunters.push_back({userDamage, userId});
	}

	ranges::sort(ranking.hunters, greater(), [](const SeaBeastRanking::Hunter &hunter) { return pair(hunter.damage, hunter.userId); });
	for(SeaBeastRanking::Hunter &hunter : ranking.hunters)
		hunter.profile = OtherPlayers::ProfileOf(server.account, hunter.userId);

	if(killer) {
		ranking.killerId = Table().seats.UserIdOf(*killer);
		ranking.killer = OtherPlayers::ProfileOf(server.account, ranking.killerId);
		ranking.lastBlowPrizes = PrizesToJson(PrizesOfLastBlow(server.account));
	}
	return ranking;
}

double SeaBeastHunt::NextScheduledVisit() const { return (floor(server.Now() / VISIT_INTERVAL_SECONDS) + 1) * VISIT_INTERVAL_SECONDS; }

double SeaBeastHunt::NextVisibleVisit() const
{
	if(phase == READY)
		return phaseEndTime;
	return nextVisitTime > server.Now() ? *nextVisitTime : FirstVisitOr(NextScheduledVisit());
}

// The next half hour may be too late for a newcomer, who plays for some minutes only.
bool SeaBeastHunt::AwaitsFirstVisit() const
{
	return Timetable::AppliesTo(server.account) && !ServerDay::WasDoneToday(server.account, server.Now(), LAST_MET);
}

void SeaBeastHunt::PlanFirstVisit()
{
	if(AwaitsFirstVisit())
		server.account.Write(FIRST_VISIT_PLANNED_AT, server.Now());
}

// Whether the first visit was planned today.
bool SeaBeastHunt::IsFirstVisitPlanned() const
{
	return ServerDay::DayNumber(server.account.Read(FIRST_VISIT_PLANNED_AT)) == ServerDay::DayNumber(server.Now());
}

// The first visit comes some minutes after it was planned, on the full minute that was announced.
double SeaBeastHunt::FirstVisitTime() const
{
	constexpr double DELAY_SECONDS = 340;
	constexpr double MINUTE = 60;
	return ceil((server.account.Read(FIRST_VISIT_PLANNED_AT) + DELAY_SECONDS) / MINUTE) * MINUTE;
}

double SeaBeastHunt::FirstVisitOr(double usual) const
{
	constexpr double SHORT_DELAY_SECONDS = 20, SECONDS_BETWEEN = 480;
	if(!AwaitsFirstVisit())
		return usual;
	const double now = server.Now();
	const double planned = FirstVisitTime();
	const double first = planned > now ? planned : now + SHORT_DELAY_SECONDS;
	// Shortly before the usual visit there is no other one.
	return first + SECONDS_BETWEEN <= usual ? first : usual;
}

double SeaBeastHunt::LastRankedVisitTime() const
{
	const PastHunts hunts = server.account.Read(HUNTS);
	return hunts.rankings.empty() ? 0 : double(hunts.rankings.back().visitTime);
}
}
