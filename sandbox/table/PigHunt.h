#pragma once

#include "TableFeature.h"

namespace Rivu {
// The Golden Pig visits three kinds of rooms now and then, and its pools take a small share of all stakes there.
class PigHunt : public TableFeature {
public:
	using TableFeature::TableFeature;

	void OnSitDown();
	void Update() override;
	// Pays the seat that has caught the pig, by three reels, out of the pool.
	void PayCatcher(int seatId);
	double AveragePayout() const;
	// The pools, and the last winners.
	Json PoolsAndWinners() const;

private:
	void SendPools(const char *action);
	void GrowPools();

	// The index of the table's room among those of the pig.
	size_t RoomIndex() const;
	// Pools are kept in the account.
	int64_t Pool(size_t roomIndex) const;
	void SetPool(size_t roomIndex, int64_t coins);

	// None at a table to which the pig does not come.
	std::optional<double> nextVisitTime;
	// None while the pig is away.
	std::optional<double> visitEndTime;
	// When the pools grow next.
	double nextUpdateTime = 0;
	// The sum of stakes at the last update of the pool.
	int64_t countedStakes = 0;
};
}
