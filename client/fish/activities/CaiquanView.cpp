#include "CaiquanView.h"

#include "client/View.h"
#include "client/names/Activities.h"
#include "client/net/CommonSender.h"
#include "client/platform/BI.h"

using namespace std;

namespace Rivu {
// The back key does nothing here, since the player may be choosing a prize.
void CaiquanView::OnStart()
{
	ActivityWindow::OnStart();
	DelBackKey();
}

void CaiquanView::SendRequest() { NetSender::RequestFeastActivities(); }

void CaiquanView::ShowTabs()
{
	Moment end = Moment::NONE;
	for(auto [tab, id] : {pair(tab0, "theme_schedule"), {tab1, ActivityId::FEAST_TASKS}, {tab2, ActivityId::FEAST_SHOP}}) {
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
	ON_EVENT("on_click_caiquan", OpenTab);
}
}
