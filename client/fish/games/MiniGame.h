#pragma once

#include "MsgGiftItem.h"
#include "WindowBase.h"

namespace Rivu {
// What the small games behind the cards have in common. The server pays with each draw; the wallet shows it all at the end,
// with a big win, and also when the game goes before that.
class MiniGame : public WindowBase {
public:
	void OnCreate() override;
	// At another table, or at this one after a reconnect, the server knows nothing of it any more.
	void OnTableInfo(Args) { CloseWindow(); }

	// The way out shows when the server says nothing for long.
	void Asked();
	Ref<Node> btnClose;
	// What to do, until it is done.
	Ref<Node> rules;

protected:
	void Answered();
	void Keep(int64_t coins);
	// What is won before it is shown; when the game goes in between, it is told afterwards.
	void Promise(int64_t coins);
	void Win(int64_t total);

private:
	void OfferWayOut() { btnClose->SetActive(true); }
	void End();

	Rewards promised;
};
}
