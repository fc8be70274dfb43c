#include "FishView.h"

#include "Path.h"
#include "client/View.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/rendering/Outlines.h"
#include "client/tables/FishTables.h"
#include "engine/render/Sprites.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float GHOST_SECONDS = 0.5f;
	// The rim of a fish that is almost caught.
	const Color ALARM_COLOR{1, 0.16f, 0.12f, 1};
	constexpr float ALARM_SPEED = 11;
	// What Deep Freeze makes of a fish: it leaves a trace of its colours, and adds blue. The alpha of that light is the degree of grey.
	constexpr Color ICE_TINT{0.64f, 0.74f, 0.8f, 1};
	constexpr Color ICE{0, 0.33f, 0.64f, 0.42f};
	constexpr Color ICE_RIM{0.86f, 1, 1, 1};
	constexpr float ICE_RIM_WIDTH = 0.042f;
	// The tint of a fish behind a boss: darker by a third, and cooler.
	constexpr Color SHADE{0.62f, 0.64f, 0.74f, 1};
}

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
	if(Game::clock.IsFrozen())
		Freeze();
}

void FishView::OnBulletHit()
{
	hitGlow = 1;
	for(Ref<Renderer> part : renderers) {
		if(part)
			RunAction(part->node, Flash());
	}
}

void FishView::OnStruck(float seconds)
{
	// Who is knocked about is not knocked again at once.
	constexpr float REST_SECONDS = 0.6f;
	const bool isNew = hurtSeconds < seconds - REST_SECONDS;
	hurtSeconds = seconds;
	if(!isNew || death)
		return;
	hitGlow = 1;
	if(!isInShow)
		RunAction(node, Sequence({RotateTo(0.06f, 24), RotateTo(0.12f, -18), RotateTo(0.12f, 11), RotateTo(0.1f, 0)}));
}

void FishView::Freeze()
{
	if(animatorBone && animatorBone->speed != 0)
		animatorSpeed = animatorBone->speed;
	SetSpeed(0);
}

void FishView::Unfreeze()
{
	SetSpeed(animatorSpeed);
	beatSpeed = 1;
}

void FishView::Die(DieReason::Type reason, int seatId)
{
	if(reason == DieReason::Run)
		OnFled();
	else if(reason == DieReason::CATCH)
		OnCaught(seatId);
}

void FishView::OnCaught(int seatId)
{
	if(!isInShow)
		BeginDying().isCaught = true;
	// Bosses hold still for their show.
	SetSpeed(Config::IsBoss(fishResId) ? 0 : 1);
	DieAudioEffect(seatId);
}

