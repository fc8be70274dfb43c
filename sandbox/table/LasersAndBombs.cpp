/*
 * Runs laser and bomb cards from arming to their last hit. Arm puts a weapon into the list of
 * active ones, Fire starts its clock and settles its power, and the client's reports then spend
 * that power through Strike. A bomb's explosion removes the weapon at once. Use and AnswerRequest
 * save the unpaid rest after they have changed the list. Robots go through the same Arm, started
 * by a timer in Update.
 */
#include "LasersAndBombs.h"

#include "engine/scene/Time.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/PurchaseCannon.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
namespace {
	// The part of its power that a beam gives each fish, so that enough is left for the next ones.
	constexpr double BEAM_SHARE = 1. / 10;
	constexpr double BEAM_SECONDS = 5;
	// The time between two weapons of robots.
	constexpr double ROBOT_SECONDS = 38;

	// How the card's messages begin.
	const char *PrefixOf(SkillId::Id skillId)
	{
		if(SkillId::IsLaser(skillId))
			return "laser_";
		// Whatever is neither a laser nor NBOMB gets the last prefix. The prefixes become parts of
		// command names, so their spelling has to match what the client expects.
		return skillId == SkillId::NBOMB ? "nbomb_" : "supper_nbomb_";
	}
}

void LasersAndBombs::Use(int seatId, SkillId::Id skillId, SkillPayment payment)
{
	Arm(seatId, skillId, payment);
	SaveUnpaid();
}

void LasersAndBombs::AnswerRequest(int seatId, SkillId::Id skillId, const Text &subAction, const Json &params)
{
	const auto weapon = Find(seatId, skillId);
	// A report for a weapon that was never armed, or has already exploded, is dropped without an
	// answer.
	if(weapon == activeWeapons.end())
		return;

	const Text prefix = PrefixOf(skillId);
	// A weapon is fired once, and only a fired one can hit: a repeated "shot" or an early
	// "explode" changes nothing.
	if(subAction == "shot" && !weapon->IsFired()) {
		Fire(*weapon);
		server.Send(prefix + "shot", {{"seatId", seatId}, {"loc", params.At("loc")}});
	}
	else if(subAction == "penetrate" && weapon->IsFired()) {
		const int targetId = params.At("fId").As<int>();
		// A beam offers each fish a tenth of the power left at that moment: with 200 shots left,
		// this fish gets 20.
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
		// The explosion puts all the remaining power on the reported fish. The total is read after
		// Strike, and the weapon is erased last because the message still needs it.
		Json caught = Strike(*weapon, params.At("catched"), weapon->powerLeft);
		server.Send(prefix + "explode", {{"seatId", seatId}, {"win", weapon->wonCoins}, {"catched", caught}});
		activeWeapons.erase(weapon);
	}

	SaveUnpaid();
}

void LasersAndBombs::Update()
{
	SpecialWeapons::Update();
	const double now = Time::RealTime();
	const bool isDue = !nextRobotUseTime || now >= *nextRobotUseTime;
	if(isDue && !Table().RobotSeatIds().empty() && !server.account.Read(TestSettings::CALM))
		LetRobotFire(now);
}

Account::Counts LasersAndBombs::UnpaidRest(const ActiveWeapon &weapon) const
{
	// An unfired weapon is worth one card however it was paid for, so one bought with diamonds
	// comes back as a card.
	if(!weapon.IsFired())
		return {{TableServer::ItemOfSkill(weapon.skillId), 1}};
	return SpecialWeapons::UnpaidRest(weapon);
}

bool LasersAndBombs::EndWeapon(ActiveWeapon &weapon)
{
	if(!SkillId::IsLaser(weapon.skillId))
		return SpecialWeapons::EndWeapon(weapon);
	server.Send("laser_release", {{"seatId", weapon.seatId}, {"win", weapon.wonCoins}});
	return true;
}

