// The pinball windows: the plain game, the game with golden balls, the result of both, and the component that opens them.
#pragma once

#include "BallinkoBoard.h"
#include "client/ui/WindowBase.h"

namespace Rivu {
// Opens the pinball when the server announces balls. Placed in every scene where this can happen.
class BallinkoView : public Component {
public:
	void OnShow(Args args);
	// Golden balls were bought. Their game begins in its own window, from any scene; the windows of the plain game and of the offer close.
	void OnShowPro(Args);
	void OnBought(Args);

	// Resumes a game that was interrupted by a lost connection.
	void OnConnected(Args)
	{
		constexpr float RESUME_DELAY_SECONDS = 1;
		CallIn(&BallinkoView::Resume, RESUME_DELAY_SECONDS);
	}

private:
	void Resume();
	void OnFetched();
	void Open(const char *templateName);

	// The window that opens when its assets are there.
	Text window;
};

// The base of both games' windows.
class PinballWindow : public WindowBase {
public:
	void OnStart() override;
	void OnReward(Args);
	virtual void OnPaidEffect(Args);
	virtual void OnShowPro(Args) { CloseWindow(); }
	void OnClose(Args) { CloseWindow(); }

	Ref<Animator> ani;

protected:
	void OnHide() override;
	void ShowOffer();

private:
	// The offer of golden balls, if it is open.
	Ref<Node> ballinkoTip;
};

// The plain game.
class BallinkoMain : public PinballWindow {
protected:
	void OnHide() override;
};

// The Pro game, which is played with golden balls.
class BallinkoProMain : public PinballWindow {
public:
	void OnStart() override;
	void OnPaidEffect(Args args) override;
	void OnShowPro(Args) override;
	void OnNoFree(Args);
	void OnConnectionChanged(Args);

	Ref<BallinkoPro> board;

private:
	void ShowGame();
};

// The total winnings of a game, shown after the last ball. They are already credited.
class BallinkoReward : public WindowBase {
public:
	void OnStart() override;
	void OnBtnReceive() { Confirm(); }

	Ref<RollingNumber> textChip;
	// Coins that spring up around a large win.
	Ref<Node> hill;

protected:
	void OnHide() override;
	void Confirm();
};

// Shows the coins, and the two prizes that hits have filled up.
class BallinkoProReward : public BallinkoReward {
public:
	void OnStart() override;
	void OnBtnOK() { Confirm(); }

	// The cell, picture and count of each of the two prizes.
	Ref<Node> re1, re2;
	Ref<Image> reward1, reward2;
	Ref<Label> num1, num2;
};

// Sells golden balls for coupons. Prizes filled in the free game keep their hits.
class BallinkoProUnlock : public WindowBase {
public:
	void OnStart() override;
	void OnBtnOK();
	void OnBtnCancel();
	void OnShowPro(Args) { CloseWindow(); }

	Ref<Image> reward1, reward2;
	// `best` is the most that the player can win.
	Ref<Label> price, best;
	// Marks the prizes that keep their hits.
	Ref<Node> tip1, tip2;
	Ref<BallinkoBall> ballinkoBall1, ballinkoBall2, ballinkoBall3;
};

// The pinball's page in the activities window.
class PinballPage : public Component {
public:
	void OnEnable() override { ShowButtons(); }
	// Today's free balls may all have been played.
	void OnNotify(Args) { ShowButtons(); }
	void OnBtnPlay();
	void OnBtnGolden();

	Ref<Node> btnPlay, played;

private:
	void ShowButtons();
};
}
