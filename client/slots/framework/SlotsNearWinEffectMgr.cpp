/*
 * Makes the list of glow nodes known to the engine's reflection.
 */
#include "SlotsNearWinEffectMgr.h"

namespace NS_SLOTS {
REFLECT(SlotsNearWinEffectMgr, Component) { FIELDS(NearWinObjects); }
}
