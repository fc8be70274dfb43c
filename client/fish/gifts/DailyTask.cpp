/*
 * Draws the page of the daily tasks from the state in ActivityDailyTask, which it reads but does
 * not change. The page requests fresh data when it starts and meanwhile shows what is there.
 * Events then redraw the whole page, or the boxes alone, or the boxes together with the reward. A
 * click on a ready box sends a request or opens the draw, so the box looks the same until an
 * answer has changed the state.
 */
#include "DailyTask.h"

#include "GiftSender.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/core/Raise.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Items.h"
#include "client/tables/Tasks.h"
#include "client/ui/tips/ActivityTips.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Maths.h"
#include "engine/ui/LongList.h"

using namespace std;

namespace Rivu {
namespace {
	// Names the draw's highest coin prize.
	Text DescribeDraw()
	{
		int64_t highest = 0;
		// The prizes are numbered from 1 without gaps, as the loop ends at the first number that
		// the table lacks.
		for(int id = 1; Obj<Config::DailyQuestLucky> prize = Config::GetDailyQuestLucky(id); ++id) {
			if(prize->item_id == CurrencyId::COINS)
				highest = max(highest, ActivityDailyTask::AmountOf(*prize));
		}
		return Texts::Format(Config::Str("string_daily_great_content"), {Numbers::Format(highest)});
	}

	Text DescribeContent(int level)
	{
		if(level == GameRules::LAST_TASK_BOX)
			return DescribeDraw();

		Obj<Config::DailyQuestReward> box = Config::GetDailyQuestReward(level);
		if(!box)
			return "";

		Text content;
		const int64_t firstCount = ActivityDailyTask::FirstAmountIn(*box);
		// Only the first prize goes through FirstAmountIn, the second is paid as the table says.
		// Prizes without a known item or with a count of 0 get no line.
		for(auto [id, count] : {pair(box->reward1_type, firstCount), {box->reward2_type, box->reward2_number}}) {
			if(Obj<Config::Item> item = Config::GetItem(id); item && count > 0)
				content += (content.empty() ? "" : "\n") + Config::Str(item->itemName) + " x" + Numbers::Format(count);
		}
		return content;
	}
}

void DailyTaskBox::OnBtnOpen()
{
	const bool isDraw = level == GameRules::LAST_TASK_BOX;
	// Closed and claimed boxes both end up here, and only show their content.
	if(ActivityDailyTask::StateOfBox(level) != ActivityDailyTask::READY) {
		Raise(TipRequest{
			.position = node->WorldPos(),
			.title = Config::Str(isDraw ? "string_daily_great_box" : "string_daily_box"),
			.desc = DescribeContent(level),
			.autoHide = false,
			.cell = "",
		});
	}
	else if(isDraw)
		Popup::Show("ui_activity_daily_task", "lottery");
	else
		NetSender::ClaimDailyTaskBox(level);
}

void DailyTaskBox::Show()
{
	Obj<Config::DailyQuestReward> box = Config::GetDailyQuestReward(level);
	points->text = box ? to_string(box->active_value) : "";
	// The index of a node is the number of its state, so the nodes must keep the order of
	// RewardState.
	for(int state = 0; state < states.Size(); ++state)
		states.At(state)->SetActive(int(ActivityDailyTask::StateOfBox(level)) == state);
}

void DailyTaskItem::SetData(const ActivityDailyTask::Item &item)
{
	icon->sprite = Asset::LoadSprite("atlas_activity_daily_task", item.icon);
	task->text = item.task;
	reward->text = to_string(item.reward);
	// 3 of 4 fills 0.75 of the bar, and 6 of 4 fills it once. A goal of 0 leaves it empty instead
	// of dividing by zero.
	process->fillAmount = item.goalVal > 0 ? min(item.currVal / item.goalVal, 1.f) : 0;
	count->text = Numbers::Format(ToInt64(min(item.currVal, item.goalVal))) + "/" + Numbers::Format(ToInt64(item.goalVal));
	finish->SetActive(item.finish());
}

void DailyTask::OnStart()
{
	NetSender::RequestDailyTasks();
	ShowTasks();
}

void DailyTask::OnEvtGetReward()
{
	ShowBoxes();
	GameReward::ShowReward(ActivityDailyTask::gifts());
}

void DailyTask::ShowTasks()
{
	ShowBoxes();
	Obj<Config::DailyQuestReward> last = Config::GetDailyQuestReward(GameRules::LAST_TASK_BOX);
	activeValue->text = to_string(ActivityDailyTask::activeValue());
	// The points of the last box are the full length: 60 of 120 fill half. Without that box the
	// divisor is 1.
	slider->fillAmount = min(float(ActivityDailyTask::activeValue()) / float(max(last ? last->active_value : 1, 1)), 1.f);
	scrooView->Fill(int(ActivityDailyTask::items().size()), {this, &DailyTask::ShowTask});
}

void DailyTask::ShowBoxes()
{
	for(Ref<DailyTaskBox> box : boxes)
		box->Show();
}

void DailyTask::ShowTask(int i, Ref<Node> row) { row->Get<DailyTaskItem>()->SetData(ActivityDailyTask::items()[i]); }

REFLECT(DailyTaskBox, Component)
{
	FIELDS(level, points, states);
	METHODS(OnBtnOpen);
}

REFLECT(DailyTaskItem, Component) { FIELDS(icon, process, task, reward, count, finish); }

REFLECT(DailyTask, Component)
{
	FIELDS(boxes, slider, activeValue, scrooView);
	ON_EVENT("evt_daily_task_show_mainview", OnEvtShow);
	ON_EVENT("evt_daily_task_reload", OnEvtRefresh);
	ON_EVENT("evt_daily_task_box_getreward", OnEvtGetReward);
}
}
