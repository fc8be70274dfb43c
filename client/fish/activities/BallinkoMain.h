// The windows of the pinball: the plain one and that of the golden balls, what both say at their end, and what opens them.
#pragma once

#include "BallinkoBoard.h"
#include "WindowBase.h"

namespace Rivu {
// Opens them when the server tells that there are balls; it stands wherever they may come.
class BallinkoView : public Component {
public:
	void OnShow(Args args);
	// Golden balls that were bought lead to their own window, from wherever the player is.
	void OnShowPro(Args);
	void OnBought(Args);
	// The connection was lost while a game was open.
	void OnConnected(Args) { CallIn(&BallinkoView::Resume, 1); }
	void Resume();
	void OnFetched();

private:
	void Open(const char *view);

	Text window;
};

class PinballWindow : public WindowBase {
public:
	void OnStart() override;
	void OnReward(Args);
	virtual void OnPaidEffect(Args);
	virtual void OnShowPro(Args) = 0;
	void OnClose(Args) { CloseWindow(); }

	Ref<Animator> ani;
	// The offer of golden balls, while it is there.
	Ref<Node> ballinkoTip;

protected:
	void OnHide() override;
	void ShowOffer();
};

class BallinkoMain : public PinballWindow {
public:
	void OnShowPro(Args) override;

protected:
	void OnHide() override;
};

class BallinkoProMain : public PinballWindow {
public:
	void OnStart() override;
	void OnPaidEffect(Args args) override;
	void OnShowPro(Args) override;
	void OnNoFree(Args);
	void OnLine(Args);

	Ref<BallinkoPro> board;
};

// What a whole game has won, when its last ball has landed. It is in the wallet already.
class BallinkoReward : public WindowBase {
public:
	void OnStart() override;
	void OnBtnReceive();

	Ref<RollingNumber> textChip;

protected:
	void OnHide() override;
};

class BallinkoProReward : public BallinkoReward {
public:
	void OnStart() override;
	void OnBtnOK() { OnBtnReceive(); }

	Ref<Node> re1, re2;
	Ref<Image> reward1, reward2;
	Ref<Label> num1, num2;
};

// Sells golden balls for coupons. What the free game has filled stays filled.
class BallinkoProUnlock : public WindowBase {
public:
	void OnStart() override;
	void OnBtnOK();
	void OnBtnCancel();
	void OnShowPro(Args) { CloseWindow(); }

	Ref<Image> reward1, reward2;
	Ref<Label> price, best;
	// On those that keep what has been hit.
	Ref<Node> tip1, tip2;
	Ref<BallinkoBall> ballinkoBall1, ballinkoBall2, ballinkoBall3;
};

// The pinball among the activities.
class PinballPage : public Component {
public:
	void OnEnable() override { OnNotify({}); }
	// Today's free balls may all have been played.
	void OnNotify(Args);
	void OnBtnPlay();
	void OnBtnGolden();

	Ref<Node> btnPlay, played;
};
}
