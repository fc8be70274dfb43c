#pragma once

#include "GameRules.h"
#include "PlayerEvents.h"
#include "TouchEngine.h"

namespace Rivu {
// The table chat: emoji and lines of text, each shown for a while beside the sender's seat.
class GameUIEmoji : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnFrame() override;
	void OnClick();
	void SelectEmoji(int id);
	void OnClickSend();
	void OnTableChat(Args args);
	void OnPlayerLeave(const PlayerLeft &player);

	Ref<Node> panel;
	// The hidden originals of all bubbles.
	Ref<Node> emoji, text;
	Ref<InputField> chatContent;

private:
	// Seconds between two emoji of the player.
	static constexpr float cdTime = 3;

	void Close();
	void ShowEmoji(int seatId, int id);
	void ShowText(int seatId, const Text &message);
	// Replaces the seat's last bubble by a copy of `original`.
	Ref<Node> ShowBubble(int seatId, Ref<Node> original);

	bool isOpen = false;
	// The bubble of each seat.
	std::array<Ref<Node>, GameRules::SEATS> emojiInst;
	// Seconds since the player's last emoji.
	float timer = cdTime;
	Obj<TouchListener> listener;
};
}
