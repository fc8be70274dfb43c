#pragma once

#include "client/player/Where.h"
#include "client/ui/questions/MessageBox.h"

namespace Rivu {
// How the player hears of a lost connection.
class LossMessage {
public:
	LossMessage() = default;
	explicit LossMessage(Text text) : text(std::move(text)) {}

	// A box about the connection. `onClosed` runs when it closes, by its button or with its scene, or at once when no box can open.
	static Ref<MessageBox> Open(const Text &text, const Callback<void()> &onClosed);

	// A box closes with its scene, so the message waits for the hall to which the player returns. Without one, any scene can show it.
	void WaitFor(std::optional<Place> newHall) { hall = newHall; }
	bool CanShow() const;
	void Show(const Callback<void()> &onClosed) { box = Open(text, onClosed); }
	// The box promises a reconnect, so it closes without a tap.
	void Close();

private:
	Text text;
	std::optional<Place> hall;
	Ref<MessageBox> box;
};
}
