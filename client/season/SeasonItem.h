#pragma once

namespace Rivu {
// The kinds of items that a season collects.
enum class SeasonItem : int32_t { LUCKY_BAG = 1, TOMATO, CARAMBOLA, PEARL };
}
