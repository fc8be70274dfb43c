/*
 * Runs the beast's visits at a table as a cycle of three phases, each of which ends when
 * `nextPhaseTime` is reached. Sitting down plans a visit, resumes the hunt that was left, or joins
 * one under way; Update then announces the beast, lets it in and ends the hunt when time is up.
 * Hits go to the fight in `hunt`, whose reports are paid at once, and a fatal hit ends the hunt
 * early. Both endings meet in EndHunt, which ranks the hunters, stores the prizes in the account
 * and sets the next visit.
 */
#include "SeaBeastHunt.h"

#include "FirstBeastVisit.h"
#include "PastBeastHunts.h"
#include "SeaBeastReward.h"
#include "UnpaidWins.h"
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

	// Has to run before PlanVisit, which may start a new hunt and so overwrite the coins that the
	// old fight still holds for this seat.
	SeaBeastReward::MailInterrupted(server, hunt.fight.TakeRest(Table().seats.OwnSeatId()).coins);
	PlanVisit();
	// PlanVisit joins no hunt while this setting is present, so the phase is still AWAY here and
	// the staged time leads to an announcement.
	if(stagedSeconds)
		nextPhaseTime = server.Now() + *stagedSeconds;
}

void SeaBeastHunt::Update()
{
	const double now = server.Now();
	const bool isPhaseOver = nextPhaseTime && now >= *nextPhaseTime;
	// Away from the table only a hunt can run out, so that its reward gets mailed. The other
	// phases stand still until OnSitDown plans anew.
	if(!Table().IsSeated()) {
		if(phase == HUNT && isPhaseOver)
			EndHunt({});
		return;
	}

	if(phase == AWAY && isPhaseOver)
		AnnounceVisit();
	else if(phase == READY && isPhaseOver) {
		StartHunt(HUNT_SECONDS);
		server.Send("game", {{"action", "big_nian_start"}, {"leftTs", int(HUNT_SECONDS)}, {"stageHpInfo", hunt.fight.Lives()}});
	}
	if(phase == HUNT)
		UpdateHunt(now);
}

void SeaBeastHunt::CountHit(int seatId, int fishId, int64_t cost)
{
	if(phase != HUNT)
		return;
	const SeaBeastFight::Hit hit{.seatId = seatId, .userId = Table().seats.UserIdOf(seatId), .cost = cost};
	if(const auto report = hunt.fight.CountHit(hit, server.Now(), Table().rng))
		PayReport(seatId, fishId, *report);
	// The fatal hit always yields a report, so its coins are paid before the hunt is closed.
	if(!hunt.fight.PointsLeft())
		EndHunt(ChooseKiller(seatId));
}

void SeaBeastHunt::OnVisitTimeAsked()
{
	if(IsVisitAhead())
		return;
	const double now = server.Now();
	// Without a planned time this holds too, so the first question plans a visit and later ones
	// leave it alone until it has passed.
	if(FirstBeastVisit::PlannedTime(server.account, now) <= now)
		FirstBeastVisit::Plan(server.account, now);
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

void SeaBeastHunt::PlanVisit()
{
	const double now = server.Now();
	// Read before the phase is reset: the player saw the announcement, left, and is back before
	// that hunt would have ended.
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
	// At 40 seconds past the half hour the player joins with 20 + 90 - 40 = 70 seconds left. From
	// 65 on it is too late, and a later visit is planned.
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
	// Rounded down to the minute, so a visit announced again at 12:00:15 still counts as that of
	// 12:00, with the same rivals and the same time in the past hunts. Has to be read before
	// `nextPhaseTime` moves on.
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
	phase = HUNT;
	nextPhaseTime = server.Now() + secondsLeft;
	FirstBeastVisit::MarkMet(server.account, server.Now());

	int64_t costOfShots = 0;
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId)
		costOfShots += ConfigTables::WeaponCost(Table().seats.At(seatId).weaponId);
	// A new Hunt also clears the sync time and the end warning of the last one.
	hunt = {.beastId = Table().fishes.SendGroup(TRACK), .fight = SeaBeastFight(costOfShots)};
	hunt.toldPoints = hunt.fight.PointsLeft();
}

void SeaBeastHunt::JoinHunt(double secondsSinceAnnouncement)
{
	constexpr double PART_LEFT = 0.7;
	latestVisitTime = int64_t(server.Now() - secondsSinceAnnouncement);
	StartHunt(READY_SECONDS + HUNT_SECONDS - secondsSinceAnnouncement);
	hunt.fight.Weaken(PART_LEFT);
	SendHunt();
}

void SeaBeastHunt::UpdateHunt(double now)
{
	const int64_t points = hunt.fight.PointsLeft();
	if(now >= hunt.nextSyncTime && points < hunt.toldPoints) {
		hunt.nextSyncTime = now + SYNC_SECONDS;
		hunt.toldPoints = points;
		server.Send("game", {{"action", "big_nian_co_hp"}, {"currentHp", points}});
	}
	if(*nextPhaseTime - now <= NEAR_END_SECONDS && !hunt.isEndAnnounced) {
		hunt.isEndAnnounced = true;
		server.Send("game", {{"action", "big_nian_near_end"}, {"userId", Account::USER_ID}});
	}
	if(now >= *nextPhaseTime)
		EndHunt({});
}

