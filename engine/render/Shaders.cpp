// The shaders of the game. A pass is a function of the position in the picture, (0, 0) upper left. It may use
// Own(), the picture itself; Main(uv), the picture that is copied; At<texture>(uv), a texture property;
// texel, the size of a pixel of Main; time, in seconds; World(), the position in the scene.
#include "Material.h"

using namespace std;

namespace Engine {
namespace {
	using Properties = vector<Shader::Property>;

	Shader::Property TextureProperty(const char *name) { return {.name = name, .start = {}, .isTexture = true}; }

	// The value goes into the first component, which is why the programs read `_Alpha.x` or
	// `_FlowSpeed.x`.
	Shader::Property NumberProperty(const char *name, float start) { return {.name = name, .start = {start, 0, 0, 0}}; }

	const Properties MODEL_PROPERTIES{
		NumberProperty("_Alpha", 1),
		{"_Color", {1, 1, 1, 1}},
		{"_HitColor", {1, 0.25f, 0.2f, 1}},
		NumberProperty("_HitMultiple", 0.6f),
		{"_HitColorChannel", {}},
		{"_OverlayColor", {1, 1, 1, 1}},
		{"_OverlayMultiple", {}},
		{"_Mode", {}},
		NumberProperty("_SrcBlend", 1),
		{"_DstBlend", {}},
		NumberProperty("_ZWrite", 1),
		TextureProperty("_MainTex"),
		TextureProperty("_OutlightMap"),
		{"_OutlightColor", {1, 0.9f, 0.4f, 1}},
	};

	// Puts the model properties first, so that they have the same index as in the plain model
	// shaders: `_Alpha` stays 0, `_Color` 1, and the first added property gets 14. The argument is
	// a copy, so the shared list does not change.
	Properties WithModelProperties(Properties more)
	{
		more.insert(more.begin(), MODEL_PROPERTIES.begin(), MODEL_PROPERTIES.end());
		return more;
	}

	// Blur filters with four and with nine samples. In Calm, bright samples count less, so that they do not flicker.
	const Text BLUR_FUNCTIONS = R"(
		vec4 Box(vec2 uv, float s)
		{
			vec2 d = texel * s;
			return (Main(uv - d) + Main(uv + d) + Main(uv + vec2(d.x, -d.y)) + Main(uv + vec2(-d.x, d.y))) * 0.25;
		}

		vec4 Tent(vec2 uv, float s)
		{
			vec2 d = texel * s, e = vec2(d.x, 0.0), f = vec2(0.0, d.y);
			return (Box(uv, s) * 4.0 + (Main(uv - e) + Main(uv + e) + Main(uv - f) + Main(uv + f)) * 2.0 + Main(uv) * 4.0) / 16.0;
		}

		float Bright(vec4 c) { return max(c.r, max(c.g, c.b)); }

		vec4 Calm(vec2 uv)
		{
			vec2 d = texel;
			vec4 a = Main(uv - d), b = Main(uv + d), c = Main(uv + vec2(d.x, -d.y)), e = Main(uv + vec2(-d.x, d.y));
			vec4 w = 1.0 / (vec4(Bright(a), Bright(b), Bright(c), Bright(e)) + 1.0);
			return (a * w.x + b * w.y + c * w.z + e * w.w) / dot(w, vec4(1.0));
		})";

