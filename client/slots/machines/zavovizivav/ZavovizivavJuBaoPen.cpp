#include "ZavovizivavJuBaoPen.h"

#include "SlotsActionMgr.h"
#include "SlotsEffect.h"
#include "Tween.h"
#include "View.h"
#include "ZavovizivavModel.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr int COINS = 9;
	constexpr float BETWEEN_COINS = 0.1f, FLIGHT = 0.55f, OPENS = 3.6f;
	// How far the coins lie below its brim when there are none.
	constexpr float DEPTH = 46;
}

// It was away while others played in its place.
void ZavovizivavJuBaoPen::OnEnable()
{
	heap->localPos.y = brim - DEPTH;
	CallIn(&ZavovizivavJuBaoPen::PlayJuBaoPenNormalAnim, 0);
}

void ZavovizivavJuBaoPen::PlayJuBaoPenNormalAnim()
{
	int wilds = ZavovizivavModel::WildCount();
	skg->Play(wilds < JBPEmptyLimit ? "empty" : wilds < JBPHalfLimit ? "half_full1" : "half_full2");
	Tween::MoveY(heap, brim - DEPTH * max(0.f, 1 - float(wilds) / JBPHalfLimit), 0.4f);
}

void ZavovizivavJuBaoPen::PlayJuBaoPenAddAnim()
{
	int wilds = ZavovizivavModel::WildCount();
	skg->Play(wilds < JBPEmptyLimit ? "empty2" : wilds < JBPHalfLimit ? "half_full1_2" : "half_full2_2");
	MachineSound("EFFECT_COIN_FLY");
}

void ZavovizivavJuBaoPen::Collect(vector<Vec3> wilds)
{
	ZavovizivavModel::AddWilds(int(wilds.size()));
	Run(&ZavovizivavJuBaoPen::PlayFlyCoinEffect, std::move(wilds));
}

Routine ZavovizivavJuBaoPen::PlayFlyCoinEffect(vector<Vec3> wilds)
{
	for(int i = 0; i < COINS; ++i) {
		for(Vec3 wild : wilds)
			Toss(wild);
		co_await Seconds(BETWEEN_COINS);
	}
	PlayJuBaoPenAddAnim();
	co_await Seconds(FLIGHT);
	PlayJuBaoPenNormalAnim();
}

// Between two reels, so that no symbol is covered.
void ZavovizivavJuBaoPen::Toss(Vec3 wild)
{
	constexpr float HALF_A_REEL = 75, SMALL = 0.5f;
	Ref<Node> coin = Instantiate(wildCoin, node);
	Vec3 from = node->ToLocal(wild), to = wildCoin->localPos;
	float gap = from.x + (from.x < to.x - 1 ? HALF_A_REEL : -HALF_A_REEL);
	coin->localScale = {SMALL, SMALL, 1};
	coin->SetActive(true);
	RunAction(coin, GAction::Sequence({Spawn({GAction::BezierTo(FLIGHT, from, {gap, from.y, 0}, {gap, to.y, 0}, to), ScaleTo(FLIGHT, 1, 1, 1)}), GAction::RemoveSelf()}));
}

void ZavovizivavJuBaoPen::OnEventTriggerFortuneGame(Args)
{
	Stop(&ZavovizivavJuBaoPen::PlayFlyCoinEffect);
	skg->Play("full");
	Tween::MoveY(heap, brim, 0.6f);
	MachineSound("EFFECT_BONUSGAME_INTER");
	SlotsEffect::ShakeFor(1.2f, 7);
	CallIn(&ZavovizivavJuBaoPen::EndOpening, OPENS);
	EventCenter::Trigger("evt_can_stop", {true});
}

void ZavovizivavJuBaoPen::OnStopSpin(Args)
{
	if(!IsPending(&ZavovizivavJuBaoPen::EndOpening))
		return;
	Cancel(&ZavovizivavJuBaoPen::EndOpening);
	EndOpening();
}

void ZavovizivavJuBaoPen::EndOpening()
{
	EventCenter::Trigger("evt_can_stop", {false});
	SlotsActionMgr::Inst().refreshActionArray();
}

REFLECT(ZavovizivavJuBaoPen, Component)
{
	FIELDS(skg, heap, wildCoin);
	HEARS(ZAVOVIZIVAV_EVENT_TYPE::EVT_TRIGGER_FORTUNE_GAME, OnEventTriggerFortuneGame);
	HEARS("evt_stop_spin", OnStopSpin);
}
}
