#include "CaiquanView.h"

#include "ActivityMessages.h"
#include "BI.h"
#include "CommonSender.h"
#include "Gifts.h"
#include "MessageReading.h"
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

	// A row of a festival page: a task, a step of the progress, or goods.
	struct FestivalRow {
		Json id;
		// Only tasks have a target, which `done` has to reach.
		optional<int64_t> target;
		int64_t done = 0;
		// Only steps of the progress have a need: the cookies that the player has to earn in all.
		optional<int64_t> need;
		bool taken = false;

		void Read(const Json &in) { READ(in, id, target, done, need, taken); }
	};

	struct FestivalPage {
		// The cookies that the player has earned in all.
		int64_t earned = 0;
		vector<FestivalRow> list;

		void Read(const Json &in) { READ(in, earned, list); }

		// Goods are never ready: they have neither a target nor a need.
		bool IsReady(const FestivalRow &row) const
		{
			const bool isTaskDone = row.target && row.done >= *row.target;
			const bool isStepReached = !row.target && row.need && earned >= *row.need;
			return (isTaskDone || isStepReached) && !row.taken;
		}
	};
}

GIFT("theme_task") { ClaimAll(); }
GIFT("theme_schedule") { ClaimAll(); }

HANDLE("activity_fish_get_theme_info", const MsgActivityUpdate &msg)
{
	if(!isClaiming)
		return;

	for(const ActivityItemData &activity : msg.info) {
		FestivalPage page;
		if(activity.info)
			page.Read(activity.info);
		for(const FestivalRow &row : page.list) {
			if(page.IsReady(row))
				return NetSender::ClaimFestivalTaskReward(row.id);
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
