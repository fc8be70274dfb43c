/*
 * Queues the free games' effect when each reel holds a scatter.
 */
#include "VudozOdiduduGameView.h"

namespace NS_SLOTS {
void VudozOdiduduGameView::QueueScatters()
{
	if(VudozOdiduduModel::Inst().CheckFreeGame())
		Queue("EF-EVT_GET_FREE_GAME_EFFECT");
}

REFLECT(VudozOdiduduGameView, WaysGameView) {}
}
