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
	constexpr Skill SKILLS[] = {{SkillId::LOCK, "focus_use", "focus_fish", "focus_release", GameRules::LOCK_LASTS},
		{SkillId::FURY, "storm_use", "storm_fish", "storm_release", GameRules::FURY_LASTS},
		{SkillId::FREEZE, "skill_freeze", nullptr, "freeze_release", GameRules::FREEZE_LASTS},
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

int TableSkills::FuryOf(int seatId)
{
	constexpr int STRONGER_FROM_VIP = 5, WING = ItemId::SERVER + ItemId::WING_FIRE;
	const Books &books = server.books;
	bool isOwn = seatId == server.At<TableServer>().seats.Own();
	return 2 + (isOwn && books.notes.At("vipInfo").At("level").As<int>() >= STRONGER_FROM_VIP) + (isOwn && Wings::Has(server, WING));
}

double TableSkills::SecondsOf(int seatId, int skillId, double usual)
{
	constexpr int WING = ItemId::SERVER + ItemId::WING_TIME;
	constexpr double WITH_CANNON = 2;
	TableServer &table = server.At<TableServer>();
	if(seatId != table.seats.Own())
		return usual;
	return usual + (Wings::Has(server, WING) ? GameRules::WITH_WINGS : 0) +
		(skillId == SkillId::FURY && table.seats.BestWeaponOf(seatId) >= GameRules::LONGER_FURY_AT ? WITH_CANNON : 0);
}

// Strong cannons bring a summon each day.
void TableSkills::GiveSummon()
{
	constexpr const char *DAY = "summonDay";
	if(server.At<TableServer>().seats.BestWeaponOf(server.At<TableServer>().seats.Own()) < GameRules::DAILY_SUMMON_AT ||
		ServerDay::Has(server.books, server.Now(), DAY))
		return;
	server.books.notes.Set(DAY, ServerDay::Number(server.Now()));
	Mailbox::HandOver(server, "string_slots_fish_table", "string_daily_summon", Books::Rewards({{Books::SUMMON, 1}}));
}

void TableSkills::Begin()
{
	for(int seat = 1; seat <= 4; ++seat)
		server.At<TableServer>().seats[seat].shots = 1;
	running.clear();
	nextGuest = Time::RealTime() + 11;
}

bool TableSkills::IsRunning(int skillId, int seatId) const
{
	return ranges::any_of(running, [&](const Running &r) { return r.skillId == skillId && (!seatId || r.seatId == seatId); });
}

Text TableSkills::WhyNot(int seatId, int skillId) const
{
	if(skillId == SkillId::FREEZE || skillId == SkillId::SUMMON)
		return IsRunning(SkillId::FREEZE) ? "string_qingbingdongjieshuzaishiyongba" : "";
	return IsRunning(skillId, seatId) ? "string_jinengzhengzailengquezhong" : "";
}

void TableSkills::Use(int seatId, int skillId, bool useDmd)
{
	const Skill &skill = Find(skillId);
	Json answer{{"reason", 0}, {"seatId", seatId}, {"skillId", skillId}, {"useDmd", useDmd}};
	Text why = WhyNot(seatId, skillId);
	if(TableServer &table = server.At<TableServer>(); why.empty() && seatId == table.seats.Own() && !table.Sell(skillId - 2000, useDmd))
		why = useDmd ? "string_zuanshibuzu" : "string_daojushuliangbuzu";
	if(!why.empty()) {
		answer.Set("reason", 1);
		answer.Set("msg_key", why);
	}
	else if(skillId == SkillId::SUMMON) {
		Text track = "summon_" + to_string(1 + summons++ % SUMMON_TRACKS);
		answer.Set("groupId", track);
		server.At<TableServer>().water.SendGroup(track, SUMMON_DELAY);
	}
	else {
		if(seatId == server.At<TableServer>().seats.Own() && (skillId == SkillId::LOCK || skillId == SkillId::FREEZE)) {
			server.At<TableServer>().Guide(skillId == SkillId::LOCK ? NewbieTasks::LOCK : NewbieTasks::FREEZE);
			ServerDay::Count(server.books, server.Now(), skillId == SkillId::LOCK ? ServerDay::LOCKS : ServerDay::FREEZES);
		}
		answer.Set("frozenTime", server.Now());
		if(skillId == SkillId::FURY)
			server.At<TableServer>().seats[seatId].shots = FuryOf(seatId);
		if(skill.seconds > 0)
			running.push_back({seatId, skillId, Time::RealTime() + SecondsOf(seatId, skill.id, skill.seconds)});
	}
	server.Say(skill.begins, answer);
}

void TableSkills::Aim(int seatId, int skillId, int fishId)
{
	if(const char *aims = Find(skillId).aims; aims && IsRunning(skillId, seatId))
		server.Say(aims, {{"seatId", seatId}, {"fId", fishId}});
}

void TableSkills::End(const Running &skill)
{
	if(skill.skillId == SkillId::FURY)
		server.At<TableServer>().seats[skill.seatId].shots = 1;
	server.Say(Find(skill.skillId).ends, {{"seatId", skill.seatId}, {"releaseTime", server.Now()}});
}

void TableSkills::Update()
{
	double now = Time::RealTime();
	erase_if(running, [&](const Running &skill) {
		if(now >= skill.ends)
			End(skill);
		return now >= skill.ends;
	});
	if(server.At<TableServer>().IsSeated())
		GiveSummon();
	if(nextGuest && now >= nextGuest && !Staging::IsCalm(server.books))
		LetGuestPlay();
}

void TableSkills::LetGuestPlay()
{
	TableServer &table = server.At<TableServer>();
	nextGuest = Time::RealTime() + 7 + table.dice(9);
	vector<int> robots = table.Robots();
	int skillId = FAVOURITES[table.dice(int(size(FAVOURITES)))];
	// Freezing stops the whole table, so neighbours do it seldom, and not while the player has to try it.
	if(robots.empty() || (skillId == SkillId::FREEZE && (table.dice(3) || server.At<NewbieTasks>().Asks(NewbieTasks::FREEZE))))
		return;
	if(int seatId = robots[size_t(table.dice(int(robots.size())))]; WhyNot(seatId, skillId).empty())
		Use(seatId, skillId, false);
}
}
