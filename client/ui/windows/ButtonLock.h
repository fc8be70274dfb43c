#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Locks the buttons of a layer or a window for a moment, as a late tap may be meant for what was there before.
class ButtonLock : public Component {
public:
	// A longer lock that is already running wins.
	void Begin(float seconds);
	void End();

	// Stores the areas of a closing view's buttons: a late tap there may still be meant for them.
	void StoreButtonsOf(const Node &view);
	bool IsOnClosedButton(Vec2 pixel) const;

	// A press outside these areas is meant for what is on the screen now, so it ends the lock.
	void OnFrame() override;

private:
	// In game time.
	double endTime = 0;
	// In pixels of the screen.
	std::vector<Rect> closedButtons;
};
}
