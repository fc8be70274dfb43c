#pragma once

namespace Rivu {
// For a player without coins who has claimed all benefits of the day: tells when the next one is due, and where to get free coins
// until then.
struct FreeCoinsHint {
	static void Show();
};
}
