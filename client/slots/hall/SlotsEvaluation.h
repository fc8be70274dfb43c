// What leads the player out of the game for a moment, and thanks him when he is back: a rating, and the fans' page.
#pragma once

#include "Time.h"
#include "WindowBase.h"

namespace NS_SLOTS {
using namespace Rivu;

// Seconds that the game stood still while he was elsewhere.
class TimeAway {
public:
	void Begin() { isGone = true; }
	bool IsOn() const { return isGone; }
	void Pause() { since = Time::RealTime(); }
	// Whether it was long enough to have done something there; once.
	bool End();

private:
	bool isGone = false;
	double since = 0;
};

class SlotsEvaluation : public WindowBase {
public:
	void OnStart() override;
	void OnAppPause(bool isAway) override;
	void OnBtnLater() { Answer(1); }
	void OnBtnLike();
	void OnBtnComplain();
	void OnBtnRateNow();
	void OnBtnClose() { Answer(5); }

	// The question, and the thanks for a good answer.
	Ref<Node> content1, content2;
	Ref<Label> eval_text;

private:
	void Answer(int type);

	TimeAway gotoEvaluation;
};

class SlotsNoticeFanpage : public WindowBase {
public:
	void OnStart() override;
	void OnAppPause(bool isAway) override;
	void OnBtnGotoFanpage();
	void OnReward(Args args);

	Ref<Node> clickBtn, notClick, tips;

private:
	TimeAway gotoFanpage;
};
}
