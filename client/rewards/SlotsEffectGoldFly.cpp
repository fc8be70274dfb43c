#include "SlotsEffectGoldFly.h"

#include "GameReward.h"
#include "client/View.h"
#include "client/core/AddSaturated.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/rendering/SortingNode.h"
#include "client/sound/SlotsAudio.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float LANDING_SECONDS = 0.25f, AMOUNT_SECONDS = 0.9f;

	// What the player has read, also when a part of it is in the wallet already.
	int64_t SumOfCoins(const Rewards &paid)
	{
		int64_t sum = 0;
		for(const MsgGiftItem &item : paid) {
			const int64_t awaited = Wallet::GetHold(item._evtId.HoldId()).Count();
			if(item._id == CurrencyId::COINS && awaited)
				AddSaturated(sum, max(awaited, item._count));
		}
		return sum;
	}
}

void SlotsEffectGoldFly::ToWallet(Ref<Node> from, const Rewards &paid, float flyTime, TrailLength trail)
{
	Ref<Node> layer = Popup::Root();
	if(!layer)
		return;
	// The balance in the topmost window, if it has one.
	Ref<Node> walletIcon = FindByTag("Wallet");
	Ref<Node> target = walletIcon;
	// At a table the coins fly below the seat and all words, which stay readable, and land behind its coin.
	Ref<Node> water = FindByTag("CoinRoot");
	Ref<Node> seat = walletIcon ? nullptr : FindByName("level_up_fish");
	const bool isBelowSeat = seat && water && Popup::GetListViewCount() <= 1;
	if(seat)
		target = seat->Find("coin");
	if(isBelowSeat)
		layer = water;
	// The trail is short when the player reads on in a window below.
	if(walletIcon || Popup::GetListViewCount() > 1)
		trail = SHORT_TRAIL;
	Ref<SlotsEffectGoldFly> coins = Fly(layer, from->WorldPos(), target ? target->WorldPos() : hallCoinPos(), flyTime, trail);
	if(!coins)
		return;
	if(isBelowSeat)
		DestroyNow(coins->node->Get<SortingNode>());
	if(walletIcon)
		coins->ShowSumOver(SumOfCoins(paid), walletIcon);

	HandTo(coins->node, paid);
	Wallet::MarkSeenIn(coins->node);
	NoticeQueue::BlockWhileShown(coins->node);
}

Ref<SlotsEffectGoldFly> SlotsEffectGoldFly::Fly(Ref<Node> layer, Vec3 from, Vec3 to, float seconds, TrailLength trail)
{
	Ref<SlotsEffectGoldFly> coins = Asset::LoadPrefab<SlotsEffectGoldFly>(layer, "slots_effect", "Effect_jinbi_trail");
	if(!coins)
		return nullptr;
	coins->ptFrom = layer->ToLocal(from);
	coins->ptTo = layer->ToLocal(to);
	coins->flyTime = seconds;
	if(trail == SHORT_TRAIL)
		coins->UseFewCoins();
	return coins;
}

void SlotsEffectGoldFly::OnStart()
{
	Ref<Node> original = node->Child(0);
	original->SetActive(false);
	for(int i = 0; i < number; ++i)
		coins.push_back(Instantiate(original, node));
	SlotsAudio::PlayEffect("levelup_gold");
}

void SlotsEffectGoldFly::OnFrame()
{
	seconds += Time::StepTime();
	for(size_t i = 0; i < coins.size(); ++i)
		MoveAlongPath(coins[i], seconds - StartTimeOf(int(i)));

	// Each coin adds its part to the balance.
	for(; landedCoins < number && seconds >= StartTimeOf(landedCoins) + flyTime; ++landedCoins)
		Wallet::ReleaseFrom(node, 1. / (number - landedCoins));

	if(balanceLabel) {
		sumLabel->node->SetActive(landedCoins > 0);
		balanceLabel->SetEnabled(landedCoins == 0);
	}
	if(seconds >= StartTimeOf(number - 1) + flyTime + (balanceLabel ? AMOUNT_SECONDS : LANDING_SECONDS)) {
		EventCenter::Trigger("evt_gold_fly_end");
		Destroy(node);
	}
}

