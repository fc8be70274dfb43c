/*
 * Runs one seat's laser from the aiming touch to the closing fade. A touch or an incoming fire
 * event sets the phase and starts a short charge, after which the beam leaves the cannon and
 * rebounds from edge to edge. Each frame stretches the newest part behind the moving head and
 * tests the whole broken line for fish. The corner points, the path and the phase are shared by
 * these steps, and the phase decides which events and frames still count. The end event or the
 * player's leaving closes the beam, whatever it is doing.
 */
#include "GameEffectLaser.h"

#include "client/View.h"
#include "client/core/SkillId.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/EndTimeout.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/SeaDusk.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int MAX_REBOUNDS = 3;
	// The speed of the beam's head, in design units per second.
	constexpr float HEAD_SPEED = 1500;
	// The length of the beam's sprite.
	constexpr float BEAM_LENGTH = 640;
	// The width of another player's beam, as a part of the player's own.
	constexpr float OTHERS_WIDTH = 0.5f, OTHERS_ALPHA = 0.5f;

	// Laser number 2 gives "e_shandian_leve02". The sprites for tail and head add "_mask" and
	// "_tou" to that name.
	Text BeamTemplate(SkillId::Id skillId) { return "e_shandian_leve0" + to_string(SkillId::LaserNumber(skillId)); }
}

void GameEffectLaser::Init(int newSeatId, SkillId::Id newSkillId)
{
	Begin(newSeatId, clamp(newSkillId, SkillId::LASER1, SkillId::LASER4));
	// Another player's beam is in the water, paler than the player's own.
	if(Game::IsOthersSeat(seatId())) {
		WinPresentation::LayBelowBosses(node);
		node->GetOrAdd<CanvasGroup>()->alpha = OTHERS_ALPHA;
	}
	CaptureNextTouch();
}

void GameEffectLaser::OnFrame()
{
	if(!transBody() || phase >= Phase::PASSED)
		return;
	// A long frame may cross several edges, so each is handled in turn. The last edge removes the
	// head, which also ends this loop.
	while(transHead && path.HasArrived())
		OnReachEdgePoint();
	if(transHead) {
		transHead->localPos = path.Pos();
		// A part that is 320 units long gets the scale 320 / 640 = 0.5.
		transBody()->localScale.y = (path.Pos() - path.From()).Length() / BEAM_LENGTH;
	}
	CheckCollision();
}

void GameEffectLaser::OnEventLaserFire(const LaserFired &fired)
{
	constexpr float CHARGE_SECONDS = 0.4f, TIMEOUT_SECONDS = 20;
	// The shot that OnTouchEnd raises changes the phase, so a second fire event for the same shot
	// is ignored.
	if(fired.seatId != seatId() || !readyFire())
		return;
	phase = Phase::FIRES;
	aim = fired.aim;
	CallIn(&GameEffectLaser::FireLaser, CHARGE_SECONDS);
	EndTimeout::ExpectMessage(node, TIMEOUT_SECONDS, {{"cmd", "laser_release"}, {"result", {{"seatId", seatId()}, {"win", 0}}}});
}

void GameEffectLaser::OnEventLaserEnd(const LaserEnded &ended)
{
	if(ended.seatId != seatId())
		return;
	gain = ended.gain;
	EndBeam();
}

void GameEffectLaser::OnPlayerLeave(const PlayerLeft &player)
{
	if(player.seatId == seatId())
		EndBeam();
}

void GameEffectLaser::OnTouchEnd(Vec2 point)
{
	if(!readyFire())
		return;
	ReleaseTouch();
	Raise(LaserFired{.seatId = seatId(), .aim = point, .skillId = skillId});
	NetSender::LaserFire(Position::Value2PercentUI(point));
}

void GameEffectLaser::FireLaser()
{
	constexpr float MUZZLE_DISTANCE = 100;
	constexpr Vec2 MUZZLE_LIGHT{130, 130};
	const Vec2 cannon = Position::GetFirePositionUI(RelativeSeat());
	// A touch exactly on the cannon gives a zero vector, which has no direction.
	const Vec2 dir = aim == cannon ? Position::Inward(RelativeSeat()) : (aim - cannon).Unit();
	path.Start(cannon + dir * MUZZLE_DISTANCE, dir, HEAD_SPEED);
	auto loadEnd = [this](const char *suffix) {
		Ref<Node> end = Load(BeamTemplate(skillId) + suffix, path.From());
		if(end)
			end->localEuler.z = path.Angle();
		return end;
	};
	// The tail stays at the muzzle, where its light would burn a sum.
	if(const Ref<Node> tail = loadEnd("_mask"))
		WinPanelPlaces::Reserve(tail, MUZZLE_LIGHT, {path.From()});
	transHead = loadEnd("_tou");

	AddBeam();
	if(IsOwn())
		node->Add<BringsDusk>();
	PlaySound("laser_fire");
	CallNowAndEvery(&GameEffectLaser::PlayBeamSound, 0.3443f);
	// All fish are forgotten together: one struck 0.9 seconds into an interval can be struck again
	// 0.1 seconds later.
	CallEvery(&GameEffectLaser::ForgetFishes, 1);
}

