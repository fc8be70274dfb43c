#pragma once

#include "Component.h"
#include "Players.h"

namespace Rivu {
// The wing that a seat wears, behind its cannon.
class PlayerWing : public Component {
public:
	void Init(const PlayerInfo &player);
	void OnWingDress(Args args);

private:
	void Show(int wingId);

	int64_t userId = 0;
	Ref<Node> wingGo;
};

// Selects the next fish when the lock has lost its target.
class PlayerWingAutoLock : public Component {
public:
	void OnSetLockMark(Args args);

private:
	void LockBestFish();
	// A fish that the current task asks for, else the most valuable one; 0 without any.
	int BestFish() const;
};
}
