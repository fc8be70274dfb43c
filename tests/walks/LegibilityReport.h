#pragma once

#include "engine/core/Transform.h"
#include "engine/render/ScenePainter.h"
#include "engine/scene/Node.h"

namespace Engine {
class LabelBase;
struct Pixels;
}

namespace Rivu {
class Stage;

// Reports texts that stand on the screen for more than a moment and are too small for a phone, wider than their place, as pale as their
// background, or no words at all. On a phone with a camera also texts and buttons below the camera or behind a round corner.
class LegibilityReport {
public:
	LegibilityReport();
	~LegibilityReport();
	// Checks once for each text whether its letters stand out from their surroundings in this picture of the stage.
	void CompareColors(const Pixels &picture, Stage &stage);
	// Call this in each frame: looks for buttons that a phone hides. Texts are noted while they are drawn.
	void Inspect(const Stage &stage);
	// Returns what cannot be read and was not returned before, a line each.
	Text TakeFaults();
	// Returns the buttons that have no room for a finger, a line each.
	static Text FindCramped(const ScenePainter &painter);
	// The rectangle of the letters, in pixels from the lower left corner.
	static Rect PlaceOf(const LabelBase &text);
	// The greatest difference of their red, green and blue, from 0 to 255.
	static int DifferenceOf(uint32_t pixel, uint32_t other);

private:
	// How a text stands on the screen.
	struct Appearance {
		Text text;
		// In units of the screen.
		float fontSize = 0;
		// How many units the letters reach beyond their place.
		float excessWidth = 0;
		// For how many seconds the text has looked the same.
		float seconds = 0;
		bool isJudged = false;
	};

	struct HiddenPlace {
		Rect place;
		float seconds = 0;
	};

	// Notes once for each node what is wrong with its words.
	void Report(const Node &node, const Text &wrong, const Text &words);
	void FindCover(const LabelBase &text, std::span<const TouchArea> above);
	void InspectText(const LabelBase &text, float fontSize, float excessWidth);
	// Judges a text once, when it has stood still for so long.
	void JudgeAfter(float seconds, const Node &node, Appearance &appearance);
	void Judge(const Node &node, const Appearance &appearance);
	// The place is in pixels.
	void InspectPlace(Ref<Node> node, const Rect &place, const Text &what);

	std::unordered_map<Ref<Node>, Appearance> texts;
	// The nodes that the phone hides.
	std::unordered_map<Ref<Node>, HiddenPlace> hidden;
	// The paths of the texts whose colours were compared.
	std::set<Text> compared;
	// What is told, by the node's path and the kind of fault.
	std::map<std::pair<Text, Text>, Text> faults;
};
}
