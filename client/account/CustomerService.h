#pragma once

namespace Rivu {
// Opens the customer service chat; players of a higher VIP level get a separate queue.
void ShowHelp();
}