// Creates the beam that grows towards the next edge.
void GameEffectLaser::AddBeam()
{
	constexpr float DIM_SECONDS = 0.25f, OLDER_ALPHA = 0.75f;
	// The corner is kept even if the sprite fails to load, as the hit test uses these points and
	// not the sprites.
	edgePoints.push_back(path.From());
	Ref<Node> body = Load(BeamTemplate(skillId), path.From());
	if(!body)
		return;
	// The latest part is the brightest.
	for(Ref<Node> older : laserBodies)
		RunAction(older, CanvasGroupAlphaFadeTo(DIM_SECONDS, older->GetOrAdd<CanvasGroup>()->alpha * OLDER_ALPHA));
	body->localEuler.z = path.Angle();
	// The length starts at zero, and OnFrame stretches it.
	body->localScale = {Game::IsOthersSeat(seatId()) ? OTHERS_WIDTH : 1, 0, 1};
	laserBodies.push_back(body);
	if(transHead)
		transHead->ToLast();
}

void GameEffectLaser::OnReachEdgePoint()
{
	// The head may have overshot the edge within this frame, so the part is set to its exact full
	// length.
	transBody()->localScale.y = (path.To() - path.From()).Length() / BEAM_LENGTH;
	Load("laser_edge", path.To());
	if(rebound() == MAX_REBOUNDS) {
		edgePoints.push_back(path.To());
		if(Game::IsOthersSeat(seatId()))
			LetPass();
		return Destroy(exchange(transHead, nullptr));
	}
	// This must come before AddBeam, which reads the new start and angle from the path.
	path.Rebound(HEAD_SPEED);
	transHead->localEuler.z = path.Angle();
	AddBeam();
}

void GameEffectLaser::CheckCollision()
{
	if(!ReportsHits())
		return;

	// Standing parts are tested again each frame, since fish may swim into them.
	vector<Vec2> points = edgePoints;
	if(transHead)
		points.push_back(path.Pos());

	for(size_t i = 1; i < points.size(); ++i) {
		for(int fish : GameView::GetFishAtLine(Position::UI2View(points[i - 1]), Position::UI2View(points[i]), 0)) {
			if(!collideFishes.insert(fish).second)
				continue;
			GameView::GetFishByFishId(fish)->OnStruck();
			if(IsOwn())
				NetSender::LaserHitFish(fish);
			else {
				Raise(RobotLaserHit{.skillId = skillId, .fishId = fish, .seatId = seatId()});
			}
		}
	}
}

void GameEffectLaser::PlayBeamSound() { PlaySound("laser"); }

// Only the player's own beam stands across the table.
void GameEffectLaser::LetPass()
{
	constexpr float FADE_SECONDS = 0.4f;
	phase = Phase::PASSED;
	Cancel(&GameEffectLaser::PlayBeamSound);
	RunAction(node, CanvasGroupAlphaFadeTo(FADE_SECONDS, 0));
}

void GameEffectLaser::EndBeam()
{
	constexpr float FADE_SECONDS = 0.75f, END_AFTER_SECONDS = 1;
	// Only the first call ends the beam; the end event and a leaving player may both arrive.
	if(exchange(phase, Phase::OVER) == Phase::OVER)
		return;
	ReleaseTouch();
	// The end may come during the charge, and the beam must not start after it.
	Cancel(&GameEffectLaser::FireLaser);
	Cancel(&GameEffectLaser::PlayBeamSound);
	for(Ref<Node> body : laserBodies)
		RunAction(body, ScaleTo(FADE_SECONDS, 0, body->localScale.y, 1));
	CallIn(&GameEffectLaser::Finish, END_AFTER_SECONDS);
}

void GameEffectLaser::Finish()
{
	Audio::StopEffect("laser");
	if(IsOwn() && gain) {
		// The coins have already arrived with each fish.
		GameEffect::BigWin(gain, 0);
	}
	Destroy(node);
}

REFLECT(GameEffectLaser, AimedWeapon)
{
	HEARS(LaserFired, OnEventLaserFire);
	HEARS(LaserEnded, OnEventLaserEnd);
}
}
