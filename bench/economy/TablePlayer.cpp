/*
 * Plays a fish table against the sandbox server in simulated time. Play moves the clock in small
 * steps; in each it updates the server, runs the plans that are due and then lets the seats fire.
 * Messages from the server arrive in OnMessage, which fills the list of fish or starts the steps
 * of a special weapon. Bullets and weapon steps wait as plans made by CallIn, and only Play runs
 * them, so nothing lands between two calls of Play. Sit must come before Play, because the shots
 * need a seat.
 */
#include "TablePlayer.h"

#include "client/core/FishKind.h"
#include "engine/scene/Time.h"
#include "sandbox/shared/FishFacts.h"
#include "sandbox/table/SeaBeastHunt.h"
#include "sandbox/table/SpecialWeapons.h"
#include "sandbox/table/TableMiniGames.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double STEP_SECONDS = 0.05;
	constexpr double FLIGHT_SECONDS = 0.7;
	constexpr double ROBOT_SHOT_SECONDS = 0.45;
	constexpr double SECONDS_PER_ITEM = 20;
}

TablePlayer::TablePlayer(Sandbox &server) : server(server)
{
	// The receiver keeps a pointer to this player, which must stay at its address while messages
	// can arrive. OnMessage goes first, so a listener finds the list of fish already up to date.
	server.line.SetReceiver([this](const Json &message) {
		OnMessage(message);
		if(onMessage)
			onMessage(message);
	});
}

void TablePlayer::Sit(int roomId)
{
	// Both are cleared before the request, so that groups in the answer are kept and bullets of
	// the former table never land at the new one.
	fish.clear();
	plans.clear();
	Ask("game", "quick_start", {{"roomId", roomId}});
}

