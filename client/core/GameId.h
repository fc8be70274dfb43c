#pragma once

namespace Rivu {
// The numbers by which messages name the hall and the fish game. Slot machines have theirs, see Slots::GAME_ID().
constexpr int HALL_GAME = 9999;
constexpr int FISH_GAME = 28;
}
