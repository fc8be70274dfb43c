/*
 * Claims all due gifts in rounds. A press on the button starts the gathering and the first round;
 * OnFrame starts further ones until no gift is due, then removes the gathering.
 */
#include "ClaimAllButton.h"

#include "GameReward.h"
#include "Gifts.h"
#include "client/View.h"
#include "client/net/RequestTracker.h"

using namespace std;

namespace Rivu {
// Some gifts need a first request for their state, and one gift may unlock another.
void ClaimAllButton::OnFrame()
{
	constexpr double ANSWER_SECONDS = 0.7;
	// A new round waits for 0.7 seconds since the last one and until no once-only request is
	// awaited.
	if(!IsClaiming() || Time::GameTime() - claimTime < ANSWER_SECONDS || RequestTracker::AwaitsOnceOnly())
		return;
	claimTime = Time::GameTime();
	Gifts::ForgetFinished();
	if(Gifts::AreDue())
		Gifts::ClaimAll();
	else
		Destroy(exchange(gathering, nullptr));
}

void ClaimAllButton::OnBtnCollect()
{
	gathering = GameReward::BeginGathering(node);
	claimTime = Time::GameTime();
	Gifts::ClaimAll();
	ShowButton();
}

void ClaimAllButton::ShowButton()
{
	Gifts::ForgetFinished();
	button->SetActive(!IsClaiming() && Gifts::AreDue());
}

REFLECT(ClaimAllButton, Component)
{
	FIELDS(button);
	METHODS(OnBtnCollect);
	ON_EVENT("game_notify", ShowButton);
	ON_EVENT("free_coin_info", ShowButton);
}
}
