#pragma once

#include "client/luck/SlotsRotateController.h"
#include "client/slots/framework/SlotsActionWindow.h"

namespace NS_SLOTS {
// The wheel of a machine: the player turns it once, the server knows where it stops.
class WheelGame : public SlotsActionWindow {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBtnSpin() { Spin(); }
	void OnAccelerateFinish() { CallNowAndEvery(&WheelGame::PlayWheelLoopAudio, 1); }
	void OnConstantFinish();
	virtual void OnRotateFinish();

	Ref<SlotsRotateController> rotateController;
	Ref<Button> Btn_spin;

protected:
	void ActForPlayer() override;
	virtual void Spin();

private:
	void PlayWheelLoopAudio();
};
}
