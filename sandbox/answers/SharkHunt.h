#pragma once

#include "Books.h"

namespace Rivu {
struct SharkHunt {
	// The data of the page for a hunt that ends then.
	static Json Page(const Books &books, int64_t end);
};
}
