// The first step of the guide for new players: the choice between fish and slots.
#pragma once

#include "SlotsNoviceModel.h"
#include "client/slots/hall/SlotsGameCell.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The choice between the fish lobby and the first machine.
class NoviceHallGuide : public WindowBase {
public:
	void OnStart() override;
	void OnBtnEnterSlotMachine();
	void OnBtnEnterFish();

	Ref<Node> Tf_slot;

protected:
	void OnHide() override;

private:
	void Choose(SlotsNoviceModel::GuideStep choice);

	// A button was pressed: closing the window is no answer then.
	bool hasChosen = false;
	Ref<SlotsGameCell> cell;
};

// Opens the choice when a player comes to the hall without having made it.
class SceneGuideUI : public Component {
public:
	void OnGameData();

private:
	// The choice opens once per visit.
	bool wasAsked = false;
};
}
