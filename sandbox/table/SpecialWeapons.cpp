#include "SpecialWeapons.h"

#include "AtStart.h"
#include "ConfigTables.h"
#include "FishKind.h"
#include "SeaBeastHunt.h"
#include "Staging.h"
#include "TableLoot.h"
#include "Time.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The power of each weapon, in shots of the cannon that has won it.
	constexpr double DRILL_SHOTS = 80;
	constexpr double BOMB_SHOTS = 70;
	constexpr double HAMMER_SHOTS = 90;
	// The power of the greater weapons, as a multiple of the usual ones.
	constexpr double SUPER_FACTOR = 1.25;
	constexpr int DRILL_HITS = 40, BURSTS = 4;
	// The part of its power that a weapon gives each fish, so that enough is left for the next ones.
	constexpr double BEAM_SHARE = 1. / 10, DRILL_SHARE = 1. / 28;
	constexpr double BEAM_SECONDS = 5, DRILL_SECONDS = 9;
	// How long the client may take to report how a weapon has ended.
	constexpr double REPORT_SECONDS = 180;
	// The time between two weapons of robots.
	constexpr double ROBOT_SECONDS = 38;

	// The fields of the Dragon Plate, in shots.
	constexpr int PLATE_FIELDS[] = {60, 80, 100, 150, 200, 250, 300, 400, 500, 800, 1500};
	// The average payout of the Dragon Plate, in shots: better fields are rarer.
	constexpr int PLATE_MEAN = 198;
	// The palm strikes from one to PALM_ROUNDS times.
	constexpr int PALM_ROUNDS = 5;
	// What the palm pays in any case, in shots.
	constexpr int PALM_FIRST_SHOTS = 40;
	// What each round adds, in shots.
	constexpr int PALM_SHOTS_PER_ROUND = 45;
	constexpr int PalmShots(int rounds) { return PALM_FIRST_SHOTS + PALM_SHOTS_PER_ROUND * rounds; }
	constexpr int PALM_MEAN = PALM_FIRST_SHOTS + PALM_SHOTS_PER_ROUND * (1 + PALM_ROUNDS) / 2;

	template <void (SpecialWeapons::*give)(const SpecialWeapons::ArmedCatch &)> void GiveForCatch(Sandbox &server,
		TableServer::Caught &caught)
	{
		(server.Feature<SpecialWeapons>().*give)({.seatId = caught.seatId, .fishId = caught.fishId, .weaponId = caught.shot.weaponId});
	}

	template <int shots> double MeanShots(Sandbox &, TableServer::Shot) { return shots; }

	// How the card's messages begin.
	const char *PrefixOf(int skillId)
	{
		if(SkillId::IsLaser(skillId))
			return "laser_";
		return skillId == SkillId::NBOMB ? "nbomb_" : "supper_nbomb_";
	}

	bool IsCard(int skillId) { return skillId <= SkillId::SUPER_NBOMB; }
	bool IsDrill(int skillId) { return skillId == SkillId::DRILL || skillId == SkillId::SUPER_DRILL; }

	// The payment of a strike for this fish; 0 if the strike has not caught it.
	int64_t CoinsFor(const Json &caught, int fishId)
	{
		const Json coins = caught.At(to_string(fishId));
		return coins ? coins.As<int64_t>() : 0;
	}

	int ItemOf(int skillId) { return skillId == SkillId::SUPER_NBOMB ? ItemId::SUPER_NBOMB : TableServer::ItemOfSkill(skillId); }
}

AT_START
{
	constexpr int SUPER_DRILL = int(DRILL_SHOTS * SUPER_FACTOR);
	constexpr int SUPER_BOMB = int(BOMB_SHOTS * SUPER_FACTOR);
	constexpr int SUPER_HAMMER = int(HAMMER_SHOTS * SUPER_FACTOR);
	using Weapons = SpecialWeapons;

	TableLoot::Register({SkillId::DRILL}, {&GiveForCatch<&Weapons::GiveDrill>, &MeanShots<int(DRILL_SHOTS)>});
	TableLoot::Register({SkillId::SUPER_DRILL}, {&GiveForCatch<&Weapons::GiveDrill>, &MeanShots<SUPER_DRILL>});
	TableLoot::Register({SkillId::SBOMB}, {&GiveForCatch<&Weapons::GiveBomb>, &MeanShots<int(BOMB_SHOTS)>});
	TableLoot::Register({SkillId::SUPER_SBOMB}, {&GiveForCatch<&Weapons::GiveBomb>, &MeanShots<SUPER_BOMB>});
	TableLoot::Register({SkillId::HAMMER}, {&GiveForCatch<&Weapons::GiveHammer>, &MeanShots<int(HAMMER_SHOTS)>});
	TableLoot::Register({SkillId::SUPER_HAMMER}, {&GiveForCatch<&Weapons::GiveHammer>, &MeanShots<SUPER_HAMMER>});
	TableLoot::Register({SkillId::PALM}, {&GiveForCatch<&Weapons::GivePalm>, &MeanShots<PALM_MEAN>});
	TableLoot::Register({FishKind::DRAGON_PLATE}, {&GiveForCatch<&Weapons::GivePlate>, &MeanShots<PLATE_MEAN>});
}

