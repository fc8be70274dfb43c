/*
 * Gives a seat the weapon that a caught crab or the Golden Palm brings, and plays out its use. At
 * the start each weapon is registered with a function that gives it and its mean worth in shots. A
 * catch then adds an entry to activeWeapons and tells the client, whose later requests reach
 * AnswerRequest. Drills, bombs and hammers spend the power of their entry through Strike, while
 * the palm is paid when it is won and later only shares out that sum. An entry goes with its last
 * use, or through EndWeapon when its time is up.
 */
#include "CrabWeapons.h"

#include "TableLoot.h"
#include "client/core/AtStart.h"
#include "client/tables/FishTables.h"
#include "engine/scene/Time.h"
#include "sandbox/shared/ConfigTables.h"

using namespace std;

namespace Rivu {
namespace {
	// The power of each weapon, in shots of the cannon that has won it.
	constexpr double DRILL_SHOTS = 80;
	constexpr double BOMB_SHOTS = 70;
	constexpr double HAMMER_SHOTS = 90;
	// The power of the greater weapons, as a multiple of the usual ones.
	constexpr double SUPER_FACTOR = 1.25;
	// Both are starting values of usesLeft: the hits before a drill has to burst, and the bursts
	// of a bomb with its last one.
	constexpr int DRILL_HITS = 40, BURSTS = 4;
	// The part of its power that a drill gives each fish, so that enough is left for the next ones.
	constexpr double DRILL_SHARE = 1. / 28;
	// Counted from the shot of the drill, not from the catch.
	constexpr double DRILL_SECONDS = 5;

	// The palm strikes from one to PALM_ROUNDS times.
	constexpr int PALM_ROUNDS = 5;
	// What the palm pays in any case, in shots.
	constexpr int PALM_FIRST_SHOTS = 40;
	// What each round adds, in shots.
	constexpr int PALM_SHOTS_PER_ROUND = 45;
	// One round pays 85 shots, five pay 265.
	constexpr int PalmShots(int rounds) { return PALM_FIRST_SHOTS + PALM_SHOTS_PER_ROUND * rounds; }
	// The mean of one to five rounds is three, so this is 40 + 45 * 6 / 2 = 175 shots. Multiplying
	// before halving keeps the division exact.
	constexpr int PALM_MEAN = PALM_FIRST_SHOTS + PALM_SHOTS_PER_ROUND * (1 + PALM_ROUNDS) / 2;

	// Turns a method of CrabWeapons into a plain function that TableLoot can hold. The weapon
	// keeps the cannon of the catching shot, which later sets its worth.
	template <void (CrabWeapons::*give)(const CrabWeapons::ArmedCatch &)> void GiveForCatch(Sandbox &server, TableServer::Caught &caught)
	{
		(server.Feature<CrabWeapons>().*give)({.seatId = caught.seatId, .fishId = caught.fishId, .weaponId = caught.shot.weaponId});
	}

