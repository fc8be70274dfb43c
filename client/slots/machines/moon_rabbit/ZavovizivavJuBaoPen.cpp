/*
 * Shows the stored number of wilds as coins in a bowl, and plays their flight and the overflow.
 * The count lives in the model; this component reads it anew whenever it picks an animation or a
 * height. A throw ends in the resting state, while an overflow cuts a throw short, fills the bowl
 * to the brim and then refreshes the action queue.
 */
#include "ZavovizivavJuBaoPen.h"

#include "ZavovizivavModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsEffect.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr int COINS_PER_WILD = 9;
	constexpr float COIN_INTERVAL_SECONDS = 0.1f, FLIGHT_SECONDS = 0.55f;
	constexpr float RISE_SECONDS = 0.4f;
	constexpr float OVERFLOW_SECONDS = 0.6f;
	// How far the coins lie below the brim of an empty bowl.
	constexpr float COINS_DEPTH = 60;

	// The states of the bowl's animator.
	struct BowlStates {
		// Each pair belongs to one Fill value, so the rows of STATES must keep the order of that
		// enum.
		const char *resting, *filling;
	};

	// By Fill.
	constexpr BowlStates STATES[]{{"empty", "empty2"}, {"half_full1", "half_full1_2"}, {"half_full2", "half_full2_2"}};
}

// Other games may have emptied the bowl.
void ZavovizivavJuBaoPen::OnEnable()
{
	// The heap starts at the bottom, and the resting animation then raises it to the stored level.
	heap->localPos.y = brim - COINS_DEPTH;
	CallIn(&ZavovizivavJuBaoPen::PlayJuBaoPenNormalAnim, 0);
}

ZavovizivavJuBaoPen::Fill ZavovizivavJuBaoPen::FillLevel()
{
	const int wilds = ZavovizivavModel::WildCount();
	if(wilds < JBPEmptyLimit)
		return EMPTY;
	return wilds < JBPHalfLimit ? HALF_FULL : NEARLY_FULL;
}

void ZavovizivavJuBaoPen::PlayJuBaoPenNormalAnim()
{
	skg->Play(STATES[FillLevel()].resting);
	// The height grows in proportion to the wilds up to 45. With 9 of them 0.8 is missing, so the
	// coins lie 48 below the brim; from 45 on max keeps the heap from rising above it.
	const float missing = max(0.f, 1 - float(ZavovizivavModel::WildCount()) / JBPHalfLimit);
	Tween::MoveY(heap, brim - COINS_DEPTH * missing, RISE_SECONDS);
}

void ZavovizivavJuBaoPen::PlayJuBaoPenAddAnim()
{
	skg->Play(STATES[FillLevel()].filling);
	MachineSounds::Play("EFFECT_COIN_FLY");
}

Routine ZavovizivavJuBaoPen::PlayFlyCoinEffect(vector<Vec3> wilds)
{
	// Every wild throws one coin in each of nine rounds, 0.1 seconds apart.
	for(int i = 0; i < COINS_PER_WILD; ++i) {
		for(Vec3 wild : wilds)
			FlyCoinFrom(wild);
		co_await Seconds(COIN_INTERVAL_SECONDS);
	}
	PlayJuBaoPenAddAnim();
	// The last coins left 0.1 seconds before this wait, so they have landed when the bowl comes to
	// rest.
	co_await Seconds(FLIGHT_SECONDS);
	PlayJuBaoPenNormalAnim();
}

// The coin rises between two reels, so that it covers no symbol.
void ZavovizivavJuBaoPen::FlyCoinFrom(Vec3 wild)
{
	constexpr float HALF_REEL_WIDTH = 75;
	constexpr float START_SCALE = 0.5f;

	Ref<Node> coin = Instantiate(wildCoin, node);
	const Vec3 from = node->ToLocal(wild);
	const Vec3 to = wildCoin->localPos;
	// Coins left of the bowl's target shift right by half a reel, the others left. With the target
	// at 0, a wild at -150 rises at -75, one at 150 at 75, and one at 0 at -75.
	const float gapX = from.x + (from.x < to.x - 1 ? HALF_REEL_WIDTH : -HALF_REEL_WIDTH);
	coin->localScale = {START_SCALE, START_SCALE, 1};
	coin->SetActive(true);

	// The first three points share the gap's x, so the coin climbs along it and bends towards the
	// bowl only near the end.
	auto flight = BezierTo(FLIGHT_SECONDS, {gapX, from.y, 0}, {gapX, from.y, 0}, {gapX, to.y, 0}, to);
	auto growth = ScaleTo(FLIGHT_SECONDS, 1);
	RunAction(coin, GAction::Sequence({Spawn({flight, growth}), RemoveSelf()}));
}

Routine ZavovizivavJuBaoPen::Overflow()
{
	// A throw still running would put the bowl back to rest and lower the heap in the middle of
	// the overflow.
	Stop(&ZavovizivavJuBaoPen::PlayFlyCoinEffect);
	skg->Play("full");
	Tween::MoveY(heap, brim, OVERFLOW_SECONDS);
	MachineSounds::Play("EFFECT_BONUSGAME_INTER");
	SlotsEffect::ShakeFor({.seconds = 1.2f, .strength = 7});
	show.Begin();
	co_await show.Pause(skg->ClipLength("full"));
	show.End();
	// Refreshed only after the pause, whether it ran its length or STOP cut it short.
	SlotsActionMgr::Inst().refreshActionArray();
}

REFLECT(ZavovizivavJuBaoPen, Component)
{
	FIELDS(skg, heap, wildCoin);
	ON_EVENT(ZAVOVIZIVAV_EVENT_TYPE::EVT_TRIGGER_FORTUNE_GAME, OnEventTriggerFortuneGame);
	ON_EVENT("evt_stop_spin", OnStopSpin);
}
}
