#pragma once

#include "client/ui/docks/Dock.h"

namespace NS_SLOTS {
// The place of the guide's tasks beside the reels, visible while some are left. The first time, the machine is darkened until the first
// spin.
class FortuneQuestGuide : public Rivu::Dock {
public:
	FortuneQuestGuide() : Dock("ui_fortune_quest", "fortune_quest_guide_task", Right, 999) {}
	bool TakesWholeSide() const override { return true; }
	void OnStart() override { ShowTasks(); }
	void OnGuideTasks() { ShowTasks(); }
	void OnQuestStages();
	void OnGuideEnd() { Hide(); }
	void OnStartSpin() { Destroy(PanelObject); }

private:
	void ShowTasks();

	// Covers the machine until the first spin.
	Ref<Node> PanelObject;
	bool isQuestAnnounced = false;
};

// Covers the machine until the first spin. What the player needs for it stands before the shade.
class SpinGuideShade : public Component {
public:
	void OnFrame() override { BringForward(true); }
	void OnDestroy() override { BringForward(false); }

private:
	static void BringForward(bool on);
};
}
