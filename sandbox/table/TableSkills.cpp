/*
 * Runs the skills of the player and the robots at a table: checks, payment, start, target and end.
 * Use refuses or starts a skill, and answers the client either way. Timed skills wait in the
 * running list until Update finds them over and calls End, which undoes their effect; a summon
 * just sends a fish and is never in that list. Robots go through the same Use from a timer in
 * Update, but pay nothing. The table's seats and fishes carry the effects, such as more bullets
 * per shot or delayed fish.
 */
#include "TableSkills.h"

#include "NewcomerTasks.h"
#include "client/core/CannonLevel.h"
#include "client/core/GameRules.h"
#include "client/core/SkillId.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/account/VipStatus.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/Wings.h"

using namespace std;

namespace Rivu {
namespace {
	// What happens when a skill is used.
	struct SkillRule {
		SkillId::Id id;
		// The commands by which the client hears of the skill.
		const char *useCommand;
		// Without this command, SetTarget sends nothing for the skill.
		const char *aimCommand = nullptr;
		// A rule with seconds needs this too, as End sends it for whatever has been running.
		const char *endCommand = nullptr;
		// None for a skill without an end.
		optional<double> seconds{};
	};
	constexpr SkillRule SKILL_RULES[] = {
		{
			.id = SkillId::LOCK,
			.useCommand = "focus_use",
			.aimCommand = "focus_fish",
			.endCommand = "focus_release",
			.seconds = GameRules::LOCK_SECONDS,
		},
		{
			.id = SkillId::FURY,
			.useCommand = "storm_use",
			.aimCommand = "storm_fish",
			.endCommand = "storm_release",
			.seconds = GameRules::FURY_SECONDS,
		},
		{
			.id = SkillId::FREEZE,
			.useCommand = "skill_freeze",
			.endCommand = "freeze_release",
			.seconds = GameRules::FREEZE_SECONDS,
		},
		{.id = SkillId::SUMMON, .useCommand = "magicLamp"},
	};

	// Throws a KeyError for a skill without a rule, so callers need not check for null.
	const SkillRule &RuleOf(SkillId::Id skillId)
	{
		auto rule = ranges::find(SKILL_RULES, skillId, &SkillRule::id);
		if(rule == end(SKILL_RULES))
			throw KeyError("no skill " + to_string(skillId));
		return *rule;
	}

	// The last day on which a strong cannon has brought its summon.
	const SavedValue<int64_t> SUMMON_DAY{"summonDay"};

