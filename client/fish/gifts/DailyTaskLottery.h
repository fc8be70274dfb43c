#pragma once

#include "client/luck/LoopFlash.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// The draw in the last box of the daily tasks: a light runs around eight prizes. Starts by itself after a countdown.
class DailyTaskLottery : public WindowBase {
public:
	void OnStart() override;
	void OnBtnGo() { RequestDraw(); }
	void OnEvtBigReward(int index);
	void OnEvtShow();

	Ref<LoopFlash> loopFlash;
	SharedList<Ref<Image>> icons;
	SharedList<Ref<LabelBase>> counts;
	Ref<Button> btnGo;
	// The seconds that are left.
	Ref<LabelBase> countdown;
	// The words beside the seconds.
	Ref<LabelBase> txt;
	// Seconds until the draw starts by itself.
	int seconds = 5;

protected:
	void OnHide() override;

private:
	void CountDown();
	void RequestDraw();
	void Finish();
	// The light runs, or rests on the prize.
	bool IsDrawn() const { return IsPending(&DailyTaskLottery::Finish); }
};
}
