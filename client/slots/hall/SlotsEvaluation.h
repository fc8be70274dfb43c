// Windows that send the player out of the game and thank for it afterwards: a rating, and the fan page.
#pragma once

#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/windows/WindowBase.h"
#include "engine/scene/Time.h"

namespace NS_SLOTS {
// Measures how long the player is away from the game.
class TimeAway {
public:
	// Called when a button sends the player away, and again when the game goes to the background.
	void Begin() { leaveTime = Time::RealTime(); }
	bool IsOn() const { return leaveTime.has_value(); }
	// Ends the measurement. True if there was time to do something there.
	bool End();

private:
	// When the player went, in real time; none while nothing is measured.
	std::optional<double> leaveTime;
};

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

// Sends the player to the fan page, for a gift.
class SlotsNoticeFanpage : public WindowBase {
public:
	void OnStart() override { ShowButtonOrThanks(); }
	void OnAppPause(bool isAway) override;
	void OnBtnGotoFanpage();
	void OnReward(Args args);

	Ref<Node> clickBtn;
	// Takes the button's place once the page was visited.
	Ref<Node> notClick, tips;

private:
	void ShowButtonOrThanks();

	TimeAway gotoFanpage;
};
}
