// A template that draws itself: it finds out what a component asks for and lays it out so that it can be used.
#pragma once

#include "Class.h"

namespace Engine {
struct PlaceholderLayout {
	// What is known of a template beside its classes.
	struct Order {
		Text name, kind;
		std::vector<Text> classes, parts, methods, states;
	};
	// The picture that a name makes one think of, or nothing.
	using Guess = std::function<Text(const Text &name)>;

	static Text Draw(const Order &order, const Guess &picture);
};
}
