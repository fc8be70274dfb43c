/*
 * Lets the shown balance lag behind the real one through a list of holds. Each hold splits its
 * amount into what is awaited and what has arrived, and only the arrived part is subtracted from
 * the balance. ApplyChanges offers each real change to the holds in order, passes leftover coins
 * to SpinHold and refreshes the display. Ending a hold merely removes it; the next refresh then
 * shows its amount. GainLedger learns alongside which gains count as seen.
 */
#include "Wallet.h"

#include "Balances.h"
#include "SpinHold.h"
#include "client/core/AddSaturated.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
namespace {
	Time::Moment TimeIn(float seconds) { return Time::Now() + Time::Micros(double(seconds)); }
}

int Wallet::HoldBack(int itemId, int64_t count, float seconds)
{
	// Scripts may name any amount: sums of a thousand such gains still fit.
	constexpr int64_t MAX_GAIN = INT64_MAX / 1000;
	count = clamp(count, -MAX_GAIN, MAX_GAIN);

	// A payment of 50 starts with -50 awaited and 50 arrived, so the shown balance drops at the
	// next refresh. When the server's -50 comes, both become 0 and the shown amount stays.
	int64_t arrived = max<int64_t>(-count, 0);
	// The reels may already hold this gain: if they have 80 of 100, those 80 count as arrived and
	// 20 are awaited.
	if(itemId == CurrencyId::COINS && count > 0)
		arrived = SpinHold::HandOver(count);

	GainLedger::MarkSeen(itemId, max<int64_t>(count, 0));
	const int id = ++lastId;
	holds.push_back({
		.itemId = itemId,
		.id = id,
		.deadline = TimeIn(min(seconds, MAX_HOLD_SECONDS)),
		.awaited = count > 0 ? count - arrived : count,
		.arrived = arrived,
	});
	return id;
}

void Wallet::HandTo(Ref<Node> show, int id)
{
	constexpr float MAX_SHOW_SECONDS = 180;
	Hold *hold = FindHold(id);
	if(!hold)
		return;
	hold->deadline = TimeIn(MAX_SHOW_SECONDS);
	hold->show = show;
	// A hold that was already seen stays so when another show takes it.
	if(hold->state == Hold::UNSHOWN)
		hold->state = Hold::ON_SHOW;
}

bool Wallet::IsHeldBy(Ref<Node> show, int id)
{
	const Hold *hold = FindHold(id);
	return hold && hold->state != Hold::UNSHOWN && hold->show == show;
}

bool Wallet::IsUnshown(int id)
{
	const Hold *hold = FindHold(id);
	return hold && hold->state == Hold::UNSHOWN;
}

Wallet::Hold Wallet::GetHold(int id)
{
	const Hold *hold = FindHold(id);
	return hold ? *hold : Hold();
}

int Wallet::MergeHolds(int id, int other)
{
	Hold *hold = FindHold(id);
	const Hold *added = FindHold(other);
	if(!hold)
		return other;
	if(!added || added == hold)
		return id;
	// The first hold keeps its own show, state and deadline. The sums come before the erasure,
	// which can move the elements that both pointers refer to.
	AddSaturated(hold->awaited, added->awaited);
	AddSaturated(hold->arrived, added->arrived);
	erase_if(holds, [other](const Hold &merged) { return merged.id == other; });
	return id;
}

void Wallet::Release(int id)
{
	// The hold is gone before the event is raised, so the End that the event leads to finds
	// nothing.
	End(id);
	EventCenter::Trigger("event_add_property", {id});
}

void Wallet::ReleaseFrom(Ref<Node> show, double part)
{
	if(part >= 1)
		return EndIf([show](const Hold &hold) { return hold.state != Hold::UNSHOWN && hold.show == show; });
	for(Hold &hold : holds) {
		// The part applies to what is left: releasing half of 100 twice leaves 50, then 25.
		// Whatever is taken off the awaited amount will no longer be held by this show when it
		// arrives.
		if(hold.state != Hold::UNSHOWN && hold.show == show) {
			for(int64_t *count : {&hold.awaited, &hold.arrived})
				*count -= int64_t(double(*count) * part);
		}
	}
	ShowBalances();
}

void Wallet::BeginSpin(Ref<Node> machine, int64_t coins)
{
	SpinHold::Begin(machine, coins);
	ShowBalances();
}

