/*
 * Plays at a fish table in simulated time and gives the answers that the sandbox expects from a
 * game. Messages arrive in OnMessage, which notes when fish enter and leave and starts the answers
 * to special weapons. Whatever takes time goes through CallIn into `plans`, sorted by due time,
 * and Play carries it out as it moves the clock. The sandbox's callback holds this object's
 * address, so the player must neither move nor go away while messages can still come.
 */
#include "TablePlayer.h"

#include "FishKind.h"
#include "SeaBeastHunt.h"
#include "SpecialWeapons.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double STEP_SECONDS = 0.05;
	constexpr double FLIGHT_SECONDS = 0.7;
	constexpr double ROBOT_SHOT_SECONDS = 0.45;
	// The fish that bring the usual weapons; others of their kind bring greater ones.
	constexpr int DRILL_CRAB = 1401;
	constexpr int BOMB_CRAB = 1402;
	constexpr int HAMMER_CRAB = 1403;
}

TablePlayer::TablePlayer(Sandbox &server) : server(server)
{
	server.receiver = [this](const Json &message) {
		OnMessage(message);
		if(onMessage)
			onMessage(message);
	};
}

void TablePlayer::Sit(int roomId)
{
	// Fish and plans of the table before would otherwise be shot at or carried out at the new one.
	fish.clear();
	plans.clear();
	Ask("game", "quick_start", {{"roomId", roomId}});
}

// Each call fires at its first step if there is a target, since the time of the next shot is not
// kept between calls. Plans that are not due by the end stay for the next call. A shot that the
// player cannot pay for ends the call early.
bool TablePlayer::Play(double seconds)
{
	int ownSeat = Table().seats.OwnSeat();
	const double endTime = Time::RealTime() + seconds;
	double nextShotTime = 0, nextRobotsTime = 0, nextItemTime = Time::RealTime() + secondsPerItem;

	while(Time::RealTime() < endTime) {
		Time::Advance(STEP_SECONDS);
		server.Update();
		double now = Time::RealTime();
		while(!plans.empty() && plans.begin()->first <= now) {
			auto plan = std::move(plans.begin()->second);
			// The plan is taken out before it runs, since running it may add new ones, as a bullet
			// without a fish does.
			plans.erase(plans.begin());
			plan();
		}

		// A player who hunts only the beast, or wants certain kinds, holds his fire until one is
		// there and looks again at each step. The target found here is not kept: the bullet picks
		// its own when it arrives.
		if(now >= nextShotTime && ((hunting != Hunting::ONLY && !wants) || ChooseTarget(ownSeat))) {
			nextShotTime = now + secondsPerShot;
			if(server.account.Coins() < ConfigTables::WeaponCost(Table().seats[ownSeat].weaponId))
				return false;
			Shoot(ownSeat, Table().seats[ownSeat].weaponId);
		}

		if(now >= nextRobotsTime) {
			nextRobotsTime = now + ROBOT_SHOT_SECONDS;
			for(int seat : Table().Robots())
				Shoot(seat, Table().seats[seat].weaponId);
		}

		if(usesItems && now >= nextItemTime) {
			nextItemTime = now + secondsPerItem;
			UseItems();
		}
	}
	return true;
}

void TablePlayer::Leave()
{
	Ask("table_call", "leave", Json::Object());
	Ask("fish_benefits", "login", Json::Object());
}

void TablePlayer::OnMessage(const Json &message)
{
	Text cmd = message.At("cmd").ToText();
	Json result = message.At("result");
	auto number = [&](const char *name) { return result.At(name).As<int>(); };

	if(cmd == "table_info") {
		// Groups in table_info are taken to have started seven seconds ago, those of add_group
		// just now.
		for(const Json &group : result.At("groups").Items())
			NoteTrack(group.At("grpId").ToText(), group.At("fishesStartId").As<int>(), 7);
	}
	else if(cmd == "add_group") {
		for(const Json &group : result.At("groups").Items())
			NoteTrack(group.At("grpId").ToText(), group.At("fStartId").As<int>(), 0);
	}
	else if(cmd == "miniGame_info")
		cards = number("cardNum");
	else if(cmd == "drill_get")
		FireDrill(number("seatId"), number("fishId"));
	else if(cmd == "sbomb_get")
		BurstBomb(number("seatId"), number("fishId"));
	else if(cmd == "drammer_get")
		SwingHammer(number("seatId"), number("fishId"));
	else if(cmd == "rulaishenzhang_get")
		StrikeWithPalm(number("seatId"));
}

