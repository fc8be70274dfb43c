#pragma once

#include "engine/core/Vec.h"
#include "engine/reflect/Class.h"

namespace Rivu {
// A node of a generated template.
struct PlaceholderNode {
	Text name;
	// The node's settings as a template writes them, without position and scale.
	std::vector<Text> lines{};
	std::optional<Vec2> position{};
	float scale = 1;
	std::list<PlaceholderNode> children{};

	// Makes the child when there is none with that name.
	PlaceholderNode &Child(const Text &childName);
	void Move(Vec2 by);
	// Shrinks the node towards the middle of its parent.
	void Shrink(float factor);
	void Write(Text &out, const Text &indent) const;
};

// Pieces of a template's text.
namespace TemplateText {
	Text Quoted(const Text &text);
	Text AsList(Vec2 v);
	// The name of a class in templates.
	Text ClassKey(const Class &c);
	// The line that adds a component. Its lists get all children of the nodes with their names.
	Text ClassLine(const Class &c);
}
}
