#pragma once

#include "Json.h"

namespace Rivu {
struct SharkHunt {
	// What the page of a hunt is told that ends then: when it is, and what it brings.
	static Json Page(int64_t end);
};
}
