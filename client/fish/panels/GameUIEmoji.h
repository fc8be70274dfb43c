#pragma once

#include "client/core/Cooldown.h"
#include "client/core/GameRules.h"
#include "client/fish/play/TouchEngine.h"
#include "client/player/PlayerEvents.h"

namespace Rivu {
struct MsgTableChat;

// The table chat: emoji and lines of text, each shown for a while beside the sender's seat.
class GameUIEmoji : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnClick();
	void SelectEmoji(int id);
	void OnClickSend();
	void OnTableChat(const Obj<MsgTableChat> &chat);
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

	// The bubble of each seat.
	std::array<Ref<Node>, GameRules::SEATS> emojiInst;
	// Until the player may send the next emoji.
	Cooldown emojiPause;
	Obj<TouchListener> listener;
};
}