void Wallet::EndSpin(Ref<Node> machine)
{
	// The reels are removed first, so their coins cannot return to them below. Another machine
	// that still turns may take what no hold awaits.
	const optional<int64_t> heldCoins = SpinHold::End(machine);
	if(!heldCoins)
		return;
	// They may be the gain that a show waits for.
	ApplyChange(CurrencyId::COINS, *heldCoins);
	ShowBalances();
}

GainLedger::ItemCounts Wallet::UnseenGains()
{
	GainLedger::ItemCounts sum = GainLedger::Unseen();
	for(const Hold &hold : holds) {
		// HoldBack has already marked these gains as seen in the ledger, so they are added again
		// until the player really sees them.
		if(hold.state == Hold::ON_SHOW)
			AddSaturated(sum[hold.itemId], hold.Count());
	}
	return sum;
}

void Wallet::MarkSeenIn(Ref<Node> show)
{
	for(Hold &hold : holds) {
		if(hold.state == Hold::ON_SHOW && hold.show == show)
			hold.state = Hold::SEEN;
	}
}

void Wallet::MarkUnseen(int id, int itemId, int64_t count)
{
	// The balance is not refreshed here; the freed amount appears with the next refresh.
	erase_if(holds, [id](const Hold &hold) { return hold.id == id; });
	GainLedger::MarkUnseen(itemId, count);
}

bool Wallet::IsAnyOnShow()
{
	return ranges::any_of(holds, [](const Hold &hold) { return hold.state == Hold::ON_SHOW && hold.show; });
}

void Wallet::DropLostShows()
{
	auto isLost = [](const Hold &hold) { return hold.state == Hold::ON_SHOW && !hold.show; };
	// The ledger must get the counts before the holds are erased. EndOverdue also removes holds of
	// destroyed shows, but without this step, so it must not come first if the gains are to count
	// as unseen.
	for(const Hold &hold : holds) {
		if(isLost(hold))
			GainLedger::MarkUnseen(hold.itemId, hold.Count());
	}
	erase_if(holds, isLost);
}

void Wallet::ApplyChanges()
{
	// Told even if the shown amount stays: listeners check what the player can pay.
	set<int> changedItems;
	for(auto [itemId, change] : Balances::TakeChanges()) {
		ApplyChange(itemId, change);
		changedItems.insert(itemId);
	}
	ShowBalances(changedItems);
}

void Wallet::End(int64_t id)
{
	EndIf([id](const Hold &hold) { return hold.id == id; });
}

void Wallet::EndOverdue()
{
	EndIf([](const Hold &hold) {
		const bool isLate = hold.deadline <= Time::Now() + Time::TOLERANCE;
		// A hold that no show has taken has a null show too, so the state must be checked as well.
		const bool hasLostShow = hold.state != Hold::UNSHOWN && !hold.show;
		return isLate || hasLostShow;
	});
}

void Wallet::EndAllWithoutShow()
{
	erase_if(holds, [](const Hold &hold) { return hold.state == Hold::UNSHOWN || !hold.show; });
}

void Wallet::ApplyChange(int itemId, int64_t change)
{
	for(Hold &hold : holds) {
		// Gains go only to holds that await gains, and payments to those that await payments. A
		// gain of 100 fills a hold awaiting 60, then gives 40 to one awaiting 70, which still
		// awaits 30.
		if(hold.itemId == itemId && (hold.awaited > 0) == (change > 0)) {
			const int64_t part = change > 0 ? min(change, hold.awaited) : max(change, hold.awaited);
			hold.awaited -= part;
			hold.arrived += part;
			change -= part;
		}
	}
	if(itemId == CurrencyId::COINS)
		SpinHold::ApplyChange(change);
}

void Wallet::ShowBalances(const set<int> &changedItems)
{
	// Awaited amounts are left out: they are not in the real balance yet, so subtracting them
	// would show too little.
	map<int, int64_t> heldBack{{CurrencyId::COINS, SpinHold::HeldCoins()}};
	for(const Hold &hold : holds)
		AddSaturated(heldBack[hold.itemId], hold.arrived);
	Balances::Show(heldBack, changedItems);
}

Wallet::Hold *Wallet::FindHold(int id)
{
	// The pointer is good only until a hold is added or erased.
	auto hold = ranges::find(holds, id, &Hold::id);
	return hold == holds.end() ? nullptr : &*hold;
}

template <class F> void Wallet::EndIf(F isDue)
{
	if(erase_if(holds, isDue))
		ShowBalances();
}
}
