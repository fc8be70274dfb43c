// The race for the treasure, which all at a table run at once: what to catch, who leads, and who has won.
#pragma once

#include "Component.h"
#include "PerPlayer.h"
#include "SmallGameMessages.h"

namespace Rivu {
// Over each cannon, who is how far.
class TreasureRank : public Component {
public:
	void OnStart() override;
	void SetRank(int relativeSeat, int rank);
	void HideRank(int relativeSeat);
	void HideAllRank();

	// By the places on the screen.
	List<Ref<Node>> images;
	List<Ref<Lettering>> textRanks;
};

// At the top of the table: three kinds of fish, the time that is left, and the treasure.
class TreasureTaskPanel : public Component {
public:
	void OnStart() override;
	void OnEnable() override { standing = this; }
	void OnDisable() override { Leave(); }
	void ShowTreasureTaskInfo(int taskId);
	void OnCatch(Args args);
	// Enough of it have been caught.
	void CatchFishAnm(int index);
	void ShowProgress(const MsgTreasureTask::Ranks &own);
	void ShowReward(const Obj<MsgTreasureTask> &task);
	void Withdraw();
	void HidePanel();
	void GoldFly(int seatId, Vec2 fromPos, int64_t gold, bool isPropertyChange);
	void DropItem(int seatId, int itemId, int64_t itemCount, Vec2 fromPos);

	List<Ref<Image>> images;
	// How many of each are missing.
	List<Ref<Lettering>> counts;
	Ref<Image> pro;
	Ref<Lettering> textTime;
	Ref<Animator> ani, aniBox;
	Ref<Node> box;
	// What lies in the treasure: each an icon and a number.
	List<Ref<Node>> prizes;
	// What it throws out when it opens.
	Ref<ParticleSystem> thrown;
	// Other tasks have no room while one stands there.
	static inline Ref<TreasureTaskPanel> standing;

private:
	void UpdateTime();
	void Leave();
	void FillPrizes(bool isOwn);
	void ShowPrizes();
	void Open();
	void FlyReward();
	void FlyItems();

	struct Target { int kind, number, caught; };
	void Count(size_t target, int caught);

	double endTick = 0;
	std::vector<Target> targets;
	Obj<MsgTreasureTask> won;
	// What of it is the player's own.
	Rewards prize;
};

class TreasureComing : public Component {
public:
	void OnStart() override;
	void ShowRules(int taskId);

	// What to catch, and how many of each.
	List<Ref<Image>> images;
	List<Ref<Lettering>> counts;
};
class TreasureFail : public Component {
public:
	void OnStart() override;
};
class TreasureWin : public Component {
public:
	void OnStart() override;

	void Show(const Text &name, const MsgTreasureTask &task);

	Ref<Lettering> textName;
};

class TreasureTaskView : public Component {
public:
	void OnStart() override;
	void OnTreasure(Args args);
	void OnWin(Args args);
	void OnPlayerLeave(Args args);
	// Another table has none yet.
	void OnTableInfo(Args);

	Ref<TreasureRank> treasureRank;
	Ref<TreasureTaskPanel> treasurePanel;

private:
	void Announce(int taskId, float worth);
	void CountDown();
	void Withdraw();
	Routine ShowWinner(Text name, Obj<MsgTreasureTask> task);
	void ShowRanks(const MsgTreasureTask &task);
	void TreasureRewardFly(const Obj<MsgTreasureTask> &task);

	bool isAnnounced = false;
};
}
