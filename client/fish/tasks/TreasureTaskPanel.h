#pragma once

#include "TreasureMessages.h"
#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The panel of a treasure race, at the top of the table: three kinds of fish, the time that is left, and the treasure.
class TreasureTaskPanel : public Component {
public:
	// Whether a panel is open: it leaves no room for other tasks.
	static bool IsAnyOpen() { return bool(openPanel); }
	void OnStart() override;
	void OnEnable() override { openPanel = this; }
	void OnDisable() override { ClearOpenPanel(); }
	void ShowTreasureTaskInfo(int taskId);
	void OnCatch(const FishCaught &caught);
	void ShowProgress(const MsgTreasureTask::Ranks &own);
	// The treasure comes to the middle, for the player, or on its way to another winner. The player's own is booked at once.
	void ShowReward(const Obj<MsgTreasureTask> &task);
	// Nobody gets the treasure: it disappears with the panel.
	void LeaveWithTreasure();

	SharedList<Ref<Image>> images;
	// The number of missing fish of each kind.
	SharedList<Ref<LabelBase>> counts;
	// The time that is left, as a bar and in seconds.
	Ref<Image> pro;
	Ref<LabelBase> textTime;
	Ref<Animator> ani, aniBox;
	Ref<Node> box;
	// The contents of the treasure: each an icon and a number.
	SharedList<Ref<Node>> contents;
	// The particles of the opening treasure.
	Ref<ParticleSystem> thrown;

private:
	static constexpr float TO_MIDDLE_SECONDS = 2 / 3.f;
	// States of the treasure's animator.
	enum BoxState { BOX_JUMPS = 1, BOX_OPENS };

	// A kind of fish: how many the race asks for, and how many the player has caught.
	struct Target {
		int kind = 0, number = 0, caught = 0;
	};

	// Marks a kind of fish as complete.
	void CatchFishAnm(int index);
	void GoldFly(int seatId, Vec2 fromPos, int64_t count);
	void DropItem(int seatId, int itemId, int64_t itemCount, Vec2 fromPos);
	void UpdateTime();
	void SlideOut();
	void HidePanel();
	void ClearOpenPanel();
	void BookOwnReward();
	Vec3 ToBoxLayer(Vec2 onScreen) const;
	// The treasure comes out from behind the winner's name.
	void LeaveBanner();
	void OpenInMiddle();
	void GoToWinner(int seatId);
	void FillContents(bool isOwn);
	void ShowContents();
	void Open();
	void FlyReward();
	void FlyDiamonds(int count);
	void FlyItems();
	void CountTarget(size_t index, int caught);

	std::vector<Target> targets;
	static inline Ref<TreasureTaskPanel> openPanel;
	// How the race has ended.
	Obj<MsgTreasureTask> result;
	// The treasure, if the player has won it.
	Rewards ownRewards;
};
}
