#include "FishView.h"

#include "Path.h"
#include "client/View.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/rendering/Outlines.h"
#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
void FishView::Init(const FishWave &arrival)
{
	fishId = arrival.fishId;
	fishResId = arrival.fishResId;
	fishEnterTime = arrival.enterTime;
	if(const Path *path = Path::Get(arrival.pathId))
		waveTime = path->Duration();
	if(nodes.IsEmpty())
		nodes = node->FindAll<FishGoldExplodeNode>();

	// Neighbours in a school do not move in step.
	shape.Beat(float(fishId % 100 * 37 % 100) / 100);
	pace *= 0.9f + 0.2f * float(fishId % 100 * 61 % 100) / 100;
	// Its first picture is upright, too.
	FollowWay(0);
	if(Game::clock.IsFrozen())
		Freeze();
	// Who joins in the middle of the water comes out of the deep. Bosses are never hidden.
	constexpr double JOINING_SECONDS = 1;
	if(SecondsOnPath() > JOINING_SECONDS && !Config::IsBoss(fishResId))
		hidden.StartOn();
	// He grows out of the light behind him, and no edge cuts him off. Fading, his parts would show through each other on weak phones.
	constexpr double APPEARING_SECONDS = 0.4;
	// An announcement that stands in his way goes first.
	constexpr float WAIT_SECONDS = 0.3f;
	// Nobody sees him, but his parts can be measured.
	constexpr float SPECK_SCALE = 0.001f;
	if(Config::IsBoss(fishResId) && SecondsOnPath() < APPEARING_SECONDS) {
		node->localScale = {SPECK_SCALE, SPECK_SCALE, 1};
		RunAction(node, Sequence({DelayTime(WAIT_SECONDS), ScaleTo(APPEARING_SECONDS, 1)->Ease(EaseType::BackOut)}));
	}
}

void FishView::OnBulletHit()
{
	if(Config::IsBoss(fishResId) && !Flinch())
		return;
	hitGlow = 1;
	for(Ref<Renderer> part : renderers) {
		if(part)
			RunAction(part->node, Flash());
	}
}

bool FishView::Flinch()
{
	if(flinchSecondsLeft > 0 || death || isInShow)
		return false;
	flinchSecondsLeft = FLINCH_SECONDS;
	if(Ref<OutlineBreath> breath = node->Get<OutlineBreath>())
		breath->BeginAlarm(STRUCK_COLOR, ALARM_SPEED);
	return true;
}

void FishView::RestoreRim()
{
	Ref<OutlineBreath> breath = node->Get<OutlineBreath>();
	if(!breath || isInShow)
		return;
	if(isAlmostCaught)
		breath->BeginAlarm(ALARM_COLOR, ALARM_SPEED);
	else if(IsIcy())
		breath->BeginAlarm(ICE_GLOW, 0);
	else
		breath->EndAlarm();
}

Vec2 FishView::Recoil() const
{
	constexpr float DISTANCE = 0.22f;
	// At once away, slowly back.
	const float passed = 1 - flinchSecondsLeft / FLINCH_SECONDS;
	const float push = flinchSecondsLeft > 0 ? min(passed * 8, 1.f) * (1 - passed) : 0;
	return push ? (node->Parent()->localPos.Flat() - Position::GetFirePositionView(Game::seatId())).Unit() * (DISTANCE * push) : Vec2{};
}

void FishView::OnStruck(float seconds)
{
	// Who is knocked about is not knocked again at once.
	constexpr float REST_SECONDS = 0.6f;
	const bool isNew = hurtSecondsLeft < seconds - REST_SECONDS;
	hurtSecondsLeft = seconds;
	if(!isNew || death)
		return;
	hitGlow = 1;
	if(Config::IsBoss(fishResId))
		Flinch();
	RestartAct();
	if(!isInShow)
		RunAction(node, Sequence({RotateTo(0.06f, 24), RotateTo(0.12f, -18), RotateTo(0.12f, 11), RotateTo(0.1f, 0)}));
}

// A boss is dizzy only when he has been caught: until then it would seem that somebody has him.
bool FishView::IsHurt() const
{
	const bool isStruck = hurtSecondsLeft > 0 && (isInShow || !Config::IsBoss(fishResId));
	return !hurtSprite.empty() && (isStruck || IsCaught());
}

void FishView::Freeze()
{
	if(animatorBone && animatorBone->speed != 0)
		animatorSpeed = animatorBone->speed;
	SetSpeed(0);
	RestoreRim();
}

void FishView::Unfreeze()
{
	SetSpeed(animatorSpeed);
	beatSpeed = 1;
	RestoreRim();
}

void FishView::Die(DieReason::Type reason, int seatId)
{
	if(reason == DieReason::Run)
		OnFled();
	else if(reason == DieReason::CATCH)
		OnCaught(seatId);
}

void FishView::SummonAppare()
{
	constexpr float GREETING_SCALE = 1.3f, GREETING_SECONDS = 2.4f;
	const float forward = node->WorldPos().z - DEPTH_BELOW_BOSSES;
	node->localScale = {0, 0, 1};
	node->localPos.z -= forward;
	auto joinOthers = CallFunc(this, [this, forward] { node->localPos.z += forward; });
	RunAction(node,
		Sequence({ScaleTo(0.2f, GREETING_SCALE * 1.1f), ScaleTo(0.1f, GREETING_SCALE), DelayTime(GREETING_SECONDS), ScaleTo(0.6f, 1),
			joinOthers}));
}

