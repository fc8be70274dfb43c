// The extra abilities of stronger cannons, in the server's words, and a pack that is sold with them.
#pragma once

#include "client/messages/GiftMessages.h"
#include "client/ui/WindowBase.h"

namespace Rivu {
class ActivityTipsPointer;
class UIScrollView;

// Rotates through the abilities in one line, and unfolds into a list of all.
class WeaponPrivilege : public Component {
public:
	void OnStart() override;
	// The first answer is shown at once, later ones at the next Refresh.
	void SendRequest();
	void OnWeaponPrivilege(Args args);
	void OnGiftBuy(Args) { EndPromotion(); }
	void Refresh();
	void OnBtnMore();
	void OnBtnPromotion();

	// The button that unfolds the list.
	Ref<Node> btnMore;
	Ref<Node> arrow;
	Ref<Node> scrollView;
	Ref<UIScrollView> content;
	Ref<LabelBase> loopText;
	Ref<Node> btnPromotion;
	Ref<LabelBase> countdown;

private:
	void AddRow(int row, const Text &textKey, bool isUnlocked);
	// Whether the list of all abilities is open.
	bool IsUnfolded() const { return scrollView->IsActive(); }
	void SetPanelVisible(bool isOpen);
	void SetLoopText();
	void StartLoop();
	void LoopStep();
	void NextText();
	// Seconds until the pack is no longer sold.
	int SecondsLeft() const;
	void Tick();
	// The pack is sold, or its time is over.
	void EndPromotion();

	Obj<MsgWeaponPrivilege> msg;
	// When the pack is no longer sold, in real time.
	double endTime = 0;
	// The ability in the one line.
	int loopIndex = 0;
	// Whether an answer has been shown.
	bool refreshed = false;
};

// The window that sells the pack.
class WeaponPromotion : public WindowBase {
public:
	// `secondsLeft`: until the pack is no longer sold.
	void SetData(const MsgWeaponPrivilege &msg, int secondsLeft);
	void OnBtnBuy();
	void OnGiftBuy(Args) { CloseWindow(); }

	Ref<LabelBase> value, time, price;
	List<Ref<Image>> icons;
	List<Ref<LabelBase>> counts;
	List<Ref<ActivityTipsPointer>> pointer;

private:
	void Tick();

	// When the pack is no longer sold, in real time.
	double endTime = 0;
	// In coupons.
	int nPrice = 0;
	Text prodId;
};
}
