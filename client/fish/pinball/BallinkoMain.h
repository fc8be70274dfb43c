// The windows of the two pinball games.
#pragma once

#include "BallinkoPro.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// The base of both games' windows.
class BallinkoWindow : public WindowBase {
public:
	void OnStart() override;
	void OnReward();
	virtual void OnPaidEffect();
	virtual void OnShowPro() { CloseWindow(); }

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
	void OnPaidEffect() override;
	void OnShowPro() override;
	void OnNoFree();
	void OnConnectionChanged();

	Ref<BallinkoPro> board;

private:
	void ShowGame();
};
}
