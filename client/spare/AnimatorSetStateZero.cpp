/*
 * Registers the behaviour that sets the animator's state to 0 on leaving.
 */
#include "AnimatorSetStateZero.h"

namespace Rivu {
REFLECT(AnimatorSetStateZero, StateBehaviour) {}
}
