#pragma once

#include "Books.h"

namespace Rivu {
// A die and a wheel, once a day each, which multiply some coins.
struct Captain {
	static Json Page(const Books &books, double now, int64_t end);
};
}
