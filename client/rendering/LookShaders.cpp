// The looks of this game's pictures and models.
#include "client/core/AtStart.h"
#include "engine/render/Material.h"

using namespace std;

namespace Rivu {
namespace {
	using Property = Shader::Property;

	// A slanted stripe of light that wanders over the picture. It is brightest where band is 0.5,
	// and at a _FlowSpeed of 0.5 it comes back to the same spot after 2 units of time. Added light
	// is multiplied by the picture's alpha, so that transparent parts stay empty, and the last
	// line fades colour and alpha together.
	constexpr const char *FLOWING_LIGHT = R"(
		vec4 Look(vec2 uv)
		{
			vec4 c = Own();
			float band = fract(uv.x * 0.7 + uv.y * 0.3 - time * _FlowSpeed.x);
			c.rgb = c.rgb * _Color.rgb + _FlowColor.rgb * _FlowColor.a * c.a * smoothstep(0.3, 0.5, band) * smoothstep(0.7, 0.5, band);
			c.rgb += _OverlayColor.rgb * _OverlayMultiple.x * c.a;
			return c * _Alpha.x * _Color.a;
		})";

	// _GlowUV.x shifts the glow sideways: its centre lies at 0.5 - _GlowUV.x, so 0.5 puts it on
	// the left edge and -0.5 on the right one. Beyond its sides the glow counts as black, or its
	// edge could smear or repeat. The default of 1 keeps it out of the picture.
	constexpr const char *LIGHT_BURST = R"(
		vec4 Look(vec2 uv)
		{
			vec4 c = Own();
			vec2 at = uv + _GlowUV.xy;
			vec4 glow = at.x < 0.0 || at.x > 1.0 ? vec4(0.0) : At_GlowTex(at);
			return vec4(c.rgb + glow.rgb * _GlowColor.rgb * _GlowColor.a * c.a, c.a);
		})";

	// The mask's alpha scales all four channels, and nothing is drawn above or below the mask.
	constexpr const char *REWARD_BALL = R"(
		vec4 Look(vec2 uv)
		{
			vec2 at = uv + _Mask.xy;
			return at.y < 0.0 || at.y > 1.0 ? vec4(0.0) : Own() * At_Mask(at).a;
		})";

	// Darkens everything but two spots.
	const Text BOSS_MASK = R"(
		float Dark()
		{
			vec2 at = World();
			return smoothstep(0.9, 1.8, min(distance(at, _Position.xy), distance(at, _Position2.xy)));
		})";

	// BOSS_MASK brings the function Dark and has to be defined above this text. Within 0.9 of the
	// nearer spot the background keeps its brightness, and from 1.8 on it falls to 40 percent when
	// _BossMaskOn is 1. Halfway, at 1.35, Dark gives 0.5 and 70 percent remain.
	const Text BACKGROUND = BOSS_MASK + R"(
		vec4 Look(vec2 uv)
		{
			vec4 c = Own();
			return vec4(c.rgb * (1.0 - 0.6 * _BossMaskOn.x * Dark()), c.a);
		})";

	// Leaves a hole in the middle of the picture. With a _Radius of 0.16 it is fully clear up to
	// 0.096 and closed from 0.224 on, in parts of the height. The factor 1.7 makes the hole round
	// on a picture 1.7 times as wide as high.
	constexpr const char *LIGHT_MASK = R"(
		vec4 Look(vec2 uv)
		{
			return Own() * _Alpha.x * smoothstep(_Radius.x * 0.6, _Radius.x * 1.4, length((uv - 0.5) * vec2(1.7, 1.0)));
		})";

	// A glowing object as a shape in its own colour, which pulsates. It keeps the object's soft edge, but not its shadow.
	constexpr const char *OUTLINE_MASK = R"(
		vec4 Look(vec2 uv)
		{
			float breath = mix(OUT_LIGHT_BREATH.x, OUT_LIGHT_BREATH.y, 0.5 + 0.5 * sin(time * _OUTLIGHT_SPEED.x * 0.3));
			vec3 light = _OUTLIGHT_COLOR.rgb * (1.0 + At_OUTLIGHT_TEXTURE(uv).rgb * _OUTLIGHT_STRENGTH.x);
			return vec4(light * breath, 1.0) * clamp((Own().a - 0.15) / 0.85, 0.0, 1.0);
		})";

	// The shader "Standard" must have been added before the block below runs, since its properties
	// are read there.
	vector<Property> StandardProperties() { return FindShader("Standard")->properties; }

	vector<Property> FlowingLightProperties()
	{
		// This is a copy, so the additions do not reach the standard look.
		vector<Property> all = StandardProperties();
		all.push_back({"_FlowColor", {1, 0.95f, 0.7f, 0.7f}});
		all.push_back(Property::Number("_FlowSpeed", 0.5f));
		return all;
	}
}

// Other code finds these looks by name, as ImageGlow does with "UI/Effect/LightBurst", and sets
// their properties by name too. A name changed here must change there as well.
AT_START
{
	const vector<Shader> looks{
		{.name = "CustomStandardV2", .properties = StandardProperties()},
		{.name = "Fish2DShader", .properties = StandardProperties()},
		{.name = "3DShadow", .properties = {Property::Number("_Alpha", 0.3f), {"_Color", {0, 0, 0, 1}}}},
		{
			.name = "Custom/liuguang",
			.properties = FlowingLightProperties(),
			.passes = {{.code = FLOWING_LIGHT}},
			.isCostly = true,
		},
		{
			.name = "UI/Effect/LightBurst",
			.properties = {Property::Picture("_GlowTex"), {"_GlowColor", {1, 1, 1, 1}}, Property::Number("_GlowUV", 1)},
			.passes = {{.code = LIGHT_BURST}},
			.isCostly = true,
		},
		{
			.name = "UI/RewardBall",
			.properties = {Property::Picture("_Mask")},
			.passes = {{.code = REWARD_BALL}},
		},
		{
			.name = "Table/BossMask",
			.properties = {Property::Number("_Alpha", 1), {"_Position", {}}, {"_Position2", {}}},
			.passes = {{.code = BOSS_MASK + "vec4 Look(vec2 uv) { return Own() * Dark() * _Alpha.x; }"}},
		},
		{
			.name = "Table/LightMask",
			.properties = {Property::Number("_Alpha", 1), Property::Number("_Radius", 0.16f)},
			.passes = {{.code = LIGHT_MASK}},
		},
		{
			.name = "Table/Background",
			.properties = {{"_BossMaskOn", {}}, {"_Position", {}}, {"_Position2", {}}},
			.passes = {{.code = BACKGROUND}},
		},
		{
			.name = "Custom/OutlineMask",
			.properties =
				{
					Property::Picture("_OUTLIGHT_TEXTURE"),
					{"_OUTLIGHT_STRENGTH", {}},
					{"_OUTLIGHT_SPEED", {}},
					{"_OUTLIGHT_COLOR", {1, 1, 1, 1}},
					{"OUT_LIGHT_BREATH", {0, 1, 0, 0}},
				},
			.passes = {{.code = OUTLINE_MASK}},
		},
	};
	for(const Shader &look : looks)
		AddShader(look);
}
}
