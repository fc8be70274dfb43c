/*
 * Listens to texts as they are drawn and notes those that keep their size long enough to be read,
 * yet are too small, too wide for their place or no proper words. See follows each node's text and
 * size and hands it to Judge, which files what it finds by kind and path until Tell takes it out.
 * Cramped stands apart: it works on a painter's areas and keeps nothing.
 */
#include "LegibilityReport.h"

#include "Label.h"
#include "LegibilityCheck.h"
#include "Painter.h"
#include "Screen.h"
#include "Widget.h"

#include <regex>

using namespace std;

namespace Rivu {
namespace {
	constexpr int MOMENT = 30;
	// A key without a text, a place that nobody has filled in, what comes of wrong sums.
	const regex NO_WORDS("^[a-z]+(_[a-z0-9]+)+$|\\{\\d|\\b(nan|inf|null)\\b|(^|[ x])-\\d[\\d.,]*($|[^\\d.,%])");
}

LegibilityReport::LegibilityReport()
{
	LegibilityCheck::onDrawn = [this](const Lettering &text, float size, float beyond) { See(text, size, beyond); };
}

// The hook holds this object's address, so it must not outlive it. There is one hook for all
// reports: the latest one made takes it over.
LegibilityReport::~LegibilityReport() { LegibilityCheck::onDrawn = nullptr; }

void LegibilityReport::See(const Lettering &text, float size, float beyond)
{
	Seen &seen = all[text.node.Get()];
	if(seen.text != text.text)
		seen = {text.text};
	// While it grows or shrinks nobody reads it.
	if(size > seen.size + 0.1f) {
		seen.size = size;
		seen.frames = 0;
	}
	seen.beyond = beyond;
	// Frames below the largest size so far do not count. Growth resets the count before this line,
	// so the 30th frame at full size judges, and equality keeps later frames from judging again.
	if(size > seen.size - 0.1f && ++seen.frames == MOMENT)
		Judge(*text.node, seen);
}

static Text PathOf(const Node &node)
{
	Text path = node.name;
	for(Ref<Node> above = node.Parent(); above && above->Parent(); above = above->Parent())
		path = above->name + "/" + path;
	return path;
}

// At the edge of its list, or of the screen: the player draws it nearer first.
static bool IsCutOff(const Painter::Area &area, Vec2 middle, float least)
{
	Rect seen{max(area.mask.left, 0.f), max(area.mask.bottom, 0.f), min(area.mask.right, Screen::Pixels().x), min(area.mask.top, Screen::Pixels().y)};
	// Negative when the middle lies outside what is visible, which thus counts as cut off too.
	return min({middle.x - seen.left, seen.right - middle.x, middle.y - seen.bottom, seen.top - middle.y}) < least;
}

Text LegibilityReport::Cramped(const Painter &painter)
{
	// In units, and what is enough beside a neighbour or at the edge of a list.
	constexpr float FINGER = 70, ENOUGH = 45;
	Text told;
	for(const Painter::Area &area : painter.Areas()) {
		auto *widget = dynamic_cast<Widget *>(area.owner.Get());
		if(!widget || !dynamic_cast<ClickHook *>(widget) || !widget->IsInteractable())
			continue;
		Ref<Node> node = widget->node;
		Vec2 size = node->Size(), middle = Touch::ToScreen(*node, {(0.5f - node->pivot.x) * size.x, (0.5f - node->pivot.y) * size.y});
		if(Touch::Clicked(middle) != node || IsCutOff(area, middle, ENOUGH / 2 * Screen::PixelsPerUnit()))
			continue;
		bool hasNeighbour = false;
		auto reach = [&](Vec2 way) {
			// Goes outwards a unit at a time until a press would meet something else, 35 units at
			// most. Two opposite ways give up to 70: a lone button needs 68, one with a neighbour
			// or an edge on any side 45.
			for(float far = 0; far < FINGER / 2; ++far) {
				Vec2 at = middle + way * far * Screen::PixelsPerUnit();
				Ref<Node> met = Touch::Clicked(at);
				if(met == node)
					continue;
				hasNeighbour |= (met && met->Get<Widget>()) || at.x <= max(area.mask.left, 0.f) || at.y <= max(area.mask.bottom, 0.f) ||
					at.x >= min(area.mask.right, Screen::Pixels().x) || at.y >= min(area.mask.top, Screen::Pixels().y);
				return far;
			}
			return FINGER / 2;
		};
		float width = reach({-1, 0}) + reach({1, 0}), height = reach({0, -1}) + reach({0, 1});
		if(min(width, height) < (hasNeighbour ? ENOUGH : FINGER - 2))
			told += Texts::Format("narrow {0:F0} x {1:F0} ", width, height) + PathOf(*node) + "\n";
	}
	return told;
}

void LegibilityReport::Judge(const Node &node, const Seen &seen)
{
	Text path = PathOf(node);
	// The first finding of a kind stays for its path until Tell empties the list.
	if(regex_search(seen.text, NO_WORDS))
		poor.try_emplace("no words " + path, seen.text);
	if(seen.size > 1 && seen.size < smallest - 0.2f)
		poor.try_emplace("small " + path, Texts::Format("{0:F1}", seen.size) + " " + seen.text);
	if(seen.beyond > 3 && node.Size().x > 0 && node.Get<Lettering>()->smallest > 0)
		poor.try_emplace("wide " + path, Texts::Format("{0:F0}", seen.beyond) + " " + seen.text);
}

Text LegibilityReport::Tell()
{
	Text told;
	for(const auto &[path, text] : exchange(poor, {}))
		told += path + ": " + text + "\n";
	return told;
}
}
