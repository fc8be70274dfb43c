#pragma once

#include "client/player/Where.h"
#include "client/ui/questions/MessageBox.h"

namespace Rivu {
// How the player hears of a lost connection.
struct LossMessage {
	// A box about the connection. `onClosed` runs when it closes, by its button or with its scene, or at once when no box can open.
	static Ref<MessageBox> Open(const Text &text, const Callback<void()> &onClosed);

	// The table is lost, too. The message waits for the hall, as a box closes with its scene.
	void GoToHall();
	bool CanShow() const;
	// The box promises a reconnect, so it closes without a tap.
	void Close();

	Text text;
	// The hall that will show it. Without a value, any scene can.
	std::optional<Place> hall = {};
	Ref<MessageBox> box = {};
};
}
