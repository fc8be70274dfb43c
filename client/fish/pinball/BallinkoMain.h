// The windows of the two pinball games, and the component that opens them.
#pragma once

#include "BallinkoPro.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Opens the pinball when the server announces balls. Placed in every scene where this can happen.
class BallinkoView : public Component {
public:
	void OnShow(Args args);
	// Golden balls were bought. Their game begins in its own window, from any scene; the windows of the normal game and of the offer close.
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
	void Open(const char *windowTemplate);
};

// The base of both games' windows.
class BallinkoWindow : public WindowBase {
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

// The normal game.
class BallinkoMain : public BallinkoWindow {
protected:
	void OnHide() override;
};

// The Pro game, which is played with golden balls.
class BallinkoProMain : public BallinkoWindow {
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
}
