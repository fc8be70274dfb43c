/*
 * Holds the tree of a generated template and writes it as indented text, each level two spaces
 * deeper. Child finds or adds nodes, Move and Shrink adjust them before Write, and TemplateText
 * forms the pieces of their lines.
 */
#include "PlaceholderNode.h"

using namespace std;

namespace Rivu {
PlaceholderNode &PlaceholderNode::Child(const Text &childName)
{
	for(PlaceholderNode &child : children) {
		if(child.name == childName)
			return child;
	}
	// The children are in a list, so references to earlier ones stay valid; PlaceholderParts keeps
	// pointers to them.
	return children.emplace_back(PlaceholderNode{.name = childName});
}

void PlaceholderNode::Move(Vec2 by)
{
	if(position)
		position = *position + by;
}

void PlaceholderNode::Shrink(float factor)
{
	if(position)
		position = *position * factor;
	scale *= factor;
}

void PlaceholderNode::Write(Text &out, const Text &indent) const
{
	for(const Text &line : lines)
		out += indent + line + "\n";
	if(position)
		out += indent + "at: " + TemplateText::AsList(*position) + "\n";
	// Full size is left out. Four characters leave two decimals: "0.750000" becomes "0.75".
	if(scale < 0.999f)
		out += indent + "scale: " + Text(to_string(scale), 0, 4) + "\n";
	for(const PlaceholderNode &child : children) {
		out += indent + TemplateText::Quoted("/" + child.name) + ":\n";
		child.Write(out, indent + "  ");
	}
}

Text TemplateText::Quoted(const Text &text) { return '"' + text + '"'; }
Text TemplateText::AsList(Vec2 v) { return "[" + to_string(lround(v.x)) + ", " + to_string(lround(v.y)) + "]"; }

Text TemplateText::ClassKey(const Class &c)
{
	constexpr string_view ENGINE_PREFIX = "Engine.";
	// "Engine.UI.Label" becomes "UI/Label".
	Text name = c.Name().starts_with(ENGINE_PREFIX) ? c.Name().substr(ENGINE_PREFIX.size()) : c.Name();
	ranges::replace(name, '.', '/');
	return name;
}

Text TemplateText::ClassLine(const Class &c)
{
	Text lists;
	for(const Field *f : c.Fields()) {
		if(f->kind->tag == ValueKind::LIST && f->kind->item->tag == ValueKind::REFERENCE)
			lists += (lists.empty() ? " { " : ", ") + f->name + ": " + Quoted(f->name + "/*");
	}
	return ClassKey(c) + ":" + (lists.empty() ? "" : lists + " }");
}
}
