#pragma once

#include "Books.h"

namespace Rivu {
struct SharkHunt {
	// What the page of a hunt is told that ends then: when it is, and what it brings.
	static Json Page(const Books &books, int64_t end);
};
}
