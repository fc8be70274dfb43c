// Plays the seats of robots that the server hands to this client. It says when they shoot and with what; here it is
// decided where. Their shots and hits go the same way as the own ones.
#pragma once

#include "BulletManager.h"
#include "Component.h"
#include "PerPlayer.h"

namespace Rivu {
struct Robot {
	enum FireType { RANDOM_POINT, BEST_FISH, BEST_FISH_TOO };

	// Who plays it.
	int64_t hostUserId = 0;
	int fireType = RANDOM_POINT;
	double until = 0;
	Cadence cadence;
	int curLockFishId = 0;
	Vec2 firePos;
	double aimsUntil = 0;
};

class RobotModel : public Component {
public:
	// By the seat or the user.
	static bool isMyRobot(int64_t seatIdOrUserId);
	static Vec2 GetRandomFirePos();

	static void SetHost(int64_t robotId, int64_t hostUserId);
	static void Fire(int64_t robotId, int fireType, int seconds);
	static void FireStop(int64_t robotId);
	// A laser or a bomb, at the point that it aims at.
	static void UseSkill(int64_t robotId, int skillId);

	void OnFrame() override;
	void OnDestroy() override { allRobots.clear(); }
	void OnPlayerEnter(Args args);
	void OnPlayerLeave(Args args);
	void OnFishDie(Args args);
	void OnSetLockStat(Args args);
	void OnLaserHitFish(Args args);

private:
	static Vec2 GetFirePos(Robot &robot);
	void Shoot(Robot &robot, PlayerInfo &player);
	int FindLockFishId(Robot &robot, const PlayerInfo &player);

	static inline PerPlayer<std::map<int64_t, Robot>> allRobots;
};
}
