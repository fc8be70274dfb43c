// The extra abilities of stronger cannons, in the server's words, and a pack that is sold with them.
#pragma once

#include "client/core/TimeLeft.h"
#include "client/store/offers/WeaponOfferMessages.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
class ActivityTipsPointer;
class UIScrollView;

// Rotates through the abilities in one line, and unfolds into a list of all.
class WeaponPrivilege : public Component {
public:
	void OnStart() override;
	// The first answer is shown at once, with the list folded; later ones at the next Refresh.
	void SendRequest();
	void OnWeaponPrivilege(Args args);
	void OnGiftBuy(Args) { EndPromotion(); }
	// Shows the last answer, and unfolds the list.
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
	void Fill(bool isUnfolded);
	void AddRow(int row, const Text &textKey, bool isUnlocked);
	// Whether the list of all abilities is open.
	bool IsUnfolded() const { return scrollView->IsActive(); }
	void SetPanelVisible(bool isOpen);
	void SetLoopText();
	void StartLoop();
	void LoopStep();
	void NextText();
	// Seconds until the pack is no longer sold.
	int64_t SecondsLeft() const;
	void Tick();
	// The pack is sold, or its time is over.
	void EndPromotion();

	Obj<MsgWeaponPrivilege> msg;
	TimeLeft saleTime;
	// The ability in the one line.
	int loopIndex = 0;
};

// The window that sells the pack.
class WeaponPromotion : public WindowBase {
public:
	// `timeLeft`: until the pack is no longer sold.
	void SetData(const MsgWeaponPrivilege &msg, TimeLeft timeLeft);
	void OnBtnBuy();
	void OnGiftBuy(Args) { CloseWindow(); }

	Ref<LabelBase> value, time, price;
	List<Ref<Image>> icons;
	List<Ref<LabelBase>> counts;
	List<Ref<ActivityTipsPointer>> pointer;

private:
	void Tick();

	TimeLeft saleTime;
	// In coupons.
	int nPrice = 0;
	Text prodId;
};
}
