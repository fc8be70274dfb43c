/*
 * Plays its bosses on timers that start with a strike or with the catch. The hound, the shark and
 * the dragon play one strike at a time and book the next when the round is over, while the bull
 * follows a single fixed timetable. Code after PlayRound takes roundCounter as the number of the
 * current round; the shark also reads it before that call and adds one.
 */
#include "StrikeShows.h"

#include "Position.h"
#include "TableShake.h"
#include "Tween.h"
#include "View.h"

using namespace std;

namespace Rivu {
void GameEffectFish1503::_ModelEffect()
{
	Ref<Node> model = PlayRound(effectPrefab, roundTime, explodeTime, explodeTime + explodeFishDieDelayTime);
	// Even rounds come from the other side. The half turn flips both axes and the negative scale
	// takes back the vertical flip, so a point at (3, 2) ends at (-3, 2).
	if(model && roundCounter % 2 == 0) {
		// From the other side, and on his feet all the same.
		model->localEuler.z = 180;
		model->localScale.y = -1;
	}
	// Holds its own copy of the model for the timers below and looks up the animator at each call,
	// so a round without a picture passes quietly.
	auto slow = [model](float speed) {
		if(Ref<Animator> animator = model ? model->First<Animator>() : nullptr)
			animator->speed = speed;
	};
	// The leap hangs almost still for 0.7 seconds, in which the animation advances by only about
	// 0.1, and then runs on faster than normal.
	After(1.2f, [slow] { slow(0.15f); });
	After(1.9f, [this, slow] {
		slow(1.5f);
		Audio::PlayEffect("boss_1503_bark", true, node);
	});
	OnModelEffectFinish();
	Sound("_bonus");
}

Vec3 GameEffectFish1504::_CalcRotation() const
{
	Vec2 size = Position::SizeUI();
	// Twice the slope of the diagonal, negated: the turn that carries one diagonal onto the other.
	// On a square table it would be -90 degrees.
	float diagonal = -2 * atan(size.y / size.x) / RADIANS;
	switch(roundCounter) {
		case 2: return {0, 0, diagonal};
		case 3: return {0, 180, diagonal};
		case 4: return {0, 180, 0};
		default: return {};
	}
}

void GameEffectFish1504::_ModelEffect()
{
	constexpr int BEFORE_LAST = 4;
	// Must be worked out before PlayRound, since the burst time passed to it depends on the
	// answer.
	bool isLast = roundCounter + 1 == round;
	float burst = explodeTime + (isLast ? 0.1f : 0);
	// Unlike the other strikes, this one passes 0 in place of roundTime and fades the picture
	// itself, timed from the burst.
	if(Ref<Node> model = PlayRound(effectPrefab, 0, burst, burst + 0.1f)) {
		model->localEuler = _CalcRotation();
		Fade(model, burst + 1.1f, 1);
	}
	Sound("_bonus");
	if(isLast)
		After(roundTime + 2, [this] { Close(0, 2.5f, 5); });
	else if(roundCounter == BEFORE_LAST && round == BEFORE_LAST + 1)
		After(roundTime, [this] { _ModelEffectExtended(); });
	else
		After(roundTime, [this] { _ModelEffect(); });
}

void GameEffectFish1504::_ModelEffectExtended()
{
	if(Ref<Node> model = LoadPart("effect_prefab_jxs_4", "modelGo"))
		Fade(model, 6.5f, 1);
	if(carrierAni)
		carrierAni->Play("effect_prefab_jxs_ani_clip_4_01");
	for(float moment : {1.9f, 2.4f, 2.9f})
		After(moment, [] { TableShake::Small(); });
	After(3.4f, [] { Shake(2.5f, 0.05f); });
	After(5.5f, [this] {
		TableShake::Strong();
		_CaleExplodeFish();
	});
	After(7.75f, [this] { Close(2.5f, 2.5f, 5); });
	Sound("_bonus_5");
}

void GameEffectFish1508::_ModelEffect()
{
	PlayRound("effect_prefab_hl", roundTime, 1.6f, 1.6f + explodeFishDieDelayTime);
	After(0.7f, [this] { _ExplodeEffect01(); });
	OnModelEffectFinish();
	Sound("_bonus");
}

void GameEffectFish1508::_ModelEffectFinal()
{
	PlayRound("effect_prefab_hl01", roundTime, 0.6f, 0.6f + explodeFishDieDelayTime);
	OnModelEffectFinish();
	Sound("_bonus_last");
}

void GameEffectFish1508::_ExplodeEffect01()
{
	if(LoadPart(explodePrefab, "explodeGo", {}, 4))
		TableShake::Swing({{1.4f, 1.4f, 0.05f}, {1, 1, 0.6f}});
}

void GameEffectFish1508::CameraEffect() { TableShake::Swing({{1.4f, 1.4f, 0}, {1, 1, 2}}); }

void GameEffectFish1508::OnModelEffectFinish()
{
	// The length is taken now, but the successor is chosen when the timer fires, so roundCounter
	// must not change in between. Of three rounds, 1 leads to another strike, 2 to the last strike
	// and 3 to the end.
	After(RoundLength(roundCounter), [this] { roundCounter < round - 1 ? _ModelEffect() : roundCounter == round - 1 ? _ModelEffectFinal() : PlayEndEffect(); });
	// The dragon awakes one round ahead: with awakeRound 3 this happens during round 2. An
	// awakeRound beyond the last round has no effect.
	if(awakeRound != roundCounter + 1 || round < awakeRound)
		return;
	isAwake = true;
	PlayAwakeEffect();
}

void GameEffectFish1525::OnEventCatchBoss(Args args)
{
	if(!Accept(args))
		return;
	--round;
	Fall();
	// All these times count from the catch, not from one another, so moving one step leaves the
	// others where they are.
	After(2, [this] { SwitchMusic(fightMusic); });
	After(3, [this] { LoadPart("effect_prefab_niu", "modelGo", {}, 16); });
	After(4, [] { Shake(4.5f, 0.07f); });
	After(9.5f, [this] { Tween::ShakePos(node, 3.5f, 125, 20); });
	// The request and the panel wait for this moment, while the shaking begun at 9.5 seconds is
	// still going on.
	After(11, [this] {
		_CaleExplodeFish();
		_CarrierBallPanel();
		Shake(2.5f, 0.08f);
	});
	After(21, [this] { PlayEndEffect(); });
}

REFLECT(GameEffectFish1503, GameEffectBossBase) {}
REFLECT(GameEffectFish1504, GameEffectBossBase) {}
REFLECT(GameEffectFish1508, GameEffectBossBase) {}
REFLECT(GameEffectFish1525, GameEffectBossBase) {}
}
