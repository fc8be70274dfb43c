/*
 * Takes a snapshot of what the player has and of what is still open, and turns it into JSON and
 * back. Load gives it back only while it is recent, and GainOf then compares it with the wallet of
 * the moment to tell what was gained.
 */
#include "LastVisit.h"

#include "Bag.h"
#include "Files.h"
#include "ServerClock.h"

using namespace std;

namespace Rivu {
using Wallet = HandlerPlayerProperty;

namespace {
	// In milliseconds; it is noted by the minute, so that a file that says the same is not written anew.
	constexpr int64_t WORTH_TELLING = 3600'000, KEPT_TIME = 60'000;

	Json Counts(const map<int, int64_t> &things)
	{
		Json counts = Json::Object();
		// Zeros are left out, which loses nothing: GainOf counts a missing thing as 0.
		for(auto [id, count] : things)
			if(count)
				counts.Set(to_string(id), count);
		return counts;
	}
	map<int, int64_t> ReadCounts(const Json &from)
	{
		map<int, int64_t> things;
		for(const auto &[id, count] : from.Members())
			things[stoi(id)] = count.As<int64_t>();
		return things;
	}
}

// Leaves `coupons`, `isOnlyOrder`, `cause` and `came` at their defaults, for the caller to fill
// in.
LastVisit LastVisit::Now()
{
	LastVisit now;
	for(int id : {Money::COINS, Money::DIAMONDS, Money::MEDALS, Money::COUPONS})
		now.had[id] = Wallet::Has(id);
	for(int id : Bag::items.Keys())
		now.had[id] = Wallet::Has(id);
	now.untold = Wallet::UntoldSoFar();
	now.orders = Orders::Open();
	return now;
}

Text LastVisit::Dump() const
{
	Json list = Json::Array();
	for(const Orders::Unsettled &order : orders)
		list.Append({{"prodId", order.prodId}, {"orderId", order.orderId}, {"isForMoney", order.isForMoney}});
	return Json{{"had", Counts(had)}, {"untold", Counts(untold.things)}, {"stake", untold.stake}, {"isInFeature", untold.isInFeature}, {"shot", untold.shot}, {"orders", list},
		{"coupons", coupons}, {"isOnlyOrder", isOnlyOrder}, {"cause", cause}, {"came", came}, {"at", ServerClock::Tick() / KEPT_TIME * KEPT_TIME}}.Dump();
}

void LastVisit::Read(const Json &in)
{
	// These references give the nested fields the plain names under which Dump writes them.
	int64_t &stake = untold.stake, &shot = untold.shot;
	bool &isInFeature = untold.isInFeature;
	READ(in, stake, shot, isInFeature, orders, coupons, isOnlyOrder, cause, came);
	had = ReadCounts(in.At("had"));
	untold.things = ReadCounts(in.At("untold"));
}

optional<LastVisit> LastVisit::Load(const Text &file)
{
	optional<LastVisit> last;
	Guarded("last visit", [&] {
		Json kept = Files::Exists(file) ? Json::ParseObject(Files::ReadText(file)) : Json();
		// The noted time is rounded down, so a file is accepted for 59 to 60 minutes after its
		// writing. The difference counts in both directions.
		if(kept && abs(ServerClock::Tick() - kept.At("at").As<int64_t>()) <= WORTH_TELLING)
			last.emplace().Read(kept);
	});
	return last;
}

// Coins that have changed tell that those reels were played.
int64_t LastVisit::GainOf(int thing) const
{
	auto countOf = [thing](const map<int, int64_t> &things) { return things.contains(thing) ? things.at(thing) : 0; };
	int64_t change = Wallet::Has(thing) - countOf(had);
	// With 1000 coins before, a stake of 200 and 1100 now, the gain is 100 + 200 = 300. Unchanged
	// coins add no stake, and a loss counts as 0, so it never lessens what was untold.
	if(thing == Money::COINS && change)
		change += untold.stake;
	return countOf(untold.things) + max<int64_t>(change, 0);
}
}
