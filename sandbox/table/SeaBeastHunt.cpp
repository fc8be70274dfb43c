#include "SeaBeastHunt.h"

#include "FirstBeastVisit.h"
#include "PastBeastHunts.h"
#include "SeaBeastPrizes.h"
#include "UnpaidWins.h"
#include "client/core/FishKind.h"
#include "engine/core/DateTime.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *TRACK = "bignian_01";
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
	// How often each cannon hits the beast.
	constexpr double HITS_PER_SECOND = 2.2;
	// How long the beast lives while all cannons fire.
	constexpr double USUAL_SECONDS = 62;
	constexpr int SEATS = GameRules::SEATS, LIVES = 3;

	// The player's damage in a hunt that has not ended.
	const SavedValue<int64_t> OWN_DAMAGE{"beastHurt"};

	Text DayOf(double moment) { return DateTime::Utc(moment).Format("yyyyMMdd"); }
	Text FormatMoment(double moment) { return to_string(int64_t(moment)); }
}

void SeaBeastHunt::OnSitDown()
{
	const optional<double> stagedSeconds = server.account.Find(TestSettings::SECONDS_TO_BEAST);
	// The player has left the hunt, and is back in time.
	if(phase == HUNT && *nextPhaseTime - server.Now() > NEAR_END_SECONDS && !stagedSeconds) {
		hunt.beastId = Table().fishes.SendGroup(TRACK);
		return SendHunt();
	}

	PayInterruptedHunt();
	PlanVisit();
	if(stagedSeconds)
		nextPhaseTime = server.Now() + *stagedSeconds;
}

