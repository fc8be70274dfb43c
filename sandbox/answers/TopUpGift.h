#pragma once

#include "Books.h"

namespace Rivu {
// A gift for those who have topped up enough in a week.
struct TopUpGift {
	// What its page is told.
	static Json Page(Books &books, double now);
};
}
