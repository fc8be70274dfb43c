#include "TablePlayer.h"

#include "FishKind.h"
#include "SeaBeastHunt.h"
#include "SpecialWeapons.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double STEP_SECONDS = 0.05, FLIGHT_SECONDS = 0.7, ROBOT_SHOT_SECONDS = 0.45;
}

TablePlayer::TablePlayer(Sandbox &server) : server(server)
{
	server.receiver = [this](const Json &message) {
		OnMessage(message);
		if(hear)
			hear(message);
	};
}

void TablePlayer::Ask(const char *cmd, const char *action, Json params)
{
	params.Set("action", action);
	params.Set("gameId", 28);
	server.OnRequest({{"cmd", cmd}, {"params", params}});
}

void TablePlayer::Skill(int seatId, int skillId, const char *subAction, Json params)
{
	params.Set("seatId", seatId);
	params.Set("skillId", skillId);
	params.Set("subAction", subAction);
	Ask("table_call", "skill", params);
}

void TablePlayer::Sit(int room)
{
	fish.clear();
	plans.clear();
	Ask("game", "quick_start", {{"roomId", room}});
}

void TablePlayer::Leave()
{
	Ask("table_call", "leave", Json::Object());
	Ask("fish_benefits", "login", Json::Object());
}

void TablePlayer::After(double seconds, function<void()> what) { plans.emplace(Time::RealTime() + seconds, std::move(what)); }

void TablePlayer::NoteTrack(const Text &track, int first, double since)
{
	double now = Time::RealTime();
	for(const ConfigTables::TrackFish &swim : ConfigTables::FishOfTrack(track))
		fish.push_back({first++, now - since + swim.enters, now - since + swim.leaves});
}

int TablePlayer::AnyFish(int seatId)
{
	double now = Time::RealTime();
	erase_if(fish, [&](const Fish &one) { return now > one.leaves || !Table().water.KindOf(one.id); });
	for(int i = 0; i < 40 && !fish.empty(); ++i)
		if(const Fish &one = fish[rng() % fish.size()];
			now > one.enters && (!wants || seatId != Table().seats.OwnSeat() || wants(Table().water.KindOf(one.id))))
			return one.id;
	return 0;
}

int TablePlayer::Aim(int seatId)
{
	auto beast = ranges::find_if(fish, [&](const Fish &one) {
		return Table().water.KindOf(one.id) == FishKind::SEA_BEAST && Time::RealTime() > one.enters && Time::RealTime() < one.leaves;
	});
	if(hunts && beast != fish.end())
		return beast->id;
	if(onlyHunts)
		return 0;

	constexpr int LOOKS = 8;
	int &target = targets[size_t(seatId - 1)], met = AnyFish(seatId);
	if(!met || rng() % 2)
		return met;
	auto swims = [&] { return ranges::any_of(fish, [&](const Fish &one) { return one.id == target; }); };
	if(!target || !swims()) {
		target = met;
		for(int i = 0; i < LOOKS; ++i)
			if(int other = AnyFish(seatId);
				ConfigTables::MeanMultiple(Table().water.KindOf(other)) > ConfigTables::MeanMultiple(Table().water.KindOf(target)))
				target = other;
	}
	return target;
}

Json TablePlayer::SomeFish(double part)
{
	Json some = Json::Array();
	double now = Time::RealTime();
	for(const Fish &one : fish)
		if(now > one.enters && now < one.leaves && Table().water.KindOf(one.id) && rng() < part * double(mt19937::max()))
			some.Append(one.id);
	return some;
}

// The bullet flies on until there is a fish to hit.
void TablePlayer::Shoot(int seatId, int weaponId)
{
	int id = 1 + ++bullet % 200;
	Table().Fire(seatId, weaponId, {}, id);
	Fly(seatId, id);
}

void TablePlayer::Fly(int seatId, int id)
{
	After(FLIGHT_SECONDS, [=, this] {
		if(int met = Aim(seatId))
			Table().Catch(seatId, id, met, {0, 1});
		else if(Table().IsSeated())
			Fly(seatId, id);
	});
}