void FishView::SummonAppare()
{
	constexpr float IN_FRONT = 50;
	constexpr float GREETING_SCALE = 1.3f, GREETING_SECONDS = 2.4f;
	node->localScale = {0, 0, 1};
	node->localPos.z -= IN_FRONT;
	auto joinOthers = CallFunc(this, [this] { node->localPos.z += IN_FRONT; });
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

void FishView::AlphaDisappare(Fading fading)
{
	if(isInShow)
		return;

	Death &dying = BeginDying();
	dying.secondsBeforeFade = dying.seconds + fading.wait;
	dying.fadeSeconds = fading.seconds;

	dying.fadesAsOne = bool(bone);
	if(dying.fadesAsOne)
		node->GetOrAdd<CanvasGroup>();
	Obj<GAction> fade = dying.fadesAsOne ? CanvasGroupAlphaFadeTo(fading.seconds, 0) : BlendTo(fading.seconds, 0);
	RunAction(node, Sequence({DelayTime(fading.wait), fade}));
}

void FishView::SetSpeed(float speed)
{
	beatSpeed = speed;
	for(Ref<Animator> animator : {animatorBone, animatorShadow}) {
		if(animator)
			animator->speed = speed;
	}
}

void FishView::PrepareForShow()
{
	isInShow = true;
	shape.Clear();
	if(Ref<OutlineBreath> breath = node->Get<OutlineBreath>())
		breath->EndAlarm();
}

void FishView::OnFrame()
{
	constexpr float HIT_SECONDS = 0.15f;
	constexpr float DYING_PACE = 4, STRUGGLING_PACE = 2.5f;
	const float dt = Time::StepTime();
	hitGlow = max(hitGlow - dt / HIT_SECONDS, 0.f);
	hurtSeconds = max(hurtSeconds - dt, 0.f);
	if(death)
		death->seconds += dt;
	if(ghostSeconds)
		*ghostSeconds += dt;

	const bool isFrozen = !beatSpeed && !death;
	if(isFrozen && shape.IsBent())
		return;
	float struggle = isAlmostCaught || hurtSeconds > 0 ? STRUGGLING_PACE : 1;
	if(death)
		struggle = DYING_PACE;
	shape.Beat(dt * pace * beatSpeed * struggle);

	Ref<Node> fish = node->Parent();
	shape.Follow({
		.at = fish->localPos.Flat(),
		.turn = fish->localEuler.z + (IsTurned() ? 180.f : 0.f),
		.seconds = dt,
		.isDying = bool(death),
	});
	shape.Bend(CaughtScale(), IsTurned());
	// Without attached nodes, `bone` refers to the fish itself.
	if(!bone || bone == node)
		return;
	if(hangs)
		bone->localEuler.z = IsTurned() ? 180 : 0;
	else {
		bone->localScale.x = shape.Facing().x;
		bone->localScale.y = shape.Facing().y;
	}
}

void FishView::OnDraw(Painter &painter)
{
	// For the glow of a boss it is drawn alone.
	if(!body || painter.Current().HasForcedLook())
		Draw(painter);
	else
		drawnAt = painter.Current().place;
}

void FishView::Draw(Painter &painter)
{
	if(!Sprites::Find(sprite))
		return;

	const Painter::SavedState saved(painter);
	Painter::State &state = painter.Current();
	const float depth = state.place.at.z;
	state.alpha *= 1 - FadedFraction();

	// Fish in a school drift around their exact positions.
	const float t = shape.Beats() * 0.7f + float(fishId);
	const float drift = min(size * 0.07f, 0.05f) * painter.Scale();
	state.place.at = state.place.at + Vec3{sin(t) * drift, cos(t * 1.3f) * drift, 0};
	if(!shape.IsBent())
		shape.Bend(CaughtScale(), IsTurned());

	DrawShadow(painter);
	if(!state.isInCanvas)
		state.order = {0, 0, depth};
	if(isAlmostCaught && !isInShow && !death)
		DrawAlarm(painter);
	else if(IsIcy())
		DrawRim(painter, ICE_RIM, ICE_RIM_WIDTH, 6);

	const bool hasOwnLight = light != Color{0, 0, 0, 0};
	if(hasOwnLight)
		state.light = light;
	else
		state.light = IsIcy() ? ICE : Color{0, 0, 0, 0};
	const Color tint = Color::Mix({}, SHADE, isInShow || death ? 0 : dimmed);
	const float red = 0.3f * hitGlow;
	DrawBody(painter, shape.Corners(), color * tint * (IsIcy() ? ICE_TINT : Color{}) * Color{1, 1 - red, 1 - red, 1});
	state.light = {0, 0, 0, 0};
	if(IsIcy())
		DrawFrost(painter);

	float flash = 0.3f * hitGlow;
	if(IsCaught())
		flash = max(0.4f - death->seconds * 1.2f, 0.f);
	if(flash > 0) {
		state.additive = true;
		DrawBody(painter, shape.Corners(), {1, 1, 0.9f, flash});
	}
	DrawGhost(painter);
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

FishView::Death &FishView::BeginDying()
{
	if(!death)
		death = Death{};
	return *death;
}

float FishView::CaughtScale() const
{
	constexpr float QUARTER_CIRCLE = numbers::pi_v<float> / 2;
	constexpr float GROWTH = 0.25f, MAX_SHRINK = 1.1f;
	constexpr float GROWTH_SPEED = 4, SHRINK_SPEED = 2.75f;
	// The fish begins to shrink this many seconds before it fades.
	constexpr float SECONDS_BEFORE_FADING = 0.15f;
	if(!IsCaught())
		return 1;
	// Large fish would fill the table.
	const float growth = GROWTH / max(size, 1.f);
	const float grown = growth * sin(min(death->seconds * GROWTH_SPEED, 1.f) * QUARTER_CIRCLE);
	const float shrunk = clamp((death->seconds - death->secondsBeforeFade + SECONDS_BEFORE_FADING) * SHRINK_SPEED, 0.f, MAX_SHRINK);
	return 1 + grown - shrunk;
}

void FishView::DrawShadow(Painter &painter) const
{
	constexpr float BEHIND_ALL_FISH = 200, SHADOW_ALPHA = 0.13f;
	const Painter::SavedState saved(painter);
	Painter::State &state = painter.Current();
	const float depth = state.place.at.z, distance = (0.07f + 0.07f * size) * painter.Scale();
	state.place.at = state.place.at + Vec3{distance * 0.7f, -distance, 0};
	// In a window the node tree defines the drawing order.
	if(!state.isInCanvas)
		state.order = {0, 0, depth + BEHIND_ALL_FISH};
	DrawBody(painter, shape.Corners(), {0, 0, 0, SHADOW_ALPHA});
}

void FishView::DrawGhost(Painter &painter) const
{
	if(!ghostSeconds || *ghostSeconds >= GHOST_SECONDS)
		return;

	const float fraction = *ghostSeconds / GHOST_SECONDS;
	painter.Current().additive = true;
	const float scale = 1 + 3 * fraction * (2 - fraction);
	vector<Painter::Corner> larger = shape.Corners();
	for(Painter::Corner &corner : larger) {
		corner.x *= scale;
		corner.y *= scale;
	}

	// Fades out before the picture is too large to be recognised.
	DrawBody(painter, larger, {1, 1, 1, 0.35f * pow(1 - fraction, 4.f)});
}

void FishView::DrawBody(Painter &painter, const vector<Painter::Corner> &corners, Color tint) const
{
	const float pixels = size * painter.Scale();
	const Sprite *face = IsHurt() ? Sprites::Find(hurtSprite) : nullptr;
	// Until that picture is made, the fish keeps its usual one.
	const bool isReady = face && face->RegionFor(pixels).isFilled;
	painter.DrawStrip((isReady ? face : Sprites::Find(sprite))->RegionFor(pixels), corners, tint);
}

// Draws the fish's shape in the light of that colour, a little further out on all sides.
void FishView::DrawRim(Painter &painter, Color light, float distance, int copies) const
{
	const Painter::SavedState saved(painter);
	Painter::State &state = painter.Current();
	state.factors = {0, 0, 0, 1};
	state.light = {light.r, light.g, light.b, 0};
	for(int i = 0; i < copies; ++i) {
		const Vec2 offset = Vec2{distance * painter.Scale(), 0}.Rotated((float(i) + 0.5f) * 360 / float(copies));
		state.place.at = saved.state.place.at + Vec3{offset.x, offset.y, 0};
		DrawBody(painter, shape.Corners(), {1, 1, 1, light.a});
	}
}

// A hard light on the ice, and some frost.
void FishView::DrawFrost(Painter &painter) const
{
	if(const Sprite *frost = Sprites::Find("frost"))
		painter.DrawStrip(frost->RegionFor(size * painter.Scale()), shape.Corners(), {});
}

void FishView::DrawAlarm(Painter &painter) const
{
	constexpr int COPIES = 8;
	constexpr float MIN_DISTANCE = 0.03f, MAX_DISTANCE = 0.06f;
	constexpr float RIM_ALPHA = 0.4f;
	const float brightness = 0.5f + 0.5f * float(sin(SecondsOnPath() * ALARM_SPEED));
	const Color light{ALARM_COLOR.r, ALARM_COLOR.g, ALARM_COLOR.b, RIM_ALPHA * (0.5f + 0.5f * brightness)};
	DrawRim(painter, light, lerp(MIN_DISTANCE, MAX_DISTANCE, brightness), COPIES);
}

bool FishView::IsIcy() const { return Game::clock.IsFrozen() && !isInShow && !death; }

float FishView::FadedFraction() const
{
	if(!death || death->fadesAsOne)
		return 0;
	return clamp((death->seconds - death->secondsBeforeFade) / death->fadeSeconds, 0.f, 1.f);
}

void FishBody::OnDraw(Painter &painter)
{
	Ref<FishView> fish = node->FindAbove<FishView>();
	Transform ownPlace = exchange(painter.Current().place, fish->drawnAt);
	fish->Draw(painter);
	painter.Current().place = ownPlace;
}

REFLECT(FishGoldExplodeNode, Component) { FIELDS(center, size); }
REFLECT(FishBody, Component) {}

REFLECT(FishView, Component)
{
	FIELDS(sprite, hurtSprite, size, color, light, hangs, pace, bends, wave, sweep, pulse, rock, stride);
	FIELDS(animatorDie, animatorBone, animatorShadow, bone, body, renderers, nodes);
}
}
