/*
 * Collects the rectangles of win panels, passing panels and visible TableSigns, the last converted
 * here to canvas coordinates.
 */
#include "TableSign.h"

#include "PassingPanels.h"
#include "WinPanelPlaces.h"
#include "client/View.h"
#include "client/fish/table/Position.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
vector<GameView::Sign> TableSign::FindAll()
{
	// A fin that only touches the rim looks cut off, too.
	constexpr Vec2 MARGIN{20, 16};
	vector<GameView::Sign> all;
	for(const TableSpot &panel : WinPanelPlaces::Shown())
		all.push_back({.at = panel.at, .size = panel.size});
	for(const TableSpot &panel : PassingPanels::Shown())
		all.push_back({.at = panel.at, .size = panel.size, .isPassing = true});
	for(const Ref<TableSign> &sign : signs.All()) {
		if(!sign->IsSeen())
			continue;
		const Node &panel = *sign->node;
		const Vec2 size = panel.WholeSize();
		// From pivot (0, 0), a panel of 200 by 100 has its middle at (100, 50).
		const Vec2 middle = UI::canvas()->ToLocal(panel.ToWorld((Vec2{0.5f, 0.5f} - panel.pivot) * size)).Flat();
		// The margin comes after scaling: 200 wide at half the canvas's scale gives 120. A
		// mirrored panel has a negative scale, hence abs.
		all.push_back({.at = middle, .size = size * (abs(panel.WorldScale().x) / UI::canvas()->WorldScale().x) + MARGIN});
	}
	return all;
}

bool TableSign::IsSeen() const
{
	constexpr float MIN_ALPHA = 0.1f;
	if(!node->IsLive())
		return false;
	// A faded parent hides the panel, too. Each group is tested alone: two at 0.2 still count as
	// seen.
	for(Ref<Node> part = node; part; part = part->Parent()) {
		if(Ref<CanvasGroup> group = part->Get<CanvasGroup>(); group && group->alpha < MIN_ALPHA)
			return false;
	}
	return true;
}

REFLECT(TableSign, Component) {}
}
