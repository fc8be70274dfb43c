/*
 * Finds a place on the screen where a message covers as little as possible, and lists what it
 * covers. The constructor walks the canvas once and gathers the visible texts and buttons as
 * rectangles in pixels, so later changes of the canvas don't count. CoverCost rates a place by
 * overlap and weight; Nearest searches a grid for the lowest cost, and CoveredBy uses both to
 * judge where a box stands now.
 */
#include "FreePlace.h"

#include "client/View.h"
#include "client/ui/windows/UI.h"
#include "engine/system/Screen.h"
#include "engine/ui/Label.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float MIN_VISIBLE_ALPHA = 0.1f;

	Rect PixelsBetween(const Node &node, Vec2 from, Vec2 to)
	{
		return Rect::Between(Touch::ToScreen(node, from), Touch::ToScreen(node, to));
	}

	Rect PixelsOf(const Node &node)
	{
		const Vec2 size = node.WholeSize();
		// Points are relative to the pivot: a node of 200 by 100 with its pivot in the middle
		// reaches from (-100, -50) to (100, 50).
		const Vec2 lowerLeft = Vec2{} - node.pivot * size;
		return PixelsBetween(node, lowerLeft, lowerLeft + size);
	}

	// Each side is cut at 0 by itself, as two negative sides would otherwise multiply to a
	// positive area.
	float AreaOf(const Rect &area) { return max(area.Width(), 0.f) * max(area.Height(), 0.f); }

	Rect WholeScreen() { return {0, 0, Screen::Pixels().x, Screen::Pixels().y}; }

	// The visible part of a text: with its outline, but without the air above its capitals.
	Rect DrawnPartOf(const LabelBase &text)
	{
		constexpr float EMPTY_SHARE = 0.2f;
		const float rim = text.outline * Screen::PixelsPerUnit();
		const float emptyTop = PixelsBetween(*text.node, {}, {0, text.fontSize * EMPTY_SHARE}).Height();
		const Rect letters = FreePlace::LettersOf(text);
		return {letters.left - rim, letters.bottom - rim, letters.right + rim, letters.top + rim - emptyTop};
	}

	// The shade of a window hides what lies below. A clear picture that only catches taps does not.
	bool IsShade(const Node &node)
	{
		Ref<Image> picture = node.Get<Image>();
		if(!picture || !picture->takesTouches || picture->color.a < MIN_VISIBLE_ALPHA)
			return false;
		return AreaOf(PixelsOf(node).Intersection(WholeScreen())) >= AreaOf(WholeScreen());
	}

	// A card as large as a door may be covered in part: its texts count by themselves.
	bool IsButton(const Node &node)
	{
		constexpr Vec2 MAX_SIZE{420, 130};
		const Rect area = PixelsOf(node);
		if(area.Width() > MAX_SIZE.x * Screen::PixelsPerUnit() || area.Height() > MAX_SIZE.y * Screen::PixelsPerUnit())
			return false;
		for(Ref<Component> part : node.GetAll<Component>()) {
			if(part->IsEnabled() && dynamic_cast<ClickHook *>(part.Get()))
				return true;
		}
		return false;
	}
}

FreePlace::FreePlace(const Node &message)
{
	// Without a canvas the list stays empty, and Nearest returns the wanted place, moved onto the
	// screen if need be.
	if(UI::canvas())
		AddObstaclesOf(UI::canvas(), message, WholeScreen());
}

Vec2 FreePlace::Nearest(Vec2 wanted, Vec2 size) const
{
	// The distance to the edge of the screen.
	constexpr Vec2 EDGE_MARGIN{8, 4};
	// Messages are wide and low, so the height needs finer steps.
	constexpr Vec2 SEARCH_STEP{16, 4};
	const float unit = Screen::PixelsPerUnit();
	const Vec2 step = SEARCH_STEP * unit, half = size * 0.5f;
	const Vec2 first = half + Vec2{EDGE_MARGIN.x + UI::leftSpace(), EDGE_MARGIN.y} * unit;
	const Vec2 last = Screen::Pixels() - half - Vec2{EDGE_MARGIN.x + UI::rightSpace(), EDGE_MARGIN.y} * unit;
	// A box too large for the screen makes `first` exceed `last`, which std::clamp doesn't allow.
	// This form then gives `last`, the loops below try nothing, and that place is returned.
	const Vec2 start{min(max(wanted.x, first.x), last.x), min(max(wanted.y, first.y), last.y)};

	Vec2 best = start;
	float leastCost = CoverCost(start, size);
	float leastDistance = 0;
	if(leastCost == 0)
		return start;

	auto consider = [&](Vec2 middle) {
		const float distance = (middle - start).Length();
		if(leastCost == 0 && distance >= leastDistance)
			return;
		const float cost = CoverCost(middle, size);
		if(cost < leastCost || (cost == leastCost && distance < leastDistance)) {
			leastCost = cost;
			leastDistance = distance;
			best = middle;
		}
	};

	// One column of the searched places goes through `start`.
	const float firstX = start.x - floor((start.x - first.x) / step.x) * step.x;
	// With `first.x` at 30, `start.x` at 100 and a step of 16, the columns begin at 36, and the
	// fifth one is at 100.
	for(float y = first.y; y <= last.y; y += step.y) {
		for(float x = firstX; x <= last.x; x += step.x)
			consider({x, y});
	}
	return best;
}

