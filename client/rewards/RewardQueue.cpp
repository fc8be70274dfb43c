/*
 * Stores rewards until a window can show them and removes gains that need no window any more.
 * Those tied to an animation are skipped until FollowShows finds their animation gone. OpenWindows
 * then joins entries of one cause and offers each to the caller's function. The Drop methods erase
 * an entry as soon as it has no gains left; one that FollowShows has emptied goes at the next
 * OpenWindows.
 */
#include "RewardQueue.h"

#include "RewardLists.h"
#include "client/core/AddSaturated.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsHeld(const MsgGiftItem &item) { return item._evtId.IsHeld(); }

	bool Contains(const Rewards &rewards, const MsgGiftItem &gain)
	{
		// Only held entries of the list count as a match, so its gains without a hold remove
		// nothing here.
		return rewards.HasAny([&](const MsgGiftItem &item) { return IsHeld(item) && item._evtId == gain._evtId; });
	}
}

void WaitingReward::DropHeld()
{
	// The holds must be released before the list is filtered, as their ids are gone with the
	// entries.
	for(const MsgGiftItem &item : rewards) {
		if(IsHeld(item))
			Wallet::Release(item._evtId.HoldId());
	}
	rewards = RewardLists::Without(rewards, &IsHeld);
}

void WaitingReward::AddMissedTo(GainLedger::ItemCounts &sum) const
{
	for(auto [id, count] : missed)
		AddSaturated(sum[id], count);
}

void RewardQueue::Add(const WaitingReward &reward)
{
	// Only rewards that await an animation are joined here; others are appended and joined by
	// cause when windows are about to open.
	auto same = reward.awaitsShow ? ranges::find(waiting, reward.show, &WaitingReward::show) : waiting.end();
	if(same == waiting.end())
		return waiting.push_back(reward);
	// A joint window cannot name two causes, so it names none.
	if(same->cause != reward.cause)
		same->cause.clear();
	same->rewards = RewardLists::Join(same->rewards, reward.rewards);
}

void RewardQueue::DropShown(const Rewards &shownElsewhere)
{
	erase_if(waiting, [&](WaitingReward &next) {
		if(next.rewards == shownElsewhere)
			return true;
		next.rewards = RewardLists::Without(next.rewards, [&](const MsgGiftItem &item) { return Contains(shownElsewhere, item); });
		return next.rewards.IsEmpty();
	});
}

void RewardQueue::DropMissed()
{
	erase_if(waiting, [](WaitingReward &next) {
		// A gain goes only if it has no wallet id and its item is among the missed ones. With
		// coins in `missed`, plain coins go and held coins stay.
		auto isMissed = [&](const MsgGiftItem &item) { return item._evtId.IsNone() && next.missed.contains(item._id); };
		next.rewards = RewardLists::Without(next.rewards, isMissed);
		next.missed.clear();
		return next.rewards.IsEmpty();
	});
}

void RewardQueue::DropHeld()
{
	erase_if(waiting, [](WaitingReward &next) {
		next.DropHeld();
		return next.rewards.IsEmpty();
	});
}

void RewardQueue::FollowShows(Ref<Node> holder)
{
	for(WaitingReward &next : waiting) {
		if(!next.awaitsShow)
			continue;
		next.rewards = PartHeldBy(holder, next.rewards);
		// Once the reference to the animation is empty, OpenWindows may take the reward.
		next.awaitsShow = bool(next.show);
	}
}

void RewardQueue::OpenWindows(const function<bool(const WaitingReward &)> &open)
{
	JoinSameCauses();
	// A window that opens may add rewards.
	for(const WaitingReward &next : exchange(waiting, {})) {
		// Empty rewards end here. Those that cannot open yet go back in their old order, behind
		// any that `open` has added in the meantime.
		if(next.rewards.Size() && (next.awaitsShow || !open(next)))
			waiting.push_back(next);
	}
}

GainLedger::ItemCounts RewardQueue::Missed() const
{
	GainLedger::ItemCounts missed;
	for(const WaitingReward &next : waiting)
		next.AddMissedTo(missed);
	return missed;
}

// Joins rewards of one cause, such as those of several animations that ended with a table.
void RewardQueue::JoinSameCauses()
{
	// An entry has room for one relic addition only, so joining entries that carry one could lose
	// it.
	auto isPlain = [](const WaitingReward &reward) { return !reward.awaitsShow && !reward.relicAddition; };
	vector<WaitingReward> joined;
	for(const WaitingReward &next : waiting) {
		auto isSame = [&](const WaitingReward &other) { return isPlain(next) && isPlain(other) && other.cause == next.cause; };
		auto same = ranges::find_if(joined, isSame);
		if(same == joined.end()) {
			joined.push_back(next);
			continue;
		}
		same->rewards = RewardLists::Join(same->rewards, next.rewards);
		next.AddMissedTo(same->missed);
		// Entries with different occasions fall back to the default one.
		if(same->occasion != next.occasion)
			same->occasion = Occasion::ANSWER;
	}
	waiting = std::move(joined);
}
}
