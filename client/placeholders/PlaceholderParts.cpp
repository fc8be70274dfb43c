/*
 * Sets parts out in centred rows and gives each node the template lines for its kind. Place finds
 * or makes the node for a path, Draw chooses the method for the kind, and that method calls Add,
 * which sets the lines and the position and moves the cursor on. The cursor and the open row are
 * shared by all these calls, so EndRow has to follow the last part: only then is its row centred
 * and counted in Height. A component fills itself through a second PlaceholderParts with rows of
 * its own.
 */
#include "PlaceholderParts.h"

#include "NameWords.h"
#include "PlaceholderClips.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/anim/Skeleton.h"
#include "engine/ui/AllWidgets.h"

using namespace std;

namespace Rivu {
using namespace TemplateText;

void PlaceholderParts::Add(PlaceholderNode &node, Vec2 size, vector<Text> lines)
{
	// The first part of a row always stays, so one that is wider than the row doesn't leave an
	// empty row above it.
	if(left > 0 && left + size.x > width)
		EndRow();
	node.lines = std::move(lines);
	// This line also marks the node as drawn, since Place skips nodes that have lines.
	node.lines.push_back("size: " + AsList(size));
	// Positions count from the middle of the row, and down is negative. In a width of 250, a first
	// part of 64 by 64 lies at x = 32 - 125 = -93 and y = -32.
	node.position = Vec2{left + size.x / 2 - width / 2, top - size.y / 2};
	row.push_back(&node);
	left += size.x + COLUMN_GAP;
	rowHeight = max(rowHeight, size.y);
}

void PlaceholderParts::EndRow()
{
	// `left` includes the gap after the last part, which is added back. For the single part of 64
	// in 250, `left` is 76, and the shift of (250 - 76 + 12) / 2 = 93 brings it to 0.
	for(PlaceholderNode *node : row)
		node->Move({(width - left + COLUMN_GAP) / 2, 0});
	// An empty row takes no height, so a second call in succession changes nothing.
	if(left > 0)
		top -= rowHeight + ROW_GAP;
	left = rowHeight = 0;
	row.clear();
}

void PlaceholderParts::Place(PlaceholderNode &root, const WantedPart &wanted, const Text &method)
{
	PlaceholderNode *node = &root;
	istringstream path(wanted.path);
	for(Text name; getline(path, name, '/');)
		node = &node->Child(name);

	// The first part at a path wins. Nodes that were only made on the way to a deeper part have no
	// lines yet and can still be drawn.
	if(!node->lines.empty())
		return;
	if(!wanted.count)
		return Draw(*node, wanted, method);

	node->lines.push_back("size: 0");
	node->position = Vec2();
	for(int i = 1; i <= *wanted.count; ++i)
		Draw(node->Child(to_string(i)), wanted, method);
}

void PlaceholderParts::Draw(PlaceholderNode &node, const WantedPart &wanted, const Text &method)
{
	switch(wanted.kind) {
		case PartKind::LABEL: return DrawLabel(node, wanted);
		case PartKind::PICTURE: return DrawPicture(node, wanted);
		case PartKind::TOGGLE: return DrawToggle(node, wanted);
		case PartKind::SLIDER: return DrawSlider(node, wanted);
		case PartKind::TEXT_FIELD: return DrawTextField(node, wanted);
		case PartKind::LIST: return DrawList(node, wanted);
		case PartKind::PLAIN_NODE: return DrawPlainNode(node, wanted);
		case PartKind::BUTTON: return DrawButton(node, wanted, method);
		case PartKind::COMPONENT: return wanted.type->IsA(ClassOf<LongList>()) ? DrawLongList(node, wanted) : DrawComponent(node, wanted);
		case PartKind::CLIP_PLAYER: return;
	}
}

void PlaceholderParts::DrawLabel(PlaceholderNode &node, const WantedPart &wanted)
{
	const Text key = ClassKey(*wanted.type);
	// A field of the base class gets a plain Label.
	const Text label = key == "LabelBase" ? "Label" : key;
	Add(node, {270, 34}, {label + ".body: { fontSize: 22, align: right, wrap: false, smallest: 14 }"});
	node.Child("caption").lines = {
		"Label.plain: { text: " + Quoted(NameWords::ToCaption(wanted.path)) + ", fontSize: 18, color: minor, align: left }",
		"pin: left",
		"size: 0",
	};
}

void PlaceholderParts::DrawPicture(PlaceholderNode &node, const WantedPart &wanted)
{
	const Text picture = guessSprite(wanted.path, "gift");
	if(wanted.type->IsA(ClassOf<ParticleSystem>())) {
		Add(node, {20, 20},
			{"ParticleSystem: { sprite: star, burst: 8, duration: 0.1, life: [0.4, 0.8], speed: [60, 160], particleSize: [20, 4] }"});
	}
	else if(wanted.type->IsA(ClassOf<Skeleton>()))
		Add(node, {120, 120}, {PlaceholderClips::SkeletonLine(needs.info, picture)});
	else {
		// A field of type Graphic gets an Image; derived classes keep their own key.
		const Text key = ClassKey(*wanted.type);
		Add(node, {64, 64}, {(key == "Graphic" ? "Image" : key) + ": " + picture});
	}
}

void PlaceholderParts::DrawToggle(PlaceholderNode &node, const WantedPart &wanted)
{
	Add(node, {150, 50}, {ClassKey(*wanted.type) + ":"});
	node.Child("off").lines = {"Image: tab-closed", "pin: fill"};
	node.Child("on").lines = {"Image: tab-open", "pin: fill"};
	node.Child("caption").lines = {
		"Label.button: { text: " + Quoted(NameWords::ToCaption(wanted.path)) + ", fontSize: 20, smallest: 14 }",
		"size: [130, 30]",
	};
}

void PlaceholderParts::DrawSlider(PlaceholderNode &node, const WantedPart &wanted)
{
	Add(node, {260, 24}, {ClassKey(*wanted.type) + ":", "Image: trough"});
	node.Child("fill").lines = {"Image: fill-go", "pin: fill"};
	node.Child("knob").lines = {"Image: slider-knob"};
}

void PlaceholderParts::DrawTextField(PlaceholderNode &node, const WantedPart &wanted)
{
	const Text key = ClassKey(*wanted.type);
	Add(node, {300, 56}, {key + ":", "Image: field"});
	// The inner label has to match the family of the field: keys that start with "Mesh" get a
	// MeshLabel.
	const Text label = key.starts_with("Mesh") ? "MeshLabel" : "Label";
	node.Child("label").lines = {label + ".body: { align: left, wrap: false }", "pin: fill", "size: [-30, 0]"};
}

void PlaceholderParts::DrawList(PlaceholderNode &node, const WantedPart &wanted)
{
	Add(node, {560, 220}, {ClassKey(*wanted.type) + ":", "RectMask:"});
	node.Child("content").lines = {"pin: top wide", "pivot: top", "size: [0, 220]"};
}

void PlaceholderParts::DrawLongList(PlaceholderNode &node, const WantedPart &wanted)
{
	Add(node, {540, 200}, {ClassKey(*wanted.type) + ":", "RectMask:"});
	PlaceholderNode &listRow = node.Child("row");
	listRow.lines = {"Image: row", "size: [520, 84]"};
	listRow.Child("text").lines = {"Label.body:"};
}

void PlaceholderParts::DrawPlainNode(PlaceholderNode &node, const WantedPart &wanted)
{
	// Unlike DrawPicture, this has no sprite to fall back on: a node whose name suggests nothing
	// stays invisible and only has a size.
	const Text picture = guessSprite(wanted.path, "");
	Add(node, {44, 44}, picture.empty() ? vector<Text>{} : vector<Text>{"Image: " + picture});
}

void PlaceholderParts::DrawButton(PlaceholderNode &node, const WantedPart &wanted, const Text &method)
{
	const Text caption = NameWords::ToCaption(method.empty() ? wanted.path : method);
	const bool isMain = NameWords::ContainsAny(caption,
		{"ok", "get", "collect", "buy", "enter", "start", "go", "receive", "yes", "play", "spin"});
	Text call;
	if(!method.empty()) {
		// A method may only be passed when `main` is set. ButtonMethods keeps to this, as it
		// returns no names without it.
		const Method *called = needs.main->FindMethod(method);
		// A method with a parameter is called with 0, so "onClick" becomes "onClick(0)".
		call = " " + Quoted(method + (called && called->parameters ? "(0)" : ""));
	}

	Add(node, {200, 64}, {isMain ? "Image: button-go-m" : "Image: button-other-m", ClassKey(*wanted.type) + ":" + call});
	const Text outline = isMain ? "go" : "other";
	node.Child("caption").lines = {
		"Label.button: { text: " + Quoted(caption) + ", fontSize: 24, smallest: 14, outlineColor: " + outline + " }",
		"size: [176, 34]",
		"at: [0, 3]",
	};
}

void PlaceholderParts::DrawComponent(PlaceholderNode &node, const WantedPart &wanted)
{
	constexpr int MAX_DEPTH = 2;
	constexpr size_t MAX_PARTS = 30;
	constexpr float WIDTH = 250, MIN_HEIGHT = 40, MAX_HEIGHT = 150;
	// Ends the nesting: components are drawn at depths 0 and 1, and one of the main class or of a
	// base of it would contain the whole template again. Such a part becomes an empty node without
	// its component.
	if(depth >= MAX_DEPTH || (needs.main && needs.main->IsA(*wanted.type)))
		return Add(node, {0, 0}, {});

	PlaceholderParts inside(needs, guessSprite, WIDTH);
	inside.depth = depth + 1;
	// A component with 30 or more parts is drawn without them, at the least height.
	if(const vector<WantedPart> inner = needs.PartsOf(*wanted.type); inner.size() < MAX_PARTS) {
		for(const WantedPart &part : inner) {
			if(part.kind != PartKind::CLIP_PLAYER)
				inside.Place(node, part);
		}
	}
	// Height only counts closed rows, so the last one has to be closed before it is read.
	inside.EndRow();

	const float height = max(MIN_HEIGHT, inside.Height());
	// The rows run from 0 down to -height, but a node's origin is its middle, so everything moves
	// up by half the height. The numbered children of a list move along with their holder.
	for(PlaceholderNode &child : node.children)
		child.Move({0, height / 2});
	// A height of 300 gives a scale of 0.5, and the row outside reserves 125 by 150.
	node.scale = min(1.f, MAX_HEIGHT / height);
	Add(node, Vec2{WIDTH, height} * node.scale, {ClassLine(*wanted.type)});
}
}