void SpecialWeapons::Use(int seatId, int skillId, SkillPayment payment)
{
	ArmWithCard(seatId, skillId, payment);
	SaveUnpaid();
}

void SpecialWeapons::AnswerRequest(int seatId, int skillId, const Text &subAction, const Json &params)
{
	if(subAction.starts_with("drill_"))
		AnswerDrill(seatId, skillId, subAction, params);
	else if(auto weapon = Find(seatId, skillId); weapon != activeWeapons.end()) {
		if(IsCard(skillId))
			AnswerCard(weapon, subAction, params);
		else
			AnswerCrab(weapon, subAction, params);
	}

	SaveUnpaid();
}

void SpecialWeapons::Update()
{
	const double now = Time::RealTime();
	if(erase_if(activeWeapons, [&](ActiveWeapon &weapon) { return weapon.endTime && now >= *weapon.endTime && EndWeapon(weapon); }))
		SaveUnpaid();
	const bool isDue = !nextRobotUseTime || now >= *nextRobotUseTime;
	if(isDue && !Table().RobotSeatIds().empty() && !Staging::IsCalm(server.account))
		LetRobotFire(now);
}

void SpecialWeapons::GiveDrill(const ArmedCatch &caught)
{
	GiveWeapon(caught, DRILL_SHOTS, DRILL_HITS);
	server.Send("drill_get", GiftJson(caught));
}

void SpecialWeapons::GiveBomb(const ArmedCatch &caught)
{
	GiveWeapon(caught, BOMB_SHOTS, BURSTS);
	Json message = GiftJson(caught);
	message.Set("burstTimes", BURSTS);
	server.Send("sbomb_get", message);
}

void SpecialWeapons::GiveHammer(const ArmedCatch &caught)
{
	GiveWeapon(caught, HAMMER_SHOTS, 0);
	server.Send("drammer_get", GiftJson(caught));
}

void SpecialWeapons::GivePalm(const ArmedCatch &caught)
{
	const int rounds = 1 + Table().rng(PALM_ROUNDS);
	const int64_t coins = PalmShots(rounds) * int64_t(ConfigTables::WeaponCost(caught.weaponId));
	activeWeapons.push_back({.seatId = caught.seatId,
		.skillId = SkillId::PALM,
		.fishId = caught.fishId,
		.shot = {caught.weaponId, 1},
		.wonCoins = coins,
		.endTime = Time::RealTime() + REPORT_SECONDS});
	Table().seats.PayWin(caught.seatId, coins, "weapons");

	Json message = GiftJson(caught);
	message.Set("rounds", rounds);
	message.Set("chip", coins);
	server.Send("rulaishenzhang_get", message);
}

void SpecialWeapons::GivePlate(const ArmedCatch &caught)
{
	// The better a field, the rarer it is.
	constexpr int FIELDS = int(size(PLATE_FIELDS));
	const int index = min(Table().rng(FIELDS), Table().rng(FIELDS));
	const int64_t cost = ConfigTables::WeaponCost(caught.weaponId);
	Table().seats.PayWin(caught.seatId, PLATE_FIELDS[index] * cost, "weapons");

	Json scores = Json::Array();
	for(int multiple : PLATE_FIELDS)
		scores.Append(Json::Array({multiple * cost}));
	Json message = GiftJson(caught);
	message.Set("score_list", scores);
	message.Set("choice_index", index);
	message.Set("gain", PLATE_FIELDS[index] * cost);
	server.Send("dragonplate_get", message);
}

