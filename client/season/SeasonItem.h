#pragma once

namespace Rivu {
// The kinds of items that a season collects.
enum class SeasonItem : int { LUCKY_BAG = 1, TOMATO, CARAMBOLA, PEARL };
}
