/*
 * Turns a player's unfinished state into JSON and keeps it in one file per player. Dump and Read
 * must agree on the keys, some of which differ from the field names: "told" holds `seenGains` and
 * "came" holds `loginTime`. LastVisitFile compares each dumped text with the last one it was
 * given, so that only a change reaches the disk.
 */
#include "LastVisit.h"

#include "client/core/AddSaturated.h"
#include "client/rewards/GameReward.h"
#include "client/wallet/Wallet.h"
#include "engine/core/Clock.h"
#include "engine/core/DateTime.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;

namespace Rivu {
namespace {
	// Times are rounded to TIME_STEP_MS, so that an unchanged state does not rewrite the file.
	constexpr int64_t MAX_AGE_MS = DateTime::HOUR_SECONDS * 1000, TIME_STEP_MS = 60'000;

	Json WriteCounts(const map<int, int64_t> &counts)
	{
		Json written = Json::Object();
		for(auto [id, count] : counts) {
			if(count)
				written.Set(to_string(id), count);
		}
		return written;
	}

	map<int, int64_t> ReadCounts(const Json &from)
	{
		map<int, int64_t> counts;
		for(const auto &[id, count] : from.Members())
			counts[stoi(id)] = count.As<int64_t>();
		return counts;
	}
}

GainLedger::ItemCounts LastVisit::SeenGains()
{
	// Gains not yet shown are taken off the totals: of 500 gained, with 120 unseen and 30 waiting,
	// 350 count as seen.
	GainLedger::ItemCounts seen = GainLedger::Totals();
	for(const GainLedger::ItemCounts &unseen : {Wallet::UnseenGains(), GameReward::WaitingMissed()}) {
		for(auto [id, count] : unseen)
			AddSaturated(seen[id], -count);
	}
	return seen;
}

void LastVisit::Read(const Json &in)
{
	READ(in, orders, coupons, isOnlyOrder, cause);
	ReadMember(in, "came", loginTime);
	seenGains = ReadCounts(in.At("told"));
}

Text LastVisit::Dump() const
{
	Json list = Json::Array();
	for(const Orders::OpenOrder &order : orders)
		list.Append({{"prodId", order.prodId}, {"orderId", order.orderId}, {"isForMoney", order.isForMoney}});

	// "at" drops the part of a minute: 125,000 ms is written as 120,000.
	const Json visit{
		{"told", WriteCounts(seenGains)},
		{"orders", list},
		{"coupons", coupons},
		{"isOnlyOrder", isOnlyOrder},
		{"cause", cause},
		{"came", loginTime},
		{"at", Clock::UnixMillis() / TIME_STEP_MS * TIME_STEP_MS},
	};
	return visit.Dump();
}

LastVisitFile::LastVisitFile(int64_t userId) : path(Paths::PersistentFile("untold-" + to_string(userId) + ".json")) {}

optional<LastVisit> LastVisitFile::Load() const
{
	// `content` is not touched here, so IsWritten stays false until something is saved.
	optional<LastVisit> last;
	RunGuarded("last visit", [&] {
		Json kept = Files::Exists(path) ? Json::ParseObject(Files::ReadText(path)) : Json();
		// Files of an older version lack "told".
		if(kept && kept.Has("told") && abs(Clock::UnixMillis() - kept.At("at").As<int64_t>()) <= MAX_AGE_MS)
			last.emplace().Read(kept);
	});
	return last;
}

void LastVisitFile::Save(const optional<LastVisit> &visit)
{
	const Text text = visit ? visit->Dump() : "";
	// Takes over the new text while comparing it with the old one; for an empty text, `content` is
	// thus already empty when Remove is called.
	if(exchange(content, text) == text)
		return;
	if(text.empty())
		return Remove();
	RunGuarded("last visit", [&] { Files::WriteText(path, text); });
}

void LastVisitFile::Remove() const
{
	RunGuarded("last visit", [this] { Files::Remove(path); });
}
}
