/*
 * Works out the node's height from its starting height on every frame, so shifts never add up and
 * it returns by itself when the banner goes.
 */
#include "BelowNewbieTask.h"

#include "TaskBanners.h"
#include "client/View.h"

namespace Rivu {
void BelowNewbieTask::OnFrame()
{
	constexpr float DOWN = 80, SCALE = 0.8f;
	if(isNews) {
		node->localPos.y = home - GameTaskController::BannerHeight();
		return;
	}
	const bool isBelowBanner = GameTaskController::ShowsNewbieTask();
	node->localPos.y = isBelowBanner ? home - DOWN : home;
	node->localScale = isBelowBanner ? Vec3{SCALE, SCALE, 1} : Vec3{1, 1, 1};
}

REFLECT(BelowNewbieTask, Component) { FIELDS(isNews); }
}
