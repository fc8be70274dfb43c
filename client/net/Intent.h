#pragma once

#include "engine/scene/Node.h"
#include "engine/scene/Time.h"

namespace Rivu {
// The player's intention at a tap. Code that runs later, and would change the scene, open a window or ask for money, first checks whether
// the intent is current. It ends when the player is in another scene, has opened something else that is still open, or has tapped for
// something else:
//
//     void Door::OnBtnEnter() { intent = Intent::Begin(); Fetch(); }
//     void Door::OnFetched() { if(intent.IsCurrent()) Enter(); }
class Intent {
public:
	// An empty intent, which is never current.
	Intent() = default;
	// Ends all earlier intents.
	static Intent Begin();
	// For what the game begins by itself, such as a download after which a notice opens: the player's next intent ends it.
	static Intent Latest();
	bool IsCurrent() const;

	using Views = std::vector<Ref<Node>>;
	// The window layer tells how to find what the player may be busy with: the part of the scene, and all windows and panels.
	static void FindOpenViewsWith(Views (*find)()) { findOpenViews = find; }

private:
	static Views OpenViews() { return findOpenViews ? findOpenViews() : Views(); }

	static inline Views (*findOpenViews)() = nullptr;
	static inline int latest = 1;
	int number = 0;
	Time::Moment startTime = 0;
	Views viewsAtTap;
};
}
