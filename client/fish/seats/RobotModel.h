// Controls the robots that the server has assigned to this client. The server decides when they fire and with which weapon, this
// class where. Their shots and hits are reported like the player's own.
#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/SkillId.h"
#include "client/fish/table/BulletManager.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/WeaponEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The behaviour of a robot at the table.
struct Robot {
	// The server has two numbers for the most valuable fish.
	enum FireType { RANDOM_POINT, BEST_FISH, ALSO_BEST_FISH };

	// The robot fires from the server's order until FireStop, or until the order's time is over.
	bool IsFiring() const { return fireEndTime.has_value(); }

	FireType fireType = RANDOM_POINT;
	// In real time.
	std::optional<double> fireEndTime;
	ShotTimer shotTimer;

	struct Aim {
		Vec2 firePos;
		// When the robot chooses another point, in real time.
		double endTime;
	};
	std::optional<Aim> aim;
};

// Plays the robots of this client.
class RobotModel : public Component {
public:
	// Whether this client plays the robot at that seat.
	static bool isMyRobot(int seatId);
	static Vec2 GetRandomFirePos();

	static void Fire(int64_t robotId, int fireType, int seconds);
	static void FireStop(int64_t robotId);
	// Fires a laser or a bomb at the robot's current aim.
	static void UseSkill(int64_t robotId, SkillId::Id skillId);

	void OnFrame() override;
	void OnDestroy() override;
	void OnPlayerLeave(const PlayerLeft &player);
	void OnFishGone(const FishGone &fish);
	void OnDrillDrop(int seatId);
	void OnSkillSwitched(const SkillSwitched &skill);
	void OnLaserHitFish(const RobotLaserHit &hit);

private:
	// The robot at this table, if this client plays it.
	static PlayerInfo *FindPlayedHere(int64_t robotId);
	// The point to fire at: after a while another one.
	static Vec2 ChooseAim(Robot &robot);
	void Shoot(Robot &robot, PlayerInfo &player);
	static int FindLockFishId(const PlayerInfo &player);
	// Tells the server when this is a new target.
	static void SetTarget(PlayerInfo &player, int fishId);

	// The robots at the table, by their user ids. The server may name them before the table's scene is there.
	static inline PerPlayer<std::map<int64_t, Robot>> allRobots;
};
}
