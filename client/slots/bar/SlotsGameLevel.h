#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The level bar above the hall and the machines. Stakes fill it at once; a new level shows after the spin.
class SlotsGameLevel : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBtnExp();
	// Shows the level and its progress at once, without a movement of the bar.
	void ShowLevelAtOnce();
	void OnLevelProgress(double fraction);
	void OnLevelUp();
	// The queue has reached the new level.
	void OnPlayLevelUpAnim();
	void OnLevelUpEnd();

	Ref<Label> fntLevel, fntProgress;
	// The fill of the bar, by its width.
	Ref<Node> progress;
	// The sign of the highest level.
	Ref<Node> lvMax;
	Ref<Node> staticEffect, refreshEffect, effectHead;

private:
	void FillBar();
	// Shows the new levels when it is their turn in the queue of windows.
	void QueueWindow();
	void ShowNextLevelUp();
	// Shows the next new level, then lets the machine go on.
	void ShowBeforeNextAction();
	// Announces a new level without a window, which would interrupt the player.
	void AnnounceLevel();
	// The words of the new level; null if another notice or a window tells of it. The scene of `bar` may have ended since.
	static Ref<Node> ShowBoard(Ref<Node> parent, Ref<SlotsGameLevel> bar);
	// In place of the percentage.
	void ShowLevelNumber();

	// The displayed progress, which follows the real one.
	double shownFraction = 0;
	double targetFraction = 0;
	// The window of a new level. HOLDS_MACHINE: the machine's next action waits for it, and for those that follow.
	enum class LevelWindow { CLOSED, OPEN, HOLDS_MACHINE };
	LevelWindow window = LevelWindow::CLOSED;
};
}
