/*
 * Registers the view for reflection, without fields or methods of its own.
 */
#include "ChristmasGameView.h"

namespace NS_CHRISTMAS {
REFLECT(ChristmasGameView, MachineView) {}
}
