/*
 * Runs the weapons in use at a table on a budget of power, counted in shots. Strike spends the
 * power on fish and the Sea Beast, Update ends weapons whose time is over, and SaveUnpaid keeps
 * the player's rest in the account. Robots' weapons share the list, but nothing is mailed or saved
 * for them.
 */
#include "SpecialWeapons.h"

#include "SeaBeastHunt.h"
#include "client/core/FishKind.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
void SpecialWeapons::Update()
{
	const double now = Time::RealTime();
	// EndWeapon mails the rest before the weapon leaves the list; saving afterwards takes the
	// mailed coins out of the account's record.
	if(erase_if(activeWeapons, [&](ActiveWeapon &weapon) { return weapon.endTime && now >= *weapon.endTime && EndWeapon(weapon); }))
		SaveUnpaid();
	// A boss who came now would meet the player's own show.
	constexpr double SHOW_SECONDS = 6;
	const int ownSeatId = Table().seats.OwnSeatId();
	if(ranges::any_of(activeWeapons, [=](const ActiveWeapon &weapon) { return weapon.IsFired() && weapon.seatId == ownSeatId; }))
		Table().ReserveFor(SHOW_SECONDS);
}

Account::Counts SpecialWeapons::UnpaidRest(const ActiveWeapon &weapon) const
{
	// A rest of 12.4 shots at 100 coins is 1240 coins.
	const int64_t coins = llround(weapon.powerLeft * double(weapon.shot.Cost()));
	return coins > 0 ? Account::Counts{{CurrencyId::COINS, coins}} : Account::Counts();
}

bool SpecialWeapons::EndWeapon(ActiveWeapon &weapon)
{
	// The client has not reported how the weapon ended.
	if(weapon.seatId == Table().seats.OwnSeatId())
		UnpaidWins::MailItems(server, UnpaidRest(weapon));
	return true;
}

void SpecialWeapons::SaveUnpaid()
{
	Account::Counts unpaid;
	for(const ActiveWeapon &weapon : activeWeapons) {
		if(weapon.seatId == Table().seats.OwnSeatId()) {
			for(auto [itemId, count] : UnpaidRest(weapon))
				unpaid[itemId] += count;
		}
	}
	// Written on a change alone, as most calls may find the same sum.
	if(unpaid != UnpaidWins::Of(server.account, unpaidSource))
		UnpaidWins::Set(server.account, unpaidSource, unpaid);
}

SpecialWeapons::ActiveWeapons::iterator SpecialWeapons::Find(int seatId, SkillId::Id skillId, int fishId)
{
	return ranges::find_if(activeWeapons, [=](const ActiveWeapon &weapon) {
		return weapon.seatId == seatId && weapon.skillId == skillId && (!fishId || weapon.fishId == fishId);
	});
}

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

	// With power 30, fish worth 20 and 40 get a part of 0.5 each. With power 100 the part stays at
	// 1, and 40 shots are left.
	const double part = payouts ? min(power / payouts, 1.) : 0;
	weapon.powerLeft -= part * payouts;
	// The beast takes whole shots; a fraction stays in powerLeft.
	if(int rest = int(power - part * payouts); beastId && rest > 0) {
		weapon.powerLeft -= rest;
		server.Feature<SeaBeastHunt>().CountHit(weapon.seatId, beastId, weapon.shot.Cost() * rest);
	}

	Json caught = Json::Object();
	for(int id : fish) {
		// Fish that PayStrike answers with 0 are left out of the result, though their share of the
		// power is spent.
		if(int64_t win = Table().PayStrike(weapon.seatId, id, weapon.shot, part)) {
			caught.Set(to_string(id), win);
			weapon.wonCoins += win;
		}
	}
	return caught;
}

int64_t SpecialWeapons::CoinsFor(const Json &caught, int fishId)
{
	const Json coins = caught.At(to_string(fishId));
	return coins ? coins.As<int64_t>() : 0;
}
}
