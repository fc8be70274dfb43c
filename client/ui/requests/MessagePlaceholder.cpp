/*
 * Hides the children of a node behind a waiting sign until a message has arrived, then gives them
 * back their former look. OnStart decides whether to hide anything, and OnFrame asks the
 * RequestTracker for the answer. Meanwhile two timers change the sign's text and at last offer a
 * button that asks again.
 */
#include "MessagePlaceholder.h"

#include "RequestRetry.h"
#include "client/View.h"
#include "client/net/QueryRetries.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/ViewRefresh.h"

using namespace std;

namespace Rivu {
void MessagePlaceholder::OnStart()
{
	if(needsNewAnswer)
		answeredSince = Time::Now();
	// Unless needsNewAnswer is set, the limit is still 0 here, so that an earlier answer is enough
	// and nothing gets hidden.
	if(RequestTracker::HasArrived(message, answeredSince))
		return;

	for(Ref<Node> part : node->Children()) {
		if(part->name != "bg") {
			Ref<CanvasGroup> group = part->GetOrAdd<CanvasGroup>();
			hidden.push_back({group, exchange(group->alpha, 0.f), exchange(group->blocksTouches, false)});
		}
	}

	// Loaded after the loop, which would otherwise hide the placeholder with the other children.
	placeholder = Asset::LoadPrefab(node, "ui_base", "waiting");
	EnlargeInLargeWindow();
	placeholder->Find("again")->Get<Button>()->onClick.Add({this, &MessagePlaceholder::RequestAgain});
	StartWaiting();
}

void MessagePlaceholder::OnFrame()
{
	if(!placeholder || !RequestTracker::HasArrived(message, answeredSince))
		return;

	Destroy(placeholder);
	placeholder = nullptr;
	for(auto [group, alpha, tookTouches] : exchange(hidden, {})) {
		// A part may have been destroyed while it was hidden.
		if(group) {
			group->alpha = alpha;
			group->blocksTouches = tookTouches;
		}
	}
}

void MessagePlaceholder::EnlargeInLargeWindow()
{
	constexpr Vec2 LARGE_WINDOW{900, 500};
	constexpr float LARGE_SCALE = 1.35f;
	Ref<Node> window = node->Find("bg");
	// Both sides must reach the limit: a window of 1000 x 400 keeps the normal scale.
	if(window && window->WholeSize().x >= LARGE_WINDOW.x && window->WholeSize().y >= LARGE_WINDOW.y)
		placeholder->localScale = {LARGE_SCALE, LARGE_SCALE, 1};
}

void MessagePlaceholder::StartWaiting()
{
	CallIn(&MessagePlaceholder::OnSlow, RequestRetry::SLOW_SECONDS);
	CallIn(&MessagePlaceholder::OnTimeout, RequestRetry::TIMEOUT_SECONDS);
}

void MessagePlaceholder::OnSlow() { ShowText(MessageTip::WEAK_NETWORK, RetryButton::HIDDEN); }
void MessagePlaceholder::OnTimeout() { ShowText("string_networkconnfail", RetryButton::SHOWN); }

void MessagePlaceholder::RequestAgain()
{
	ShowText("string_ziyuanjiazaizhong", RetryButton::HIDDEN);
	if(Ref<ViewRefresh> view = node->FindAbove<ViewRefresh>())
		view->RequestAgain();
	QueryRetries::RetryAllNow();
	// Both time limits count anew from this press.
	StartWaiting();
}

void MessagePlaceholder::ShowText(const char *key, RetryButton button)
{
	// The timers still fire after the answer has removed the placeholder.
	if(!placeholder)
		return;
	placeholder->Find("text")->Get<Label>()->text = Config::Str(key);
	placeholder->Find("again")->SetActive(button == RetryButton::SHOWN);
	placeholder->Find("dots")->SetActive(button == RetryButton::HIDDEN);
}

REFLECT(MessagePlaceholder, Component) { FIELDS(message, needsNewAnswer); }
}
