#pragma once

#include "SlotsDailyDashRewards.h"

namespace NS_SLOTS {
// The current tasks, and the next reward of the track.
class SlotsDailyDashMission : public Component {
public:
	void OnEnable() override;
	void RefreshMissionPointsUI() { ShowPoints(); }

	Ref<Node> Go_points, Go_top;
	Ref<LabelBase> Text_points_process;
	Ref<Image> Img_points_fill;
	Ref<SlotsDailyDashPassRewardItem> rewardItemScript;

private:
	void ShowPoints();
};
}
