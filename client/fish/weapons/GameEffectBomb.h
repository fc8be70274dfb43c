#pragma once

#include "WeaponShow.h"

namespace Rivu {
class GameEffectCounter;

// The bomb crab jumps from quarter to quarter of the table and bursts at each stop.
class GameEffectBomb : public WeaponShow {
public:
	void Init(const WeaponFish &caught, int burstTimes);
	void OnEventSbombBurst(const BombBurst &burst);
	void OnEventSbombLoc(const SharedList<int> &places);

	// Random quarters, 1 to 4, then 0 for the end. The first one lies diagonally across from the crab.
	static SharedList<int> RandomBurstPosition(int burstTimes, Vec2 from);

protected:
	bool IsWaterHidden() const override;

private:
	Routine Play();
	void ShowOwner();
	void ComeIntoSight();
	Vec2 FreePlace(Vec2 wanted);
	Routine BeginJumps();
	Routine BurstWhenSeen();
	void SbombBurst();
	// The quarter to which the crab jumps after the last burst, 0 for the end.
	int loc() const { return burstIndex <= burstPosList.Size() ? burstPosList.At(burstIndex - 1) : 0; }
	// To the next stop.
	void Leap();
	static Vec2 MiddleOf(int quarter);
	// Where in that quarter most fish will be when the crab bursts.
	static Vec2 ShoalIn(int quarter);
	void Spin();
	Obj<GAction> WaitForBurst();
	void Jump(Vec2 to);
	// A jump with a moment of slow motion.
	void JumpSlowly(Vec2 to);
	float CrabScale() const;
	void SetSpeed(float speed);
	void ShowWarningCircle();
	void HideFishBelow(Vec2 size);
	void ReserveBurst(Vec2 point);
	void KeepPathFree(Vec2 to);
	void ReportBurst();
	void ShowWin();

	// The crab.
	Ref<Node> sbomb_go;
	// Warns where the crab bursts next.
	Ref<Node> warningCircle_go;
	// Fish below the crab hide until it bursts.
	Ref<Node> front;
	Ref<GameEffectCounter> counterGo;
	// The quarters of the table in which the crab bursts, from RandomBurstPosition.
	SharedList<int> burstPosList;
	// How often it has burst.
	int burstIndex = 0;
	Vec2 lastBurstPlace;
};
}