void SpecialWeapons::ArmWithCard(int seatId, int skillId, SkillPayment payment)
{
	const Text cmd = PrefixOf(skillId) + Text("use");
	const bool isOwn = seatId == Table().seats.OwnSeatId();

	if(isOwn && !Table().PayForSkill(ItemOf(skillId), payment)) {
		const Text reason = SkillId::IsLaser(skillId)
			? "string_meiyoujiguang" + to_string(SkillId::LaserNumber(skillId))
			: "string_zuanshibuzu";
		return server.Send(cmd, {{"reason", Sandbox::REFUSED}, {"seatId", seatId}, {"msg_key", reason}});
	}

	// A new weapon replaces the old one; a card that was not fired goes back into the bag.
	if(auto old = Find(seatId, skillId); old != activeWeapons.end()) {
		if(isOwn) {
			for(auto [itemName, count] : UnpaidRest(*old))
				server.account.Add(itemName, count);
		}
		activeWeapons.erase(old);
	}

	TableServer::Shot shot{max(Table().seats.BestCannonOf(seatId), Worth::MIN_CARD_CANNON), 1};
	activeWeapons.push_back({.seatId = seatId,
		.skillId = skillId,
		.shot = shot,
		.powerLeft = Worth::ValueOfCard(ItemOf(skillId), shot.weaponId) / double(shot.Cost()),
		.isFromBag = isOwn && payment == SkillPayment::ITEM});
	server.Send(cmd,
		{
			{"reason", 0},
			{"seatId", seatId},
			{"skillId", skillId},
			{"useDmd", payment == SkillPayment::DIAMONDS},
		});
}

// Hits all these fish, which share the power by their worth. What they do not need goes to the Sea Beast, if it is among them.
Json SpecialWeapons::Strike(ActiveWeapon &weapon, const Json &fishIds, double power)
{
	set<int> fish;
	double payouts = 0;
	int beastId = 0;

	for(const Json &item : fishIds.Items()) {
		const int id = item.As<int>();
		if(Table().water.KindOf(id) == FishKind::SEA_BEAST)
			beastId = id;
		else if(double payout = Table().AveragePayout(id, weapon.shot); payout && fish.insert(id).second)
			payouts += payout;
	}

	const double part = payouts ? min(power / payouts, 1.) : 0;
	weapon.powerLeft -= part * payouts;
	if(int rest = int(power - part * payouts); beastId && rest > 0) {
		weapon.powerLeft -= rest;
		server.Feature<SeaBeastHunt>().CountHit(weapon.seatId, beastId, weapon.shot.Cost() * rest);
	}

	Json caught = Json::Object();
	for(int id : fish) {
		if(int64_t win = Table().Strike(weapon.seatId, id, weapon.shot, part)) {
			caught.Set(to_string(id), win);
			weapon.wonCoins += win;
		}
	}
	return caught;
}

void SpecialWeapons::GiveWeapon(const ArmedCatch &caught, double shots, int energy)
{
	const int skillId = ConfigTables::ReadCell("ct_fish", "weapon", Table().water.KindOf(caught.fishId));
	const bool isSuper = skillId >= SkillId::SUPER_DRILL;

	activeWeapons.push_back({
		.seatId = caught.seatId,
		.skillId = skillId,
		.fishId = caught.fishId,
		.shot = {caught.weaponId, 1},
		.powerLeft = shots * (isSuper ? SUPER_FACTOR : 1),
		.energy = energy,
		// A drill waits until it is aimed. All other weapons end when the client has not reported for long.
		.endTime = IsDrill(skillId) ? nullopt : optional(Time::RealTime() + REPORT_SECONDS),
	});
	SaveUnpaid();
}

Json SpecialWeapons::GiftJson(const ArmedCatch &caught)
{
	Json gift = SeatJson(caught.seatId);
	gift.Set("fishId", caught.fishId);
	return gift;
}

UnpaidWins::ItemCounts SpecialWeapons::UnpaidRest(const ActiveWeapon &weapon) const
{
	if(IsCard(weapon.skillId) && !weapon.IsFired())
		return {{Account::Item(ItemOf(weapon.skillId)), 1}};
	const int64_t coins = llround(weapon.powerLeft * double(weapon.shot.Cost()));
	return coins > 0 ? UnpaidWins::ItemCounts{{Account::COINS, coins}} : UnpaidWins::ItemCounts();
}

// Notes what the player's weapons still have in them, so that nothing is lost when the connection ends.
void SpecialWeapons::SaveUnpaid()
{
	UnpaidWins::ItemCounts owed;
	for(const ActiveWeapon &weapon : activeWeapons) {
		if(weapon.seatId == Table().seats.OwnSeatId()) {
			for(auto [itemName, count] : UnpaidRest(weapon))
				owed[itemName] += count;
		}
	}
	if(owed != UnpaidWins::OwedWins(server.account, UNPAID_WEAPONS))
		UnpaidWins::Set(server.account, UNPAID_WEAPONS, owed);
}

