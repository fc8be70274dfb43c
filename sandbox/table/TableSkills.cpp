#include "TableSkills.h"

#include "GameRules.h"
#include "Mailbox.h"
#include "NewbieTasks.h"
#include "ServerDay.h"
#include "SkillId.h"
#include "Staging.h"
#include "TableServer.h"
#include "Time.h"
#include "Wings.h"

using namespace std;

namespace Rivu {
namespace {
	struct Skill {
		int id;
		const char *begins, *aims, *ends;
		// 0 for a skill without an end.
		double seconds;
	};
	constexpr Skill SKILLS[] = {{SkillId::LOCK, "focus_use", "focus_fish", "focus_release", GameRules::LOCK_SECONDS},
		{SkillId::FURY, "storm_use", "storm_fish", "storm_release", GameRules::FURY_SECONDS},
		{SkillId::FREEZE, "skill_freeze", nullptr, "freeze_release", GameRules::FREEZE_SECONDS},
		{SkillId::SUMMON, "magicLamp", nullptr, nullptr, 0}};

	const Skill &Find(int skillId)
	{
		auto it = ranges::find(SKILLS, skillId, &Skill::id);
		if(it == end(SKILLS))
			throw KeyError("no skill " + to_string(skillId));
		return *it;
	}

	// The light of the skill arrives before the fish.
	constexpr double SUMMON_DELAY = 0.35;
	constexpr int SUMMON_TRACKS = 4;
	// Skills of neighbours, by how often they use them.
	constexpr int FAVOURITES[] = {SkillId::LOCK, SkillId::LOCK, SkillId::LOCK, SkillId::FURY, SkillId::SUMMON, SkillId::LOCK, SkillId::FURY,
		SkillId::SUMMON, SkillId::FREEZE, SkillId::LOCK};
}

int TableSkills::FuryShots(int seatId)
{
	constexpr int STRONGER_FROM_VIP = 5, WING = ItemId::SERVER + ItemId::WING_FIRE;
	const Account &account = server.account;
	bool isOwn = seatId == server.Feature<TableServer>().seats.OwnSeat();
	return 2 + (isOwn && account.notes.At("vipInfo").At("level").As<int>() >= STRONGER_FROM_VIP) + (isOwn && Wings::HasWings(server, WING));
}

double TableSkills::Duration(int seatId, int skillId, double usual)
{
	constexpr int WING = ItemId::SERVER + ItemId::WING_TIME;
	constexpr double WITH_CANNON = 2;
	TableServer &table = server.Feature<TableServer>();
	if(seatId != table.seats.OwnSeat())
		return usual;
	return usual + (Wings::HasWings(server, WING) ? GameRules::EXTRA_SECONDS_WITH_WINGS : 0) +
		(skillId == SkillId::FURY && table.seats.BestWeaponOf(seatId) >= GameRules::LONGER_FURY_CANNON ? WITH_CANNON : 0);
}

// Strong cannons bring a summon each day.
void TableSkills::GiveSummon()
{
	constexpr const char *DAY = "summonDay";
	if(server.Feature<TableServer>().seats.BestWeaponOf(server.Feature<TableServer>().seats.OwnSeat()) < GameRules::DAILY_SUMMON_CANNON ||
		ServerDay::WasDoneToday(server.account, server.Now(), DAY))
		return;
	server.account.notes.Set(DAY, ServerDay::DayNumber(server.Now()));
	Mailbox::SendPaidLetter(server, "string_slots_fish_table", "string_daily_summon", Account::Rewards({{Account::SUMMON, 1}}));
}

void TableSkills::Begin()
{
	for(int seat = 1; seat <= 4; ++seat)
		server.Feature<TableServer>().seats[seat].shots = 1;
	running.clear();
	nextRobot = Time::RealTime() + 11;
}

bool TableSkills::IsRunning(int skillId, int seatId) const
{
	return ranges::any_of(running, [&](const Running &r) { return r.skillId == skillId && (!seatId || r.seatId == seatId); });
}

Text TableSkills::RefusalReason(int seatId, int skillId) const
{
	if(skillId == SkillId::FREEZE || skillId == SkillId::SUMMON)
		return IsRunning(SkillId::FREEZE) ? "string_qingbingdongjieshuzaishiyongba" : "";
	return IsRunning(skillId, seatId) ? "string_jinengzhengzailengquezhong" : "";
}

void TableSkills::Use(int seatId, int skillId, bool useDmd)
{
	const Skill &skill = Find(skillId);
	Json answer{{"reason", 0}, {"seatId", seatId}, {"skillId", skillId}, {"useDmd", useDmd}};
	Text why = RefusalReason(seatId, skillId);
	if(TableServer &table = server.Feature<TableServer>();
		why.empty() && seatId == table.seats.OwnSeat() && !table.PayForSkill(skillId - 2000, useDmd))
		why = useDmd ? "string_zuanshibuzu" : "string_daojushuliangbuzu";
	if(!why.empty()) {
		answer.Set("reason", 1);
		answer.Set("msg_key", why);
	}
	else if(skillId == SkillId::SUMMON) {
		Text track = "summon_" + to_string(1 + summons++ % SUMMON_TRACKS);
		answer.Set("groupId", track);
		server.Feature<TableServer>().water.SendGroup(track, SUMMON_DELAY);
	}
	else {
		if(seatId == server.Feature<TableServer>().seats.OwnSeat() && (skillId == SkillId::LOCK || skillId == SkillId::FREEZE)) {
			server.Feature<TableServer>().CountForTask(skillId == SkillId::LOCK ? NewbieTasks::LOCK : NewbieTasks::FREEZE);
			ServerDay::CountTask(server.account, server.Now(), skillId == SkillId::LOCK ? ServerDay::LOCKS : ServerDay::FREEZES);
		}
		answer.Set("frozenTime", server.Now());
		if(skillId == SkillId::FURY)
			server.Feature<TableServer>().seats[seatId].shots = FuryShots(seatId);
		if(skill.seconds > 0)
			running.push_back({seatId, skillId, Time::RealTime() + Duration(seatId, skill.id, skill.seconds)});
	}
	server.Send(skill.begins, answer);
}

void TableSkills::SetTarget(int seatId, int skillId, int fishId)
{
	if(const char *aims = Find(skillId).aims; aims && IsRunning(skillId, seatId))
		server.Send(aims, {{"seatId", seatId}, {"fId", fishId}});
}

void TableSkills::End(const Running &skill)
{
	if(skill.skillId == SkillId::FURY)
		server.Feature<TableServer>().seats[skill.seatId].shots = 1;
	server.Send(Find(skill.skillId).ends, {{"seatId", skill.seatId}, {"releaseTime", server.Now()}});
}

void TableSkills::Update()
{
	double now = Time::RealTime();
	erase_if(running, [&](const Running &skill) {
		if(now >= skill.ends)
			End(skill);
		return now >= skill.ends;
	});
	if(server.Feature<TableServer>().IsSeated())
		GiveSummon();
	if(nextRobot && now >= nextRobot && !Staging::IsCalm(server.account))
		LetRobotPlay();
}

void TableSkills::LetRobotPlay()
{
	TableServer &table = server.Feature<TableServer>();
	nextRobot = Time::RealTime() + 7 + table.dice(9);
	vector<int> robots = table.Robots();
	int skillId = FAVOURITES[table.dice(int(size(FAVOURITES)))];
	// Freezing stops the whole table, so neighbours do it seldom, and not while the player has to try it.
	if(robots.empty() || (skillId == SkillId::FREEZE && (table.dice(3) || server.Feature<NewbieTasks>().IsAskedFor(NewbieTasks::FREEZE))))
		return;
	if(int seatId = robots[size_t(table.dice(int(robots.size())))]; RefusalReason(seatId, skillId).empty())
		Use(seatId, skillId, false);
}
}
