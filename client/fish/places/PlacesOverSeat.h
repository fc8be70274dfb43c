#pragma once

#include "client/fish/table/Position.h"

namespace Rivu {
// The places for a panel over a seat, the best one first. `inward` is its distance from the edge of the screen.
std::vector<Vec2> PlacesOverSeat(Vec2 size, Position::RelativeSeat relativeSeat, float inward);
}
