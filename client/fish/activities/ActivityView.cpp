/*
 * Adds a column of tabs, a page of notices and a "next" button to ActivityWindow. The list comes
 * from RunningActivities; ShowTabs matches the tabs to it by index, so tab i belongs to activity
 * i, and then updates the button. Notices and activities share the window: OnJump and OnBtnNotice
 * switch one anchor on and the other off.
 */
#include "ActivityView.h"

#include "ActivitySender.h"
#include "client/View.h"
#include "client/models/NoticeFlapData.h"
#include "client/names/Activities.h"
#include "client/net/CommonSender.h"
#include "client/platform/BI.h"
#include "client/player/Where.h"
#include "client/rewards/Gifts.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/widgets/SideTab.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
void ActivityView::OnStart()
{
	btnNotice->SetActive(NoticeFlapData::board().noticeCount > 0);
	ActivityWindow::OnStart();
}

void ActivityView::OnJump(const Text &activity)
{
	// An unknown activity leaves the player on the notices if they are open; a known one switches
	// to the activities. The base class gets the jump either way.
	const bool isThere = Activity::IndexOf(activities, activity).has_value();
	const bool staysOnNotices = !isThere && anchor_notice->IsActive();
	anchor_notice->SetActive(staysOnNotices);
	anchor->SetActive(!staysOnNotices);
	ActivityWindow::OnJump(activity);
}

void ActivityView::OnBtnNotice()
{
	anchor->SetActive(false);
	anchor_notice->SetActive(true);
}

void ActivityView::OnBtnNext()
{
	// The search starts from the selected activity; without a result the press does nothing.
	if(const optional<int> next = DueAfter(Activity::IndexOf(activities, selectedId)))
		OpenTab(*next);
}

void ActivityView::SendRequest()
{
	NetSender::RequestActivities();
	NetSender::FreeCoinInfo();
}

Activity::Infos ActivityView::RunningActivities() const
{
	Activity::Infos running;
	for(const Info &info : Activity::infos()) {
		// The slots hall has free coins of its own.
		if(!Where::IsInSlotsGame() || info->id != ActivityId::FREE_COINS)
			running.Add(info);
	}
	return running;
}

void ActivityView::ShowTabs()
{
	// Must be worked out before the loop, which removes the surplus tabs. With 5 tabs and 3
	// activities the last two go and the first three are refilled.
	const bool isShorter = ssize(tabs) > activities.Size();
	for(; ssize(tabs) > activities.Size(); tabs.pop_back())
		DestroyNow(tabs.back());
	for(int i = 0; i < activities.Size(); ++i) {
		// Existing tabs stay, since the player may be pressing one.
		if(i == ssize(tabs))
			tabs.push_back(Instantiate(tab, tab->Parent()));
		// Needed for new tabs too, as a copy of an inactive `tab` would stay hidden.
		tabs[i]->SetActive(true);
		FillTab(tabs[i]->Get<SideTab>(), i);
	}

	// Keeps the remaining tabs in view when the list gets shorter.
	if(isShorter) {
		// The layout has to match the remaining tabs before the position is read and clamped.
		RebuildLayout(scrollView->content);
		scrollView->SetPosition({0, clamp(scrollView->Position().y, 0.f, 1.f)});
	}
	ShowNextButton();
}

void ActivityView::ScrollToTab(int index)
{
	constexpr float SCROLL_SECONDS = 0.2f;
	// Tabs may have just been added or removed, and the position is worked out from the laid-out
	// content.
	RebuildLayout(scrollView->content);
	if(const optional<Vec2> position = scrollView->PositionToShow(index, activities.Size()))
		Tween::ScrollTo(scrollView, *position, SCROLL_SECONDS);
}

void ActivityView::ReportOpened(int index) const
{
	// A `bi` of 0 means that nothing is reported for this activity.
	if(int bi = activities.At(index)->bi)
		BI::Report(bi);
}

// The tab with its remaining time and its mark "new".
void ActivityView::FillTab(Ref<SideTab> sideTab, int index)
{
	constexpr float NAME_Y = 1, NAME_ABOVE_TIME_Y = 10;
	const Info &info = activities.At(index);
	ShowTab(sideTab, index);
	// The dot takes precedence: a tab never shows both marks.
	sideTab->node->Find("new")->SetActive(IsNew(info) && !sideTab->dot->IsActive());
	sideTab->node->Get<Countdown>()->StartUntil(info->end, {this, &ActivityWindow::OnTimeOver});
	// The name moves up from 1 to 10 to leave room for the time; without an end it stays at 1.
	for(Ref<Label> name : {sideTab->nameOff, sideTab->nameOn})
		name->node->localPos.y = info->end != Moment::NONE ? NAME_ABOVE_TIME_Y : NAME_Y;
}

// When everything is claimed, a button leads to the next activity that needs a game or a choice.
void ActivityView::ShowNextButton()
{
	const optional<int> open = Activity::IndexOf(activities, selectedId);
	const optional<int> next = DueAfter(open);
	// If the only due activity is the open one, neither this button nor allDone appears: there is
	// nowhere to go, yet something is left to do. An empty list does not count as done either.
	btnNext->SetActive(!Gifts::AreDue() && next && next != open);
	allDone->SetActive(!Gifts::AreDue() && !next && activities.Size());
}

REFLECT(ActivityView, ActivityWindow)
{
	FIELDS(tab, btnNotice, btnNext, allDone, anchor_notice, scrollView);
	METHODS(OnBtnNotice, OnBtnNext);
	ON_EVENT("on_click_activity", OpenTab);
}
}
