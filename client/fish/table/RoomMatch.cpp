/*
 * Splits a countdown into two padded numbers: 3725 seconds give "62:05".
 */
#include "RoomMatch.h"

#include "engine/core/Format.h"
#include "engine/core/Texts.h"

namespace Rivu {
Text RoomMatch::FormatTime(int secondsLeft) { return Texts::Format("{0:D2}:{1:D2}", {secondsLeft / 60, secondsLeft % 60}); }
}