void TablePlayer::OnMessage(const Json &message)
{
	Text cmd = message.At("cmd").ToText();
	Json result = message.At("result");
	auto number = [&](const char *name) { return result.At(name).As<int>(); };

	if(cmd == "table_info")
		for(const Json &group : result.At("groups").Items())
			NoteTrack(group.At("grpId").ToText(), group.At("fishesStartId").As<int>(), 7);
	else if(cmd == "add_group")
		for(const Json &group : result.At("groups").Items())
			NoteTrack(group.At("grpId").ToText(), group.At("fStartId").As<int>(), 0);
	else if(cmd == "miniGame_info")
		cards = number("cardNum");
	else if(cmd == "drill_get") {
		int seatId = number("seatId"), fishId = number("fishId"),
			skill = Table().water.KindOf(fishId) == 1401 ? SkillId::DRILL : SkillId::SUPER_DRILL;
		auto ask = [=, this](const char *what, Json params) {
			params.Set("drill_fishId", fishId);
			Skill(seatId, skill, what, params);
		};
		After(5, [=] { ask("drill_fire", {{"loc", Json::Array({0, 0})}}); });
		for(int i = 0; i < 14; ++i)
			After(5.5 + i * 0.4, [=, this] { ask("drill_hit", {{"fId", AnyFish()}}); });
		After(16, [=, this] { ask("drill_explode", {{"loc", Json::Array({0, 0})}, {"fIds", SomeFish(0.8)}}); });
	}
	else if(cmd == "sbomb_get") {
		int seatId = number("seatId"), skill = Table().water.KindOf(number("fishId")) == 1402 ? SkillId::SBOMB : SkillId::SUPER_SBOMB;
		for(int i = 0; i < 4; ++i)
			After(3 + i * 3.5, [=, this] { Skill(seatId, skill, "sbomb_burst", {{"loc", i == 3 ? 0 : i + 1}, {"fIds", SomeFish(0.5)}}); });
	}
	else if(cmd == "drammer_get") {
		int seatId = number("seatId"), skill = Table().water.KindOf(number("fishId")) == 1403 ? SkillId::HAMMER : SkillId::SUPER_HAMMER;
		After(9, [=, this] { Skill(seatId, skill, "drammer_fire", {{"fIds", SomeFish(0.8)}}); });
	}
	else if(cmd == "rulaishenzhang_get") {
		int seatId = number("seatId");
		After(9, [=, this] { Skill(seatId, SkillId::PALM, "rulaishenzhang_fire", {{"fIds", SomeFish(1)}}); });
	}
}

void TablePlayer::UseItems()
{
	constexpr int BEFORE_ITEMS = 2000;
	int own = Table().seats.OwnSeat();

	for(int skill : {5106, 5107, 5108, 5109, 5110, 5111}) {
		bool isLaser = skill <= 5109;
		if(!server.account.Count(Account::Item(skill == 5111 ? 3126 : skill - BEFORE_ITEMS)))
			continue;
		Skill(own, skill, "use");
		Skill(own, skill, "shot", {{"loc", Json::Array({0, 0})}});
		for(int i = 0; isLaser && i < 45; ++i)
			After(0.5 + i * 0.1, [=, this] { Skill(own, skill, "penetrate", {{"fId", AnyFish()}}); });
		if(!isLaser)
			After(2.7, [=, this] { Skill(own, skill, "explode", {{"catched", SomeFish(0.6)}}); });
		return;
	}

	Ask("table_call2", "lottery_task", Json::Object());
	if(server.account.Count("item:13104"))
		return Skill(own, 5104, "use");
	if(server.account.notes.Has("cards") && server.account.notes.At("cards").As<int>()) {
		Ask("table_call2", "miniGame", {{"subAction", "start"}});
		for(int i = 0; i < 12; ++i)
			Ask("table_call2", "miniGame", {{"subAction", "draw"}, {"loc", to_string(i)}});
		Ask("table_call2", "miniGame", {{"subAction", "spin"}});
	}
}

bool TablePlayer::Play(double seconds)
{
	int own = Table().seats.OwnSeat();
	double ends = Time::RealTime() + seconds, nextShot = 0, nextRobots = 0, nextUse = Time::RealTime() + nextItem;

	while(Time::RealTime() < ends) {
		Time::Advance(STEP_SECONDS);
		server.Update();
		double now = Time::RealTime();
		while(!plans.empty() && plans.begin()->first <= now) {
			auto plan = std::move(plans.begin()->second);
			plans.erase(plans.begin());
			plan();
		}

		if(now >= nextShot && ((!onlyHunts && !wants) || Aim(own))) {
			nextShot = now + interval;
			if(server.account.Coins() < ConfigTables::WeaponCost(Table().seats[own].weaponId))
				return false;
			Shoot(own, Table().seats[own].weaponId);
		}

		if(now >= nextRobots) {
			nextRobots = now + ROBOT_SHOT_SECONDS;
			for(int seat : Table().Robots())
				Shoot(seat, Table().seats[seat].weaponId);
		}

		if(usesItems && now >= nextUse) {
			nextUse = now + nextItem;
			UseItems();
		}
	}
	return true;
}
}
