/*
 * Fills the rows of the fish table and the boss effect table, with the key first.
 */
#include "FishTables.h"

namespace Rivu::Config {
void Fish::Read(const RowReader &in)
{
	in.ReadKey(fishResId);
	// These columns are named one by one, as many differ from their members: "float_score" fills
	// scoreMultiples, and "announced" fills isAnnounced.
	in.Read("fish_name", fishName);
	in.Read("fish_type", fishType);
	in.Read("score", score);
	in.Read("value", fishValue);
	in.Read("coin_effect", moneyEffect);
	in.Read("death_effect", dieEffect);
	in.Read("float_score", scoreMultiples);
	in.Read("priority", priority);
	in.Read("family", family);
	in.Read("prize_name", prizeName);
	in.Read("music", music);
	in.Read("announced", isAnnounced);
	in.Read("show", show);
	in.Read("weapon", weapon);
}

void ConfigBossEffect::Read(const RowReader &in)
{
	in.ReadKey(fishId);
	COLUMNS(in, roundTime, extendRoundTime, explodeTime, extendExplodeTime, explodeFishDieDelayTime, extendExplodeFishDieDelayTime);
	COLUMNS(in, effectPrefab, explodePrefab, carrierPrefab, carrierBallPrefab, extendEffectPrefab, screenEdgeEffect);
}
}
