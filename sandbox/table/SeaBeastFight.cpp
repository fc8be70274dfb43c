#include "SeaBeastFight.h"

using namespace std;

namespace Rivu {
SeaBeastFight::SeaBeastFight(int64_t costOfShots)
{
	constexpr int64_t MIN_LIFE = 300;
	// How often each cannon hits the beast.
	constexpr double HITS_PER_SECOND = 2.2;
	// How long the beast lives while all cannons fire.
	constexpr double USUAL_SECONDS = 62;
	lifeHp = max<int64_t>(llround(double(costOfShots) * HITS_PER_SECOND * USUAL_SECONDS / LIVES), MIN_LIFE);
	hp = LIVES * lifeHp;
}

optional<SeaBeastFight::Report> SeaBeastFight::CountHit(const Hit &hit, double now, Rng &rng)
{
	constexpr double REPORT_SECONDS = 0.9;
	// One in so many reports brings coins.
	constexpr int REPORTS_PER_DROP = 3;
	// The share of the stakes that falls out at once.
	constexpr double DROP_SHARE = 0.5;
	constexpr double MIN_DROP_FACTOR = 0.6, DROP_FACTOR_STEP = 0.2;

	// The damage is between 80 and 120 % of the stake.
	const int64_t damage = max<int64_t>(hit.cost * rng.Between(80, 120) / 100, 1);
	hp = max<int64_t>(hp - damage, 0);
	damageByUser[hit.userId] += damage;

	Seat &seat = seats[hit.seatId];
	seat.unreportedDamage += damage;
	seat.coinsToDrop += double(hit.cost) * DROP_SHARE;
	if(now < seat.lastReportTime + REPORT_SECONDS && hp)
		return {};

	seat.lastReportTime = now;
	++seat.reportCount;
	Report report{.damage = exchange(seat.unreportedDamage, 0), .coins = 0};
	if(seat.reportCount % REPORTS_PER_DROP == 0 || !hp) {
		// Sometimes less and sometimes more falls than is due.
		const double dropFactor = MIN_DROP_FACTOR + DROP_FACTOR_STEP * rng.Below(5);
		report.coins = max<int64_t>(llround(exchange(seat.coinsToDrop, 0) * dropFactor), 1);
	}
	return report;
}

SeaBeastFight::Report SeaBeastFight::TakeRest(int seatId)
{
	Seat &seat = seats[seatId];
	return {.damage = exchange(seat.unreportedDamage, 0), .coins = llround(exchange(seat.coinsToDrop, 0))};
}
}
