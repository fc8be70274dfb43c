#pragma once

#include "Books.h"

namespace Rivu {
// A gift for purchases in a week.
struct TopUpGift {
	// The data of its page.
	static Json Page(Books &books, double now);
};
}