void SpecialWeapons::FireCard(ActiveWeapon &weapon)
{
	weapon.endTime = Time::RealTime() + (SkillId::IsLaser(weapon.skillId) ? BEAM_SECONDS : REPORT_SECONDS);
	if(!weapon.isFromBag)
		return;
	const int item = ItemOf(weapon.skillId);
	const double value = double(Worth::SpendCards(server.account, item));
	// A bought card may be stronger than the player's cannon.
	if(value > Worth::ValueOfCard(item, weapon.shot.weaponId))
		weapon.shot.weaponId = max(weapon.shot.weaponId, Worth::MIN_PURCHASE_CANNON);
	weapon.powerLeft = value / double(weapon.shot.Cost());
}

// False for a drill that still has to burst.
bool SpecialWeapons::EndWeapon(ActiveWeapon &weapon)
{
	if(IsDrill(weapon.skillId) && weapon.energy) {
		EndDrill(weapon);
		return false;
	}

	if(SkillId::IsLaser(weapon.skillId))
		server.Send("laser_release", {{"seatId", weapon.seatId}, {"win", weapon.wonCoins}});
	// The client has not reported how the weapon ended.
	else if(weapon.seatId == Table().seats.OwnSeatId()) {
		UnpaidWins::Set(server.account, ABANDONED_WEAPON, UnpaidRest(weapon));
		UnpaidWins::MailToPlayer(server, ABANDONED_WEAPON);
	}
	return true;
}

void SpecialWeapons::LetRobotFire(double now)
{
	constexpr double AIMING_SECONDS = 1.2;
	constexpr int CARD_KINDS = 5;

	const bool isFirstTime = !nextRobotUseTime;
	nextRobotUseTime = now + ROBOT_SECONDS;
	if(isFirstTime)
		return;

	const vector<int> robots = Table().RobotSeatIds();
	const int seatId = Table().rng.Pick(robots);
	const int skillId = SkillId::LASER1 + Table().rng(CARD_KINDS);
	ArmWithCard(seatId, skillId, SkillPayment::ITEM);
	server.Send("game", {{"action", "send_robot_skill_msg"}, {"userId", Table().seats.UserIdOf(seatId)}, {"skill_type", skillId}},
		AIMING_SECONDS);
}

void SpecialWeapons::AnswerCard(ActiveWeapons::iterator weapon, const Text &subAction, const Json &params)
{
	const int seatId = weapon->seatId;
	const Text prefix = PrefixOf(weapon->skillId);

	if(subAction == "shot" && !weapon->IsFired()) {
		FireCard(*weapon);
		server.Send(prefix + "shot", {{"seatId", seatId}, {"loc", params.At("loc")}});
	}
	else if(subAction == "penetrate" && weapon->IsFired()) {
		const int targetId = params.At("fId").As<int>();
		const Json caught = Strike(*weapon, Json::Array({targetId}), weapon->powerLeft * BEAM_SHARE);
		const int64_t coins = CoinsFor(caught, targetId);
		server.Send("laser_penetrate",
			{
				{"isCatched", coins > 0},
				{"seatId", seatId},
				{"fId", targetId},
				{"gain", {{"chip", coins}}},
			});
	}
	else if(subAction == "explode" && weapon->IsFired()) {
		Json caught = Strike(*weapon, params.At("catched"), weapon->powerLeft);
		server.Send(prefix + "explode", {{"seatId", seatId}, {"win", weapon->wonCoins}, {"catched", caught}});
		activeWeapons.erase(weapon);
	}
}

void SpecialWeapons::AnswerCrab(ActiveWeapons::iterator weapon, const Text &subAction, const Json &params)
{
	if(subAction == "sbomb_burst")
		BurstBomb(weapon, params);
	else if(subAction == "drammer_fire")
		StrikeHammer(weapon, params);
	else if(subAction == "rulaishenzhang_fire")
		DropPalm(weapon, params);
}

