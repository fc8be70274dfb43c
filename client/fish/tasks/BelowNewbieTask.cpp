#include "BelowNewbieTask.h"

#include "TaskBanners.h"
#include "client/View.h"

namespace Rivu {
void BelowNewbieTask::OnFrame()
{
	const bool isBelowBanner = GameTaskController::ShowsNewbieTask() && (!isNews || GameTaskController::IsPlaceTaken());
	const bool isBelowArrow = isNews && !isBelowBanner && GameTaskController::HasArrow();

	node->localPos.y = home;
	if(isBelowBanner)
		node->localPos.y -= down;
	else if(isBelowArrow)
		node->localPos.y -= GameTaskController::ARROW_HEIGHT;
	node->localScale = isBelowBanner || isBelowArrow ? Vec3{scale, scale, 1} : Vec3{1, 1, 1};
}

REFLECT(BelowNewbieTask, Component) { FIELDS(down, scale, isNews); }
}
