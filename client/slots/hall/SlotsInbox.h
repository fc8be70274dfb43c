#pragma once

#include "WindowBase.h"

namespace NS_SLOTS {
using namespace Rivu;
struct InboxMail;

// Coins that came by mail, to be collected one by one. What was collected is deleted.
class SlotsInbox : public WindowBase {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBtnClose() { CloseWindow(); }
	void OnBtnPlayFish();
	void InitInboxView(Args);
	// From that place to the hall's coins.
	void OnGoldFly(Args args);

	// The list, and what is seen when there is none.
	Ref<Node> page1, page2;
	Ref<ScrollView> scrollRect;

protected:
	void OnHide() override;

private:
	void CloseWhenEmpty();

	// Its last letter has been collected.
	bool isDone = false;
};

class SlotsInboxCell : public Component {
public:
	void SetMailInfoAtIndex(int index);
	void OnBtnCollectCoins();
	void OnRewardBack(Args);
	// At the end of its clip.
	void OnCellFadeOut();

	Ref<Lettering> giftCoins, from;
	Ref<Animator> hideCellAnim;
	Ref<Node> btnCollect;
	int32_t msgId = 0;
};
}
