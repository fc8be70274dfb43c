// The quest's button in the hall. Those at the machines are in FortuneQuestDocks.cpp.
#pragma once

#include "client/ui/docks/Dock.h"
#include "client/ui/docks/PopupButton.h"

namespace NS_SLOTS {
class FortuneQuestHallButton : public Rivu::PopupButton {};

// Visible while the quest runs. Opens the wheel before the quest, and the place that the player has chosen after it.
class FortuneQuestHall : public Rivu::Dock {
public:
	FortuneQuestHall() : Dock("ui_fortune_quest", "btnFortuneQuest", Left, 3) {}
	void OnStart() override;
	void OnChange();
	int64_t SecondsLeft() const override;
	void OnTimeOver() override { Hide(); }

	static void TriggerNextView();

private:
	void ShowWhileRunning();
	void OpenDueWheel();
	static void TriggerFish();
	static void TriggerDailyTask();
};
}
