#pragma once

#include "Component.h"
#include "FishNode.h"
#include "TableSender.h"
#include "TouchEngine.h"

namespace Rivu {
// What all special weapons have in common while they play out: whose it is, the title over his cannon, the wheel that
// tells what it has brought, and the fish that it takes over.
class WeaponShow : public Component {
public:
	void OnDisable() override;
	// His title and his wheel go with him; the rest plays on.
	virtual void OnPlayerLeave(Args args);

	int seatId = 0;
	// His place on the screen.
	int relativeSeat = 1;
	int skillId = 0;
	int fishId = 0, fishResId = 0;
	int64_t gain = 0;
	// What the own wallet waits for.
	int evtId = 0;

protected:
	void Begin(int seatId, int skillId);
	// This client aims it, and tells the server what it has hit: for the own seat, and for robots that it plays.
	bool IsOurs() const;
	// What the server tells of some weapons is for a seat alone: there they play out one after the other.
	bool IsNext() const;
	// The own player's next touch is for this weapon alone.
	void Aim();
	void EndAim();
	virtual bool OnTouchBegin(Vec2) { return true; }
	virtual void OnTouchMove(Vec2 pt);
	virtual void OnTouchEnd(Vec2) {}

	Ref<Node> Load(const Text &name, Vec2 at = {}, float life = 0);
	// Towards the middle of the table from his cannon.
	Vec2 TitlePoint() const;
	void ShowTitle(const Text &name);
	// In the title's place, with all that was won.
	void ShowWheel(const Text &name);
	Ref<FishNode> TakeFish(int fishId);
	NetSender::Fishes FishesAround(Vec2 pt, float radius, float interval) const;
	void ReleaseGain();

	Ref<Node> titlePanel, turntableGo;
	// All that it has brought is told.
	bool isTold = false;

private:
	Obj<TouchListener> listener;
	Ref<FishNode> taken;
};
}
