#pragma once

#include "WeaponShow.h"

namespace Rivu {
class GameEffectCounter;

// The bomb crab jumps across the table from quarter to quarter and bursts at each stop, the last time in the middle.
class GameEffectBomb : public WeaponShow {
public:
	void Init(int seatId, Vec2 fishPos, int burstTimes, int fishId, int fishResId);
	void OnFrame() override;
	void OnEventSbombBurst(Args args);
	void OnEventSbombLoc(Args args);

	// Quarters of the table that can follow each other, and the middle, 0, as the last one. The first lies across from the crab.
	static List<int> RandomBurstPosition(int burstTimes, Vec2 from);

private:
	void SbombBegin();
	void SbombBurst();
	float Rise() const;
	void Spin() const;
	void Blowup(Vec2 to);
	// The same with a moment in slow motion.
	void BlowupBulletTime(Vec2 to);
	void SetSpeed(float speed);
	void WarningCircle();
	void KeepFree(Vec2 place);
	void KeepWayFree(Vec2 to);
	void SendSbombBurst();
	void Result();

	Ref<Node> sbomb_go, warningCircle_go;
	Ref<GameEffectCounter> counterGo;
	List<int> burstPosList;
	int burstIndex = 0;
	// Where it has burst, and the stop that comes next.
	Vec2 burstAt;
	int loc = 0;
	bool isBegun = false;
};
}
