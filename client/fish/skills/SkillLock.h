#pragma once

#include "client/core/Cooldown.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/TableEvents.h"

namespace Rivu {
// While the player's lock or fury runs, a tap on a fish makes it the target. Without a target, marks show the fish to choose
// from.
class SkillLock : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	void OnFrame() override;
	void OnLockSwitched(const LockSwitched &lock);
	void OnFurySwitched(const FurySwitched &fury);
	void OnFishGone(const auto &fish);
	void OnAutoLockFish(const TargetChosen &chosen);
	// The table has come anew: the last choice may have gone, and no lock runs.
	void OnTableInfo();

private:
	void ExpectEnd(const char *message);
	void OnClick(Vec2 point);
	void BeginLock();
	void EndLock();
	void SetTarget(int fishId);
	void RequestTarget();

	// The fish that the player has chosen, 0 for none. The next lock begins with it. The shots follow PlayerInfo::lockFishId, which the
	// server confirms.
	int touchFishId = 0;
	// Runs while the server may still confirm the target.
	Cooldown retry;
	Obj<TouchListener> listener;
};
}
