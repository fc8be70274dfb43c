// The wheel in the hall with which the guide begins.
#pragma once

#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
class SlotsRotateController;

// The wheel. It stops on the prize that the server has announced.
class FortuneQuestMiniGame : public WindowBase {
public:
	void OnStart() override;
	void SpinButtonClick();
	void OnAnswer(bool isAccepted);
	// Called when the wheel stands: shows the prize.
	void SendRewards();

	Ref<SlotsRotateController> wheel;
	// The segments of the wheel, clockwise from the top. The third one is the prize.
	SharedList<Ref<LabelBase>> segments;
	Ref<Node> handObj;
	Ref<Button> spineButton;
	Ref<Node> coinLiziObj;

private:
	Routine Spin();
	void PlayCoinAni();
	// Closes the wheel until it is offered again.
	void GiveUp();
};

// Removes the wheel if the quest does not allow it.
class FortuneQuestGuideMiniGame : public Component {
public:
	void OnStart() override;
};
}
