#pragma once

#include "TouchEngine.h"

namespace Rivu {
// What the players at a table tell each other: faces, and lines of text. Each is shown for a while beside its seat.
class GameUIEmoji : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnFrame() override;
	void OnClick();
	void SelectEmoji(int id);
	void OnClickSend();
	void OnTableChat(Args args);
	void OnPlayerLeave(Args args);

	Ref<Node> panel;
	// What bubbles are copied from; they stay hidden.
	Ref<Node> emoji, text;
	Ref<InputField> chatContent;

private:
	static constexpr float cdTime = 3;

	bool OnTouch(Vec2);
	void Close();
	Ref<Node> Say(int seatId, Ref<Node> bubble);

	std::array<Ref<Node>, 4> emojiInst;
	// Seconds since the last own face.
	float timer = cdTime;
	Obj<TouchListener> listener;
};
}