bool TablePlayer::Play(double seconds)
{
	int ownSeatId = Table().seats.OwnSeatId();
	const double endTime = Time::RealTime() + seconds;
	// Zero lets the first step fire at once, while items wait 20 seconds in each call of Play, so
	// much shorter calls never use them.
	double nextShotTime = 0;
	double nextRobotsTime = 0;
	double nextItemTime = Time::RealTime() + SECONDS_PER_ITEM;

	while(Time::RealTime() < endTime) {
		Time::Advance(STEP_SECONDS);
		server.Update();
		const double now = Time::RealTime();
		// A plan may add others through CallIn, so it is moved out and erased before it runs. A
		// new bullet is due 0.7 seconds later and therefore waits for a later step.
		while(!plans.empty() && plans.begin()->first <= now) {
			auto plan = std::move(plans.begin()->second);
			plans.erase(plans.begin());
			plan();
		}

		// Without special habits the player fires even when no fish is there, and the bullet waits
		// for one. Otherwise a target must exist first; it only permits the shot, since FlyBullet
		// chooses again on landing.
		if(now >= nextShotTime && ((habits.hunting != Hunting::ONLY && !habits.wants) || ChooseTarget(ownSeatId))) {
			// Shots fall on steps of 0.05 seconds: a pause of 0.25 takes about five steps, and a
			// pause below one step still gives one shot a step.
			nextShotTime = now + habits.secondsPerShot;
			// The weapon is read for each shot, as it may change during play. On false the plans
			// stay queued and go on with the next Play.
			if(server.account.Coins() < ConfigTables::WeaponCost(Table().seats.At(ownSeatId).weaponId))
				return false;
			Shoot(ownSeatId, Table().seats.At(ownSeatId).weaponId);
		}

		if(now >= nextRobotsTime) {
			nextRobotsTime = now + ROBOT_SHOT_SECONDS;
			for(int seatId : Table().RobotSeatIds())
				Shoot(seatId, Table().seats.At(seatId).weaponId);
		}

		if(habits.usesItems && now >= nextItemTime) {
			nextItemTime = now + SECONDS_PER_ITEM;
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
	// Reads a field only when a branch calls it, because other messages need not have these
	// numbers.
	auto number = [&](const char *name) { return result.At(name).As<int>(); };

	if(cmd == "table_info") {
		// The groups at the table have swum for a while already.
		constexpr double SWUM_SECONDS = 7;
		for(const Json &group : result.At("groups").Items())
			NoteTrack(group.At("grpId").ToText(), group.At("fishesStartId").As<int>(), SWUM_SECONDS);
	}
	else if(cmd == "add_group") {
		for(const Json &group : result.At("groups").Items())
			NoteTrack(group.At("grpId").ToText(), group.At("fStartId").As<int>(), 0);
	}
	else if(cmd == "drill_get")
		FireDrill(number("seatId"), number("fishId"));
	else if(cmd == "sbomb_get")
		BurstBomb(number("seatId"), number("fishId"));
	else if(cmd == "drammer_get")
		SwingHammer(number("seatId"), number("fishId"));
	else if(cmd == "rulaishenzhang_get")
		StrikeWithPalm(number("seatId"));
}

// The fish of a track have consecutive ids in the order of FishOfTrack: 100, 101, 102 for a first
// id of 100. With 7 seconds gone, a fish that enters at 2 and leaves at 12 has been there for 5
// seconds and stays 5 more.
void TablePlayer::NoteTrack(const Text &track, int firstFishId, double secondsSinceStart)
{
	const double startTime = Time::RealTime() - secondsSinceStart;
	for(const FishFacts::TrackFish &swim : FishFacts::FishOfTrack(track))
		fish.push_back({firstFishId++, startTime + swim.enterSeconds, startTime + swim.leaveSeconds});
}

void TablePlayer::Shoot(int seatId, int weaponId)
{
	constexpr int BULLET_IDS = 200;
	// All seats share the counter. Ids run from 1 to 200 and then repeat: the first shot gets 2,
	// the 199th gets 200 and the 200th gets 1.
	const int id = 1 + ++shotCount % BULLET_IDS;
	Table().Fire(seatId, weaponId, {}, id);
	FlyBullet(seatId, id);
}

// The bullet flies on until there is a fish to hit.
void TablePlayer::FlyBullet(int seatId, int bulletId)
{
	// The target is chosen on landing, from the fish there at that moment. Without one the bullet
	// flies another 0.7 seconds; the check of the seat ends this chain once the player has left.
	CallIn(FLIGHT_SECONDS, [=, this] {
		if(const optional<int> hit = ChooseTarget(seatId))
			Table().OnBulletHit(seatId, bulletId, *hit, {0, 1});
		else if(Table().IsSeated())
			FlyBullet(seatId, bulletId);
	});
}

void TablePlayer::Ask(const char *cmd, const char *action, Json params)
{
	params.Set("gameId", FISH_GAME);
	server.Ask(cmd, action, params);
}

void TablePlayer::UseSkill(int seatId, SkillId::Id skillId, const char *subAction, Json params)
{
	params.Set("seatId", seatId);
	params.Set("skillId", skillId);
	params.Set("subAction", subAction);
	Ask("table_call", "skill", params);
}

void TablePlayer::ForgetGoneFish()
{
	const double now = Time::RealTime();
	// Fish also go before their time when the table no longer knows their kind. Those that have
	// yet to enter may stay in the list, so callers check enterTime.
	erase_if(fish, [&](const Fish &swimming) { return now > swimming.leaveTime || !Table().fishes.KindOf(swimming.id); });
}

optional<int> TablePlayer::PickFish(optional<int> seatId)
{
	constexpr int MAX_TRIES = 40;
	ForgetGoneFish();
	const double now = Time::RealTime();
	const bool isPicky = habits.wants && seatId == Table().seats.OwnSeatId();
	// Draws at random instead of searching, so a rare fish can be missed: if one in 100 fits, 40
	// tries fail about two times in three. Calls without a seat ignore `wants`.
	for(int i = 0; i < MAX_TRIES && !fish.empty(); ++i) {
		const Fish &candidate = fish[rng() % fish.size()];
		if(now > candidate.enterTime && (!isPicky || habits.wants(Table().fishes.KindOf(candidate.id))))
			return candidate.id;
	}
	return nullopt;
}

optional<int> TablePlayer::ChooseTarget(int seatId)
{
	// The list may still hold fish that have left, since PickFish clears it only further down, so
	// both times are checked here. The beast is taken without asking `wants`.
	auto beast = ranges::find_if(fish, [&](const Fish &swimming) {
		return Table().fishes.KindOf(swimming.id) == FishKind::SEA_BEAST && Time::RealTime() > swimming.enterTime &&
			Time::RealTime() < swimming.leaveTime;
	});
	if(habits.hunting != Hunting::NEVER && beast != fish.end())
		return beast->id;
	if(habits.hunting == Hunting::ONLY)
		return nullopt;

	constexpr int COMPARED_FISH = 8;
	// Seats count from 1 to 4. The reference keeps the choice for the next bullets of this seat.
	optional<int> &target = targets[seatId - 1];
	const optional<int> passing = PickFish(seatId);
	if(!passing || rng() % 2)
		return passing;

	// PickFish has just removed the fish that are gone, so being in the list is enough.
	auto swims = [&] { return ranges::any_of(fish, [&](const Fish &swimming) { return swimming.id == target; }); };
	if(!target || !swims()) {
		target = passing;
		auto valueOf = [this](int fishId) { return FishFacts::MeanMultiple(Table().fishes.KindOf(fishId)); };
		// Takes the best of up to nine random fish, not the best at the table; on a tie the
		// earlier one stays.
		for(int i = 0; i < COMPARED_FISH; ++i) {
			const optional<int> other = PickFish(seatId);
			if(other && valueOf(*other) > valueOf(*target))
				target = other;
		}
	}
	return target;
}

Json TablePlayer::PickFishIds(double share)
{
	Json fishIds = Json::Array();
	const double now = Time::RealTime();
	for(const Fish &swimming : fish) {
		const bool isThere = now > swimming.enterTime && now < swimming.leaveTime && Table().fishes.KindOf(swimming.id);
		// Each fish is drawn on its own, so the number varies: a share of 0.6 takes about 30 of
		// 50.
		if(isThere && rng() < share * double(mt19937::max()))
			fishIds.Append(swimming.id);
	}
	return fishIds;
}

void TablePlayer::UseItems()
{
	constexpr int LASER_HITS = 45, CARDS = 12;
	constexpr double FIRST_HIT_SECONDS = 0.5;
	constexpr double SECONDS_PER_HIT = 0.1;
	constexpr double EXPLOSION_SECONDS = 2.7;
	constexpr double HIT_SHARE = 0.6;

	const int ownSeatId = Table().seats.OwnSeatId();
	// The order is the priority. A call uses one weapon at most, the first that the account holds.
	for(SkillId::Id skill : {SkillId::LASER1, SkillId::LASER2, SkillId::LASER3, SkillId::LASER4, SkillId::NBOMB, SkillId::SUPER_NBOMB}) {
		const bool isLaser = SkillId::IsLaser(skill);
		const int item = TableServer::ItemOfSkill(skill);
		if(!server.account.Count(item))
			continue;

		UseSkill(ownSeatId, skill, "use");
		UseSkill(ownSeatId, skill, "shot", {{"loc", Json::Array({0, 0})}});
		// A laser hits 45 times, from 0.5 to 4.9 seconds after the shot; for bombs the loop
		// doesn't run. Each hit picks its fish when it is due, and 0 stands for none.
		for(int i = 0; isLaser && i < LASER_HITS; ++i) {
			CallIn(FIRST_HIT_SECONDS + i * SECONDS_PER_HIT,
				[=, this] { UseSkill(ownSeatId, skill, "penetrate", {{"fId", PickFish().value_or(0)}}); });
		}
		if(!isLaser)
			CallIn(EXPLOSION_SECONDS, [=, this] { UseSkill(ownSeatId, skill, "explode", {{"catched", PickFishIds(HIT_SHARE)}}); });
		return;
	}

	Ask("table_call2", "lottery_task", Json::Object());
	if(server.account.Count(ItemId::FURY))
		return UseSkill(ownSeatId, SkillId::FURY, "use");
	if(server.account.Read(TableMiniGames::CARDS)) {
		Ask("table_call2", "miniGame", {{"subAction", "start"}});
		for(int i = 0; i < CARDS; ++i)
			Ask("table_call2", "miniGame", {{"subAction", "draw"}, {"loc", to_string(i)}});
		Ask("table_call2", "miniGame", {{"subAction", "spin"}});
	}
}

void TablePlayer::FireDrill(int seatId, int fishId)
{
	constexpr int HITS = 14;
	constexpr double FIRE_SECONDS = 5;
	constexpr double FIRST_HIT_SECONDS = 5.5;
	constexpr double SECONDS_PER_HIT = 0.4;
	constexpr double EXPLOSION_SECONDS = 16;
	constexpr double HIT_SHARE = 0.8;

	const SkillId::Id skill = Table().fishes.KindOf(fishId) == FishKind::DRILL_CRAB ? SkillId::DRILL : SkillId::SUPER_DRILL;
	// Each plan holds its own copy of this lambda, with seat, fish and skill, as the plans run
	// long after FireDrill has returned.
	auto ask = [=, this](const char *subAction, Json params) {
		params.Set("drill_fishId", fishId);
		UseSkill(seatId, skill, subAction, params);
	};

	CallIn(FIRE_SECONDS, [=] { ask("drill_fire", {{"loc", Json::Array({0, 0})}}); });
	// The hits come from 5.5 to 10.7 seconds, between the firing at 5 and the explosion at 16.
	for(int i = 0; i < HITS; ++i)
		CallIn(FIRST_HIT_SECONDS + i * SECONDS_PER_HIT, [=, this] { ask("drill_hit", {{"fId", PickFish().value_or(0)}}); });
	CallIn(EXPLOSION_SECONDS, [=, this] { ask("drill_explode", {{"loc", Json::Array({0, 0})}, {"fIds", PickFishIds(HIT_SHARE)}}); });
}

void TablePlayer::BurstBomb(int seatId, int fishId)
{
	constexpr int BURSTS = 4;
	constexpr double FIRST_BURST_SECONDS = 3;
	constexpr double SECONDS_PER_BURST = 3.5;
	constexpr double HIT_SHARE = 0.5;
	const SkillId::Id skill = Table().fishes.KindOf(fishId) == FishKind::BOMB_CRAB ? SkillId::SBOMB : SkillId::SUPER_SBOMB;
	for(int i = 0; i < BURSTS; ++i) {
		// The last burst has place 0.
		const int place = (i + 1) % BURSTS;
		// The bursts come after 3, 6.5, 10 and 13.5 seconds, at the places 1, 2, 3 and 0.
		CallIn(FIRST_BURST_SECONDS + i * SECONDS_PER_BURST,
			[=, this] { UseSkill(seatId, skill, "sbomb_burst", {{"loc", place}, {"fIds", PickFishIds(HIT_SHARE)}}); });
	}
}

void TablePlayer::SwingHammer(int seatId, int fishId)
{
	constexpr double SWING_SECONDS = 9;
	constexpr double HIT_SHARE = 0.8;
	const SkillId::Id skill = Table().fishes.KindOf(fishId) == FishKind::HAMMER_CRAB ? SkillId::HAMMER : SkillId::SUPER_HAMMER;
	CallIn(SWING_SECONDS, [=, this] { UseSkill(seatId, skill, "drammer_fire", {{"fIds", PickFishIds(HIT_SHARE)}}); });
}

void TablePlayer::StrikeWithPalm(int seatId)
{
	constexpr double STRIKE_SECONDS = 9;
	constexpr double HIT_SHARE = 1;
	CallIn(STRIKE_SECONDS, [=, this] { UseSkill(seatId, SkillId::PALM, "rulaishenzhang_fire", {{"fIds", PickFishIds(HIT_SHARE)}}); });
}

// The keys are absolute times. Plans for the same time run in the order in which they were added.
void TablePlayer::CallIn(double seconds, function<void()> what) { plans.emplace(Time::RealTime() + seconds, std::move(what)); }
}