	// The light of the skill arrives before the fish.
	constexpr double SUMMON_DELAY_SECONDS = 0.35;
	// Who comes, one after the other.
	const Text SUMMONED_FISH[] = {"summon_gold_shark", "summon_gold_turtle", "summon_shark", "summon_gold_whale"};
	// Robots use any of these: the more often a skill stands here, the more often they use it.
	constexpr SkillId::Id ROBOT_SKILLS[] = {SkillId::LOCK, SkillId::LOCK, SkillId::LOCK, SkillId::FURY, SkillId::SUMMON, SkillId::LOCK,
		SkillId::FURY, SkillId::SUMMON, SkillId::FREEZE, SkillId::LOCK};
}

void TableSkills::OnSitDown()
{
	constexpr double FIRST_SECONDS = 11;
	// Drops skills of the last visit without End, so the client gets no end commands for them.
	running.clear();
	nextRobotUseTime = Time::RealTime() + FIRST_SECONDS;
}

void TableSkills::Update()
{
	const double now = Time::RealTime();
	// The time is noted on each update, frozen or not; otherwise a new freeze would also delay the
	// fish by the time before it began.
	const double passedSeconds = now - exchange(lastUpdateTime, now);
	// Comes before the ended skills are removed, so that the last stretch of a freeze still holds
	// back the fish.
	if(IsRunning(SkillId::FREEZE))
		Table().fishes.Delay(passedSeconds);

	// The predicate runs once for each skill, so End is called once too. It must not change or
	// search the list, which is being rearranged meanwhile.
	erase_if(running, [&](const RunningSkill &skill) {
		const bool isOver = IsOver(skill, now);
		if(isOver)
			End(skill);
		return isOver;
	});

	if(Table().IsSeated())
		GiveDailySummon();
	// There is no time before the first OnSitDown, and so no robot uses a skill until then.
	if(nextRobotUseTime && now >= *nextRobotUseTime && !server.account.Read(TestSettings::CALM))
		LetRobotUseSkill();
}

void TableSkills::Use(int seatId, SkillId::Id skillId, SkillPayment payment)
{
	const bool isOwn = seatId == Table().seats.OwnSeatId();
	const bool isForDiamonds = payment == SkillPayment::DIAMONDS;
	Json answer{
		{"reason", 0},
		{"seatId", seatId},
		{"skillId", skillId},
		{"useDmd", isForDiamonds},
	};

	Text refusal = RefusalReason(seatId, skillId);
	// Payment comes last, after the other checks, so that a refused skill costs nothing. Robots
	// skip it.
	if(refusal.empty() && isOwn && !Table().PayForSkill(TableServer::ItemOfSkill(skillId), payment))
		refusal = isForDiamonds ? "string_zuanshibuzu" : "string_daojushuliangbuzu";

	if(!refusal.empty()) {
		answer.Set("reason", Sandbox::REFUSED);
		answer.Set("msg_key", refusal);
	}
	else if(skillId == SkillId::SUMMON) {
		// The count is shared by all seats and goes round: the fifth summon brings the gold shark
		// again, as 4 % 4 = 0.
		const Text &name = SUMMONED_FISH[summonCount++ % size(SUMMONED_FISH)];
		// The same delay goes into the choice of the track and into sending it, so both mean the
		// same moment.
		const Text track = Table().fishes.FreestTrack(name, SUMMON_DELAY_SECONDS);
		answer.Set("groupId", track);
		Table().fishes.SendGroup(track, SUMMON_DELAY_SECONDS);
	}
	else {
		if(isOwn)
			CountUse(skillId);
		answer.Set("frozenTime", server.Now());
		Start(seatId, skillId);
	}

	server.Send(RuleOf(skillId).useCommand, answer);
}

void TableSkills::SetTarget(int seatId, SkillId::Id skillId, int fishId)
{
	// A target is ignored unless the skill is running at that seat, for instance when it has just
	// ended.
	if(const char *aimCommand = RuleOf(skillId).aimCommand; aimCommand && IsRunningAt(seatId, skillId))
		server.Send(aimCommand, {{"seatId", seatId}, {"fId", fishId}});
}

bool TableSkills::IsRunning(SkillId::Id skillId) const { return ranges::count(running, skillId, &RunningSkill::skillId); }

bool TableSkills::IsRunningAt(int seatId, SkillId::Id skillId) const
{
	return ranges::any_of(running, [&](const RunningSkill &skill) { return skill.seatId == seatId && skill.skillId == skillId; });
}

Text TableSkills::RefusalReason(int seatId, SkillId::Id skillId) const
{
	// A freeze holds for the whole table, so one at any seat blocks both another freeze and a
	// summon. Other skills are blocked just by the same skill at the same seat: two seats may lock
	// at once. This keeps a seat from having the same skill in the list twice, where the first End
	// would cut the second short.
	if(skillId == SkillId::FREEZE || skillId == SkillId::SUMMON)
		return IsRunning(SkillId::FREEZE) ? "string_qingbingdongjieshuzaishiyongba" : "";
	return IsRunningAt(seatId, skillId) ? "string_jinengzhengzailengquezhong" : "";
}

void TableSkills::Start(int seatId, SkillId::Id skillId)
{
	if(skillId == SkillId::FURY)
		Table().seats.SetBulletsPerShot(seatId, BulletsInFury(seatId));
	if(skillId == SkillId::FREEZE)
		Table().fishes.HurryNext();
	const double now = Time::RealTime();
	// A skill without seconds would not be listed, and End would not be called for it.
	if(const optional<double> seconds = RuleOf(skillId).seconds)
		running.push_back({.seatId = seatId, .skillId = skillId, .startTime = now, .endTime = now + Duration(seatId, skillId, *seconds)});
}

bool TableSkills::IsOver(const RunningSkill &skill, double now) const
{
	constexpr double MIN_FREEZE_SECONDS = 3;
	// What the fish in view have to pay together, in shots, for the freeze to go on.
	constexpr double MIN_PAYOUT_IN_VIEW = 45;
	if(now >= skill.endTime)
		return true;
	// A freeze can end early: begun at 100 s with fish worth 30 shots in view, it is over at the
	// first update from 103 s on. With fish worth 60 it lasts until its end time.
	return skill.skillId == SkillId::FREEZE && now >= skill.startTime + MIN_FREEZE_SECONDS &&
		Table().fishes.PayoutInView() < MIN_PAYOUT_IN_VIEW;
}

void TableSkills::End(const RunningSkill &skill)
{
	if(skill.skillId == SkillId::FURY)
		Table().seats.SetBulletsPerShot(skill.seatId, 1);
	// Most of what stood still has been caught.
	if(skill.skillId == SkillId::FREEZE)
		Table().fishes.HurryNext();
	server.Send(RuleOf(skill.skillId).endCommand, {{"seatId", skill.seatId}, {"releaseTime", server.Now()}});
}

void TableSkills::CountUse(SkillId::Id skillId)
{
	// Fury has neither a newcomer's task nor a daily count here.
	if(skillId != SkillId::LOCK && skillId != SkillId::FREEZE)
		return;
	const bool isLock = skillId == SkillId::LOCK;
	Table().CountForTask(isLock ? NewcomerTasks::LOCK : NewcomerTasks::FREEZE);
	DailyValues::Count(server.account, server.Now(), isLock ? DailyValues::LOCKS : DailyValues::FREEZES);
}

// From 2 to 4: a player with VIP level 5 and the fire wings gets both extras. It is an upper
// limit, as TableSeats::Fire lowers it when coins are short.
int TableSkills::BulletsInFury(int seatId)
{
	constexpr int USUAL_BULLETS = 2, MIN_VIP_FOR_MORE = 5;
	if(seatId != Table().seats.OwnSeatId())
		return USUAL_BULLETS;
	int bullets = USUAL_BULLETS;
	if(VipStatus(server.account).level >= MIN_VIP_FOR_MORE)
		++bullets;
	if(Wings::HasWings(server.account, server.Now(), ItemId::WING_FIRE))
		++bullets;
	return bullets;
}

// The extras add up, so a fury with the time wings and a strong enough cannon gets both. Robots
// get the usual time.
double TableSkills::Duration(int seatId, SkillId::Id skillId, double usualSeconds)
{
	constexpr double EXTRA_SECONDS_WITH_CANNON = 2;
	if(seatId != Table().seats.OwnSeatId())
		return usualSeconds;
	double seconds = usualSeconds;
	if(Wings::HasWings(server.account, server.Now(), ItemId::WING_TIME))
		seconds += GameRules::EXTRA_SECONDS_WITH_WINGS;
	if(skillId == SkillId::FURY && Table().seats.BestCannonOf(seatId) >= CannonLevel::WITH_LONGER_FURY)
		seconds += EXTRA_SECONDS_WITH_CANNON;
	return seconds;
}

void TableSkills::LetRobotUseSkill()
{
	constexpr int MIN_WAIT_SECONDS = 7, MAX_WAIT_SECONDS = 15;
	constexpr int FREEZE_ONE_IN = 3;
	// Set before the checks, so that a turn that comes to nothing also waits 7 to 15 seconds,
	// instead of being tried again on the next update.
	nextRobotUseTime = Time::RealTime() + Table().rng.Between(MIN_WAIT_SECONDS, MAX_WAIT_SECONDS);
	const vector<int> robots = Table().RobotSeatIds();
	const SkillId::Id skillId = Table().rng.Pick(ROBOT_SKILLS);
	// Must come before a seat is picked from the list below.
	if(robots.empty())
		return;

	// While a boss is there, nobody stops the table or calls a great fish into his way.
	if((skillId == SkillId::FREEZE || skillId == SkillId::SUMMON) && Table().fishes.HasBoss())
		return;
	// Freezing stops the whole table, so robots do it seldom, and not while the player has to try it.
	if(skillId == SkillId::FREEZE) {
		// Freeze is one of the ten entries in ROBOT_SKILLS, so with this roll about one turn in
		// thirty brings a freeze, if nothing else forbids it.
		const bool isAllowed = Table().rng.RollOneIn(FREEZE_ONE_IN) && !server.Feature<NewcomerTasks>().IsAskedFor(NewcomerTasks::FREEZE);
		if(!isAllowed)
			return;
	}
	// Asked here as well as in Use, so that the client doesn't get refusals for robots.
	if(int seatId = Table().rng.Pick(robots); RefusalReason(seatId, skillId).empty())
		Use(seatId, skillId, SkillPayment::ITEM);
}

// Sends the daily summon to players with a strong cannon.
void TableSkills::GiveDailySummon()
{
	// Update comes here again and again while the player is seated, and the saved day keeps it to
	// one mail a day. Weak cannons don't mark the day, so a player who gets a strong one later
	// that day still receives the summon.
	const bool isStrong = server.account.Read(Saved::BEST_CANNON) >= CannonLevel::WITH_DAILY_SUMMON;
	if(!isStrong || ServerDay::WasDoneToday(server.account, server.Now(), SUMMON_DAY))
		return;
	ServerDay::MarkDone(server.account, server.Now(), SUMMON_DAY);
	Mailbox::SendPaidMail(server, "string_slots_fish_table", "string_daily_summon", Account::Rewards({{ItemId::SUMMON, 1}}));
}
}
