/*
 * Flies a trail of coins to the wallet and releases the amount held for them part by part as they
 * land. ToWallet sets up the effect, OnStart clones the coins, and OnFrame places each by one
 * common clock and removes the effect after the last. Two small components show a delayed sparkle
 * and the sparks of a touch.
 */
#include "GoldFly.h"

#include "HandlerPlayerProperty.h"
#include "Input.h"
#include "Particles.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "SlotsAudio.h"
#include "Touch.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float LANDED = 0.25f;
}

void SlotsEffectGoldFly::ToWallet(Ref<Node> from, const Rewards &paid, float flyTime, bool isShort)
{
	Ref<Node> layer = Popup::Root();
	Ref<SlotsEffectGoldFly> coins = layer ? Asset::LoadPrefab<SlotsEffectGoldFly>(layer, "slots_effect", "Effect_jinbi_trail") : nullptr;
	if(!coins)
		return;
	// Both ends are converted to the layer's space, as the coins move by local positions below it.
	coins->ptFrom = layer->ToLocal(from->WorldPos());
	Ref<Node> seat = FindByName("level_up_fish");
	coins->ptTo = layer->ToLocal(seat ? seat->WorldPos() : hallCoinPos);
	coins->flyTime = flyTime;
	// Must follow the line above: BeShort caps the flight time, here from 1.2 to 0.45 seconds.
	if(isShort)
		coins->BeShort();
	// Comes after the check for a missing effect, so that nothing is held for a flight that never
	// starts.
	HoldFor(coins->node, paid);
	HandlerPlayerProperty::MarkTold(coins->node);
	PopUpQueue::WaitFor(coins->node);
}

void SlotsEffectGoldFly::BeShort()
{
	number = 12;
	apart = 0.03f;
	flyTime = min(flyTime, 0.45f);
}

// Every second one is a little late, so that they do not come in step.
float SlotsEffectGoldFly::StartOf(int coin) const { return (float(coin) + (coin % 2 ? 2.5f : 0)) * apart; }

void SlotsEffectGoldFly::OnStart()
{
	Ref<Node> original = node->Child(0);
	original->SetActive(false);
	for(int i = 0; i < number; ++i)
		coins.push_back(Instantiate(original, node));
	SlotsAudio::PlayEffect("levelup_gold");
}

// From one end of a bar to the other they swing past what stands on it.
Vec3 SlotsEffectGoldFly::OnTheWay(float t) const
{
	// A cubic Bezier curve with two bends. A flat way swings against the sign of the target's
	// height: 800 across and 100 up gives 800 / 4 - 100 = 100, while a steep way gives 0.
	Vec3 way = ptTo - ptFrom, bend1{ptFrom.x + way.x * pt1XPer, ptFrom.y + way.y * pt1YPer, 0}, bend2{ptTo.x - way.x * pt2XPer, ptTo.y - way.y * pt2YPer, 0};
	float swing = copysign(max(0.f, abs(way.x) / 4 - abs(way.y)), ptTo.y), s = 1 - t;
	bend1.y -= swing;
	bend2.y -= swing;
	return ptFrom * (s * s * s) + bend1 * (3 * s * s * t) + bend2 * (3 * s * t * t) + ptTo * (t * t * t);
}

void SlotsEffectGoldFly::Place(Ref<Node> coin, float since) const
{
	bool hasLanded = since >= flyTime;
	coin->SetActive(since >= 0 && since < flyTime + LANDED);
	coin->localPos = OnTheWay(clamp(since / flyTime, 0.f, 1.f));
	coin->Child(0)->SetActive(!hasLanded);
	if(coin->ChildCount() > 1)
		coin->Child(1)->SetActive(hasLanded);
}

void SlotsEffectGoldFly::OnFrame()
{
	time += Time::FrameTime();
	// With `apart` 0.1, coins 0 to 3 start at 0, 0.35, 0.2 and 0.55 seconds. Parts are released in
	// order of index, so that of coin 2 waits for coin 1.
	for(size_t i = 0; i < coins.size(); ++i)
		Place(coins[i], time - StartOf(int(i)));
	// Each brings its part.
	for(; landed < number && time >= StartOf(landed) + flyTime; ++landed)
		HandlerPlayerProperty::Release(node, 1. / (number - landed));
	if(time >= StartOf(number - 1) + flyTime + LANDED) {
		EventCenter::Trigger("evt_gold_fly_end");
		Destroy(node);
	}
}

void SlotsEffectGoldFlyEnd::OnStart()
{
	node->localPos = {ptEnd.x, ptEnd.y, 0};
	node->SetActive(false);
	CallIn(&SlotsEffectGoldFlyEnd::Show, delayTime);
	// Counted from the start, so the delay is added to leave `playTime` for the sparkle.
	Destroy(node, delayTime + playTime);
}

void SlotsEffectGoldFlyEnd::Show() { node->SetActive(true); }

void UITouchEffect::OnFrame()
{
	if(!Input::Pressed())
		return;
	Ref<Node> sparks = node->Child(0);
	sparks->localPos = Touch::ToLocal(*node, Input::Pos());
	sparks->Get<ParticleSystem>()->Play();
}

REFLECT(SlotsEffectGoldFly, Component) { FIELDS(ptFrom, ptTo, flyTime, pt1XPer, pt1YPer, pt2XPer, pt2YPer); }
REFLECT(SlotsEffectGoldFlyEnd, Component) { FIELDS(ptEnd, delayTime, playTime); }
REFLECT(UITouchEffect, Component) {}
}
