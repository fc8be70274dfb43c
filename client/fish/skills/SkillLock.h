#pragma once

#include "Cooldown.h"
#include "TouchEngine.h"

namespace Rivu {
// While the own lock or fury runs, a tap on a fish makes it the target. When it has gone, the others can be seen to be
// ones that may take its place.
class SkillLock : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	void OnFrame() override;
	void OnSetLockStat(Args args);
	void OnSetFuryStat(Args args);
	void OnFishGone(Args args);
	void OnAutoLockFish(Args args);

private:
	void ExpectEnd(const char *message);
	void OnClick(Vec2 ptUI);
	void Begin();
	void End();
	void Take(int fishId, bool isAnim);
	void AskForTarget();

	// Kept for the next lock, too.
	int touchFishId = 0;
	// The server has yet to take the target.
	Cooldown retry;
	Obj<TouchListener> listener;
};
}
