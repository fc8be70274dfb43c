#pragma once

#include "AimedWeapon.h"
#include "ReboundPath.h"
#include "client/fish/table/TableEvents.h"

namespace Rivu {
// The drill of a crab: carried to the cannon, aimed, and shot through the fish from edge to edge. When its energy is spent
// it bursts in the middle of the table.
class GameEffectDrill : public AimedWeapon {
public:
	// The drill's bullet id in events about its catches.
	static constexpr int BULLET_ID = 6001;

	void Init(const WeaponFish &crab);
	void OnFrame() override;
	void OnDestroy() override;
	void OnEventDrillFire(const DrillFired &fired);
	void OnCatch(const CaughtByDrill &caught);
	void OnEventDrillOver(const DrillEnded &drill);
	void OnEventDrillExplode(const DrillBurst &burst);
	// Removes the drill: the server has refused its shot.
	void OnRefused(const DrillRefused &drill);
	void OnPlayerLeave(const PlayerLeft &player) override;

protected:
	bool IsReadyToFire() const override { return readyFire(); }
	void OnAim() override;
	void OnTouchEnd(Vec2 point) override { FireAt(point); }

private:
	enum class Phase {
		COMES,
		WAITS_ON_CANNON,
		HITS_FISH,
		// The drill has hit enough, and changes its look at the next edge.
		SPENT,
		LOOKS_SPENT,
		// The drill bursts as soon as it crosses the middle of the table.
		SEEKS_MIDDLE,
	};

	bool readyFire() const { return phase == Phase::WAITS_ON_CANNON; }
	bool hasEnergy() const { return phase == Phase::HITS_FISH; }
	bool showTrail() const { return hasEnergy() || phase == Phase::SPENT; }
	bool readyExplode() const { return phase == Phase::SEEKS_MIDDLE; }
	float speed() const;

	// The crab's drill flies to the cannon.
	Routine Come(Vec2 from);
	void FireAt(Vec2 aim);
	// The cannon fires again, unless another drill has yet to burst.
	void FreeCannon();
	bool IsThisDrill(int drillSeatId, int drillFishId) const { return drillSeatId == seatId() && drillFishId == fishId(); }
	void MountOnCannon();
	void ShowFireHint();
	void RemoveFireHint();
	void PrepareToFire();
	void DelayFire();
	void FireByItself();
	void LoadDrill(const char *name);
	void OnReachEdgePoint();
	void ShakeTable();
	void CheckCollision(Vec2 from, Vec2 to);
	void ForgetFishes() { collideFishes.clear(); }
	void PlayTrailSound();
	void SlowDown();
	void AllowExplosion() { phase = Phase::SEEKS_MIDDLE; }
	void Explode();
	void ReportExplosion(Vec2 at);
	void ShowWin();

	Phase phase = Phase::COMES;
	ReboundPath path;
	// The word "Fire!", which asks the player to tap.
	Ref<Node> fireHint;
	// The drill in flight.
	Ref<Node> transDrill;
	// The fish that were hit a moment ago, and are not hit again at once.
	std::set<int> collideFishes;
};
}
