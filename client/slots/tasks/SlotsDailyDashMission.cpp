/*
 * Shows how far the points are from the next reward of the track, or that the track is complete.
 * It draws what the model holds when the page opens, requests the tasks, and draws again when they
 * arrive.
 */
#include "SlotsDailyDashMission.h"

#include "client/View.h"
#include "client/slots/messages/SlotsMsgFactory.h"

namespace NS_SLOTS {
void SlotsDailyDashMission::OnEnable()
{
	ShowPoints();
	SlotsMsgFactory::RequestSlotsDailyTaskSysTaskInfo();
}

void SlotsDailyDashMission::ShowPoints()
{
	const DashTrack &track = SlotsDailyDashModel::track();
	const SlotsDailyDashPassReward &next = track.missionShowNextItem;
	// With 120 points and the next reward at 300, the label reads "120 / 300" and the bar is
	// filled to 0.4. A goal of 0 leaves the bar empty and hides the reward.
	const float goal = track.isCompleteMissionPoints() ? track.lastStepPoints : next.points;
	Text_points_process->text = SlotsDailyDashRewards::FormatPoints(track.points) + " / " + SlotsDailyDashRewards::FormatPoints(goal);
	Img_points_fill->fillAmount = goal > 0 ? track.points / goal : 0;
	const bool hasNextReward = !track.isCompleteMissionPoints() && goal > 0;
	Go_points->SetActive(hasNextReward);
	Go_top->SetActive(track.isCompleteMissionPoints());
	if(hasNextReward)
		rewardItemScript->SetRewardItemData(next, SlotsDailyDashPassRewardItem::PAID);
}

REFLECT(SlotsDailyDashMission, Component)
{
	FIELDS(Go_points, Go_top, Text_points_process, Img_points_fill, rewardItemScript);
	ON_EVENT("evt_daily_task_system_get_task_info", RefreshMissionPointsUI);
}
}