void SpecialWeapons::BurstBomb(ActiveWeapons::iterator weapon, const Json &params)
{
	const int loc = params.At("loc").As<int>();
	const bool isLast = !loc;
	const int64_t before = weapon->wonCoins;
	// The last burst takes all that is left.
	const double power = isLast ? weapon->powerLeft : weapon->powerLeft / max(weapon->energy, 2);
	if(!isLast)
		--weapon->energy;
	const Json caught = Strike(*weapon, params.At("fIds"), power);

	Json blast = BlastJson(*weapon);
	blast.Set("loc", loc);
	// The last burst tells the sum.
	blast.Set("gain", {{"chip", isLast ? weapon->wonCoins : weapon->wonCoins - before}});
	blast.Set("catchedFids", caught);
	server.Send("sbomb_burst", blast);
	if(isLast)
		activeWeapons.erase(weapon);
}

void SpecialWeapons::StrikeHammer(ActiveWeapons::iterator weapon, const Json &params)
{
	const Json caught = Strike(*weapon, params.At("fIds"), weapon->powerLeft);
	Json blast = BlastJson(*weapon);
	blast.Set("gain", weapon->wonCoins);
	blast.Set("catchedFids", caught);
	server.Send("drammer_fire", blast);
	activeWeapons.erase(weapon);
}

void SpecialWeapons::DropPalm(ActiveWeapons::iterator weapon, const Json &params)
{
	set<int> fishIds;
	for(const Json &id : params.At("fIds").Items()) {
		if(Table().water.KindOf(id.As<int>()))
			fishIds.insert(id.As<int>());
	}

	Json caught = Json::Object();
	for(int id : fishIds) {
		// The palm was paid when it was won: the fish only share that sum.
		caught.Set(to_string(id), weapon->wonCoins / int64_t(fishIds.size()));
		Table().water.Remove(id);
	}

	Json blast = BlastJson(*weapon);
	blast.Set("gain", weapon->wonCoins);
	blast.Set("catchedFids", caught);
	server.Send("rulaishenzhang_fire", blast);
	activeWeapons.erase(weapon);
}

Json SpecialWeapons::BlastJson(const ActiveWeapon &weapon)
{
	Json blast = SeatJson(weapon.seatId);
	blast.Set("wpId", weapon.shot.weaponId);
	return blast;
}

void SpecialWeapons::AnswerDrill(int seatId, int skillId, const Text &subAction, const Json &params)
{
	Json answer = SeatJson(seatId);
	int fishId = params.At("drill_fishId").As<int>();
	auto weapon = Find(seatId, skillId, fishId);
	answer.Set("drill_fishId", fishId);

	if(weapon == activeWeapons.end()) {
		answer.Set("reason", Sandbox::REFUSED);
		return server.Send("drill_fire", answer);
	}

	ActiveWeapon &drill = *weapon;
	answer.Set("wpId", drill.shot.weaponId);

	if(subAction == "drill_fire") {
		drill.endTime = Time::RealTime() + DRILL_SECONDS;
		answer.Set("reason", 0);
		answer.Set("loc", params.At("loc"));
		server.Send("drill_fire", answer);
	}
	else if(subAction == "drill_hit" && drill.energy > 0)
		HitWithDrill(drill, params.At("fId").As<int>(), answer);
	else if(subAction == "drill_explode") {
		Json caught = Strike(drill, params.At("fIds"), drill.powerLeft);
		answer.Set("gain", drill.wonCoins);
		answer.Set("loc", params.At("loc"));
		answer.Set("catchedFids", caught);
		server.Send("drill_explode", answer);
		activeWeapons.erase(weapon);
	}
}

void SpecialWeapons::HitWithDrill(ActiveWeapon &drill, int targetId, Json answer)
{
	const Json caught = Strike(drill, Json::Array({targetId}), drill.powerLeft * DRILL_SHARE);
	const int64_t coins = CoinsFor(caught, targetId);
	answer.Set("fId", targetId);
	answer.Set("isCatched", coins ? 1 : 0);
	answer.Set("leftEnergy", --drill.energy);
	answer.Set("gain", {{"chip", coins}});
	server.Send("drill_hit", answer);
	if(!drill.energy)
		EndDrill(drill);
}

void SpecialWeapons::EndDrill(ActiveWeapon &drill)
{
	drill.energy = 0;
	drill.endTime = Time::RealTime() + REPORT_SECONDS;
	server.Send("drill_over", {{"userId", Table().seats.UserIdOf(drill.seatId)}, {"seatId", drill.seatId}, {"drill_fishId", drill.fishId}});
}

SpecialWeapons::ActiveWeapons::iterator SpecialWeapons::Find(int seatId, int skillId, int fishId)
{
	return ranges::find_if(activeWeapons, [=](const ActiveWeapon &weapon) {
		return weapon.seatId == seatId && weapon.skillId == skillId && (!fishId || weapon.fishId == fishId);
	});
}
}
