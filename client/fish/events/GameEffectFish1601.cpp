/*
 * Ends the boss's effect with its fish: a catch goes to the catcher's seat and leaves six seconds
 * for the fall, any other reason removes it at once.
 */
#include "GameEffectFish1601.h"

#include "EventCenter.h"
#include "View.h"

namespace Rivu {
void GameEffectFish1601::OnEventCatchBoss(Args args)
{
	constexpr float LIFE = 6;
	if(args.At(3).As<int>() != fishId || isCaught)
		return;
	if(args.At(0).As<int>() != DieReason::CATCH)
		return Destroy(node);
	SetSeat(args.At(1).As<int>());
	catchWeaponId = args.At(5).As<int>();
	isCaught = true;
	++running;
	TakeFish(fishId);
	Fall();
	EventCenter::Trigger("special_game_music_end", {bgMusic});
	Destroy(node, LIFE);
}

REFLECT(GameEffectFish1601, GameEffectBossBase) {}
}
