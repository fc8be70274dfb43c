#pragma once

#include "Node.h"

namespace Rivu {
// The player's intention at a tap. Code that runs later, and would change the scene, open a window or ask for
// money, first checks whether the wish still holds. It ends when the player is in another scene, has opened something else that is
// still open, or has tapped for something else:
//
//     void Door::OnBtnEnter() { wish = Wish::Take(); Fetch(); }
//     void Door::OnFetched() { if(wish.Holds()) Enter(); }
class Wish {
public:
	// An empty wish, which never holds.
	Wish() = default;
	// Ends all earlier wishes.
	static Wish Take();
	// For requests beside the newest wish: ends with it.
	static Wish Newest();
	bool Holds() const;

	// Set while a message answers a request that the player no longer waits for, or repeats an answer. Models still read the
	// message, but it opens no window and starts no wish.
	static inline bool isTooLate = false;
	// Returns the part of the scene, and all windows and panels, that the player may be busy with.
	static inline std::vector<Ref<Node>> (*place)() = nullptr;

private:
	static inline int newest = 1;
	int number = 0;
	int64_t since = 0;
	std::vector<Ref<Node>> from;
};
}
