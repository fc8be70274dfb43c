// The windows of the two pinball games.
#pragma once

#include "BallinkoPro.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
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
