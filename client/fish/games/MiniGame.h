#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Base of the small games that cards open. The server pays with each draw; the displayed balance changes when the window closes.
class MiniGame : public WindowBase {
public:
	void OnOpened() override;

	// The close button appears when the server's answer takes too long.
	void OnRequestSent();

	Ref<Node> btnClose;
	// Instructions, visible until the game is decided.
	Ref<Node> rules;

protected:
	void OnAnswer();
	// Keeps the coins out of the displayed balance until the game ends.
	void HoldUntilEnd(int64_t coins);
	// If the game closes before it has shown this win, a reward window does.
	void BookUnshownWin(int64_t coins);
	void ShowTotalWin(int64_t total);

private:
	void ShowCloseButton() { btnClose->SetActive(true); }
	void End();

	Rewards unshownWin;
};
}
