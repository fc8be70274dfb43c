#pragma once

namespace Rivu {
// The holidays for which the game dresses up. Messages have their numbers.
enum class Holiday : int { NONE, ALL_SAINTS_DAY, CHRISTMAS };
}
