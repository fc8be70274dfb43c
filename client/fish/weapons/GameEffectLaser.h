#pragma once

#include "AimedWeapon.h"
#include "ReboundPath.h"
#include "client/core/SkillId.h"

namespace Rivu {
// A beam that rebounds three times and then stands. The client reports every fish that touches it; the server ends it.
class GameEffectLaser : public AimedWeapon {
public:
	void Init(int newSeatId, SkillId::Id newSkillId);
	void OnFrame() override;
	void OnEventLaserFire(const LaserFired &fired);
	void OnEventLaserEnd(const LaserEnded &ended);
	void OnPlayerLeave(const PlayerLeft &player) override;

protected:
	bool IsReadyToFire() const override { return readyFire(); }
	void OnTouchEnd(Vec2 point) override;

private:
	enum class Phase {
		// The seat has yet to fire.
		AIMS,
		FIRES,
		// A neighbour's beam has passed. His cannon still cools down.
		PASSED,
		// The server has ended the beam, or the player has left.
		OVER,
	};

	bool readyFire() const { return phase == Phase::AIMS; }
	// The part between the last edge and the head, if the beam has begun.
	Ref<Node> transBody() const { return laserBodies.empty() ? nullptr : laserBodies.back(); }
	// How often the beam has rebounded.
	int rebound() const { return int(edgePoints.size()) - 1; }
	void FireLaser();
	void AddBeam();
	void OnReachEdgePoint();
	void CheckCollision();
	void ForgetFishes() { collideFishes.clear(); }
	void PlayBeamSound();
	void LetPass();
	void EndBeam();
	void Finish();

	Phase phase = Phase::AIMS;
	Vec2 aim;
	ReboundPath path;
	// The beam's head.
	Ref<Node> transHead;
	// All parts from edge to edge.
	std::vector<Ref<Node>> laserBodies;
	// Where the beam begins and has turned, in UI units; in the end also where it stops.
	std::vector<Vec2> edgePoints;
	// The fish that were reported a moment ago, and are not reported again at once.
	std::set<int> collideFishes;
};
}
