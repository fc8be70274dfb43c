#pragma once

namespace Rivu {
// For a player without coins who has taken today's relief: tells when the next relief is due, and where to get free coins until then.
struct FreeCoinsHint {
	static void Show();
};
}
