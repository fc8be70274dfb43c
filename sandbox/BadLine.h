#pragma once

namespace Rivu {
// What a bad line does to all that the sandbox says, for those who want to see it. How things stand is never told in another
// order than it was: only what answers a deed comes late, or once more.
struct BadLine {
	static inline double late = 0, again = 0;
	// Each so-many-th message is lost; 0 for none.
	static inline int loses = 0;
	static inline int said = 0;
	static inline bool isAnswering = false;
};
}
