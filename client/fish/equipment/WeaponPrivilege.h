#pragma once

#include "MsgWeaponPrivilege.h"
#include "client/core/TimeLeft.h"
#include "engine/scene/Component.h"

namespace Rivu {
class UIScrollView;

// The extra abilities of stronger cannons, in the server's words. Rotates through them in one line, and unfolds into a list of all.
// A button beside it leads to the pack that is sold with them.
class WeaponPrivilege : public Component {
public:
	void OnStart() override;
	// The first answer is shown at once, with the list folded; later ones at the next Refresh.
	void SendRequest();
	void OnWeaponPrivilege(const Obj<MsgWeaponPrivilege> &news);
	// The pack is sold, or its time is over.
	void EndPromotion();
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

	Obj<MsgWeaponPrivilege> msg;
	TimeLeft saleTimeLeft;
	// The ability in the one line.
	int loopIndex = 0;
};
}
