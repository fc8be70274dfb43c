#pragma once

#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
struct InboxMail;

// Coins that came by mail, claimed mail by mail.
class SlotsInbox : public WindowBase {
public:
	void OnStart() override { ShowMails(); }
	void OnBtnClose() { CloseWindow(); }
	void OnBtnPlayFish();
	void InitInboxView() { ShowMails(); }
	// Coins fly from the given place to the hall's wallet.
	void OnGoldFly(Vec3 from);

	// The list of mails.
	Ref<Node> page1;
	// Shown when the inbox is empty.
	Ref<Node> page2;
	Ref<ScrollView> scrollRect;
	// The window's frame.
	Ref<Node> bg;

private:
	void ShowMails();
	void GrowToFit();
	// The last mail has been claimed: the window closes when its coins have flown.
	void CloseWhenEmpty();
};

// A mail with its coins.
class SlotsInboxCell : public Component {
public:
	void SetMailInfoAtIndex(int index);
	void OnBtnCollectCoins();
	void OnRewardBack();
	// Called at the end of the cell's clip.
	void OnCellFadeOut() { Destroy(node); }

	Ref<LabelBase> giftCoins, from;
	Ref<Animator> hideCellAnim;
	Ref<Node> btnCollect;

private:
	int msgId = 0;
};
}
