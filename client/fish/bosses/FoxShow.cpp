/*
 * Plans one long dance from the catch, by delays in place of the base's rounds. Four bursts shake
 * the table, the fifth calls _CaleExplodeFish, and PlayEndEffectIn closes the show. For seven
 * seconds of the dance isHunting is set, and GiveCoins then gives nothing.
 */
#include "FoxShow.h"

#include "client/View.h"
#include "client/fish/effects/GameEffectFakeCoin.h"

namespace Rivu {
void GameEffectFish1526::OnEventCatchBoss(const BossCaught &caught)
{
	if(!BeginIfCaught(caught))
		return;
	PlayLastHit();
	PlayEffect();
	DealMusic();
}

void GameEffectFish1526::PlayEffect()
{
	constexpr float DANCE_AT_SECONDS = 3;
	// The last coins have landed when her first prey comes.
	constexpr float HUNT_AT_SECONDS = 4.5f, HUNT_END_AT_SECONDS = 11.5f;
	constexpr float CROWD_BURST_AT_SECONDS = 12.25f;
	constexpr float END_AT_SECONDS = 21;
	// That is 3 + 13 = 16 seconds after the catch, and five before the end effect. The count ahead
	// runs until the same moment.
	const float lastBlowAt = DANCE_AT_SECONDS + explodeTime5;

	After(PANEL_AT_SECONDS, [this] { _CarrierBallPanel(); });
	After(DANCE_AT_SECONDS, [this] {
		PlayBlackMask();
		ShowLand();
		PutOnStage(GrowOnTablet(LoadStagePart("ali_jineng")));
		// Has to follow PutOnStage, because it moves the prey of the part that is on the stage
		// now.
		KeepPreyInSight();
		PlayBossSound("_bonus");
	});
	After(HUNT_AT_SECONDS, [this] { isHunting = true; });
	After(HUNT_END_AT_SECONDS, [this] { isHunting = false; });
	for(float moment : {explodeTime1, explodeTime2, explodeTime3, explodeTime4})
		After(DANCE_AT_SECONDS + moment, [this] { PlayFakeCoinEffect(); });
	After(CROWD_BURST_AT_SECONDS, [this] { LoadBurst("ali_quntibaozha", 6); });
	CountAhead({.seconds = lastBlowAt, .fraction = 0.45f});
	After(lastBlowAt, [this] { _CaleExplodeFish(); });
	PlayEndEffectIn(END_AT_SECONDS);
}

void GameEffectFish1526::KeepPreyInSight()
{
	constexpr float FROM_EDGE = 125;
	if(!partOnStage() || IsInBubble())
		return;
	// Dividing by the scale turns screen units into those of the stage part. A screen 1000 wide at
	// scale 0.8 gives 625 - 125 = 500, so prey at 600 moves in to 500.
	const float reach = Position::SizeUI().x / 2 / partOnStage()->localScale.x - FROM_EDGE;
	for(const char *name : {"prey1", "prey2", "prey3", "prey4"}) {
		float &x = partOnStage()->Find(name)->localPos.x;
		x = std::clamp(x, -reach, reach);
	}
}

void GameEffectFish1526::GiveCoins()
{
	if(!isHunting)
		GameEffectBossBaseXiYou::GiveCoins();
}

void GameEffectFish1526::DealMusic()
{
	constexpr float FIGHT_MUSIC_AT_SECONDS = 2;
	PlayBossSound("_bonus");
	After(FIGHT_MUSIC_AT_SECONDS, [this] { music.BeginFight(); });
}

void GameEffectFish1526::PlayFakeCoinEffect()
{
	// On the stage they would fly over her face.
	if(IsInBubble())
		GameEffectFakeCoin::PlayFishPos(seatId(), {.radius = 6, .interval = 2});
	Shake({.seconds = 0.7f, .strength = 0.06f});
}

REFLECT(GameEffectFish1526, GameEffectBossBaseXiYou) {}
}
