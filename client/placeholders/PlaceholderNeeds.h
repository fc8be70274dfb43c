#pragma once

#include "engine/reflect/Class.h"

namespace Rivu {
// A missing template, as content/made/templates.tsv describes it.
struct PlaceholderInfo {
	enum Kind { UI, SCENE, EFFECT, OBJECT };
	Text name;
	Kind kind = UI;
	std::vector<Text> classes;
	// Paths, some with the class of the part: "deep/text:Label", "prizes[3]".
	std::vector<Text> parts;
	// The methods that its buttons call.
	std::vector<Text> methods;
	// The names of its clips.
	std::vector<Text> states;
};

// What parts are, in the order in which a window shows them. Players of clips have no place of their own.
enum class PartKind { LABEL, PICTURE, TOGGLE, SLIDER, TEXT_FIELD, LIST, COMPONENT, PLAIN_NODE, BUTTON, CLIP_PLAYER };

// A part that the component asks for.
struct WantedPart {
	Text path;
	PartKind kind;
	const Class *type;
	// How many parts a list of them has.
	std::optional<int> count = std::nullopt;
};

// Finds out what the component of a missing template needs, by its class and the template's description.
class PlaceholderNeeds {
public:
	explicit PlaceholderNeeds(PlaceholderInfo info);

	// The parts that the component's fields need, and those that the description lists.
	std::vector<WantedPart> Parts() const;
	// The references among the fields of a class.
	std::vector<WantedPart> PartsOf(const Class &c) const;
	// Whether a field of the component refers to one of that class.
	bool RefersTo(const Class &type) const;

	// The methods that buttons call.
	std::vector<Text> ButtonMethods() const;

	struct ClipCall {
		Text method;
		// A word in the name of the clip that calls it at its end; "" for any clip.
		Text wordInClip;
	};

	std::vector<ClipCall> ClipCalls() const;

	const PlaceholderInfo info;
	// The first class of the template; null when it has none. The others accompany it.
	const Class *main = nullptr;
	std::vector<const Class *> others;
};
}
