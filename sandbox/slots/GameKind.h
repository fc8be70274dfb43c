#pragma once

namespace Rivu {
// What the reels of a machine play, as clients number it.
enum class GameKind { NORMAL, FREE };
}
