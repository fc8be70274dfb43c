/*
 * Shows how full the bowl is, from a count of wilds that the model keeps between spins. Collect
 * adds to the count and starts the flight of coins, after which the bowl settles at its new level.
 * The fortune game interrupts this with an opening that ends by timer or by the player's stop, and
 * EndOpening then hands control back to the action queue.
 */
#include "ZavovizivavJuBaoPen.h"

#include "SlotsActionMgr.h"
#include "SlotsEffect.h"
#include "Tween.h"
#include "View.h"
#include "ZavovizivavModel.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr int COINS_PER_WILD = 9;
	constexpr float COIN_INTERVAL = 0.1f, FLIGHT_SECONDS = 0.55f, OPENING_SECONDS = 3.6f;
	// How far the coins lie below the brim of an empty bowl.
	constexpr float DEPTH = 46;
}

// Other games may have emptied the bowl.
void ZavovizivavJuBaoPen::OnEnable()
{
	// The coins start at the bottom and then rise to the level of the stored count.
	heap->localPos.y = brim - DEPTH;
	CallIn(&ZavovizivavJuBaoPen::PlayJuBaoPenNormalAnim, 0);
}

void ZavovizivavJuBaoPen::PlayJuBaoPenNormalAnim()
{
	int wilds = ZavovizivavModel::WildCount();
	skg->Play(wilds < JBPEmptyLimit ? "empty" : wilds < JBPHalfLimit ? "half_full1" : "half_full2");
	// At 15 wilds the heap lies two thirds of 46 below the brim, about 31; from 45 on it stays at
	// the brim. Without the cast the division would drop the fraction.
	Tween::MoveY(heap, brim - DEPTH * max(0.f, 1 - float(wilds) / JBPHalfLimit), 0.4f);
}

void ZavovizivavJuBaoPen::PlayJuBaoPenAddAnim()
{
	// The limits must match those of the resting animation, or the bowl would jump between looks.
	int wilds = ZavovizivavModel::WildCount();
	skg->Play(wilds < JBPEmptyLimit ? "empty2" : wilds < JBPHalfLimit ? "half_full1_2" : "half_full2_2");
	MachineSound("EFFECT_COIN_FLY");
}

void ZavovizivavJuBaoPen::Collect(vector<Vec3> wilds)
{
	// Counted before the flight, so that both animations see the new number and a stopped flight
	// loses no wilds.
	ZavovizivavModel::AddWilds(int(wilds.size()));
	Run(&ZavovizivavJuBaoPen::PlayFlyCoinEffect, std::move(wilds));
}

Routine ZavovizivavJuBaoPen::PlayFlyCoinEffect(vector<Vec3> wilds)
{
	for(int i = 0; i < COINS_PER_WILD; ++i) {
		for(Vec3 wild : wilds)
			Toss(wild);
		co_await Seconds(COIN_INTERVAL);
	}
	// The bowl reacts at 0.9 s, while the last coins, thrown at 0.8 s, are still on their way
	// until 1.35 s.
	PlayJuBaoPenAddAnim();
	co_await Seconds(FLIGHT_SECONDS);
	PlayJuBaoPenNormalAnim();
}

// The coin flies between two reels, so that it covers no symbol.
void ZavovizivavJuBaoPen::Toss(Vec3 wild)
{
	constexpr float HALF_REEL_WIDTH = 75, START_SCALE = 0.5f;
	Ref<Node> coin = Instantiate(wildCoin, node);
	Vec3 from = node->ToLocal(wild), to = wildCoin->localPos;
	// Both control points share this x, which bends the path beside the reel. A wild left of the
	// bowl leans right, and one below or right of it leans left.
	float gap = from.x + (from.x < to.x - 1 ? HALF_REEL_WIDTH : -HALF_REEL_WIDTH);
	coin->localScale = {START_SCALE, START_SCALE, 1};
	coin->SetActive(true);
	RunAction(coin,
		GAction::Sequence({Spawn({GAction::BezierTo(FLIGHT_SECONDS, from, {gap, from.y, 0}, {gap, to.y, 0}, to),
							   ScaleTo(FLIGHT_SECONDS, 1, 1, 1)}),
			GAction::RemoveSelf()}));
}

void ZavovizivavJuBaoPen::OnEventTriggerFortuneGame(Args)
{
	// Otherwise the routine would go on to play the resting animation over the opening.
	Stop(&ZavovizivavJuBaoPen::PlayFlyCoinEffect);
	skg->Play("full");
	Tween::MoveY(heap, brim, 0.6f);
	MachineSound("EFFECT_BONUSGAME_INTER");
	SlotsEffect::ShakeFor(1.2f, 7);
	CallIn(&ZavovizivavJuBaoPen::EndOpening, OPENING_SECONDS);
	EventCenter::Trigger("evt_can_stop", {true});
}

void ZavovizivavJuBaoPen::OnStopSpin(Args)
{
	// A stop during an ordinary spin is none of the bowl's business.
	if(!IsPending(&ZavovizivavJuBaoPen::EndOpening))
		return;
	Cancel(&ZavovizivavJuBaoPen::EndOpening);
	EndOpening();
}

void ZavovizivavJuBaoPen::EndOpening()
{
	// The offer to stop is withdrawn before the next action begins.
	EventCenter::Trigger("evt_can_stop", {false});
	SlotsActionMgr::Inst().refreshActionArray();
}

REFLECT(ZavovizivavJuBaoPen, Component)
{
	FIELDS(skg, heap, wildCoin);
	ON_EVENT(ZAVOVIZIVAV_EVENT_TYPE::EVT_TRIGGER_FORTUNE_GAME, OnEventTriggerFortuneGame);
	ON_EVENT("evt_stop_spin", OnStopSpin);
}
}
