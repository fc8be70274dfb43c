#pragma once

#include "client/player/Where.h"

namespace Rivu {
// Leaves the table or the machine, which is lost with the connection. Returns the hall; none while the scenes change.
std::optional<Place> ReturnToHall();
}
