/*
 * Stages the beast's death: the caught fish moves to the middle and bursts there, while the last
 * hit and the end of the music accompany it.
 */
#include "SeaBeastShow.h"

#include "client/View.h"
#include "client/fish/fishes/FishNode.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/table/Position.h"

namespace Rivu {
void GameEffectFish1601::OnEventCatchBoss(const BossCaught &caught)
{
	constexpr float SHOW_SECONDS = 6, BURST_SECONDS = 4.4f;
	if(!MarkCaught(caught))
		return;
	TakeOverFish(fishId());
	// Until he has burst, all look at him.
	if(caughtFish) {
		ShowEntry::TakeMiddle(caughtFish->node);
		ShowEntry::TakeStage(caughtFish->node);
		Load("beast_bursts", Position::GetNodePositionUI(*caughtFish->node), BURST_SECONDS);
	}
	PlayLastHit();
	music.EndAnnouncement();
	// The show outlasts the burst by 1.6 seconds.
	Destroy(node, SHOW_SECONDS);
}

REFLECT(GameEffectFish1601, GameEffectBossBase) {}
}
