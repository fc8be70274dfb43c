/*
 * Aims and fires for the robots that this client plays. The server's messages fill two stores,
 * both keyed by user id: RobotHosts knows who plays a robot, and allRobots keeps its order, aim
 * and shot timer. OnFrame goes through allRobots and shoots only for those that FindPlayedHere
 * finds hosted here and seated at the table. The locked fish is kept in PlayerInfo: SetTarget
 * changes it and tells the server, and LoseTarget makes the next aimed shot choose again.
 */
#include "RobotModel.h"

#include "RobotMessages.h"
#include "client/core/SkillId.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableSender.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
HANDLE("game_send_robot_info", const MsgRobotInfo &msg)
{
	for(const RobotInfo::Robot &robot : msg.robot_info)
		RobotHosts::Set(robot.robot_id, msg.userId);
}

HANDLE("game_send_robot_fire_msg", const MsgRobotOrder &msg) { RobotModel::Fire(msg.userId, msg.fire_type, msg.fire_interval); }

HANDLE("game_send_robot_stop_msg", const MsgRobotOrder &msg) { RobotModel::FireStop(msg.userId); }

HANDLE("game_send_robot_skill_msg", const MsgRobotOrder &msg) { RobotModel::UseSkill(msg.userId, msg.skill_type); }

bool RobotModel::isMyRobot(int seatId)
{
	const PlayerInfo *player = Game::players.Get(seatId);
	return player && RobotHosts::IsPlayedHere(player->userId);
}

Vec2 RobotModel::GetRandomFirePos()
{
	// Keeps the points off the edges: for a table of 1000 by 600 the limits are 1000 * 0.5 * 0.75
	// = 375 and 600 * 0.5 * 0.8 = 240 from the middle.
	constexpr Vec2 REACH_RATIO{0.75f, 0.8f};
	return Random::Offset(Position::SizeUI() * 0.5f * REACH_RATIO);
}

void RobotModel::Fire(int64_t robotId, int fireType, int seconds)
{
	// Checked before the cast to FireType. An unknown number leaves a running order as it was.
	const bool isKnownType = fireType >= Robot::RANDOM_POINT && fireType <= Robot::ALSO_BEST_FISH;
	if(!isKnownType)
		return;
	// Creates the entry if need be, since the order may come before the robot is at the table.
	Robot &robot = allRobots[robotId];
	robot.fireType = Robot::FireType(fireType);
	// A new order replaces the old end instead of adding to it: 10 seconds ordered at 100 end at
	// 110.
	robot.fireEndTime = Time::RealTime() + seconds;
}

void RobotModel::FireStop(int64_t robotId)
{
	// Uses find, so that stopping an unknown robot creates no entry.
	auto robot = allRobots.find(robotId);
	if(robot == allRobots.end())
		return;
	// The entry itself must stay, because OnFrame calls this while it iterates over allRobots.
	robot->second.fireEndTime.reset();
	robot->second.aim.reset();
	if(PlayerInfo *player = Game::players.Find(robotId)) {
		player->LoseTarget();
		EventCenter::Trigger("battery_unlock_fish", {player->seatId});
	}
}

void RobotModel::UseSkill(int64_t robotId, SkillId::Id skillId)
{
	const PlayerInfo *player = FindPlayedHere(robotId);
	const bool isForRobots = SkillId::IsLaser(skillId) || skillId == SkillId::NBOMB;
	// Shares the aim of the random shots, so the skill goes to the same point until that aim
	// expires.
	if(player && isForRobots)
		NetSender::RobotShootSkill(player->seatId, skillId, Position::Value2PercentUI(ChooseAim(allRobots[robotId])));
}

void RobotModel::OnFrame()
{
	if(!Game::playing() || !GameView::inst)
		return;

	for(auto &[userId, robot] : allRobots) {
		PlayerInfo *player = FindPlayedHere(userId);
		if(!player || !robot.IsFiring())
			continue;
		// IsFiring above has made sure that fireEndTime holds a value.
		if(Time::RealTime() < *robot.fireEndTime)
			Shoot(robot, *player);
		else
			FireStop(userId);
	}
}

void RobotModel::OnDestroy()
{
	// Both stores are static and outlive this component, so the next table would inherit these
	// robots.
	allRobots.clear();
	RobotHosts::ForgetAll();
}

void RobotModel::OnPlayerLeave(const PlayerLeft &player)
{
	allRobots.erase(player.userId);
	RobotHosts::Forget(player.userId);
}

