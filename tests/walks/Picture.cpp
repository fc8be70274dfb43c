/*
 * Walks the node tree from the canvas, collects the enabled graphics that are opaque enough, and
 * sorts them by drawing order. Opacity is multiplied on the way down, and a canvas with its own
 * sorting changes the order for its whole subtree. `CutAtShade` then relies on the sorted list to
 * drop what is covered.
 */
#include "Picture.h"

#include "LegibilityReport.h"
#include "client/fish/effects/LayerPart.h"
#include "client/fish/effects/TableDimmer.h"
#include "client/ui/windows/UI.h"
#include "engine/system/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

#include <ranges>

using namespace std;

namespace Rivu {
namespace {
	Rect PlaceOf(const Graphic &graphic)
	{
		const auto *text = dynamic_cast<const LabelBase *>(&graphic);
		return text ? LegibilityReport::PlaceOf(*text) : Picture::PlaceOf(*graphic.node);
	}

	bool IsSolid(const Graphic &graphic, float alpha)
	{
		constexpr float MIN_ALPHA = 0.4f;
		const auto *text = dynamic_cast<const LabelBase *>(&graphic);
		const auto *image = dynamic_cast<const Image *>(&graphic);
		if((text && text->text.empty()) || (image && image->sprite.empty()))
			return false;
		return !graphic.additive && graphic.color.a * alpha > MIN_ALPHA;
	}
}

bool Drawn::IsShade() const
{
	// On a screen of 1000 x 500 pixels a graphic must cover more than 475000 of them; parts
	// outside the screen do not count.
	const Vec2 screen = Screen::Pixels();
	return Picture::AreaOf(place.Intersection({0, 0, screen.x, screen.y})) > 0.95f * screen.x * screen.y;
}

Picture::Picture()
{
	Add(UI::canvas(), {}, 1);
	// The sort has to be stable: graphics of equal order keep their place in the tree, where
	// parents and earlier siblings come first.
	ranges::stable_sort(all, [](const Drawn &a, const Drawn &b) { return a.order.IsBefore(b.order); });
}

bool Picture::CutAtShade()
{
	const auto shade = ranges::find_if(all | views::reverse, &Drawn::IsShade);
	if(shade == all.rend())
		return false;
	// `base()` points one past the topmost shade, so the shade itself goes too.
	all.erase(all.begin(), shade.base());
	return true;
}

Rect Picture::PlaceOf(const Node &node)
{
	const Vec2 size = node.WholeSize(), from = node.pivot * size * -1;
	return Rect::Between(Touch::ToScreen(node, from), Touch::ToScreen(node, from + size));
}

void Picture::Add(Ref<Node> node, DrawOrder order, float alpha)
{
	constexpr float MIN_ALPHA = 0.4f;
	// What is dimmed can still be seen.
	if(!node->IsActive() || node->Get<TableDimmer>())
		return;
	if(Ref<CanvasGroup> group = node->Get<CanvasGroup>())
		alpha *= group->alpha;
	if(Ref<LayerPart> part = node->Get<LayerPart>())
		alpha *= part->Alpha();
	if(Ref<Canvas> canvas = node->Get<Canvas>(); canvas && (canvas->overrideSorting || node == UI::canvas()))
		order = {.layer = canvas->sortingLayer, .order = canvas->order};
	// Groups of 0.6 within 0.6 give 0.36, and the whole subtree is skipped.
	if(alpha < MIN_ALPHA)
		return;
	if(Ref<Graphic> graphic = node->Get<Graphic>(); graphic && graphic->IsEnabled() && IsSolid(*graphic, alpha))
		all.push_back({.graphic = graphic, .place = Rivu::PlaceOf(*graphic), .order = order});
	for(Ref<Node> child : node->Children())
		Add(child, order, alpha);
}
}
