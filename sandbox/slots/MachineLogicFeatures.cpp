// When features come and what they bring, a part of MachineLogic.
#include "MachineLogic.h"

using namespace std;

namespace Rivu {
Json MachineLogic::SpinForPlayer(int64_t bet)
{
	if(!firstFeature.IsPending() || IsInFeature())
		return Spin(bet);
	firstFeature.CountSpin(bet);
	const double chance = firstFeature.Chance();
	Json result = chance && RollChance(chance) && tour.IsOver() ? SpinFeature(bet) : Spin(bet);
	if(IsInFeature())
		firstFeature.MarkMet();
	return result;
}

// Repeats the spin until it begins a feature.
Json MachineLogic::SpinFeature(int64_t bet)
{
	Snapshot before = TakeSnapshot();
	Json result = Spin(bet);
	while(!IsInFeature()) {
		Restore(before);
		result = Spin(bet);
	}
	return result;
}

MachineLogic::Snapshot MachineLogic::TakeSnapshot()
{
	Snapshot snapshot{.archive = {}, .coins = account.Coins(), .totals = totals};
	Serialize(snapshot.archive);
	snapshot.archive.isReading = true;
	return snapshot;
}

void MachineLogic::Restore(Snapshot snapshot)
{
	Serialize(snapshot.archive);
	account.Set(CurrencyId::COINS, snapshot.coins);
	totals = snapshot.totals;
}

// Answers a request. In a feature all chances follow from a seed that was drawn at its beginning: who leaves and comes back gets the same
// results.
Json MachineLogic::RunRequest(const function<Json()> &deal)
{
	if(!featureSeed) {
		const bool mayBegin = tour.IsOver() && !FreeSpins();
		Json result = deal();
		if(mayBegin && FreeSpins() && !HasOpenChoice())
			DrawFeatureSeed();
		return result;
	}

	const mt19937 outside = exchange(rng, mt19937(unsigned(*featureSeed)));
	Json result = deal();
	rng = outside;

	if(!IsInFeature())
		featureSeed.reset();
	else if(!result.At("code").As<int>())
		++*featureSeed;

	return result;
}

// Draws the seed of a feature. Features are rare, so none should disappoint: one that would pay less than MIN_BETS gets another seed. One
// above MAX_BETS does not take its place, so that such wins stay as rare as the rules make them.
void MachineLogic::DrawFeatureSeed()
{
	constexpr int64_t MIN_BETS = 5, MAX_BETS = 15;
	constexpr int MAX_TRIES = 300, SEED_STEP = 1000;

	Snapshot begun = TakeSnapshot();
	auto winWith = [&](int64_t seed) {
		featureSeed = seed;
		while(FreeSpins())
			Spin(lastBet);
		const int64_t won = totals.won - begun.totals.won;
		Restore(begun);
		return won;
	};

	int64_t seed = 1 + int64_t(rng());
	int64_t win = winWith(seed);
	if(win < MIN_BETS * lastBet) {
		for(int i = 0; i < MAX_TRIES && (win < MIN_BETS * lastBet || win > MAX_BETS * lastBet); ++i) {
			seed += SEED_STEP;
			win = winWith(seed);
		}
	}
	featureSeed = seed;
}
}
