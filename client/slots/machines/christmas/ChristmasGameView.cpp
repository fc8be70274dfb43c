/*
 * Registers the view for reflection, with nothing of its own added.
 */
#include "ChristmasGameView.h"

namespace NS_SLOTS {
REFLECT(ChristmasGameView, MachineView) {}
}
