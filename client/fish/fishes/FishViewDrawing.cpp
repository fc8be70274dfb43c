// How a fish is drawn: a part of FishView.
#include "FishView.h"

#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/SeaDusk.h"
#include "client/fish/table/TableEdge.h"
#include "client/rendering/Outlines.h"
#include "client/tables/FishTables.h"
#include "engine/render/Sprites.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float GHOST_SECONDS = 0.5f;
	// Under Deep Freeze a fish keeps its colours, inside a rim of ice. The alpha of the light is the degree of grey.
	constexpr Color ICE_TINT{0.9f, 0.97f, 1, 1};
	constexpr Color ICE{0, 0.06f, 0.14f, 0};
	constexpr Color ICE_RIM{0.78f, 0.96f, 1, 1};
	constexpr float ICE_RIM_WIDTH = 0.08f;
	constexpr float FROST_ALPHA = 0.25f;

	// How visible the groups above it, which fade, leave a part.
	float AlphaOfGroups(Ref<Node> part)
	{
		float alpha = 1;
		for(; part; part = part->Parent()) {
			if(Ref<CanvasGroup> group = part->Get<CanvasGroup>())
				alpha *= group->alpha;
		}
		return alpha;
	}

	// Fish swim out of the murk behind the buttons and seats, and back into it: how much is seen of what lies at that pixel.
	float ClearnessAt(Vec2 pixel)
	{
		constexpr float MURK_WIDTH = 50, BEHIND_COLUMNS = TableEdge::COLUMN_WIDTH - 12, BEHIND_SEATS = 80;
		const Sides margins = Screen::Margins();
		const Vec2 at = Position::Screen2UI(pixel), half = Position::SizeUI() * 0.5f;
		const float toSide = min(half.x + at.x - margins.left, half.x - at.x - margins.right) - BEHIND_COLUMNS;
		const float toSeats = half.y - abs(at.y) - BEHIND_SEATS;
		return clamp(min(toSide, toSeats) / MURK_WIDTH, 0.f, 1.f);
	}
}

void FishView::OnDraw(Painter &painter)
{
	// For the glow of a boss it is drawn alone.
	const bool isForGlow = painter.Current().HasForcedLook();
	painter.Current().alpha *= isForGlow ? AlphaOfGroups(node) : VisiblePart();
	// While a boss strikes a pose, another picture takes his body's place.
	const bool isPosing = body && !body->node->IsActive();
	if(!body || (isForGlow && !isPosing))
		Draw(painter);
	else
		drawnAt = painter.Current().place;

	// Wings and the like are pictures of their own below this node.
	painter.Current().tint = IceTint() * DuskTint();
	if(IsIcy())
		painter.Current().lightBelow = Ice();
	// A boss lights up with all that he holds, in each of his poses. More light would wash out his dark parts.
	else if(hitGlow > 0 && body)
		painter.Current().lightBelow = {0.12f * hitGlow, 0.09f * hitGlow, 0.05f * hitGlow, 0};
}

void FishView::Draw(Painter &painter)
{
	if(!Sprites::Find(sprite))
		return;

	const Painter::SavedState saved(painter);
	Painter::State &state = painter.Current();
	const float depth = state.place.at.z;
	if(death)
		state.alpha *= 1 - death->FadedFraction();

	// Fish in a school drift around their exact positions.
	const float t = shape.Beats() * 0.7f + float(fishId);
	const float drift = min(size * 0.07f, 0.05f) * painter.Scale();
	state.place.at = state.place.at + Vec3{sin(t) * drift, cos(t * 1.3f) * drift, 0};
	if(!shape.IsBent())
		shape.Bend(CaughtScale(), IsTurned());

	// The light of a show has no ground on which a shadow could fall.
	if(!isInShow)
		DrawShadow(painter);
	if(!state.isInCanvas)
		state.order = {0, 0, depth};
	// A boss glows as a whole.
	if(isAlmostCaught && !isInShow && !death && !node->Get<OutlineBreath>())
		DrawAlarm(painter);
	else if(IsIcy())
		DrawRim(painter, ICE_RIM, ICE_RIM_WIDTH, 6);

	const bool hasOwnLight = light != Color{0, 0, 0, 0};
	if(hasOwnLight)
		state.light = light;
	else
		state.light = IsIcy() ? Ice() : DuskLight();
	const float red = 0.3f * hitGlow;
	DrawBody(painter, shape.Corners(), color * IceTint() * DuskTint() * Color{1, 1 - red, 1 - red, 1});
	state.light = {0, 0, 0, 0};
	if(IsIcy())
		DrawFrost(painter);

	if(const float flash = IsCaught() ? death->Flash() : 0.3f * hitGlow; flash > 0) {
		state.additive = true;
		DrawBody(painter, shape.Corners(), {1, 1, 0.9f, flash});
	}
	DrawGhost(painter);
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
	const Region &region = (isReady ? face : Sprites::Find(sprite))->RegionFor(pixels);
	const Transform &place = painter.Current().place;
	// Most swim in clear water. What others hold would stay behind.
	const Vec2 reach{pixels, 0}, middle = place.at.Flat();
	const bool isClear = min(ClearnessAt(middle - reach), ClearnessAt(middle + reach)) >= 1;
	if(isClear || isInShow || Config::IsBoss(fishResId) || (bone && bone != node))
		return painter.DrawStrip(region, corners, tint);
	vector<Painter::Corner> seen = corners;
	// Who rises or sinks fades as a whole: tentacles alone would hang in the water.
	for(Painter::Corner &corner : seen)
		corner.color.a *= ClearnessAt({(place * Vec3{corner.x, corner.y, 0}).x, place.at.y});
	painter.DrawStrip(region, seen, tint);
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
		painter.DrawStrip(frost->RegionFor(size * painter.Scale()), shape.Corners(), {1, 1, 1, FROST_ALPHA * Iciness()});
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

float FishView::VisiblePart() const { return isInShow ? 1 : 1 - hidden.Depth(); }

// A frozen boss keeps most of his colours, so that he is found among frozen fish.
float FishView::Iciness() const
{
	constexpr float OF_BOSS = 0.2f;
	if(!IsIcy())
		return 0;
	return Config::IsBoss(fishResId) ? OF_BOSS : 1;
}

float FishView::DuskDepth() const
{
	// The gold of fish with weapons would be grey, like something left over.
	constexpr float OF_SPECIAL = 0.3f;
	if(isInShow || death || IsIcy() || Config::IsBoss(fishResId))
		return 0;
	return SeaDusk::Depth() * (Config::fishes.Get(fishResId, &Config::Fish::fishType) == Config::Fish::SPECIAL ? OF_SPECIAL : 1);
}

Color FishView::DuskTint() const { return Color::Mix({}, {0.55f, 0.62f, 0.72f, 1}, DuskDepth()); }
// Warm colours would turn brown.
Color FishView::DuskLight() const { return Color::Mix({0, 0, 0, 0}, {0, 0.15f, 0.38f, 0.6f}, DuskDepth()); }

Color FishView::IceTint() const { return Color::Mix({}, ICE_TINT, Iciness()); }
Color FishView::Ice() const { return Color::Mix({0, 0, 0, 0}, ICE, Iciness()); }

bool FishView::IsIcy() const { return Game::clock.IsFrozen() && !isInShow && !death; }

void FishBody::OnDraw(Painter &painter)
{
	Ref<FishView> fish = node->FindAbove<FishView>();
	Transform ownPlace = exchange(painter.Current().place, fish->drawnAt);
	fish->Draw(painter);
	painter.Current().place = ownPlace;
}
}
