#include "SeaBeastShow.h"

#include "client/View.h"

namespace Rivu {
void GameEffectFish1601::OnEventCatchBoss(const BossCaught &caught)
{
	constexpr float SHOW_SECONDS = 6;
	if(!MarkCaught(caught))
		return;
	TakeOverFish(fishId());
	PlayLastHit();
	music.EndAnnouncement();
	Destroy(node, SHOW_SECONDS);
}

REFLECT(GameEffectFish1601, GameEffectBossBase) {}
}
