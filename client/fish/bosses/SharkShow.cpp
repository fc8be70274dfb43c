/*
 * Chains the strikes with timers: each ordinary round starts its picture, books its sounds and
 * effects, and then books one follow-up, which is another strike, the torpedo finale or the end.
 * The round counter is read both before and after BeginRound, so the order of those steps matters.
 * The finale stands outside this chain and closes the show itself.
 */
#include "SharkShow.h"

#include "client/View.h"
#include "client/fish/effects/TableShake.h"
#include "client/fish/table/Position.h"

using namespace std;

namespace Rivu {
void GameEffectFish1504::_ModelEffect()
{
	constexpr int TORPEDO_ROUND = 5;
	// The counter still stands at the previous round here, hence the + 1; _CalcRotation reads it
	// after BeginRound and needs no such step.
	const int thisRound = roundCounter() + 1, nextRound = thisRound + 1;
	const bool isLast = thisRound == round();
	const float burst = config().explodeTime + (isLast ? 0.1f : 0);

	// The shark takes aim before each strike.
	const Round strike{.picture = config().effectPrefab, .burstAtSeconds = burst, .requestAtSeconds = burst + 0.1f};
	if(Ref<Node> model = BeginRound(strike))
		model->Find("lane")->localEuler = _CalcRotation();

	PlayBossSound("_bonus");
	After(burst + 0.2f, [this] { PutOnStage(GrowOnTablet(LoadStagePart("iron_shark_passes"))); });

	// With five rounds in all, the fourth strike leads to the torpedoes, so isLast never becomes
	// true. With six, the fifth is an ordinary strike, unturned like the first.
	if(isLast) {
		PlayEndEffectIn(config().roundTime + 2,
			{.secondsToAnnouncement = 0, .secondsToBigWin = BIG_WIN_AFTER_SECONDS, .secondsToDestruction = 5});
	}
	else if(nextRound == TORPEDO_ROUND && round() == TORPEDO_ROUND)
		After(config().roundTime, [this] { _ModelEffectExtended(); });
	else
		After(config().roundTime, [this] { _ModelEffect(); });
}

Vec3 GameEffectFish1504::_CalcRotation() const
{
	const Vec2 size = Position::SizeUI();
	// Turning a line by twice its slope lays it on the other diagonal: at 1600 by 900 the slope is
	// about 29.4 degrees and the turn about -58.7.
	const float diagonal = -2 * atan(size.y / size.x) / RADIANS;
	switch(roundCounter()) {
		case 2: return {0, 0, diagonal};
		case 3: return {0, 180, diagonal};
		case 4: return {0, 180, 0};
		default: return {};
	}
}

void GameEffectFish1504::_ModelEffectExtended()
{
	constexpr float STRIKES_AT_SECONDS[] = {1.9f, 2.4f, 2.9f};
	constexpr float TORPEDO_AT_SECONDS = 3.4f;
	constexpr float BURST_AT_SECONDS = 5.5f;
	constexpr float END_AT_SECONDS = 7.75f;

	PutOnStage(GrowOnTablet(LoadStagePart("effect_prefab_jxs_4")));
	PlayCarrier("effect_prefab_jxs_ani_clip_4_01");
	for(float moment : STRIKES_AT_SECONDS)
		After(moment, [] { TableShake::ShakeLightly(); });
	After(TORPEDO_AT_SECONDS, [this] { Shake({.seconds = 2.5f, .strength = 0.05f}); });
	After(BURST_AT_SECONDS, [this] {
		ShakeStrongly();
		// This round does not pass through BeginRound, which is given the moment of the request in
		// the other rounds, so the call is made here.
		_CaleExplodeFish();
	});

	PlayEndEffectIn(END_AT_SECONDS,
		{.secondsToAnnouncement = BIG_WIN_AFTER_SECONDS, .secondsToBigWin = BIG_WIN_AFTER_SECONDS, .secondsToDestruction = 5});
	PlayBossSound("_bonus_5");
}

REFLECT(GameEffectFish1504, GameEffectBossBase) {}
}
