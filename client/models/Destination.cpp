/*
 * Forgets the player's next table when "evt_turned_back" is raised.
 */
#include "Destination.h"

#include "client/core/Listen.h"

namespace Rivu {
LISTEN("evt_turned_back") { Destination::Forget(); }
}
