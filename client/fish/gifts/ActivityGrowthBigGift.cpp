/*
 * Holds the gifts of the growth fund as the server last sent them, and tells its windows about
 * each new list. The purchase event alone sets the unlock flag.
 */
#include "ActivityGrowthBigGift.h"

#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void ActivityGrowthBigGift::Apply(const GrowUpUpdate &msg)
{
	steps.clear();
	// Pairs both lists by index: with 5 free and 4 fund gifts, 4 steps result.
	for(size_t i = 0; i < min(msg.gunUpReward.size(), msg.growUpFundReward.size()); ++i)
		steps.push_back({.free = msg.gunUpReward[i], .fund = msg.growUpFundReward[i]});
	EventCenter::Trigger("evt_grow_up_update");
}

int ActivityGrowthBigGift::StateOf(int weaponId)
{
	auto step = ranges::find(steps(), weaponId, [](const GrowthStep &listed) { return listed.free.weaponId; });
	return step == steps().end() ? -1 : int(step->free.state);
}

LISTEN("evt_buy_grow_up_sucess") { ActivityGrowthBigGift::SetUnlocked(true); }

REFLECT(ActivityGrowthBigGift, Shared) { STATICS(isUnlock, StateOf); }
}
