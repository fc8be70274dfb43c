#pragma once

#include "engine/assets/Yaml.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The lines of a template that describe a node.
struct TemplatePart {
	// "content/ui_gift/gift.yaml"
	Text file;
	// Of the node itself, or of the nearest part above it that the file names; the rest comes from a piece.
	int line = 0;
	// The line that hides the node: active: false. 0 when there is none.
	int hidingLine = 0;

	Text Place() const { return file + ":" + std::to_string(line); }

	// None for what the code has made, and for templates that nobody has written yet.
	static std::optional<TemplatePart> Of(const Node &node);
	// A line for a report: "content/ui_gift/gift.yaml:7: it is too wide (gift/btnTake/text)".
	static Text Describe(const Node &node, const Text &wrong);
	// The places of all parts with that name.
	static std::vector<Text> PlacesOf(const Text &name);
};
}