	// Passes 0 and 1 keep only the bright parts, 2 to 4 blur, 5 and 6 add a blurred picture to
	// `_BloomTex`, and 7 and 8 do the same with an intensity. Box is the cheaper filter with four
	// samples. Tent is smoother: corners count 1, edges 2 and the centre 4, which makes 16 in all.
	vector<Text> Bloom()
	{
		// Scales the whole colour by one factor, so the hue stays. With `_Threshold` 1 and
		// `_Curve` (0.5, 1, 0.25), a brightness of 2 keeps max(0.25, 1) / 2 = 0.5 of itself, and a
		// brightness of 1 still keeps 0.0625 instead of stopping hard at the threshold. The small
		// divisor avoids 0 / 0 for black.
		const Text glow = BLUR_FUNCTIONS + R"(
			vec4 Glow(vec4 c)
			{
				float light = Bright(c), soft = clamp(light - _Curve.x, 0.0, _Curve.y);
				return c * max(_Curve.z * soft * soft, light - _Threshold.x) / max(light, 0.00001);
			})";
		// Each pass is a program of its own, so the helper functions have to be repeated in front
		// of each Look.
		auto pass = [](const Text &functions, const Text &result) { return functions + "\nvec4 Look(vec2 uv) { return " + result + "; }"; };
		// Calm weighs a sample by 1 / (1 + brightness). One sample of 9 among three black ones
		// gives 0.9 / 3.1, about 0.29, where Box would give 2.25. In the last two passes the
		// intensity applies to Main alone; `_BloomTex` is added as it is.
		return {
			pass(glow, "Glow(Main(uv + texel * _PrefilterOffs.x))"),
			pass(glow, "Glow(Calm(uv + texel * _PrefilterOffs.x))"),
			pass(BLUR_FUNCTIONS, "Box(uv, 1.0)"),
			pass(BLUR_FUNCTIONS, "Calm(uv)"),
			pass(BLUR_FUNCTIONS, "Box(uv, 1.0)"),
			pass(BLUR_FUNCTIONS, "At_BloomTex(uv) + Box(uv, 0.5 * _SampleScale.x)"),
			pass(BLUR_FUNCTIONS, "At_BloomTex(uv) + Tent(uv, _SampleScale.x)"),
			pass(BLUR_FUNCTIONS, "At_BloomTex(uv) + Box(uv, 0.5) * _Intensity.x"),
			pass(BLUR_FUNCTIONS, "At_BloomTex(uv) + Tent(uv, 1.0) * _Intensity.x"),
		};
	}

	// SHORT takes three samples, LONG seven.
	enum SmearLength { SHORT, LONG };

	// A blur in one direction; the weights add up to 1.
	Text Smear(const Text &direction, SmearLength length)
	{
		// 0.4 + 2 * 0.3 = 1, and 0.225 + 2 * (0.191 + 0.1275 + 0.069) = 1. With another sum, each
		// pass would brighten or darken the picture, and repeated passes would add to that.
		Text sum = length == SHORT
			? "Main(uv) * 0.4 + (Main(uv - d) + Main(uv + d)) * 0.3"
			: "Main(uv) * 0.225 + (Main(uv - d) + Main(uv + d)) * 0.191 + (Main(uv - d * 2.0) + Main(uv + d * 2.0)) * "
			  "0.1275 + (Main(uv - d * 3.0) + Main(uv + d * 3.0)) * 0.069";
		// `direction` is GLSL text for a vec2, counted in pixels of Main because of `texel`. With
		// vec2(0.0, 2.0), LONG reads up to 6 pixels above and below.
		return "vec4 Look(vec2 uv) { vec2 d = texel * " + direction + "; return " + sum + "; }";
	}

	// Pass 0 adds the finished glow to the picture, 1 makes it smaller or softer, 2 to 5 blur in
	// one direction, 6 and 7 cut out the bright parts, and 8 is a steadier version of 1.
	// `_Parameter` serves them all: x is the blur distance, z the threshold, w the strength.
	vector<Text> FastBloom()
	{
		// Leaves the bracket of max open; passes 6 and 7 close it after subtracting the threshold.
		// With z = 0.6 and w = 2, a channel of 0.9 becomes 0.6 and one of 0.5 becomes 0. Without
		// max, dark parts would turn negative and darken the blur around them.
		const Text down = "vec4 Look(vec2 uv) { return max(vec4(0.0), ";
		return {
			"vec4 Look(vec2 uv) { return Main(uv) + At_Bloom(uv); }",
			BLUR_FUNCTIONS + "vec4 Look(vec2 uv) { return Box(uv, 0.5); }",
			Smear("vec2(0.0, _Parameter.x)", LONG),
			Smear("vec2(_Parameter.x, 0.0)", LONG),
			Smear("vec2(0.0, _Parameter.x)", SHORT),
			Smear("vec2(_Parameter.x, 0.0)", SHORT),
			BLUR_FUNCTIONS + down + "Box(uv, 0.5) - _Parameter.z) * _Parameter.w; }",
			BLUR_FUNCTIONS + down + "Calm(uv) - _Parameter.z) * _Parameter.w; }",
			BLUR_FUNCTIONS + "vec4 Look(vec2 uv) { return Calm(uv); }",
		};
	}

	// The passes in one direction work in pairs, vertical and then horizontal. Together they
	// spread a pixel over a square: LONG covers 7 by 7 places with 14 samples instead of 49. With
	// `_Parameter.x` at 0 all samples fall on the same place and the picture stays as it is.
	vector<Text> Blur()
	{
		return {
			BLUR_FUNCTIONS + "vec4 Look(vec2 uv) { return Box(uv, _Parameter.x); }",
			Smear("vec2(0.0, _Parameter.x)", LONG),
			Smear("vec2(_Parameter.x, 0.0)", LONG),
			Smear("vec2(0.0, _Parameter.x)", SHORT),
			Smear("vec2(_Parameter.x, 0.0)", SHORT),
		};
	}

	// The light runs slantwise, as `band` depends on x and y, and repeats whenever `time *
	// _FlowSpeed.x` grows by 1: every 2 seconds at a speed of 0.5. Added light is multiplied by
	// `c.a`, so that it does not spill into the transparent parts. `_OverlayMultiple` starts at 0,
	// so there is no overlay until it is set.
	constexpr const char *FLOWING_LIGHT = R"(
		vec4 Look(vec2 uv)
		{
			vec4 c = Own();
			float band = fract(uv.x * 0.7 + uv.y * 0.3 - time * _FlowSpeed.x);
			c.rgb = c.rgb * _Color.rgb + _FlowColor.rgb * _FlowColor.a * c.a * smoothstep(0.3, 0.5, band) * smoothstep(0.7, 0.5, band);
			c.rgb += _OverlayColor.rgb * _OverlayMultiple.x * c.a;
			return c * _Alpha.x * _Color.a;
		})";

	// `_GlowUV` shifts the glow across the picture. At its start value of 1, x = 0.3 reads 1.3,
	// which is outside, so no glow shows; at 0 the glow lies exactly over the picture. Only x is
	// tested. The alpha stays that of the picture.
	constexpr const char *LIGHT_BURST = R"(
		vec4 Look(vec2 uv)
		{
			vec4 c = Own();
			vec2 at = uv + _GlowUV.xy;
			vec4 glow = at.x < 0.0 || at.x > 1.0 ? vec4(0.0) : At_GlowTex(at);
			return vec4(c.rgb + glow.rgb * _GlowColor.rgb * _GlowColor.a * c.a, c.a);
		})";

	// Places beyond the mask are cut off explicitly, as what a texture returns outside 0 to 1
	// depends on its wrapping. All four channels are scaled together, which keeps the colour in
	// step with its alpha.
	constexpr const char *SHAPE_MASK = R"(
		vec4 Look(vec2 uv)
		{
			vec3 at = vec3(gl_FragCoord.xy, 1.0);
			vec2 place = vec2(dot(_MaskX.xyz, at), dot(_MaskY.xyz, at));
			return any(lessThan(place, vec2(0.0))) || any(greaterThan(place, vec2(1.0))) ? vec4(0.0) : Own() * At_Mask(place).a;
		})";

	// Eats holes into the picture, with a glowing edge.
	constexpr const char *DISSOLVE = R"(
		float Any(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

		float Cloud(vec2 p)
		{
			vec2 i = floor(p), f = smoothstep(0.0, 1.0, fract(p));
			return mix(mix(Any(i), Any(i + vec2(1.0, 0.0)), f.x), mix(Any(i + vec2(0.0, 1.0)), Any(i + 1.0), f.x), f.y);
		}

		vec4 Look(vec2 uv)
		{
			vec4 c = Own();
			vec2 edge = min(uv, 1.0 - uv), at = uv * vec2(1.0, 1.5) + _Grain.x * 7.3;
			float inside = min(edge.x, edge.y * 1.4) * 1.3;
			float slant = dot(uv - 0.5, vec2(cos(_Grain.x * 2.1), sin(_Grain.x * 2.1))) * 0.36;
			float left = 0.45 + inside + slant + Cloud(at * 4.0) * 0.26 + Cloud(at * 13.0) * 0.1 - _Amount.x * 1.5;
			// Paper, brown, black, embers.
			c.rgb = mix(vec3(0.50, 0.25, 0.08) * c.a, c.rgb, smoothstep(0.12, 0.26, left));
			c.rgb = mix(vec3(0.14, 0.05, 0.03) * c.a, c.rgb, smoothstep(0.05, 0.14, left));
			c.rgb = mix(_EdgeColor.rgb * c.a, c.rgb, smoothstep(0.015, 0.05, left));
			return c * smoothstep(-0.01, 0.01, left);
		})";

	// Here `_Mask.xy` is the offset of the mask texture. With an offset of 0.25 in y, the lowest
	// quarter of the picture reads beyond 1 and vanishes. Only y is tested.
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

	// Dark is 0 up to 0.9 scene units from the nearer spot and 1 from 1.8 on. Full darkness leaves
	// 1 - 0.6 = 0.4 of the colour, and `_BossMaskOn` at its start value of 0 leaves all of it.
	// Globals of a file are built from top to bottom, so BOSS_MASK must stay above this line.
	const Text BACKGROUND = BOSS_MASK + R"(
		vec4 Look(vec2 uv)
		{
			vec4 c = Own();
			return vec4(c.rgb * (1.0 - 0.6 * _BossMaskOn.x * Dark()), c.a);
		})";

	// Leaves a hole in the middle. With a radius of 0.16 the picture is gone within 0.096 of the
	// centre and full from 0.224 on. Distances in x count 1.7 times, so in parts of the picture's
	// width the hole is narrower than in parts of its height.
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

	// Pass 0 blurs along `_offsets`, so the same pass serves both directions. Pass 1 removes the
	// blur where the object itself is, which leaves a rim around it. Pass 2 adds that rim to the
	// picture.
	vector<Text> Outline()
	{
		// Behind an opaque pixel, 1 - alpha is 0 and no glow remains. A glow of 0.5 beside the
		// object, at the default strength of 3, adds 1.5 to the colour. The last pass keeps the
		// alpha of Main.
		return {
			Smear("_offsets.xy", LONG),
			"vec4 Look(vec2 uv) { return At_BlurTex(uv) * (1.0 - Main(uv).a); }",
			"vec4 Look(vec2 uv) { vec4 c = Main(uv); return vec4(c.rgb + At_BlurTex(uv).rgb * _OutlineStrength.x, c.a); }",
		};
	}

	// The looks that are computed per vertex.
	vector<Shader> PlainShaders()
	{
		const Properties additive{{"_TintColor", {1, 1, 1, 1}}, NumberProperty("_DstBlend", 1)};
		// A copy, so that the four edges do not end up in the plain additive shader too. They
		// start at zero.
		Properties clipped = additive;
		for(const char *edge : {"_MinX", "_MinY", "_MaxX", "_MaxY"})
			clipped.push_back({edge, {}});
		// No passes here: these looks need no program. A shadow starts as black at an alpha of
		// 0.3.
		return {
			{.name = "CustomStandardV2", .properties = MODEL_PROPERTIES},
			{.name = "Fish2DShader", .properties = MODEL_PROPERTIES},
			{.name = "3DShadow", .properties = {NumberProperty("_Alpha", 0.3f), {"_Color", {0, 0, 0, 1}}}},
			{.name = "UI/Gray", .properties = {NumberProperty("_Grey", 1)}},
			{.name = "UI/Tint", .properties = {{"_Color", {1, 1, 1, 1}}}},
			{.name = "Mobile/Particles/Additive", .properties = additive},
			{.name = "Mobile/Particles/Additive Mask", .properties = clipped},
		};
	}

	// The looks with a program of their own.
	vector<Shader> ProgramShaders()
	{
		// Names here must match the GLSL. In Dissolve, `_Amount` lowers `left` by 1.5 times its
		// value; the rim goes before the middle, where `inside` adds 0.65, and `_Grain` varies the
		// pattern. It reads the position in the picture, so it must not be lit, unlike ShapeMask.
		// OutlineMask drops alpha up to 0.15, and 0.575 becomes 0.5. Its speed starts at 0, which
		// holds the light steady halfway between the two values of `OUT_LIGHT_BREATH`.
		return {
			{
				.name = "Custom/liuguang",
				.properties = WithModelProperties({{"_FlowColor", {1, 0.95f, 0.7f, 0.7f}}, NumberProperty("_FlowSpeed", 0.5f)}),
				.passes = {FLOWING_LIGHT},
				.isCostly = true,
			},
			{
				.name = "UI/Effect/LightBurst",
				.properties = {TextureProperty("_GlowTex"), {"_GlowColor", {1, 1, 1, 1}}, NumberProperty("_GlowUV", 1)},
				.passes = {LIGHT_BURST},
				.isCostly = true,
			},
			{
				.name = "UI/ShapeMask",
				.properties = {TextureProperty("_Mask"), {"_MaskX", {}}, {"_MaskY", {}}},
				.passes = {SHAPE_MASK},
				.isLit = true,
			},
			{
				.name = "UI/Dissolve",
				.properties = {{"_Amount", {}}, {"_Grain", {}}, {"_EdgeColor", {1, 0.6f, 0.15f, 1}}},
				.passes = {DISSOLVE},
			},
			{
				.name = "UI/RewardBall",
				.properties = {TextureProperty("_Mask")},
				.passes = {REWARD_BALL},
			},
			{
				.name = "Table/BossMask",
				.properties = {NumberProperty("_Alpha", 1), {"_Position", {}}, {"_Position2", {}}},
				.passes = {BOSS_MASK + "vec4 Look(vec2 uv) { return Own() * Dark() * _Alpha.x; }"},
			},
			{
				.name = "Table/LightMask",
				.properties = {NumberProperty("_Alpha", 1), NumberProperty("_Radius", 0.16f)},
				.passes = {LIGHT_MASK},
			},
			{
				.name = "Table/Background",
				.properties = {{"_BossMaskOn", {}}, {"_Position", {}}, {"_Position2", {}}},
				.passes = {BACKGROUND},
			},
			{
				.name = "Custom/OutlineMask",
				.properties =
					{
						TextureProperty("_OUTLIGHT_TEXTURE"),
						{"_OUTLIGHT_STRENGTH", {}},
						{"_OUTLIGHT_SPEED", {}},
						{"_OUTLIGHT_COLOR", {1, 1, 1, 1}},
						{"OUT_LIGHT_BREATH", {0, 1, 0, 0}},
					},
				.passes = {OUTLINE_MASK},
			},
		};
	}

	// The effects that cameras apply to their whole picture, in several passes.
	vector<Shader> CameraShaders()
	{
		// Apart from the outline's strength, the values start at zero, so an effect has to set
		// them before it copies. With `_Parameter` at zero, for example, the bright passes of
		// CustomBloom1 multiply by 0 and give nothing.
		return {
			{
				.name = "Custom/CustomBloom",
				.properties =
					{
						{"_SampleScale", {}},
						{"_Threshold", {}},
						{"_Curve", {}},
						{"_PrefilterOffs", {}},
						{"_Intensity", {}},
						TextureProperty("_BloomTex"),
					},
				.passes = Bloom(),
			},
			{
				.name = "Custom/CustomBloom1",
				.properties = {{"_Parameter", {}}, TextureProperty("_Bloom")},
				.passes = FastBloom(),
			},
			{
				.name = "Custom/CameraBlur",
				.properties = {{"_Parameter", {}}},
				.passes = Blur(),
			},
			{
				.name = "Custom/Outline",
				.properties = {NumberProperty("_OutlineStrength", 3), {"_offsets", {}}, TextureProperty("_BlurTex")},
				.passes = Outline(),
			},
		};
	}

	const vector<Shader> &AllShaders()
	{
		// Built once, at the first call, and constant from then on. That is why the pointers from
		// FindShader stay valid although this is a vector.
		static const vector<Shader> all = [] {
			vector<Shader> list = PlainShaders();
			for(const vector<Shader> &more : {ProgramShaders(), CameraShaders()})
				list.insert(list.end(), more.begin(), more.end());
			return list;
		}();
		return all;
	}
}

// Compares the exact name and goes through the list from the start. An unknown name gives nullptr,
// which the caller has to test.
const Shader *FindShader(const Text &name)
{
	auto it = ranges::find(AllShaders(), name, &Shader::name);
	return it == AllShaders().end() ? nullptr : &*it;
}
}
