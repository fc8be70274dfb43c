#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// What a question or a notice is about: an item or a picture, and how many of it.
struct Subject {
	int itemId = 0;
	// For what is no item: a drawing's name.
	Text picture = "";
	// Told only if there are several.
	int64_t count = 0;
};
}
