#include "CaiquanView.h"

#include "ActivityMessages.h"
#include "BI.h"
#include "CommonSender.h"
#include "Gifts.h"
#include "NetCenter.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	// Collects the rewards of tasks and progress one by one. Each may make further ones ready, so the list is requested again.
	PerPlayer<bool> isClaiming = false;

	void ClaimAll()
	{
		isClaiming = true;
		NetSender::RequestFestivalActivities();
	}

	// Tasks have a target of their own; the steps of the progress need that many cookies in all.
	bool IsReached(const Json &page, const Json &task)
	{
		auto count = [](const Json &in, const char *name) { return in.At(name).As<int64_t>(); };
		if(task.Has("target"))
			return count(task, "done") >= count(task, "target");
		return task.Has("need") && count(page, "earned") >= count(task, "need");
	}

	// Goods on the page are neither reached nor taken.
	bool IsReady(const Json &page, const Json &task) { return IsReached(page, task) && !task.At("taken").As<bool>(); }
}

GIFT("theme_task") { ClaimAll(); }
GIFT("theme_schedule") { ClaimAll(); }

HANDLE("activity_fish_get_theme_info", const MsgActivityUpdate &msg)
{
	if(!isClaiming)
		return;
	for(const ActivityItemData &page : msg.info) {
		for(const Json &task : page.info.At("list").Items()) {
			if(IsReady(page.info, task))
				return NetSender::TakeFestivalTaskReward(task.At("id"));
		}
	}
	isClaiming = false;
}

// The back key does nothing here, since the player may be choosing a prize.
void CaiquanView::OnStart()
{
	ActivityWindow::OnStart();
	DelBackKey();
}

void CaiquanView::SendRequest() { NetSender::RequestFestivalActivities(); }

void CaiquanView::ShowTabs()
{
	int64_t end = 0;
	for(auto [tab, id] : {pair(tab0, "theme_schedule"), {tab1, "theme_task"}, {tab2, "theme_exchange"}}) {
		const optional<int> index = Activity::IndexOf(activities, id);
		tab->node->SetActive(index.has_value());
		if(!index)
			continue;
		ShowTab(tab, *index);
		end = max(end, activities.At(*index)->end);
	}
	time->StartUntil(end, {this, &ActivityWindow::OnTimeOver});
}

// Reports the tab by its position in the list, whichever tab that is.
void CaiquanView::ReportOpened(int index) const
{
	static constexpr const char *TAB_NAMES[] = {"task", "shop", "progress"};
	if(index < int(size(TAB_NAMES)))
		BI::Report(POP_SHOW_WINDOW, {{"view_name", "lottery_ticket_center"}, {"tap_name", TAB_NAMES[index]}});
}

REFLECT(CaiquanView, ActivityWindow)
{
	FIELDS(tab0, tab1, tab2, time);
	ON_EVENT("on_click_caiquan", OnSelect);
}
}
