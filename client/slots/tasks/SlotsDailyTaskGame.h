#pragma once

#include "client/ui/widgets/TaskProgress.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The progress of the running task, beside the reels.
class SlotsDailyTaskGame : public Component {
public:
	void OnStart() override;
	void OnEventUpdatePrgress();
	void OnEventUpdateTaskInfo() { ShowProgress(); }
	void OnBtnTask();

	Ref<TaskProgress> gauge;
	Ref<Node> iconGift, iconComplete, claim;

private:
	void ShowProgress();
	void ShowIcons();
	void Tick();
};
}
