/*
 * Runs a laser from aiming to its win. A touch triggers laser_fire, which sets the aim and, 0.4
 * seconds later, starts the beam; OnFrame then stretches the newest segment behind the moving head
 * and tests the whole path for fish. At each edge a new segment begins, until the last one stands.
 * The laser_end event or the player's leaving closes the show through LaserOver.
 */
#include "GameEffectLaser.h"

#include "EndTimeout.h"
#include "Game.h"
#include "GameEffect.h"
#include "GameView.h"
#include "HandlerPlayerProperty.h"
#include "OthersWins.h"
#include "Position.h"
#include "SkillId.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int FIRST = SkillId::LASER1, LAST = SkillId::LASER4, REBOUNDS = 3;
	// Design units per second; length of the beam's sprite.
	constexpr float MARK_SPEED = 1500, BEAM = 640;
}

void GameEffectLaser::Init(int seat, int skill)
{
	// Keeps skillId between FIRST and LAST, since the names of the beam's prefabs are built from
	// its distance to FIRST.
	Begin(seat, clamp(skill, FIRST, LAST));
	readyFire = true;
	Aim();
}

void GameEffectLaser::OnTouchEnd(Vec2 pt)
{
	if(!exchange(readyFire, false))
		return;
	EndAim();
	// The own shot takes the same way through OnEventLaserFire as one announced for another seat.
	// The server gets the point as a share of the screen.
	EventCenter::Trigger("laser_fire", {seatId, pt, skillId});
	NetSender::LaserFire(Position::Value2PercentUI(pt));
}

void GameEffectLaser::OnEventLaserFire(Args args)
{
	if(args.At(0).As<int>() != seatId || transBody)
		return;
	aim = args.At(1).As<Vec2>();
	CallIn(&GameEffectLaser::FireLaser, 0.4f);
	constexpr float TIMEOUT = 20;
	EndTimeout::ExpectMessage(node, TIMEOUT, {{"cmd", "laser_release"}, {"result", {{"seatId", seatId}, {"win", 0}}}});
}

void GameEffectLaser::FireLaser()
{
	// A tap exactly on the cannon gives no direction, so the beam then goes inward from the seat.
	Vec2 fire = Position::GetFirePositionUI(relativeSeat), dir = aim == fire ? Position::Inward(relativeSeat) : (aim - fire).Unit();
	way.Start(fire + dir * 100, dir);
	Text name = "e_shandian_leve0" + to_string(skillId - FIRST + 1);
	// The last part that loads becomes the moving head; the other one stays at the start of the
	// beam.
	for(const char *part : {"_mask", "_tou"})
		if(Ref<Node> made = Load(name + part, way.GetPosition())) {
			made->localEuler.z = way.Angle();
			transHead = made;
		}
	CreateLaser();
	PlaySound("laser_fire");
	CallEvery(&GameEffectLaser::Hum, 0, 0.3443f);
	// Emptying the set each second lets a fish that is still in the beam be reported again.
	CallEvery(&GameEffectLaser::ForgetFishes, 1, 1);
}

void GameEffectLaser::Hum() { PlaySound("laser"); }

// From the current point to the next edge.
void GameEffectLaser::CreateLaser()
{
	way.MoveToEdgePoint(MARK_SPEED);
	edgePoints.push_back(way.prevPoint);
	transBody = Load("e_shandian_leve0" + to_string(skillId - FIRST + 1), way.prevPoint);
	if(!transBody)
		return;
	transBody->localEuler.z = way.Angle();
	transBody->localScale = {OthersWins::ScaleFor(seatId), 0, 1};
	laserBodies.push_back(transBody);
	if(transHead)
		transHead->ToLast();
}

void GameEffectLaser::OnFrame()
{
	if(!transBody || isOver)
		return;
	// A long frame may carry the head past more than one edge, so all of them are handled before
	// the segment is drawn.
	while(transHead && way.HasArrived())
		OnReachEdgePoint();
	if(transHead) {
		transHead->localPos = way.GetPosition();
		// The sprite is BEAM long at scale 1: a way of 320 gives 0.5.
		transBody->localScale.y = (way.GetPosition() - way.prevPoint).Length() / BEAM;
	}
	CheckCollision();
}

void GameEffectLaser::OnReachEdgePoint()
{
	transBody->localScale.y = (way.nextPoint - way.prevPoint).Length() / BEAM;
	Load("laser_edge", way.nextPoint);
	// The old count is compared: the first three edges see 0, 1 and 2 and turn the beam, the
	// fourth sees 3 and ends it. That makes four segments and five edge points. Clearing transHead
	// also ends the loop in OnFrame.
	if(rebound++ == REBOUNDS) {
		edgePoints.push_back(way.nextPoint);
		return Destroy(exchange(transHead, nullptr));
	}
	way.Rebound();
	transHead->localEuler.z = way.Angle();
	CreateLaser();
}

void GameEffectLaser::CheckCollision()
{
	if(!GameView::inst || !IsOwn())
		return;
	vector<Vec2> points = edgePoints;
	// While the beam still grows, its open end is the head; afterwards the last edge point closes
	// the path.
	if(transHead)
		points.push_back(way.GetPosition());
	for(size_t i = 1; i < points.size(); ++i)
		for(int fish : GameView::inst->GetFishAtLine(Position::UI2View(points[i - 1]), Position::UI2View(points[i]), 0)) {
			if(!collideFishes.insert(fish).second)
				continue;
			if(seatId == Game::seatId)
				NetSender::LaserHitFish(fish);
			else
				EventCenter::Trigger("EVT_ROBOT_LASER_HIT_FISH", {skillId, fish, seatId});
		}
}

void GameEffectLaser::OnEventLaserEnd(Args args)
{
	if(args.At(0).As<int>() != seatId)
		return;
	gain = args.At(1).As<int64_t>();
	LaserOver();
}

void GameEffectLaser::OnPlayerLeave(Args args)
{
	if(args.At(1).As<int>() == seatId)
		LaserOver();
}

void GameEffectLaser::LaserOver()
{
	// Both the end message and a leaving player lead here, and only the first may start the
	// closing steps.
	if(exchange(isOver, true))
		return;
	if(seatId == Game::seatId)
		Game::play.isSkillLaser = false;
	EndAim();
	Cancel(&GameEffectLaser::Hum);
	for(Ref<Node> body : laserBodies)
		RunAction(body, ScaleTo(0.75f, 0, body->localScale.y, 1));
	// Leaves time for the 0.75 seconds in which the segments narrow to nothing.
	CallIn(&GameEffectLaser::Finish, 1);
}

// The coins have already arrived with each fish.
void GameEffectLaser::Finish()
{
	Audio::StopEffect("laser");
	if(seatId == Game::seatId && gain && GameEffect::inst)
		GameEffect::inst->BigWin(gain, 0);
	Destroy(node);
}

REFLECT(GameEffectLaser, WeaponShow)
{
	ON_EVENT("laser_fire", OnEventLaserFire);
	ON_EVENT("laser_end", OnEventLaserEnd);
}
}