float FreePlace::CoverCost(Vec2 middle, Vec2 size) const
{
	const Rect area{middle.x - size.x / 2, middle.y - size.y / 2, middle.x + size.x / 2, middle.y + size.y / 2};
	float cost = 0;
	// An overlap of 10 by 5 pixels costs 5000 on a button, 50 on a text and 5 on a title.
	for(const Obstacle &other : obstacles)
		cost += AreaOf(area.Intersection(other.area)) * other.Weight();
	return cost;
}

vector<Ref<Node>> FreePlace::CoveredBy(const Node &box) const
{
	// A button that beats may touch the message for a moment.
	constexpr float ALLOWED_OVERLAP = 3;
	const float overlap = ALLOWED_OVERLAP * Screen::PixelsPerUnit();

	const Rect whole = PixelsOf(box);
	const Rect area{whole.left + overlap, whole.bottom + overlap, whole.right - overlap, whole.top - overlap};
	const Vec2 size{whole.Width(), whole.Height()};
	// Tells whether the box could stand free elsewhere. If so, whatever it covers is listed; if
	// not, only buttons are.
	const bool hasRoom = CoverCost(Nearest(whole.Centre(), size), size) == 0;

	vector<Ref<Node>> covered;
	for(const Obstacle &other : obstacles) {
		if((hasRoom || other.isButton) && AreaOf(area.Intersection(other.area)) > 0)
			covered.push_back(other.node);
	}
	return covered;
}

Rect FreePlace::LettersOf(const LabelBase &text)
{
	const Node &node = *text.node;
	const Vec2 size = node.WholeSize();
	Vec2 textSize{text.PreferredWidth(), text.PreferredHeight()};
	if(text.wrap)
		textSize.y = max(size.y, textSize.y);
	if((text.wrap || text.smallest > 0) && size.x > 0)
		textSize.x = min(textSize.x, size.x);
	// `align` shares out the spare room: a text 120 wide, centred in a node of 200 with its pivot
	// in the middle, has 40 on its left and reaches from -60 to 60.
	const Vec2 from = text.align * (size - textSize) - node.pivot * size;
	return PixelsBetween(node, from, from + textSize);
}

void FreePlace::AddObstaclesOf(Ref<Node> node, const Node &message, Rect mask)
{
	Ref<CanvasGroup> group = node->Get<CanvasGroup>();
	if(!node->IsActive() || node.Get() == &message || (group && group->alpha < MIN_VISIBLE_ALPHA))
		return;

	// A node comes before its children, and they come in order, so what is gathered so far lies
	// below the shade.
	if(IsShade(*node))
		obstacles.clear();
	// `mask` is a copy, so this narrows it for the node and what lies inside it, not for its
	// siblings.
	if(node->Get<RectMask>() || node->Get<ShapeMask>())
		mask = mask.Intersection(PixelsOf(*node));
	if(Ref<LabelBase> text = node->Get<LabelBase>(); text && !text->text.empty() && text->color.a > MIN_VISIBLE_ALPHA)
		AddObstacle({.node = node, .area = DrawnPartOf(*text), .isButton = false}, mask);
	if(IsButton(*node))
		AddObstacle({.node = node, .area = PixelsOf(*node), .isButton = true}, mask);

	for(Ref<Node> child : node->Children())
		AddObstaclesOf(child, message, mask);
}

void FreePlace::AddObstacle(const Obstacle &obstacle, const Rect &mask)
{
	if(const Rect visible = obstacle.area.Intersection(mask); AreaOf(visible) > 0)
		obstacles.push_back({.node = obstacle.node, .area = visible, .isButton = obstacle.isButton});
}

// A title weighs little, as the player knows which window is open.
float FreePlace::Obstacle::Weight() const
{
	constexpr float BUTTON_WEIGHT = 100, TITLE_WEIGHT = 0.1f;
	if(isButton)
		return BUTTON_WEIGHT;
	return node->name == "title" ? TITLE_WEIGHT : 1;
}
}