void FishView::DieAudioEffect(int seatId)
{
	const Text sound = "catch_" + to_string(fishResId);
	if(Game::IsOwnSeat(seatId))
		Audio::PlayEffect(sound);
	else if(!Config::IsSmallFish(fishResId))
		Audio::PlaySoftly(sound);
}

void FishView::ShowAlmostCaught()
{
	if(exchange(isAlmostCaught, true))
		return;
	if(Ref<OutlineBreath> breath = node->Get<OutlineBreath>())
		breath->BeginAlarm(ALARM_COLOR, ALARM_SPEED);
}

void FishView::AlphaDisappare(FishDeath::Fading fading)
{
	if(isInShow)
		return;

	const bool hasParts = bool(bone);
	BeginDying().PlanFading(fading, hasParts);
	if(hasParts)
		node->GetOrAdd<CanvasGroup>();
	Obj<GAction> fade = hasParts ? CanvasGroupAlphaFadeTo(fading.seconds, 0) : BlendTo(fading.seconds, 0);
	RunAction(node, Sequence({DelayTime(fading.wait), fade}));
}

void FishView::Hide(bool isBehind, float restSeconds)
{
	hidden.Step(isBehind, {.comingSeconds = 0.15f, .restSeconds = restSeconds, .goingSeconds = 0.2f});
}

void FishView::SetSpeed(float speed)
{
	beatSpeed = speed;
	for(Ref<Animator> animator : node->FindAll<Animator>(WITH_HIDDEN))
		animator->speed = speed;
}

void FishView::PrepareForShow()
{
	isInShow = true;
	shape.Clear();
	// The light round a boss lies in the sea.
	Show(node->Find("bone/halo"), false);
	if(Ref<OutlineBreath> breath = node->Get<OutlineBreath>())
		breath->EndAlarm();
	RestartAct();
}

// What a boss throws or spits on his way is gone: his act begins anew, with a rest.
void FishView::RestartAct()
{
	if(animatorBone && animatorBone->ClipLength("act"))
		animatorBone->Play("act");
}

void FishView::OnFrame()
{
	constexpr float HIT_SECONDS = 0.15f;
	constexpr float DYING_PACE = 4, STRUGGLING_PACE = 2.5f;
	const float dt = Time::StepTime();
	hitGlow = max(hitGlow - dt / HIT_SECONDS, 0.f);
	hurtSecondsLeft = max(hurtSecondsLeft - dt, 0.f);
	if(flinchSecondsLeft > 0 && (flinchSecondsLeft -= dt) <= 0)
		RestoreRim();
	if(death)
		death->Advance(dt);
	if(ghostSeconds)
		*ghostSeconds += dt;

	const bool isFrozen = !beatSpeed && !death;
	if(isFrozen && shape.IsBent())
		return;
	float struggle = isAlmostCaught || hurtSecondsLeft > 0 ? STRUGGLING_PACE : 1;
	if(death)
		struggle = DYING_PACE;
	shape.Beat(dt * pace * beatSpeed * struggle);

	FollowWay(dt);
	shape.Bend(CaughtScale(), IsTurned());
	// Without attached nodes, `bone` refers to the fish itself.
	if(!bone || bone == node)
		return;
	const Vec2 middle = Middle();
	bone->localPos = {middle.x, middle.y, bone->localPos.z};
	if(hangs)
		bone->localEuler.z = IsTurned() ? 180 : 0;
	else {
		bone->localScale.x = shape.Facing().x;
		bone->localScale.y = shape.Facing().y;
	}
}

void FishView::FollowWay(float seconds)
{
	Ref<Node> fish = node->Parent();
	shape.Follow({
		.at = fish->localPos.Flat(),
		.turn = fish->localEuler.z + (IsTurned() ? 180.f : 0.f),
		.seconds = seconds,
		.isDying = bool(death),
	});
}

// What is caught behind a boss would burst before his face. Only the player's great fish come out.
bool FishView::StaysHidden(int seatId) const { return IsHidden() && (Config::IsSmallFish(fishResId) || !Game::IsOwnSeat(seatId)); }

void FishView::OnCaught(int seatId)
{
	constexpr float BEHIND_LIVE_FISH = 40;
	if(!StaysHidden(seatId))
		hidden = {};
	if(!isInShow) {
		BeginDying().MarkCaught();
		// It grows, and covers nobody whom the players still shoot at.
		if(!Config::IsBoss(fishResId))
			node->localPos.z += BEHIND_LIVE_FISH;
	}
	// Bosses hold still for their show.
	SetSpeed(Config::IsBoss(fishResId) ? 0 : 1);
	DieAudioEffect(seatId);
}

void FishView::Show(Ref<Node> part, bool isShown)
{
	if(part)
		part->SetActive(isShown);
}

void FishView::CrossFade(Ref<Animator> animator, const Text &state, float seconds)
{
	if(animator)
		animator->CrossFade(state, seconds);
}

double FishView::SecondsOnPath() const { return Game::clock.FishTime() - fishEnterTime; }

// Shows above the table are never turned.
bool FishView::IsTurned() const { return Position::IsTurned() && !isInShow; }

FishDeath &FishView::BeginDying()
{
	if(!death)
		death.emplace();
	return *death;
}

REFLECT(FishGoldExplodeNode, Component) { FIELDS(center, size); }
REFLECT(FishBody, Component) {}

REFLECT(FishView, Component)
{
	FIELDS(sprite, hurtSprite, size, color, light, hangs, lift, pace, bends, wave, sweep, pulse, rock, stride);
	FIELDS(animatorDie, animatorBone, animatorShadow, bone, halo, body, renderers, nodes);
}
}
