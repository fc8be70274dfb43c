#pragma once

namespace Rivu {
// For who has no coins left, and has taken today's relief: when it comes again, and where he finds some until then.
struct FreeCoinsHint {
	static void Tell();
};
}
