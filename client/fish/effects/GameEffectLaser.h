#pragma once

#include "ReboundPath.h"
#include "WeaponShow.h"

namespace Rivu {
// A beam that comes back from the edges three times and then stands. Every fish that touches it is told to the server,
// which ends it.
class GameEffectLaser : public WeaponShow {
public:
	void Init(int seatId, int skillId);
	void OnFrame() override;
	void OnEventLaserFire(Args args);
	void OnEventLaserEnd(Args args);
	void OnPlayerLeave(Args args) override;

protected:
	bool OnTouchBegin(Vec2) override { return readyFire; }
	void OnTouchEnd(Vec2 pt) override;

private:
	void FireLaser();
	void CreateLaser();
	void OnReachEdgePoint();
	void CheckCollision();
	void ForgetFishes() { collideFishes.clear(); }
	void Hum();
	void LaserOver();
	void Finish();

	bool readyFire = false, isOver = false;
	Vec2 aim;
	ReboundPath way;
	int rebound = 0;
	Ref<Node> transHead, transBody;
	std::vector<Ref<Node>> laserBodies;
	// Where it has turned, on the screen.
	std::vector<Vec2> edgePoints;
	std::set<int> collideFishes;
};
}
