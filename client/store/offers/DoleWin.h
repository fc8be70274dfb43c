#pragma once

#include "DoleReel.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// The window with the wheel for the bought pack.
class DoleWin : public WindowBase {
public:
	void OnStart() override;
	void OnHide() override;
	void OnWin();
	void OnReelStopped();
	void OnBtnGet() { Collect(); }
	void OnRewardSeen();

	// Clip `dole_win_again` announces a second spin.
	Ref<Animator> anim;
	Ref<DoleReel> reel;
	// `effect1` shines at the end, `effect2` whenever the wheel stands.
	Ref<Node> reelRoot, btnGet, effect1, effect2;
	Ref<Label> gold, extra, countdown;
	Ref<CountUpLabel> total;

private:
	void SendRequest();
	void ShowExtra();
	void TurnAgain();
	void ReelEnd();
	// Whether the wheel turns twice for this pack.
	bool HasSecondSpin() const { return win.index[1] >= 0; }
	void ShowGet();
	void Tick();
	void Collect();

	enum Phase { AWAITS_DRAW, FIRST_SPIN, SECOND_SPIN, WON, COLLECTED };

	Phase phase = AWAITS_DRAW;
	// The server's draw for the bought pack, from the first spin on.
	DoleLottery win;
	// Seconds until the prize is claimed by itself.
	int secondsLeft = 10;
};
}
