#pragma once

#include "Error.h"

namespace Rivu {
// A text that becomes a part of paths and addresses. Any other than the expected ones throws, wherever it comes from.
template <bool (*IS_GOOD)(const Text &)> class Restricted : public Text {
public:
	Restricted(const char *text) : Restricted(Text(text)) {}

	Restricted(const Text &text) : Text(text)
	{
		if(!IS_GOOD(text))
			throw RangeError("no such thing in the game: " + text.substr(0, 40));
	}
};
}