void LasersAndBombs::Arm(int seatId, SkillId::Id skillId, SkillPayment payment)
{
	const Text cmd = PrefixOf(skillId) + Text("use");
	const bool isOwn = seatId == Table().seats.OwnSeatId();

	// Only the player's own seat pays; robots arm for nothing. A refusal returns before the old
	// weapon is touched, so that one stays armed.
	if(isOwn && !Table().PayForSkill(TableServer::ItemOfSkill(skillId), payment)) {
		const Text reason = SkillId::IsLaser(skillId)
			? "string_meiyoujiguang" + to_string(SkillId::LaserNumber(skillId))
			: "string_zuanshibuzu";
		return server.Send(cmd, {{"reason", Sandbox::REFUSED}, {"seatId", seatId}, {"msg_key", reason}});
	}

	// A new weapon replaces the old one; a card that was not fired goes back into the bag.
	if(auto old = Find(seatId, skillId); old != activeWeapons.end()) {
		if(isOwn) {
			for(auto [itemId, count] : UnpaidRest(*old))
				server.account.Add(itemId, count);
		}
		activeWeapons.erase(old);
	}

	TableServer::Shot shot{max(Table().seats.BestCannonOf(seatId), WeaponCards::MIN_CANNON), 1};
	// Power is counted in shots of the seat's cannon: a card worth 50,000 at 1,000 a shot gives
	// 50. Only a card from the player's own bag is marked for settling in Fire.
	activeWeapons.push_back({.seatId = seatId,
		.skillId = skillId,
		.shot = shot,
		.powerLeft = WeaponCards::ValueOf(TableServer::ItemOfSkill(skillId), shot.weaponId) / double(shot.Cost()),
		.isFromBag = isOwn && payment == SkillPayment::ITEM});
	server.Send(cmd,
		{
			{"reason", 0},
			{"seatId", seatId},
			{"skillId", skillId},
			{"useDmd", payment == SkillPayment::DIAMONDS},
		});
}

void LasersAndBombs::Fire(ActiveWeapon &weapon)
{
	weapon.endTime = Time::RealTime() + (SkillId::IsLaser(weapon.skillId) ? BEAM_SECONDS : REPORT_SECONDS);
	// Weapons of robots and those paid with diamonds keep the power that Arm gave them. A card
	// from the bag gets the value that Spend returns instead.
	if(!weapon.isFromBag)
		return;
	const int item = TableServer::ItemOfSkill(weapon.skillId);
	const double value = double(WeaponCards::Spend(server.account, item));
	// A bought card may be stronger than the player's cannon.
	if(value > WeaponCards::ValueOf(item, weapon.shot.weaponId))
		weapon.shot.weaponId = max(weapon.shot.weaponId, PurchaseCannon::WEAKEST);
	// This follows the change of cannon because the cost of a shot depends on it. A value of
	// 60,000 makes 600 shots at 100, but 60 shots at 1,000.
	weapon.powerLeft = value / double(weapon.shot.Cost());
}

void LasersAndBombs::LetRobotFire(double now)
{
	constexpr double AIMING_SECONDS = 1.2;
	constexpr int CARD_KINDS = 5;

	const bool isFirstTime = !nextRobotUseTime;
	// The first call only starts the clock, so no robot fires as soon as the table is seen. Later
	// turns count from now, so a long pause causes no burst of overdue weapons.
	nextRobotUseTime = now + ROBOT_SECONDS;
	if(isFirstTime)
		return;

	const vector<int> robots = Table().RobotSeatIds();
	const int seatId = Table().rng.Pick(robots);
	// Draws one of five ids from LASER1 upward, so the card ids must stay consecutive.
	const auto skillId = SkillId::Id(SkillId::LASER1 + Table().rng.Below(CARD_KINDS));
	Arm(seatId, skillId, SkillPayment::ITEM);
	// The weapon is already armed when this delayed message arrives, so the client's "shot" for
	// the robot finds it.
	server.Send("game", {{"action", "send_robot_skill_msg"}, {"userId", Table().seats.UserIdOf(seatId)}, {"skill_type", skillId}},
		AIMING_SECONDS);
}
}
