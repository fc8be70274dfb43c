#include "LegibilityReport.h"

#include "Label.h"
#include "LegibilityCheck.h"

#include <regex>

using namespace std;

namespace Rivu {
namespace {
	constexpr float SMALLEST = 14;
	constexpr int MOMENT = 30;
	// A key without a text, a place that nobody has filled in, what comes of wrong sums.
	const regex NO_WORDS("^[a-z]+(_[a-z0-9]+)+$|\\{\\d|\\b(nan|inf|null)\\b|(^|[ x])-\\d[\\d.,]*($|[^\\d.,%])");
}

LegibilityReport::LegibilityReport()
{
	LegibilityCheck::onDrawn = [this](const Lettering &text, float size, float beyond) { See(text, size, beyond); };
}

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
	if(size > seen.size - 0.1f && ++seen.frames == MOMENT)
		Judge(*text.node, seen);
}

void LegibilityReport::Judge(const Node &node, const Seen &seen)
{
	Text path = node.name;
	for(Ref<Node> above = node.Parent(); above && above->Parent(); above = above->Parent())
		path = above->name + "/" + path;
	if(regex_search(seen.text, NO_WORDS))
		poor.try_emplace("no words " + path, seen.text);
	if(seen.size > 1 && seen.size < SMALLEST - 0.2f)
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