void SeaBeastHunt::Update()
{
	const double now = server.Now();
	const bool isPhaseOver = nextPhaseTime && now >= *nextPhaseTime;
	if(!Table().IsSeated()) {
		if(phase == HUNT && isPhaseOver)
			EndHunt({});
		return;
	}

	if(phase == AWAY && isPhaseOver)
		AnnounceVisit();
	else if(phase == READY && isPhaseOver) {
		StartHunt(HUNT_SECONDS);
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
	hunt.hp = max<int64_t>(hunt.hp - loss, 0);
	hunt.damage[Table().seats.UserIdOf(seatId)] += loss;

	SeatHits &hits = hunt.unreportedHits[seatId];
	hits.damage += loss;
	hits.coinsToDrop += double(cost) * DROP_SHARE;

	const double now = server.Now();
	if(now < hits.lastReportTime + REPORT_SECONDS && hunt.hp)
		return;

	hits.lastReportTime = now;
	const bool drops = ++hits.reportCount % REPORTS_PER_DROP == 0 || !hunt.hp;
	// Sometimes less and sometimes more falls than is due.
	const double dropFactor = drops ? MIN_DROP_FACTOR + DROP_FACTOR_STEP * Table().rng.Below(5) : 0;
	SettleHits(seatId, fishId, drops ? max<int64_t>(llround(exchange(hits.coinsToDrop, 0) * dropFactor), 1) : 0);
	if(!hunt.hp)
		EndHunt(ChooseKiller(seatId));
}

void SeaBeastHunt::OnVisitTimeAsked()
{
	if(IsVisitAhead())
		return;
	const double now = server.Now();
	if(FirstBeastVisit::PlannedTime(server.account, now) <= now)
		FirstBeastVisit::Plan(server.account, now);
}

Json SeaBeastHunt::RankingsOf(const Text &day)
{
	constexpr int LISTED_HOURS[] = {0, 4, 8, 12, 16, 20};
	map<int64_t, SeaBeastRanking> rankings;
	const auto midnight = int64_t(DateTime::Parse(day, "yyyyMMdd").UtcToUnix());
	for(int hour : LISTED_HOURS) {
		const int64_t visitTime = midnight + hour * DateTime::HOUR_SECONDS;
		const SeaBeastRanking::DamageByUser damage = visitTime == latestVisitTime ? hunt.damage : SeaBeastRanking::DamageByUser();
		if(double(visitTime) < server.Now() - HUNT_SECONDS)
			rankings[visitTime] = SeaBeastRanking::Of(server.account, visitTime, damage);
	}
	// The hunts that the player has seen replace made-up ones.
	for(const SeaBeastRanking &ranking : PastBeastHunts::Rankings(server.account)) {
		if(DayOf(double(ranking.visitTime)) == day)
			rankings[ranking.visitTime] = ranking;
	}

	Json all = Json::Object();
	for(const auto &[visitTime, ranking] : rankings)
		all.Set(to_string(visitTime), ranking.ToJson(server.account));
	return all;
}

Json SeaBeastHunt::SeasonToJson() const
{
	// A season is a week, from Monday on.
	const double monday = double(ServerDay::StartOfDay(server.Now()) - ServerDay::Weekday(server.Now()) * ServerDay::DAY_SECONDS);
	Json days = Json::Array();
	for(int day = 0; day < ServerDay::WEEK_DAYS; ++day)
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
	Json rewards = Account::Rewards(UnpaidWins::Of(server.account, UnpaidWins::BEAST_PRIZE));
	server.account.AddRewards(rewards);
	UnpaidWins::Set(server.account, UnpaidWins::BEAST_PRIZE);
	return rewards.Size() ? rewards : Json();
}

Json SeaBeastHunt::PromisedRewards(const Account &account)
{
	Json all{{"0", SeaBeastPrizes::ToJson(SeaBeastPrizes::OfLastBlow(account))}};
	for(int rank = 1; rank <= SeaBeastRanking::RIVALS + SEATS; ++rank)
		all.Set(to_string(rank), SeaBeastPrizes::ToJson(SeaBeastPrizes::PromisedForRank(account, rank)));
	return all;
}

void SeaBeastHunt::PayInterruptedHunt()
{
	const int64_t unpaid = server.account.Read(OWN_DAMAGE);
	if(!unpaid)
		return;
	hunt.damage = {{Account::USER_ID, unpaid}};
	KeepReward(SeaBeastPrizes::RANKS_WITH_ITEMS + 1, false);
	UnpaidWins::MailToPlayer(server, UnpaidWins::BEAST_PRIZE);
}

void SeaBeastHunt::PlanVisit()
{
	const double now = server.Now();
	const bool wasAnnounced = phase == READY && now < *nextPhaseTime + HUNT_SECONDS;
	phase = AWAY;
	nextPhaseTime.reset();
	if(!Table().AreEventsOn() || !Timetable::IsOpen(server.account, now, "beast"))
		return;

	// The time of the first visit stays when the player changes tables.
	if(!FirstBeastVisit::PlannedTime(server.account, now))
		FirstBeastVisit::Plan(server.account, now);

	const double secondsSinceHalfHour = fmod(now, VISIT_INTERVAL_SECONDS);
	const bool hasMissedVisit = PastBeastHunts::LastVisitTime(server.account) < now - secondsSinceHalfHour;
	const bool isInFirstHalf = secondsSinceHalfHour > READY_SECONDS && secondsSinceHalfHour < READY_SECONDS + HUNT_SECONDS / 2;
	if(hasMissedVisit && isInFirstHalf && !server.account.Find(TestSettings::SECONDS_TO_BEAST))
		return JoinHunt(secondsSinceHalfHour);

	// The visit was announced, here or at the player's last table.
	const bool isAnnounced = wasAnnounced || (hasMissedVisit && secondsSinceHalfHour <= READY_SECONDS);
	nextPhaseTime = FirstBeastVisit::NextVisitTime(server.account, now, isAnnounced ? now : NextScheduledVisit());
}

void SeaBeastHunt::AnnounceVisit()
{
	phase = READY;
	latestVisitTime = int64_t(*nextPhaseTime) / 60 * 60;
	nextPhaseTime = server.Now() + READY_SECONDS;
	server.Send("game",
		{
			{"action", "big_nian_ready"},
			{"userId", Account::USER_ID},
			{"leftTs", int(READY_SECONDS)},
			{"bigNianVersion", to_string(latestVisitTime)},
		});
}

void SeaBeastHunt::StartHunt(double secondsLeft)
{
	constexpr int64_t MIN_LIFE = 300;
	phase = HUNT;
	nextPhaseTime = server.Now() + secondsLeft;
	FirstBeastVisit::MarkMet(server.account, server.Now());
	hunt = {};

	double power = 0;
	for(int seatId = 1; seatId <= SEATS; ++seatId)
		power += ConfigTables::WeaponCost(Table().seats.At(seatId).weaponId);
	hunt.lifeHp = max<int64_t>(llround(power * HITS_PER_SECOND * USUAL_SECONDS / LIVES), MIN_LIFE);
	hunt.hp = hunt.sentHp = LIVES * hunt.lifeHp;
	hunt.beastId = Table().fishes.SendGroup(TRACK);
}

Json SeaBeastHunt::LivesToJson() const { return vector<int64_t>(LIVES, hunt.lifeHp); }

// Shows a hunt that has begun before the player came.
void SeaBeastHunt::JoinHunt(double secondsSinceAnnouncement)
{
	constexpr double HP_LEFT = 0.7;
	latestVisitTime = int64_t(server.Now() - secondsSinceAnnouncement);
	StartHunt(READY_SECONDS + HUNT_SECONDS - secondsSinceAnnouncement);
	hunt.hp = int64_t(double(hunt.hp) * HP_LEFT);
	SendHunt();
}

void SeaBeastHunt::UpdateHunt(double now)
{
	if(now >= hunt.nextSyncTime && hunt.hp < hunt.sentHp) {
		hunt.nextSyncTime = now + SYNC_SECONDS;
		hunt.sentHp = hunt.hp;
		server.Send("game", {{"action", "big_nian_co_hp"}, {"currentHp", hunt.hp}});
	}
	if(*nextPhaseTime - now <= NEAR_END_SECONDS && !hunt.isEndAnnounced) {
		hunt.isEndAnnounced = true;
		server.Send("game", {{"action", "big_nian_near_end"}, {"userId", Account::USER_ID}});
	}
	if(now >= *nextPhaseTime)
		EndHunt({});
}

// Chooses the seat that kills the beast. If the prize for the last blow is worth much more than the player's damage, a robot may get it.
int SeaBeastHunt::ChooseKiller(int seatId)
{
	const int ownSeatId = Table().seats.OwnSeatId();
	if(server.account.Read(TestSettings::LUCK))
		return ownSeatId;
	vector<int> others = Table().RobotSeatIds();
	double prizeValue = 0;
	for(auto [item, count] : SeaBeastPrizes::OfLastBlow(server.account))
		prizeValue += Economy::ValueOfItem(server.account, item, double(count));
	if(seatId != ownSeatId || others.empty())
		return seatId;

	const double timesTooDear = prizeValue / LAST_BLOW_SHARE / double(SEATS * hunt.damage[Account::USER_ID]);
	return Table().rng.RollOneIn(timesTooDear) ? seatId : Table().rng.Pick(others);
}

void SeaBeastHunt::EndHunt(optional<int> killer)
{
	phase = AWAY;
	nextPhaseTime = NextScheduledVisit();

	// Coins that have not fallen yet.
	if(Table().IsSeated()) {
		for(auto &[seatId, hits] : hunt.unreportedHits) {
			if(const int64_t coins = llround(exchange(hits.coinsToDrop, 0)))
				SettleHits(seatId, hunt.beastId, coins);
		}
	}

	const optional<int64_t> killerId = killer ? optional(Table().seats.UserIdOf(*killer)) : nullopt;
	const SeaBeastRanking ranking = SeaBeastRanking::Of(server.account, latestVisitTime, hunt.damage, killerId);
	KeepReward(ranking.RankOf(Account::USER_ID), killer == Table().seats.OwnSeatId());
	PastBeastHunts::Add(server.account, ranking);

	// A player who has left gets the reward by letter.
	if(!Table().IsSeated())
		return UnpaidWins::MailToPlayer(server, UnpaidWins::BEAST_PRIZE);

	Table().fishes.Remove(hunt.beastId);
	const Json week = SeasonToJson();
	server.Send("game",
		{
			{"action", killer ? "big_nian_dead" : "big_nian_end"},
			{"fishId", hunt.beastId},
			{"hasShareBuff", 0},
			{"mineDamage", hunt.damage[Account::USER_ID]},
			{"nextTs", week.At("nextTs")},
			{"startDate", week.At("startDate")},
			{"endDate", week.At("endDate")},
			{"catchUserId", ranking.lastBlow.userId.value_or(0)},
			{"rankInfo", ranking.ToJson(server.account)},
		});
}

void SeaBeastHunt::SendHunt()
{
	server.Send("bigNianInfo",
		{
			{"bigNianOpen", 1},
			{"bigNianStat", int(HUNT)},
			{"bigNianLeftTs", int(*nextPhaseTime - server.Now())},
			{"bigNianVersion", to_string(latestVisitTime)},
			{"bigNianHp", hunt.hp},
			{"stageHpInfo", LivesToJson()},
		});
}

void SeaBeastHunt::SettleHits(int seatId, int fishId, int64_t coins)
{
	if(seatId == Table().seats.OwnSeatId())
		server.account.Write(OWN_DAMAGE, hunt.damage[Account::USER_ID]);

	Json rewards = Json::Array();
	if(coins) {
		rewards.Append({{"name", Account::COINS}, {"count", coins}});
		Table().seats.PayWin(seatId, coins, "beast");
	}

	server.Send("game",
		{
			{"action", "big_nian_lose_hp"},
			{"catchUserId", Table().seats.UserIdOf(seatId)},
			{"lose", exchange(hunt.unreportedHits[seatId].damage, 0)},
			{"fishId", fishId},
			{"leftHp", hunt.hp},
			{"rewards", rewards},
		});
}

// Adds the player's prizes to those of earlier hunts that wait to be claimed.
void SeaBeastHunt::KeepReward(optional<int> rank, bool isKiller)
{
	UnpaidWins::ItemCounts due = UnpaidWins::Of(server.account, UnpaidWins::BEAST_PRIZE);
	auto add = [&](const SeaBeastPrizes::List &prizes) {
		for(auto [item, count] : prizes)
			due[ConfigTables::RewardName(item)] += count;
	};

	if(rank)
		add(SeaBeastPrizes::OfRank(server.account, *rank, hunt.damage[Account::USER_ID]));
	if(isKiller)
		add(SeaBeastPrizes::OfLastBlow(server.account));

	// A player who has left gets coins that had not fallen yet, too.
	if(int64_t coins = llround(exchange(hunt.unreportedHits[Table().seats.OwnSeatId()].coinsToDrop, 0)))
		due[Account::COINS] += coins;
	UnpaidWins::Set(server.account, UnpaidWins::BEAST_PRIZE, due);
	server.account.Write(OWN_DAMAGE, 0);
}

double SeaBeastHunt::NextScheduledVisit() const { return (floor(server.Now() / VISIT_INTERVAL_SECONDS) + 1) * VISIT_INTERVAL_SECONDS; }

double SeaBeastHunt::NextVisibleVisit() const
{
	if(IsVisitAhead())
		return *nextPhaseTime;
	return FirstBeastVisit::NextVisitTime(server.account, server.Now(), NextScheduledVisit());
}
}
