#include "BelowNewbieTask.h"

#include "TaskBanners.h"
#include "client/View.h"

namespace Rivu {
void BelowNewbieTask::OnFrame()
{
	constexpr float ARROW_HEIGHT = 42;
	const bool isBelowBanner = GameTaskController::ShowsNewbieTask() && (!isNews || GameTaskController::IsPlaceTaken());
	const bool isBelowArrow = isNews && !isBelowBanner && GameTaskController::HasArrow();
	const bool isLow = isBelowBanner || isBelowArrow;

	node->localPos.y = home;
	if(isBelowBanner)
		node->localPos.y -= down;
	else if(isBelowArrow)
		node->localPos.y -= ARROW_HEIGHT;
	node->localScale = isLow ? Vec3{scale, scale, 1} : Vec3{1, 1, 1};
}

REFLECT(BelowNewbieTask, Component) { FIELDS(down, scale, isNews); }
}
