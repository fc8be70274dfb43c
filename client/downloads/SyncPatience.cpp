/*
 * Picks one of two text keys by a state that SyncOne shares.
 */
#include "SyncPatience.h"

#include "SyncOne.h"

namespace Rivu {
const char *SyncPatience::Word() const { return SyncOne::isFull ? "string_devicefull" : "string_downloadretrying"; }
}