// The fish of a group have consecutive ids in the order of the track's list. One that enters at
// second 3 of a track begun 7 seconds ago has been in the water for 4 seconds.
void TablePlayer::NoteTrack(const Text &track, int firstFishId, double secondsSinceStart)
{
	const double startTime = Time::RealTime() - secondsSinceStart;
	for(const ConfigTables::TrackFish &swim : ConfigTables::FishOfTrack(track))
		fish.push_back({firstFishId++, startTime + swim.enterSeconds, startTime + swim.leaveSeconds});
}

void TablePlayer::Shoot(int seatId, int weaponId)
{
	// Ids run from 1 to 200 and come round again: the 199th bullet gets 200, the 200th gets 1. All
	// seats share the count.
	int id = 1 + ++bullet % 200;
	Table().Fire(seatId, weaponId, {}, id);
	FlyBullet(seatId, id);
}

// The bullet flies on until there is a fish to hit.
void TablePlayer::FlyBullet(int seatId, int bulletId)
{
	// Without a fish the bullet tries again every 0.7 seconds. The check for a seat ends this
	// after the player has left, or the plans would renew themselves without end.
	CallIn(FLIGHT_SECONDS, [=, this] {
		if(int hit = ChooseTarget(seatId))
			Table().OnBulletHit(seatId, bulletId, hit, {0, 1});
		else if(Table().IsSeated())
			FlyBullet(seatId, bulletId);
	});
}

void TablePlayer::Ask(const char *cmd, const char *action, Json params)
{
	params.Set("action", action);
	params.Set("gameId", FISH_GAME);
	server.OnRequest({{"cmd", cmd}, {"params", params}});
}

void TablePlayer::UseSkill(int seatId, int skillId, const char *subAction, Json params)
{
	params.Set("seatId", seatId);
	params.Set("skillId", skillId);
	params.Set("subAction", subAction);
	Ask("table_call", "skill", params);
}

// Drops the fish that have left or that the table no longer knows, then draws up to 40 times for
// one that has entered and, at the player's own seat, is wanted. A 0 can thus also come from
// unlucky draws.
int TablePlayer::RandomFish(int seatId)
{
	double now = Time::RealTime();
	erase_if(fish, [&](const Fish &swimming) { return now > swimming.leaveTime || !Table().water.KindOf(swimming.id); });
	const bool isPicky = wants && seatId == Table().seats.OwnSeat();
	for(int i = 0; i < 40 && !fish.empty(); ++i) {
		const Fish &candidate = fish[rng() % fish.size()];
		if(now > candidate.enterTime && (!isPicky || wants(Table().water.KindOf(candidate.id))))
			return candidate.id;
	}
	return 0;
}

int TablePlayer::ChooseTarget(int seatId)
{
	auto beast = ranges::find_if(fish, [&](const Fish &swimming) {
		return Table().water.KindOf(swimming.id) == FishKind::SEA_BEAST && Time::RealTime() > swimming.enterTime &&
			Time::RealTime() < swimming.leaveTime;
	});
	// The iterator must be used before RandomFish is called, which may erase from `fish`.
	if(hunting != Hunting::NEVER && beast != fish.end())
		return beast->id;
	if(hunting == Hunting::ONLY)
		return 0;

	constexpr int COMPARED_FISH = 8;
	// Seats count from 1 and the array from 0, so the seat must lie between 1 and 4.
	int &target = targets[size_t(seatId - 1)];
	const int passing = RandomFish(seatId);
	if(!passing || rng() % 2)
		return passing;
	// RandomFish has just removed the fish that are gone, so a target still in the list can be
	// kept.
	auto swims = [&] { return ranges::any_of(fish, [&](const Fish &swimming) { return swimming.id == target; }); };
	if(!target || !swims()) {
		target = passing;
		auto valueOf = [this](int fishId) { return ConfigTables::MeanMultiple(Table().water.KindOf(fishId)); };
		// The new target is the one with the highest mean multiple among `passing` and eight more
		// draws, which may repeat.
		for(int i = 0; i < COMPARED_FISH; ++i) {
			const int other = RandomFish(seatId);
			if(valueOf(other) > valueOf(target))
				target = other;
		}
	}
	return target;
}

// Each fish in view is drawn for by itself: a part of 0.5 takes about ten of 20 fish, but not
// exactly ten.
Json TablePlayer::RandomFishIds(double part)
{
	Json fishIds = Json::Array();
	double now = Time::RealTime();
	for(const Fish &swimming : fish) {
		if(now > swimming.enterTime && now < swimming.leaveTime && Table().water.KindOf(swimming.id) &&
			rng() < part * double(mt19937::max()))
			fishIds.Append(swimming.id);
	}
	return fishIds;
}

