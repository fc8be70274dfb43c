/*
 * Plays the animations of the pigs and keeps the coins of the big wilds, at most one set for a
 * reel. LoadCoins puts a set under the reel's node in effectCols and remembers it in
 * bigCoinEffects; showing and hiding paylines then only switches its shine. The start of a spin
 * removes the sets.
 */
#include "PiggybankEffects.h"

#include "client/View.h"
#include "client/slots/messages/Slots.h"
#include "engine/anim/Tween.h"

namespace NS_PIGGYBANK {
float PiggybankNewPig::Play(const char *state)
{
	node->Get<Animator>()->Play(state);
	return node->Get<Animator>()->ClipLength(state);
}

float PiggybankPigSp::Disappear(Vec3 to)
{
	// The flight, the turn and the removal share the length of the merge clip, so the pig goes as
	// it arrives.
	const float seconds = node->Get<Animator>()->ClipLength("merge");
	Tween::Move(node, to, seconds)->Ease(EaseType::QuadIn);
	Tween::Rotate(node, {0, 0, -270}, seconds)->Ease(EaseType::QuadIn);
	Destroy(node, seconds);
	return seconds;
}

void PiggybankRunpig::OnRunpigOver() { EventCenter::Trigger("piggbank_evt_run_pig_over"); }

void PiggybankScatterWin::Again() { Restart(effect); }

void PiggybankEffectLayer::OnMoveBigWildInFreeGame(int column, bool isDown) { LoadCoins(column, isDown ? "bigcoin_luo" : "bigcoin_ding"); }

void PiggybankEffectLayer::OnBigWildWinLine(int column)
{
	Ref<PiggybankBigCoin> coins = bigCoinEffects[column];
	// A slide may have left coins here already. They are reused, and only a reel without coins
	// loads some.
	if(!coins)
		coins = LoadCoins(column, "bigcoin");
	coins->showWinLineEffect(true);
}

void PiggybankEffectLayer::OnLinesHidden()
{
	for(const auto &[column, coins] : bigCoinEffects) {
		if(coins)
			coins->showWinLineEffect(false);
	}
}

void PiggybankEffectLayer::OnEffectStopAll()
{
	for(Ref<Node> column : effectCols)
		DestroyChildren(column);
	// The entries go with their nodes, so the next win loads new coins.
	bigCoinEffects.clear();
}

Ref<PiggybankBigCoin> PiggybankEffectLayer::LoadCoins(int column, const char *name)
{
	// A reference into the map, so the assignment below replaces the entry of this reel.
	Ref<PiggybankBigCoin> &coins = bigCoinEffects[column];
	if(coins)
		Destroy(coins->node);
	return coins = Asset::LoadPrefab<PiggybankBigCoin>(effectCols.At(column), Slots::Bundle("effect"), name);
}

REFLECT(PiggybankNewPig, Component) {}
REFLECT(PiggybankPigSp, Component) {}
REFLECT(PiggybankRunpig, Component) { METHODS(OnRunpigOver); }
REFLECT(PiggybankScatterDown, Component) {}

REFLECT(PiggybankScatterWin, Component)
{
	FIELDS(effect);
	METHODS(Again);
}

REFLECT(PiggybankBigCoin, Component) { FIELDS(effectNode); }

REFLECT(PiggybankEffectLayer, SlotsNearWinEffectMgr)
{
	FIELDS(effectCols);
	ON_EVENT("evt_start_spin", OnEffectStopAll);
}
}
