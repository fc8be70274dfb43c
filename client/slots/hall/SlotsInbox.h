#pragma once

#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
struct InboxMail;

// Coins that came by mail, collected letter by letter.
class SlotsInbox : public WindowBase {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBtnClose() { CloseWindow(); }
	void OnBtnPlayFish();
	void InitInboxView(Args) { ShowLetters(); }
	// Coins fly from the given place to the hall's wallet.
	void OnGoldFly(Args args);

	// The list of letters.
	Ref<Node> page1;
	// Shown when the inbox is empty.
	Ref<Node> page2;
	Ref<ScrollView> scrollRect;
	// The window's frame.
	Ref<Node> bg;

private:
	void ShowLetters();
	void GrowToFit();
	// The last letter has been collected: the window closes when its coins have flown.
	void CloseWhenEmpty();
};

// A letter with its coins.
class SlotsInboxCell : public Component {
public:
	void SetMailInfoAtIndex(int index);
	void OnBtnCollectCoins();
	void OnRewardBack(Args);
	// Called at the end of the cell's clip.
	void OnCellFadeOut() { Destroy(node); }

	Ref<LabelBase> giftCoins, from;
	Ref<Animator> hideCellAnim;
	Ref<Node> btnCollect;

private:
	int32_t msgId = 0;
};
}
