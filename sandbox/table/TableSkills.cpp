#include "TableSkills.h"

#include "CannonId.h"
#include "GameRules.h"
#include "Mailbox.h"
#include "NewbieTasks.h"
#include "ServerDay.h"
#include "SkillId.h"
#include "Staging.h"
#include "Wings.h"

using namespace std;

namespace Rivu {
namespace {
	struct Skill {
		int id;
		// The commands by which the client hears of the skill.
		const char *useCommand;
		const char *aimCommand = nullptr;
		const char *endCommand = nullptr;
		// None for a skill without an end.
		optional<double> seconds{};
	};
	constexpr Skill SKILLS[] = {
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

	const Skill &FindSkill(int skillId)
	{
		auto skill = ranges::find(SKILLS, skillId, &Skill::id);
		if(skill == end(SKILLS))
			throw KeyError("no skill " + to_string(skillId));
		return *skill;
	}

	// The last day on which a strong cannon has brought its summon.
	const Note<int64_t> SUMMON_DAY{"summonDay"};

	// The light of the skill arrives before the fish.
	constexpr double SUMMON_DELAY_SECONDS = 0.35;
	constexpr int SUMMON_TRACKS = 4;
	// Skills of robots, by how often they use them.
	constexpr int ROBOT_SKILLS[] = {SkillId::LOCK, SkillId::LOCK, SkillId::LOCK, SkillId::FURY, SkillId::SUMMON, SkillId::LOCK,
		SkillId::FURY, SkillId::SUMMON, SkillId::FREEZE, SkillId::LOCK};
}

void TableSkills::Begin()
{
	constexpr double FIRST_SECONDS = 11;
	for(int seatId = 1; seatId <= TableSeats::SEATS; ++seatId)
		server.Feature<TableServer>().seats.At(seatId).bulletsPerShot = 1;
	running.clear();
	nextRobotUseTime = Time::RealTime() + FIRST_SECONDS;
}

void TableSkills::Update()
{
	const double now = Time::RealTime();
	const double passedSeconds = now - exchange(lastUpdateTime, now);
	if(IsRunning(SkillId::FREEZE))
		server.Feature<TableServer>().water.Delay(passedSeconds);

	erase_if(running, [&](const Running &skill) {
		const bool isOver = IsOver(skill, now);
		if(isOver)
			End(skill);
		return isOver;
	});

	if(server.Feature<TableServer>().IsSeated())
		GiveSummon();
	if(nextRobotUseTime && now >= *nextRobotUseTime && !Staging::IsCalm(server.account))
		LetRobotUseSkill();
}

void TableSkills::Use(int seatId, int skillId, SkillPayment payment)
{
	TableServer &table = server.Feature<TableServer>();
	const bool isOwn = seatId == table.seats.OwnSeatId();
	const bool isForDiamonds = payment == SkillPayment::DIAMONDS;
	Json answer{
		{"reason", 0},
		{"seatId", seatId},
		{"skillId", skillId},
		{"useDmd", isForDiamonds},
	};

	Text refusal = RefusalReason(seatId, skillId);
	if(refusal.empty() && isOwn && !table.PayForSkill(TableServer::ItemOfSkill(skillId), payment))
		refusal = isForDiamonds ? "string_zuanshibuzu" : "string_daojushuliangbuzu";

	if(!refusal.empty()) {
		answer.Set("reason", 1);
		answer.Set("msg_key", refusal);
	}
	else if(skillId == SkillId::SUMMON) {
		const Text track = "summon_" + to_string(1 + summons++ % SUMMON_TRACKS);
		answer.Set("groupId", track);
		table.water.SendGroup(track, SUMMON_DELAY_SECONDS);
	}
	else {
		if(isOwn)
			CountUse(skillId);
		answer.Set("frozenTime", server.Now());
		Start(seatId, skillId);
	}

	server.Send(FindSkill(skillId).useCommand, answer);
}

void TableSkills::Start(int seatId, int skillId)
{
	if(skillId == SkillId::FURY)
		server.Feature<TableServer>().seats.At(seatId).bulletsPerShot = BulletsInFury(seatId);
	if(skillId == SkillId::FREEZE)
		server.Feature<TableServer>().water.HurryNext();
	const double now = Time::RealTime();
	if(const optional<double> seconds = FindSkill(skillId).seconds)
		running.push_back({.seatId = seatId, .skillId = skillId, .startTime = now, .endTime = now + Duration(seatId, skillId, *seconds)});
}

bool TableSkills::IsOver(const Running &skill, double now) const
{
	constexpr double MIN_FREEZE_SECONDS = 3, FEW_SMALL_FISH = 20;
	if(now >= skill.endTime)
		return true;
	return skill.skillId == SkillId::FREEZE && now >= skill.startTime + MIN_FREEZE_SECONDS &&
		server.Feature<TableServer>().water.WorthInView() < FEW_SMALL_FISH;
}

void TableSkills::SetTarget(int seatId, int skillId, int fishId)
{
	if(const char *aimCommand = FindSkill(skillId).aimCommand; aimCommand && IsRunning(skillId, seatId))
		server.Send(aimCommand, {{"seatId", seatId}, {"fId", fishId}});
}

bool TableSkills::IsRunning(int skillId, optional<int> seatId) const
{
	return ranges::any_of(running, [&](const Running &skill) { return skill.skillId == skillId && (!seatId || skill.seatId == *seatId); });
}

Text TableSkills::RefusalReason(int seatId, int skillId) const
{
	if(skillId == SkillId::FREEZE || skillId == SkillId::SUMMON)
		return IsRunning(SkillId::FREEZE) ? "string_qingbingdongjieshuzaishiyongba" : "";
	return IsRunning(skillId, seatId) ? "string_jinengzhengzailengquezhong" : "";
}

void TableSkills::End(const Running &skill)
{
	if(skill.skillId == SkillId::FURY)
		server.Feature<TableServer>().seats.At(skill.seatId).bulletsPerShot = 1;
	server.Send(FindSkill(skill.skillId).endCommand, {{"seatId", skill.seatId}, {"releaseTime", server.Now()}});
}

void TableSkills::CountUse(int skillId)
{
	if(skillId != SkillId::LOCK && skillId != SkillId::FREEZE)
		return;
	const bool isLock = skillId == SkillId::LOCK;
	server.Feature<TableServer>().CountForTask(isLock ? NewbieTasks::LOCK : NewbieTasks::FREEZE);
	ServerDay::AddToTask(server.account, server.Now(), isLock ? ServerDay::LOCKS : ServerDay::FREEZES);
}

int TableSkills::BulletsInFury(int seatId)
{
	constexpr int USUAL_BULLETS = 2, MIN_VIP_FOR_MORE = 5;
	if(seatId != server.Feature<TableServer>().seats.OwnSeatId())
		return USUAL_BULLETS;
	int bullets = USUAL_BULLETS;
	if(server.account.Read(Notes::VIP).level >= MIN_VIP_FOR_MORE)
		++bullets;
	if(Wings::HasWings(server.account, server.Now(), ItemId::WING_FIRE))
		++bullets;
	return bullets;
}

double TableSkills::Duration(int seatId, int skillId, double usualSeconds)
{
	constexpr double EXTRA_SECONDS_WITH_CANNON = 2;
	TableServer &table = server.Feature<TableServer>();
	if(seatId != table.seats.OwnSeatId())
		return usualSeconds;
	double seconds = usualSeconds;
	if(Wings::HasWings(server.account, server.Now(), ItemId::WING_TIME))
		seconds += GameRules::EXTRA_SECONDS_WITH_WINGS;
	if(skillId == SkillId::FURY && table.seats.BestCannonOf(seatId) >= CannonId::WITH_LONGER_FURY)
		seconds += EXTRA_SECONDS_WITH_CANNON;
	return seconds;
}

void TableSkills::LetRobotUseSkill()
{
	constexpr int MIN_WAIT_SECONDS = 7, MAX_WAIT_SECONDS = 15;
	constexpr int FREEZE_ONE_IN = 3;
	TableServer &table = server.Feature<TableServer>();
	nextRobotUseTime = Time::RealTime() + table.rng.Between(MIN_WAIT_SECONDS, MAX_WAIT_SECONDS);
	const vector<int> robots = table.RobotSeatIds();
	const int skillId = table.rng.Pick(ROBOT_SKILLS);
	if(robots.empty())
		return;

	// Freezing stops the whole table, so robots do it seldom, and not while the player has to try it.
	if(skillId == SkillId::FREEZE && (table.rng(FREEZE_ONE_IN) || server.Feature<NewbieTasks>().IsAskedFor(NewbieTasks::FREEZE)))
		return;
	if(int seatId = table.rng.Pick(robots); RefusalReason(seatId, skillId).empty())
		Use(seatId, skillId, SkillPayment::ITEM);
}

// Sends the daily summon to players with a strong cannon.
void TableSkills::GiveSummon()
{
	const bool isStrong = server.account.Read(Notes::BEST_CANNON) >= CannonId::WITH_DAILY_SUMMON;
	if(!isStrong || ServerDay::WasDoneToday(server.account, server.Now(), SUMMON_DAY))
		return;
	ServerDay::MarkDone(server.account, server.Now(), SUMMON_DAY);
	Mailbox::SendPaidLetter(server, "string_slots_fish_table", "string_daily_summon", Account::Rewards({{Account::SUMMON, 1}}));
}
}