int SeaBeastHunt::ChooseKiller(int seatId)
{
	const int ownSeatId = Table().seats.OwnSeatId();
	if(server.account.Read(TestSettings::LUCK))
		return ownSeatId;
	const vector<int> others = Table().RobotSeatIds();
	if(seatId != ownSeatId || others.empty())
		return seatId;

	// The share of the damage that the prize for the last blow gives back on average.
	constexpr double LAST_BLOW_SHARE = 0.05;
	double prizeValue = 0;
	for(auto [item, count] : SeaBeastPrizes::OfLastBlow(server.account))
		prizeValue += Economy::ValueOfItem(server.account, item, double(count));
	// The own seat is taken to strike last in one of SEATS hunts, so the prize may be worth 5 % of
	// the damage times SEATS. With four seats, a prize worth 2,000,000 and damage of 5,000,000
	// this gives 2: on average every second such blow stays with the player. At 1 or less the
	// player practically always keeps it.
	const double timesTooDear = prizeValue / LAST_BLOW_SHARE / double(GameRules::SEATS * hunt.fight.DamageOf(Account::USER_ID));
	return Table().rng.RollOneIn(timesTooDear) ? seatId : Table().rng.Pick(others);
}

void SeaBeastHunt::EndHunt(optional<int> killer)
{
	// Phase and time are set first, because SeasonToJson below takes the next visit from them.
	phase = AWAY;
	nextPhaseTime = NextScheduledVisit();

	SeaBeastPrizes::List prizes;
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId) {
		// Coins that have not fallen yet. A player who has left gets them with the reward.
		const SeaBeastFight::Report rest = hunt.fight.TakeRest(seatId);
		if(rest.coins && Table().IsSeated())
			PayReport(seatId, hunt.beastId, rest);
		else if(seatId == Table().seats.OwnSeatId())
			prizes.push_back({CurrencyId::COINS, rest.coins});
	}

	const optional<int64_t> killerId = killer ? optional(Table().seats.UserIdOf(*killer)) : nullopt;
	const int64_t ownDamage = hunt.fight.DamageOf(Account::USER_ID);
	const SeaBeastRanking ranking = SeaBeastRanking::Of(server.account, latestVisitTime, hunt.fight.DamageByUser(), killerId);
	// A player without a single hit is not in the ranking and gets no prize for a rank.
	if(const optional<int> rank = ranking.RankOf(Account::USER_ID))
		ranges::copy(SeaBeastPrizes::OfRank(server.account, *rank, ownDamage), back_inserter(prizes));
	if(killerId == Account::USER_ID)
		ranges::copy(SeaBeastPrizes::OfLastBlow(server.account), back_inserter(prizes));
	// Has to come after the loop above: PayReport saves the own damage again, and Add clears it.
	// Otherwise the next OnSitDown could pay for the same hunt a second time.
	SeaBeastReward::Add(server.account, prizes);
	PastBeastHunts::Add(server.account, ranking);

	// A player who has left gets the reward by mail.
	if(!Table().IsSeated())
		return UnpaidWins::MailToPlayer(server, UnpaidWins::BEAST_PRIZE);

	Table().fishes.Remove(hunt.beastId);
	const Json week = SeasonToJson();
	server.Send("game",
		{
			{"action", killer ? "big_nian_dead" : "big_nian_end"},
			{"fishId", hunt.beastId},
			{"hasShareBuff", 0},
			{"mineDamage", ownDamage},
			{"nextTs", week.At("nextTs")},
			{"startDate", week.At("startDate")},
			{"endDate", week.At("endDate")},
			{"catchUserId", ranking.lastBlow.userId.value_or(0)},
			{"rankInfo", ranking.ToJson()},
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
			{"bigNianHp", hunt.fight.PointsLeft()},
			{"stageHpInfo", hunt.fight.Lives()},
		});
}

void SeaBeastHunt::PayReport(int seatId, int fishId, const SeaBeastFight::Report &report)
{
	// Saves the total so far and not just this report, so one value is enough to pay for an
	// interrupted hunt.
	if(seatId == Table().seats.OwnSeatId())
		SeaBeastReward::SaveDamage(server.account, hunt.fight.DamageOf(Account::USER_ID));

	Json rewards = Json::Array();
	if(report.coins) {
		rewards.Append(Account::Reward{CurrencyId::COINS, report.coins});
		Table().seats.PayWin(seatId, report.coins, "beast");
	}

	server.Send("game",
		{
			{"action", "big_nian_lose_hp"},
			{"catchUserId", Table().seats.UserIdOf(seatId)},
			{"lose", report.damage},
			{"fishId", fishId},
			{"leftHp", hunt.fight.PointsLeft()},
			{"rewards", rewards},
		});
}

// Exactly on a half hour this is the following one: 3600 gives 5400.
double SeaBeastHunt::NextScheduledVisit() const { return (floor(server.Now() / VISIT_INTERVAL_SECONDS) + 1) * VISIT_INTERVAL_SECONDS; }

double SeaBeastHunt::NextVisibleVisit() const
{
	if(IsVisitAhead())
		return *nextPhaseTime;
	// During a hunt, or at a table without visits, the clock and the first visit decide.
	return FirstBeastVisit::NextVisitTime(server.account, server.Now(), NextScheduledVisit());
}
}