	template <int shots> double MeanShots(Sandbox &, TableServer::Shot) { return shots; }
}

// The means of the greater weapons are cut to whole shots: 70 * 1.25 = 87.5 becomes 87. The power
// in GiveWeapon keeps the fraction. Both sizes share one method, which finds out the size from the
// fish.
AT_START
{
	constexpr int SUPER_DRILL = int(DRILL_SHOTS * SUPER_FACTOR);
	constexpr int SUPER_BOMB = int(BOMB_SHOTS * SUPER_FACTOR);
	constexpr int SUPER_HAMMER = int(HAMMER_SHOTS * SUPER_FACTOR);
	using Weapons = CrabWeapons;

	TableLoot::Register({SkillId::DRILL}, {&GiveForCatch<&Weapons::GiveDrill>, &MeanShots<int(DRILL_SHOTS)>});
	TableLoot::Register({SkillId::SUPER_DRILL}, {&GiveForCatch<&Weapons::GiveDrill>, &MeanShots<SUPER_DRILL>});
	TableLoot::Register({SkillId::SBOMB}, {&GiveForCatch<&Weapons::GiveBomb>, &MeanShots<int(BOMB_SHOTS)>});
	TableLoot::Register({SkillId::SUPER_SBOMB}, {&GiveForCatch<&Weapons::GiveBomb>, &MeanShots<SUPER_BOMB>});
	TableLoot::Register({SkillId::HAMMER}, {&GiveForCatch<&Weapons::GiveHammer>, &MeanShots<int(HAMMER_SHOTS)>});
	TableLoot::Register({SkillId::SUPER_HAMMER}, {&GiveForCatch<&Weapons::GiveHammer>, &MeanShots<SUPER_HAMMER>});
	TableLoot::Register({SkillId::PALM}, {&GiveForCatch<&Weapons::GivePalm>, &MeanShots<PALM_MEAN>});
}

void CrabWeapons::GiveDrill(const ArmedCatch &caught)
{
	GiveWeapon(caught, DRILL_SHOTS, DRILL_HITS);
	server.Send("drill_get", NewWeaponJson(caught));
}

void CrabWeapons::GiveBomb(const ArmedCatch &caught)
{
	GiveWeapon(caught, BOMB_SHOTS, BURSTS);
	Json message = NewWeaponJson(caught);
	message.Set("burstTimes", BURSTS);
	server.Send("sbomb_get", message);
}

void CrabWeapons::GiveHammer(const ArmedCatch &caught)
{
	// A hammer strikes once and is then erased, so it needs no count of uses.
	GiveWeapon(caught, HAMMER_SHOTS, 0);
	server.Send("drammer_get", NewWeaponJson(caught));
}

void CrabWeapons::GivePalm(const ArmedCatch &caught)
{
	const int rounds = 1 + Table().rng.Below(PALM_ROUNDS);
	// Three rounds with a cannon that costs 100 give 175 * 100 = 17500 coins. The cast makes the
	// product 64 bits wide.
	const int64_t coins = PalmShots(rounds) * int64_t(ConfigTables::WeaponCost(caught.weaponId));
	activeWeapons.push_back({.seatId = caught.seatId,
		.skillId = SkillId::PALM,
		.fishId = caught.fishId,
		.shot = {caught.weaponId, 1},
		.wonCoins = coins,
		.endTime = Time::RealTime() + REPORT_SECONDS});
	// The whole sum is paid here, so DropPalm must not pay again. The entry keeps it in wonCoins
	// to be shared among the fish.
	Table().seats.PayWin(caught.seatId, coins, "weapons");

	Json message = NewWeaponJson(caught);
	message.Set("rounds", rounds);
	message.Set("chip", coins);
	server.Send("rulaishenzhang_get", message);
}

void CrabWeapons::GiveWeapon(const ArmedCatch &caught, double shots, int usesLeft)
{
	// The kind of weapon is looked up through the fish, so the table must still know the fish when
	// this is called.
	const SkillId::Id skillId = Config::fishes.At(Table().fishes.KindOf(caught.fishId)).weapon;
	// Relies on the order of SkillId: the greater weapons must come from SUPER_DRILL on, and the
	// usual ones before it.
	const bool isSuper = skillId >= SkillId::SUPER_DRILL;

	activeWeapons.push_back({
		.seatId = caught.seatId,
		.skillId = skillId,
		.fishId = caught.fishId,
		.shot = {caught.weaponId, 1},
		.powerLeft = shots * (isSuper ? SUPER_FACTOR : 1),
		.usesLeft = usesLeft,
		// A drill waits until it is aimed. All other weapons end when the client has not reported for long.
		.endTime = SkillId::IsDrill(skillId) ? nullopt : optional(Time::RealTime() + REPORT_SECONDS),
	});
	SaveUnpaid();
}

Json CrabWeapons::NewWeaponJson(const ArmedCatch &caught)
{
	Json message = SeatJson(caught.seatId);
	message.Set("fishId", caught.fishId);
	return message;
}

void CrabWeapons::AnswerRequest(int seatId, SkillId::Id skillId, const Text &subAction, const Json &params)
{
	// Drills are looked up by their fish as well, and a missing one is answered with a refusal.
	// For the other weapons a request without an entry is passed over.
	if(subAction.starts_with("drill_"))
		AnswerDrill(seatId, skillId, subAction, params);
	else if(const auto weapon = Find(seatId, skillId); weapon != activeWeapons.end()) {
		if(subAction == "sbomb_burst")
			BurstBomb(weapon, params);
		else if(subAction == "drammer_fire")
			StrikeHammer(weapon, params);
		else if(subAction == "rulaishenzhang_fire")
			DropPalm(weapon, params);
	}
	SaveUnpaid();
}

bool CrabWeapons::EndWeapon(ActiveWeapon &weapon)
{
	// A drill ends in two steps. With hits left it goes to EndDrill, which sets the hits to 0 and
	// a new end time; when that passes too, it ends like the other weapons.
	if(!SkillId::IsDrill(weapon.skillId) || !weapon.usesLeft)
		return SpecialWeapons::EndWeapon(weapon);
	EndDrill(weapon);
	return false;
}

void CrabWeapons::BurstBomb(ActiveWeapons::iterator weapon, const Json &params)
{
	// The quarter to which the bomb goes next; 0 for the last burst.
	const int place = params.At("loc").As<int>();
	const bool isLast = !place;
	// Kept so that a burst before the last can tell only what it has won itself.
	const int64_t before = weapon->wonCoins;
	// The last burst takes all that is left. The ones before it always leave something.
	const double power = isLast ? weapon->powerLeft : weapon->powerLeft / max(weapon->usesLeft, 2);
	// The power was divided by the count before this step. If each burst uses up its part, a bomb
	// of 70 shots gives 70 / 4, 52.5 / 3 and 35 / 2, so 17.5 each time, and the same is left for
	// the last.
	if(!isLast)
		--weapon->usesLeft;
	const Json caught = Strike(*weapon, params.At("fIds"), power);

	Json blast = BlastJson(*weapon);
	blast.Set("loc", place);
	// The last burst tells the sum.
	blast.Set("gain", {{"chip", isLast ? weapon->wonCoins : weapon->wonCoins - before}});
	blast.Set("catchedFids", caught);
	server.Send("sbomb_burst", blast);
	// Erased only after the message is sent, because the message is built from the entry.
	if(isLast)
		activeWeapons.erase(weapon);
}

void CrabWeapons::StrikeHammer(ActiveWeapons::iterator weapon, const Json &params)
{
	const Json caught = Strike(*weapon, params.At("fIds"), weapon->powerLeft);
	Json blast = BlastJson(*weapon);
	blast.Set("gain", weapon->wonCoins);
	blast.Set("catchedFids", caught);
	server.Send("drammer_fire", blast);
	activeWeapons.erase(weapon);
}

void CrabWeapons::DropPalm(ActiveWeapons::iterator weapon, const Json &params)
{
	// The set drops repeated numbers and the check drops fish that are gone, so its size is the
	// true number of shares.
	set<int> fishIds;
	for(const Json &id : params.At("fIds").Items()) {
		if(Table().fishes.KindOf(id.As<int>()))
			fishIds.insert(id.As<int>());
	}

	// With 17500 coins and 3 fish each shows 5833; the rest of the division appears only in
	// "gain". Without fish the loop does not run, so nothing is divided by zero.
	Json caught = Json::Object();
	for(int id : fishIds) {
		// The palm was paid when it was won: the fish only share that sum.
		caught.Set(to_string(id), weapon->wonCoins / int64_t(fishIds.size()));
		Table().fishes.Remove(id);
	}

	Json blast = BlastJson(*weapon);
	blast.Set("gain", weapon->wonCoins);
	blast.Set("catchedFids", caught);
	server.Send("rulaishenzhang_fire", blast);
	activeWeapons.erase(weapon);
}

Json CrabWeapons::BlastJson(const ActiveWeapon &weapon)
{
	Json blast = SeatJson(weapon.seatId);
	blast.Set("wpId", weapon.shot.weaponId);
	return blast;
}

void CrabWeapons::AnswerDrill(int seatId, SkillId::Id skillId, const Text &subAction, const Json &params)
{
	Json answer = SeatJson(seatId);
	int fishId = params.At("drill_fishId").As<int>();
	auto weapon = Find(seatId, skillId, fishId);
	answer.Set("drill_fishId", fishId);

	// The refusal goes out as "drill_fire", whichever drill request it answers.
	if(weapon == activeWeapons.end()) {
		answer.Set("reason", Sandbox::REFUSED);
		return server.Send("drill_fire", answer);
	}

	ActiveWeapon &drill = *weapon;
	answer.Set("wpId", drill.shot.weaponId);

	if(subAction == "drill_fire") {
		// Until now the drill had no end time. From here on EndWeapon can end its flight even if
		// the client reports nothing more.
		drill.endTime = Time::RealTime() + DRILL_SECONDS;
		answer.Set("reason", 0);
		answer.Set("loc", params.At("loc"));
		server.Send("drill_fire", answer);
	}
	else if(subAction == "drill_hit" && drill.usesLeft > 0)
		HitWithDrill(drill, params.At("fId").As<int>(), answer);
	else if(subAction == "drill_explode") {
		// The burst takes all the power that the hits have left, and is accepted even when hits
		// remain.
		Json caught = Strike(drill, params.At("fIds"), drill.powerLeft);
		answer.Set("gain", drill.wonCoins);
		answer.Set("loc", params.At("loc"));
		answer.Set("catchedFids", caught);
		server.Send("drill_explode", answer);
		activeWeapons.erase(weapon);
	}
}

void CrabWeapons::HitWithDrill(ActiveWeapon &drill, int targetId, Json answer)
{
	// The share is of what is left, so it shrinks: 80 shots give about 2.9 at the first hit. If
	// each hit uses up its share, about 23 % remains after 40 hits for the burst.
	const Json caught = Strike(drill, Json::Array({targetId}), drill.powerLeft * DRILL_SHARE);
	const int64_t coins = CoinsFor(caught, targetId);
	answer.Set("fId", targetId);
	answer.Set("isCatched", coins ? 1 : 0);
	// Counted down before it is sent, so the client hears how many hits remain after this one.
	answer.Set("leftEnergy", --drill.usesLeft);
	answer.Set("gain", {{"chip", coins}});
	server.Send("drill_hit", answer);
	if(!drill.usesLeft)
		EndDrill(drill);
}

void CrabWeapons::EndDrill(ActiveWeapon &drill)
{
	// Zero hits make AnswerDrill ignore further hits and let EndWeapon finish the drill next time.
	drill.usesLeft = 0;
	// Leaves the client time to send "drill_explode".
	drill.endTime = Time::RealTime() + REPORT_SECONDS;
	server.Send("drill_over", {{"userId", Table().seats.UserIdOf(drill.seatId)}, {"seatId", drill.seatId}, {"drill_fishId", drill.fishId}});
}
}
