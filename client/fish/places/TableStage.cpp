/*
 * Frees the stage only for the show that holds it, and leaves lastShow set.
 */
#include "TableStage.h"

namespace Rivu {
void TableStage::Leave(Ref<Node> show)
{
	if(stage == show)
		stage = nullptr;
}
}
