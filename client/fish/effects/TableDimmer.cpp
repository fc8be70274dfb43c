/*
 * Lets wide scenery be drawn without the shape and mask of its surroundings, and tells whether a
 * blackout covers the table.
 */
#include "TableDimmer.h"

#include "client/View.h"
#include "engine/render/Painter.h"

namespace Rivu {
void TableScenery::OnDraw(Painter &painter)
{
	painter.Current().shape = nullptr;
	painter.Current().mask = Painter::State().mask;
}

bool TableBlackout::IsShown()
{
	constexpr float MIN_ALPHA = 0.5f;
	// Counts from half opacity on: a night that has faded to 0.4 no longer holds anything back.
	return std::ranges::any_of(blackouts.All(), [](Ref<TableBlackout> blackout) {
		return blackout->node->IsLive() && blackout->node->GetOrAdd<CanvasGroup>()->alpha >= MIN_ALPHA;
	});
}

REFLECT(TableScenery, Component) {}
REFLECT(TableDimmer, TableScenery) {}
REFLECT(TableBlackout, Component) {}
}
