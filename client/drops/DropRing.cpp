/*
 * Draws a reward ring and sends dropped items towards it. Subclasses supply the flight, the
 * minimum bet and the claim state through virtual methods, and pass their progress to ShowTask.
 * Drops at a machine wait in `waitingItems` while the reels turn, and a status event releases
 * them. The lock is worked out anew at the start, with every ShowTask and when the bet power
 * changes.
 */
#include "DropRing.h"

#include "client/View.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/fishes/GameView.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/widgets/TaskProgress.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
void DropRing::OnEventStatusChanged()
{
	// The count is reset before the call because DropFromReels may add it again: with 3 items and
	// reels still turning, it goes from 3 to 0 and back to 3.
	if(waitingItems)
		DropFromReels(exchange(waitingItems, 0));
}

void DropRing::DropItems(int fishId, int count)
{
	if(GameView::inst)
		FlyItems(GameView::GetFishPosUI(fishId).value_or(Vec2{}), count);
	else
		DropFromReels(count);
}

Text DropRing::RewardPicture(const Text &name)
{
	switch(Config::GetMoneyId(name)) {
		case CurrencyId::COINS: return "coin";
		case CurrencyId::DIAMONDS: return "diamond";
		default: return ItemPicture::Of(Config::GetItemId(name));
	}
}

void DropRing::ShowTask(const RingTask &task)
{
	const bool hasReward = !task.reward.empty();
	rewardIcon->node->Parent()->SetActive(hasReward);

	float progress = 1;
	if(hasReward) {
		rewardIcon->sprite = RewardPicture(task.reward);
		// 15 of 20 gives 0.75, and 25 of 20 stops at 1. A needed amount of 0 gives 0 instead of a
		// division by zero. Without a further reward the ring stays full.
		progress = task.needed > 0 ? min(task.collected / task.needed, 1.f) : 0;
	}

	gauge->MoveTo(progress);
	showPercent->text = Texts::Format("{0}/{1}", ToInt32(task.collected), ToInt32(task.needed));
	showPercent->node->Parent()->SetActive(hasReward && !IsClaimable());
	goldFrame->SetActive(IsClaimable());
	UpdateLock();
}

void DropRing::Announce(const Text &text, function<bool()> isStillTrue)
{
	constexpr float EXPIRY_SECONDS = 30;
	NoticeQueue::AddText(NoticeQueue::HINT, EXPIRY_SECONDS, text, std::move(isStillTrue));
}

// Places the text towards the middle of the screen.
void DropRing::ShowBubble(const Text &text)
{
	constexpr float BUBBLE_DISTANCE = 46;
	const bool isLeft = node->WorldPos().x < 0;
	tipsAni->node->pivot.x = isLeft ? 0 : 1;
	tipsAni->node->localPos.x = isLeft ? BUBBLE_DISTANCE : -BUBBLE_DISTANCE;
	tipsLabel->text = text;
	tipsAni->node->SetActive(true);
	tipsAni->Play("fortune_quest_guide_task_tips_show");
}

Ref<Node> DropRing::FlightLayer() { return GameEffect::inst ? GameEffect::inst->node : DockManager::inst->node; }

Vec2 DropRing::PositionInFlightLayer() const
{
	const Vec3 position = FlightLayer()->ToLocal(node->WorldPos());
	return {position.x, position.y};
}

// Keeps clear of the reels, which show the win. The way from there to the ring covers no name above or below it.
Vec2 DropRing::BesideReels() const
{
	constexpr float DISTANCE_INWARD = 96, DISTANCE_BELOW = 36;
	const Vec2 position = PositionInFlightLayer();
	// `copysign` moves the point towards the middle from either side: an x of -400 becomes -304,
	// and 400 becomes 304.
	return {position.x - copysign(DISTANCE_INWARD, position.x), position.y - DISTANCE_BELOW};
}

void DropRing::DropFromReels(int count)
{
	if(Where::IsAtMachine() && NS_SLOTS::SlotsModel::Inst().IsTurning())
		waitingItems += count;
	else
		FlyItems(BesideReels(), count);
}

// A claimable reward unlocks the ring at any bet. The slots model is asked only at a machine.
void DropRing::UpdateLock() { SetLocked(!IsClaimable() && Where::IsAtMachine() && NS_SLOTS::SlotsModel::Inst().GetBetPower() < MinBet()); }

void DropRing::SetLocked(bool on)
{
	constexpr int64_t MIN_SPINS = 10;
	// UpdateLock runs often, so an unchanged state must not replay the animation or repeat the
	// hint.
	if(on == isLocked)
		return;

	// Set before the hint is announced, as its condition reads this field. With a minimum bet of
	// 1000, the hint needs 10000 gold.
	isLocked = on;
	icon->grey = propIcon->grey = on;
	lockAnimator->node->SetActive(true);
	lockAnimator->Play(on ? "lock_lock" : "lock_unlock2");

	// Suggests a higher bet only to players who can afford some spins with it.
	if(on)
		Announce(LockReason(), [ring = Ref<DropRing>(this)] { return ring && ring->isLocked && Me::gold() >= ring->MinBet() * MIN_SPINS; });
	else
		tipsAni->node->SetActive(false);
}

REFLECT(DropRing, Component)
{
	FIELDS(gauge, icon, propIcon, rewardIcon, showPercent, goldFrame, lockAnimator, tipsAni, tipsLabel, showAddNumText);
	ON_EVENT("evt_status_changed", OnEventStatusChanged);
	ON_EVENT("evt_bet_power_changed", UpdateLock);
}
}
