#pragma once

#include "TimeAway.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// Asks how the player likes the game, and sends those who do to the store for a rating.
class SlotsEvaluation : public WindowBase {
public:
	void OnStart() override;
	void OnAppPause(bool isAway) override;
	void OnBtnLater() { SendAnswer(SlotsMsgFactory::LATER); }
	void OnBtnLike();
	void OnBtnComplain();
	void OnBtnRateNow();
	void OnBtnClose() { SendAnswer(SlotsMsgFactory::CLOSED); }

	// The question.
	Ref<Node> content1;
	// The thanks for a good answer.
	Ref<Node> content2;
	Ref<Label> eval_text;

private:
	// Sends the answer and closes the window.
	void SendAnswer(SlotsMsgFactory::RatingAnswer answer);

	TimeAway gotoEvaluation;
};
}
