#include "GainLedger.h"

#include "client/core/ItemId.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
void GainLedger::SetTotals(const ItemCounts &totals)
{
	// How long arrivals are kept: no request waits for its answer longer.
	constexpr double KEPT_SECONDS = 60;

	for(auto [itemId, total] : totals) {
		Gains &gains = gainsByItem[itemId];
		while(!gains.arrivals.empty() && Time::IsOlder(gains.arrivals.front().time, KEPT_SECONDS))
			gains.arrivals.pop_front();

		const int64_t gain = max<int64_t>(total - exchange(gains.given, total), 0);
		AddSaturated(gains.unseen, gain);
		if(gain)
			gains.arrivals.push_back({Time::Now(), gain});
		// The new total includes all gains that were seen early.
		gains.seenEarly = 0;
	}
}

GainLedger::ItemCounts GainLedger::Totals()
{
	ItemCounts totals;
	for(const auto &[itemId, gains] : gainsByItem())
		totals[itemId] = gains.given;
	return totals;
}

GainLedger::ItemCounts GainLedger::Missed()
{
	ItemCounts missed;
	for(const auto &[itemId, gains] : gainsByItem()) {
		if(gains.Missed() > 0)
			missed[itemId] = gains.Missed();
	}
	return missed;
}

GainLedger::ItemCounts GainLedger::Unseen()
{
	ItemCounts unseen;
	for(const auto &[itemId, gains] : gainsByItem())
		unseen[itemId] = gains.unseen;
	return unseen;
}

GainLedger::ItemCounts GainLedger::TakeMissed()
{
	ItemCounts missed = Missed();
	for(auto [itemId, count] : missed)
		gainsByItem[itemId].unseen -= count;
	return missed;
}

// Gains that were seen early stay: the total that includes them may have been lost, and comes with the next one.
void GainLedger::ForgetUnmatched()
{
	for(auto &[itemId, gains] : gainsByItem) {
		gains.creditedToReels = 0;
		gains.unseen = max(gains.unseen, -gains.seenEarly);
	}
}

// An example: the player sees 100 coins, of which 60 have arrived unseen, and 30 were credited to reels. The last 10 are seen early: the
// next total will include them. Until then `unseen` is -10.
void GainLedger::MarkSeen(int itemId, int64_t count)
{
	Gains &gains = gainsByItem[itemId];
	// A late answer has brought exactly these: the reels have nothing left to exclude.
	if(gains.missedBeforeReels == count)
		gains.missedBeforeReels = 0;

	const int64_t arrivedCount = ArrivedSinceRequest(gains);
	const int64_t fromUnseen = max<int64_t>(min({count, gains.unseen, arrivedCount}), 0);
	const int64_t rest = max<int64_t>(count - fromUnseen, 0);
	const int64_t fromReels = min({rest, gains.creditedToReels, arrivedCount - fromUnseen});

	gains.creditedToReels -= fromReels;
	AddSaturated(gains.seenEarly, rest - fromReels);
	AddSaturated(gains.unseen, fromReels - count);
}

void GainLedger::BeginReels()
{
	Gains &coins = gainsByItem[CurrencyId::COINS];
	coins.missedBeforeReels = coins.Missed();
}

void GainLedger::CreditToReels()
{
	Gains &coins = gainsByItem[CurrencyId::COINS];
	const int64_t byReels = max<int64_t>(coins.Missed() - coins.missedBeforeReels, 0);
	coins.unseen -= byReels;
	AddSaturated(coins.creditedToReels, byReels);
}

void GainLedger::MarkAllSeen()
{
	for(auto &[itemId, gains] : gainsByItem)
		gains = {.given = gains.given};
}

void GainLedger::Restore(const ItemCounts &seenGains)
{
	for(auto &[itemId, gains] : gainsByItem) {
		auto seen = seenGains.find(itemId);
		if(gains.given)
			gains.unseen = gains.given - (seen == seenGains.end() ? 0 : seen->second);
	}
}

void GainLedger::ShowExactly(const ItemCounts &shown, const function<void()> &show)
{
	const map<int, Gains> before = gainsByItem();
	show();
	for(auto [itemId, count] : shown) {
		auto known = before.find(itemId);
		const Gains was = known == before.end() ? Gains() : known->second;
		Gains &gains = gainsByItem[itemId];
		gains.unseen = was.unseen;
		gains.seenEarly = was.seenEarly;
		gains.creditedToReels = was.creditedToReels;
		MarkSeen(itemId, count);
	}
}

int64_t GainLedger::ArrivedSinceRequest(const Gains &gains)
{
	if(!requestTime)
		return INT64_MAX;
	int64_t sum = 0;
	for(const Gains::Arrival &arrival : gains.arrivals) {
		if(arrival.time >= *requestTime)
			AddSaturated(sum, arrival.count);
	}
	return sum;
}
}
