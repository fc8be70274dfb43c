#include "SpecialWeapons.h"

#include "SeaBeastHunt.h"
#include "client/core/FishKind.h"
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
	const char *PrefixOf(int skillId)
	{
		if(SkillId::IsLaser(skillId))
			return "laser_";
		return skillId == SkillId::NBOMB ? "nbomb_" : "supper_nbomb_";
	}

	bool IsCard(int skillId) { return skillId <= SkillId::SUPER_NBOMB; }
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
	if(isDue && !Table().RobotSeatIds().empty() && !server.account.Read(TestSettings::CALM))
		LetRobotFire(now);
}

void SpecialWeapons::ArmWithCard(int seatId, int skillId, SkillPayment payment)
{
	const Text cmd = PrefixOf(skillId) + Text("use");
	const bool isOwn = seatId == Table().seats.OwnSeatId();

	if(isOwn && !Table().PayForSkill(TableServer::ItemOfSkill(skillId), payment)) {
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

	TableServer::Shot shot{max(Table().seats.BestCannonOf(seatId), WeaponCards::MIN_CANNON), 1};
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

// Hits all these fish, which share the power by their worth. What they do not need goes to the Sea Beast, if it is among them.
Json SpecialWeapons::Strike(ActiveWeapon &weapon, const Json &fishIds, double power)
{
	set<int> fish;
	double payouts = 0;
	int beastId = 0;

	for(const Json &item : fishIds.Items()) {
		const int id = item.As<int>();
		if(Table().fishes.KindOf(id) == FishKind::SEA_BEAST)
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
		if(int64_t win = Table().PayStrike(weapon.seatId, id, weapon.shot, part)) {
			caught.Set(to_string(id), win);
			weapon.wonCoins += win;
		}
	}
	return caught;
}

UnpaidWins::ItemCounts SpecialWeapons::UnpaidRest(const ActiveWeapon &weapon) const
{
	if(IsCard(weapon.skillId) && !weapon.IsFired())
		return {{Account::Item(TableServer::ItemOfSkill(weapon.skillId)), 1}};
	const int64_t coins = llround(weapon.powerLeft * double(weapon.shot.Cost()));
	return coins > 0 ? UnpaidWins::ItemCounts{{Account::COINS, coins}} : UnpaidWins::ItemCounts();
}

// Saves what the player's weapons still have in them, so that nothing is lost when the connection ends.
void SpecialWeapons::SaveUnpaid()
{
	UnpaidWins::ItemCounts unpaid;
	for(const ActiveWeapon &weapon : activeWeapons) {
		if(weapon.seatId == Table().seats.OwnSeatId()) {
			for(auto [itemName, count] : UnpaidRest(weapon))
				unpaid[itemName] += count;
		}
	}
	if(unpaid != UnpaidWins::Of(server.account, UnpaidWins::WEAPONS))
		UnpaidWins::Set(server.account, UnpaidWins::WEAPONS, unpaid);
}

void SpecialWeapons::FireCard(ActiveWeapon &weapon)
{
	weapon.endTime = Time::RealTime() + (SkillId::IsLaser(weapon.skillId) ? BEAM_SECONDS : REPORT_SECONDS);
	if(!weapon.isFromBag)
		return;
	const int item = TableServer::ItemOfSkill(weapon.skillId);
	const double value = double(WeaponCards::Spend(server.account, item));
	// A bought card may be stronger than the player's cannon.
	if(value > WeaponCards::ValueOf(item, weapon.shot.weaponId))
		weapon.shot.weaponId = max(weapon.shot.weaponId, PurchaseCannon::WEAKEST);
	weapon.powerLeft = value / double(weapon.shot.Cost());
}

// False for a drill that still has to burst.
bool SpecialWeapons::EndWeapon(ActiveWeapon &weapon)
{
	if(SkillId::IsDrill(weapon.skillId) && weapon.usesLeft) {
		EndDrill(weapon);
		return false;
	}

	if(SkillId::IsLaser(weapon.skillId))
		server.Send("laser_release", {{"seatId", weapon.seatId}, {"win", weapon.wonCoins}});
	// The client has not reported how the weapon ended.
	else if(weapon.seatId == Table().seats.OwnSeatId())
		UnpaidWins::MailItems(server, UnpaidRest(weapon));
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
	const int skillId = SkillId::LASER1 + Table().rng.Below(CARD_KINDS);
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

SpecialWeapons::ActiveWeapons::iterator SpecialWeapons::Find(int seatId, int skillId, int fishId)
{
	return ranges::find_if(activeWeapons, [=](const ActiveWeapon &weapon) {
		return weapon.seatId == seatId && weapon.skillId == skillId && (!fishId || weapon.fishId == fishId);
	});
}

int64_t SpecialWeapons::CoinsFor(const Json &caught, int fishId)
{
	const Json coins = caught.At(to_string(fishId));
	return coins ? coins.As<int64_t>() : 0;
}
}
