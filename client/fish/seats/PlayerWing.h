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
	void Show(int itemId);

	int64_t userId = 0;
	Ref<Node> wingGo;
};

// Finds the own player the next fish whenever his lock has lost one: what a match asks for, what his quest points at, or the best.
class PlayerWingAutoLock : public Component {
public:
	void OnStart() override;
	void OnSetLockMark(Args args);
	void OnMatchBegin(Args);
	void OnMatchEnd(Args) { matchTarget.clear(); }

private:
	void Pick();
	int Choose() const;

	// Kinds of fish, the most wanted first.
	std::vector<int> matchTarget;
};
}