void SlotsEffectGoldFly::OnDestroy()
{
	if(sumLabel)
		Destroy(sumLabel->node);
	if(balanceLabel)
		balanceLabel->SetEnabled(true);
}

void SlotsEffectGoldFly::UseFewCoins()
{
	constexpr float MAX_FLIGHT_SECONDS = 0.45f;
	number = 12;
	interval = 0.03f;
	flyTime = min(flyTime, MAX_FLIGHT_SECONDS);
}

void SlotsEffectGoldFly::ShowSumOver(int64_t sum, Ref<Node> walletIcon)
{
	constexpr float ICON_WIDTH = 48, MARGIN = 10;
	if(sum <= 0)
		return;
	// The sum replaces the balance, which has grown by the time the sum disappears. The coins land on the icon at its left.
	const Ref<Node> balance = walletIcon->Parent();
	sumLabel->node->AttachTo(balance);
	sumLabel->node->size = balance->WholeSize() - Vec2{ICON_WIDTH + MARGIN, 0};
	sumLabel->node->localPos = {(ICON_WIDTH - MARGIN) / 2, 0, 0};
	balanceLabel = balance->Find("text")->Get<LabelBase>();
	sumLabel->text = "+" + Numbers::Format(sum);
	if(GameReward::onDisplayed)
		GameReward::onDisplayed(GameReward::FLIGHT, "", {MsgGiftItem(CurrencyId::COINS, sum, WalletChange::NONE)});
}

// Coins that fly along a bar curve below or above the bar's buttons, by MAX_DEPTH at most.
Vec3 SlotsEffectGoldFly::PointOnPath(float t) const
{
	constexpr float MAX_DEPTH = 95, DEEP_BEND = 0.05f;
	const Vec3 distance = ptTo - ptFrom;
	const float depth = min(max(0.f, abs(distance.x) / 4 - abs(distance.y)), MAX_DEPTH);
	const float swing = copysign(depth, ptTo.y);
	const float flat = depth / MAX_DEPTH;
	const float s = 1 - t;
	Vec3 firstBend{ptFrom.x + distance.x * lerp(pt1XPer, DEEP_BEND, flat), ptFrom.y + distance.y * pt1YPer - swing, 0};
	Vec3 secondBend{ptTo.x - distance.x * lerp(pt2XPer, DEEP_BEND, flat), ptTo.y - distance.y * pt2YPer - swing, 0};
	return ptFrom * (s * s * s) + firstBend * (3 * s * s * t) + secondBend * (3 * s * t * t) + ptTo * (t * t * t);
}

// Delays every second coin a little, so that the rhythm looks natural.
float SlotsEffectGoldFly::StartTimeOf(int coin) const { return (float(coin) + (coin % 2 ? 2.5f : 0)) * interval; }

void SlotsEffectGoldFly::MoveAlongPath(Ref<Node> coin, float flownSeconds)
{
	const bool hasLanded = flownSeconds >= flyTime;
	coin->SetActive(flownSeconds >= 0 && flownSeconds < flyTime + LANDING_SECONDS);
	coin->localPos = PointOnPath(clamp(flownSeconds / flyTime, 0.f, 1.f));
	coin->Child(0)->SetActive(!hasLanded);
	if(coin->ChildCount() > 1)
		coin->Child(1)->SetActive(hasLanded);
}

void SlotsEffectGoldFlyEnd::OnStart()
{
	node->localPos = {ptEnd.x, ptEnd.y, 0};
	node->SetActive(false);
	CallIn(&SlotsEffectGoldFlyEnd::Show, delayTime);
	Destroy(node, delayTime + playTime);
}

void SlotsEffectGoldFlyEnd::Show() { node->SetActive(true); }

REFLECT(SlotsEffectGoldFly, Component) { FIELDS(sumLabel, ptFrom, ptTo, flyTime, pt1XPer, pt1YPer, pt2XPer, pt2YPer); }
REFLECT(SlotsEffectGoldFlyEnd, Component) { FIELDS(ptEnd, delayTime, playTime); }
}
