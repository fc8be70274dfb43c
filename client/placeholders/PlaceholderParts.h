#pragma once

#include "PlaceholderNeeds.h"
#include "PlaceholderNode.h"

namespace Rivu {
// Returns the sprite that fits a name, or `otherwise` when it knows none.
using SpriteGuess = std::function<Text(const Text &name, const Text &otherwise)>;

// Draws the parts of a placeholder, beside each other, row by row, from the top down.
class PlaceholderParts {
public:
	PlaceholderParts(const PlaceholderNeeds &needs, const SpriteGuess &guessSprite, float width)
		: needs(needs), guessSprite(guessSprite), width(width)
	{}

	// Draws a part below this node, unless there is one at that path. A button calls the method.
	void Place(PlaceholderNode &root, const WantedPart &wanted, const Text &method = "");
	void EndRow();
	float Height() const { return -top; }

private:
	static constexpr float COLUMN_GAP = 12, ROW_GAP = 8;

	void Draw(PlaceholderNode &node, const WantedPart &wanted, const Text &method);
	void DrawLabel(PlaceholderNode &node, const WantedPart &wanted);
	void DrawPicture(PlaceholderNode &node, const WantedPart &wanted);
	void DrawToggle(PlaceholderNode &node, const WantedPart &wanted);
	void DrawSlider(PlaceholderNode &node, const WantedPart &wanted);
	void DrawTextField(PlaceholderNode &node, const WantedPart &wanted);
	void DrawList(PlaceholderNode &node, const WantedPart &wanted);
	void DrawLongList(PlaceholderNode &node, const WantedPart &wanted);
	void DrawPlainNode(PlaceholderNode &node, const WantedPart &wanted);
	void DrawButton(PlaceholderNode &node, const WantedPart &wanted, const Text &method);
	// A component of the game, with parts of its own.
	void DrawComponent(PlaceholderNode &node, const WantedPart &wanted);
	// Gives the node its place in the row.
	void Add(PlaceholderNode &node, Vec2 size, std::vector<Text> lines);

	const PlaceholderNeeds &needs;
	const SpriteGuess &guessSprite;
	const float width;
	// How many components these parts lie in.
	int depth = 0;

	// The place for the next part.
	float top = 0;
	float left = 0;
	float rowHeight = 0;
	std::vector<PlaceholderNode *> row;
};
}
