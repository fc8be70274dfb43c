#include "SeaBeastShow.h"

#include "client/View.h"
#include "client/core/EventCenter.h"

namespace Rivu {
void GameEffectFish1601::OnEventCatchBoss(const BossCaught &caught)
{
	constexpr float SHOW_SECONDS = 6;
	if(caught.fishId != fishId || IsCaught())
		return;
	if(caught.reason != DieReason::CATCH)
		return Destroy(node);

	seatId = caught.seatId;
	MarkCaught();
	TakeOverFish(fishId);
	PlayLastHit();
	EventCenter::Trigger("special_game_music_end", {bgMusic});
	Destroy(node, SHOW_SECONDS);
}

REFLECT(GameEffectFish1601, GameEffectBossBase) {}
}