void RobotModel::OnFishGone(const FishGone &fish)
{
	for(const auto &[userId, robot] : allRobots) {
		// Only robots locked on this fish lose their target, together with their cached shots at
		// it.
		if(PlayerInfo *player = FindPlayedHere(userId); player && player->lockFishId() == fish.fishId) {
			player->LoseTarget();
			Game::bulletManager.Seat(player->seatId).RemoveCache(fish.fishId);
		}
	}
}

// A robot that has won a drill shoots the drill first.
void RobotModel::OnDrillDrop(int seatId)
{
	// At a seat without an entry in allRobots, FireStop does nothing.
	if(const PlayerInfo *player = Game::players.Get(seatId))
		FireStop(player->userId);
}

void RobotModel::OnSkillSwitched(const SkillSwitched &skill)
{
	if(!isMyRobot(skill.seatId))
		return;
	PlayerInfo *player = Game::players.Get(skill.seatId);
	// Overrides the type from the server's order until the next order or switch. isMyRobot has
	// already ruled out a null player.
	allRobots[player->userId].fireType = skill.isOn ? Robot::BEST_FISH : Robot::RANDOM_POINT;
	// The next shot chooses a target anew, and tells the server.
	player->LoseTarget();
}

// The laser of a robot that this client controls has hit a fish.
void RobotModel::OnLaserHitFish(const RobotLaserHit &hit)
{
	if(isMyRobot(hit.seatId))
		NetSender::RobotLaserHitFish(hit.seatId, hit.skillId, hit.fishId);
}

PlayerInfo *RobotModel::FindPlayedHere(int64_t robotId)
{
	return RobotHosts::IsPlayedHere(robotId) ? Game::players.Find(robotId) : nullptr;
}

Vec2 RobotModel::ChooseAim(Robot &robot)
{
	// A point chosen at 100 with a draw of 4.5 is used until 104.5, so the robot fires several
	// shots the same way instead of scattering each one.
	if(!robot.aim || Time::RealTime() > robot.aim->endTime)
		robot.aim = Robot::Aim{.firePos = GetRandomFirePos(), .endTime = Time::RealTime() + double(Random::Range(3.5f, 6.f))};
	return robot.aim->firePos;
}

void RobotModel::Shoot(Robot &robot, PlayerInfo &player)
{
	const bool hasCannon = !player.IsPreview() && !player.isDrill();
	// A robot that can't pay skips the shot but keeps its order, so it fires again once it has the
	// coins.
	if(!hasCannon || player.CurrentCoins() < player.curWeapon().costGold || !robot.shotTimer.IsDue(player.curWeapon().interval))
		return;
	const bool isAtRandom = robot.fireType == Robot::RANDOM_POINT;
	if(isAtRandom)
		player.LoseTarget();
	else
		SetTarget(player, FindLockFishId(player));
	robot.shotTimer.MarkShot(player.curWeapon().interval);

	// Without a fish to aim at, the robot fires at the middle of the table.
	const Vec2 aim = isAtRandom ? ChooseAim(robot) : Vec2{};
	// Comes after the target is settled, because the shot carries lockFishId.
	Game::bulletManager.Seat(player.seatId)
		.Cache({
			.seatId = player.seatId,
			.isLocal = true,
			.isFury = player.isFury(),
			.weapon = player.curWeapon(),
			.fishId = player.lockFishId(),
			.ptUI = aim,
		});
}

// The current target, else the most valuable fish.
int RobotModel::FindLockFishId(const PlayerInfo &player)
{
	Ref<FishNode> target = GameView::GetFish(player.lockFishId());
	// Staying with a visible target spares a message to the server for each shot, as SetTarget
	// ignores an unchanged fish.
	return target && target->isInScreen() ? int(player.lockFishId()) : GameView::GetBestFish();
}

void RobotModel::SetTarget(PlayerInfo &player, int fishId)
{
	if(fishId == player.lockFishId())
		return;
	NetSender::RobotLockFish(player.seatId, player.isFury() ? SkillId::FURY : SkillId::LOCK, fishId);
	player.Lock(fishId);
}

REFLECT(RobotModel, Component)
{
	HEARS(LockSwitched, OnSkillSwitched);
	HEARS(FurySwitched, OnSkillSwitched);
	HEARS(RobotLaserHit, OnLaserHitFish);
	HEARS(PlayerLeft, OnPlayerLeave);
	HEARS(FishGone, OnFishGone);
	ON_EVENT("drill_drop", OnDrillDrop);
}
}
