#pragma once

#include "Rng.h"

namespace Rivu {
// The lives of a Sea Beast, the damage of each hunter, and the coins that fall out of it.
class SeaBeastFight {
public:
	struct Hit {
		int seatId;
		// Seats may change hands during a hunt.
		int64_t userId;
		int64_t cost;
	};

	// What a seat has done since its last report, and the coins that fall for it now.
	struct Report {
		int64_t damage, coins;
	};

	SeaBeastFight() = default;
	// Strong cannons meet a strong beast: it depends on the cost of one shot of each seat.
	explicit SeaBeastFight(int64_t costOfShots);

	// Leaves the beast this part of its strength: others have fought it before the player came.
	void Weaken(double partLeft) { hp = int64_t(double(hp) * partLeft); }
	// A seat's hits are reported together, about once a second; none until then.
	std::optional<Report> CountHit(const Hit &hit, double now, Rng &rng);
	// What the seat has not been told yet, with all coins that are due to it.
	Report TakeRest(int seatId);

	int64_t PointsLeft() const { return hp; }
	// The points of each life. The beast loses one after the other.
	std::vector<int64_t> Lives() const { return std::vector<int64_t>(LIVES, lifeHp); }
	const std::map<int64_t, int64_t> &DamageByUser() const { return damageByUser; }

	int64_t DamageOf(int64_t userId) const
	{
		const auto found = damageByUser.find(userId);
		return found == damageByUser.end() ? 0 : found->second;
	}

private:
	static constexpr int LIVES = 3;

	struct Seat {
		int64_t unreportedDamage = 0;
		double coinsToDrop = 0;
		double lastReportTime = 0;
		int reportCount = 0;
	};

	int64_t lifeHp = 0, hp = 0;
	std::map<int, Seat> seats;
	std::map<int64_t, int64_t> damageByUser;
};
}
