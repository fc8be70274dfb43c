#pragma once

#include "Node.h"

namespace Rivu {
// What the player has asked for, taken at his tap. Whatever comes of it later and would lead him on, open a window or ask for
// money asks first whether it still holds. It has ended when he is in another scene, has opened something since that is still
// there, or wants something else by now:
//
//     void Door::OnBtnEnter() { wish = Wish::Take(); Fetch(); }
//     void Door::OnFetched() { if(wish.Holds()) Enter(); }
class Wish {
public:
	// None, which never holds.
	Wish() = default;
	// All before it have ended.
	static Wish Take();
	// For what is asked beside the newest one, and ends with it.
	static Wish Newest();
	bool Holds() const;

	// While a message is heard: it answers what the player wants no more, or what has been answered before. Models take it all the
	// same, but it opens no window, and no wish comes of it.
	static inline bool isTooLate = false;
	// Where the player is: a part of the scene, and all windows and panels that he may be busy with.
	static inline std::vector<Ref<Node>> (*place)() = nullptr;

private:
	static inline int newest = 1;
	int number = 0;
	int64_t since = 0;
	std::vector<Ref<Node>> from;
};
}