// Uses one thing in a call: the first weapon in stock, in the order of this list, otherwise fury,
// otherwise the card game.
void TablePlayer::UseItems()
{
	const int ownSeat = Table().seats.OwnSeat();
	for(int skill : {SkillId::LASER1, SkillId::LASER2, SkillId::LASER3, SkillId::LASER4, SkillId::NBOMB, SkillId::SUPER_NBOMB}) {
		const bool isLaser = SkillId::IsLaser(skill);
		const int item = skill == SkillId::SUPER_NBOMB ? ItemId::SUPER_NBOMB : TableServer::ItemOfSkill(skill);
		if(!server.account.Count(Account::Item(item)))
			continue;
		UseSkill(ownSeat, skill, "use");
		UseSkill(ownSeat, skill, "shot", {{"loc", Json::Array({0, 0})}});
		// A laser hits 45 times, from 0.5 to 4.9 seconds after the shot, and each hit picks its
		// fish only when it is due.
		for(int i = 0; isLaser && i < 45; ++i)
			CallIn(0.5 + i * 0.1, [=, this] { UseSkill(ownSeat, skill, "penetrate", {{"fId", RandomFish()}}); });
		if(!isLaser)
			CallIn(2.7, [=, this] { UseSkill(ownSeat, skill, "explode", {{"catched", RandomFishIds(0.6)}}); });
		return;
	}

	Ask("table_call2", "lottery_task", Json::Object());
	if(server.account.Count(Account::FURY))
		return UseSkill(ownSeat, SkillId::FURY, "use");
	if(server.account.notes.Has("cards") && server.account.notes.At("cards").As<int>()) {
		Ask("table_call2", "miniGame", {{"subAction", "start"}});
		for(int i = 0; i < 12; ++i)
			Ask("table_call2", "miniGame", {{"subAction", "draw"}, {"loc", to_string(i)}});
		Ask("table_call2", "miniGame", {{"subAction", "spin"}});
	}
}

void TablePlayer::FireDrill(int seatId, int fishId)
{
	// The kind is looked up now, as the table may no longer know the fish when the plans run.
	const int skill = Table().water.KindOf(fishId) == DRILL_CRAB ? SkillId::DRILL : SkillId::SUPER_DRILL;
	// Each plan takes a copy of `ask`, because this function has long returned when they run.
	auto ask = [=, this](const char *subAction, Json params) {
		params.Set("drill_fishId", fishId);
		UseSkill(seatId, skill, subAction, params);
	};
	CallIn(5, [=] { ask("drill_fire", {{"loc", Json::Array({0, 0})}}); });
	for(int i = 0; i < 14; ++i)
		CallIn(5.5 + i * 0.4, [=, this] { ask("drill_hit", {{"fId", RandomFish()}}); });
	CallIn(16, [=, this] { ask("drill_explode", {{"loc", Json::Array({0, 0})}, {"fIds", RandomFishIds(0.8)}}); });
}

void TablePlayer::BurstBomb(int seatId, int fishId)
{
	constexpr int BURSTS = 4;
	const int skill = Table().water.KindOf(fishId) == BOMB_CRAB ? SkillId::SBOMB : SkillId::SUPER_SBOMB;
	for(int i = 0; i < BURSTS; ++i) {
		// The last burst has place 0.
		const int place = (i + 1) % BURSTS;
		// The bursts come after 3, 6.5, 10 and 13.5 seconds, at places 1, 2, 3 and 0.
		CallIn(3 + i * 3.5, [=, this] { UseSkill(seatId, skill, "sbomb_burst", {{"loc", place}, {"fIds", RandomFishIds(0.5)}}); });
	}
}

void TablePlayer::SwingHammer(int seatId, int fishId)
{
	const int skill = Table().water.KindOf(fishId) == HAMMER_CRAB ? SkillId::HAMMER : SkillId::SUPER_HAMMER;
	CallIn(9, [=, this] { UseSkill(seatId, skill, "drammer_fire", {{"fIds", RandomFishIds(0.8)}}); });
}

void TablePlayer::StrikeWithPalm(int seatId)
{
	CallIn(9, [=, this] { UseSkill(seatId, SkillId::PALM, "rulaishenzhang_fire", {{"fIds", RandomFishIds(1)}}); });
}

// Several plans may be due at the same moment; they run in the order in which they were added.
void TablePlayer::CallIn(double seconds, function<void()> what) { plans.emplace(Time::RealTime() + seconds, std::move(what)); }
}
