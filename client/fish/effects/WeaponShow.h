#pragma once

#include "TableShow.h"
#include "TouchEngine.h"

namespace Rivu {
// What all special weapons have in common while they play out: the title over his cannon, the wheel that tells what it has
// brought, and the touch that aims.
class WeaponShow : public TableShow {
public:
	void OnDisable() override;
	// His title and his wheel go with him; the rest plays on.
	virtual void OnPlayerLeave(Args args);

	// What it strikes is told in its title.
	static bool IsCounting(int seatId);

	int skillId = 0;

protected:
	void Begin(int seatId, int skillId);
	// What the server tells of some weapons is for a seat alone: there they play out one after the other.
	bool IsNext() const;
	// The own player's next touch is for this weapon alone. Who hesitates sees where to tap.
	void Aim();
	void EndAim();
	virtual bool OnTouchBegin(Vec2) { return true; }
	virtual void OnTouchMove(Vec2 pt);
	virtual void OnTouchEnd(Vec2) {}

	// With all that is around it.
	void Burst(Vec2 at);
	// So far from his cannon towards the middle of the table; beyond it may be room for a word.
	void ShowTitle(const Text &name, float inward = 175, float beyond = 0);
	// Whatever flies or bursts, it can be read.
	void RaiseTitle();
	// Behind the title's picture, in place of the name: what it has brought up to now.
	void CountOn(int64_t coins);
	void CountTo(int64_t coins);
	// The server says what all of it was: the title comes forward until the wheel has its place.
	void TellAll(int64_t coins, int evtId);
	// In the title's place, with all that was won.
	void ShowWheel(const Text &name);
	Ref<Node> titlePanel, turntableGo;
	// All that it has brought is told.
	bool isTold = false;

private:
	void PointAtWater();

	Obj<TouchListener> listener;
	Ref<Node> pointer;
};
}
