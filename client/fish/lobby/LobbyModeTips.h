#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Points an advanced player to further rooms, once per device.
class LobbyModeTips : public Component {
public:
	void OnStart() override { MarkShown(); }
	void CloseWindow() { Destroy(node); }
	void OnBtnOk() { CloseWindow(); }

	static bool IsDue();
	// The player has come to a table. In one of the further rooms there is nothing left to tell.
	static void MarkEntered();

private:
	static bool showed();
	static void MarkShown();

	// The player has been at a table in this run.
	static inline PerPlayer<bool> enteredRoom = false;
};
}
