// The shaders of the game. A pass is a function of the position in the picture, (0, 0) upper left. It may use
// Own(), the picture itself; Main(uv), the picture that is copied; At<texture>(uv), a texture property;
// texel, the size of a pixel of Main; time, in seconds; World(), the position in the scene.
#include "Material.h"

using namespace std;

namespace Engine {
namespace {
	using Properties = vector<Shader::Property>;

	const Properties MODEL_PROPERTIES{
		{"_Alpha", {1, 0, 0, 0}},
		{"_Color", {1, 1, 1, 1}},
		{"_HitColor", {1, 0.25f, 0.2f, 1}},
		{"_HitMultiple", {0.6f, 0, 0, 0}},
		{"_HitColorChannel", {}},
		{"_OverlayColor", {1, 1, 1, 1}},
		{"_OverlayMultiple", {}},
		{"_Mode", {}},
		{"_SrcBlend", {1, 0, 0, 0}},
		{"_DstBlend", {}},
		{"_ZWrite", {1, 0, 0, 0}},
		{"_MainTex", {}, true},
		{"_OutlightMap", {}, true},
		{"_OutlightColor", {1, 0.9f, 0.4f, 1}},
	};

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

	vector<Text> Bloom()
	{
		const Text glow = BLUR_FUNCTIONS + R"(
			vec4 Glow(vec4 c)
			{

				float light = Bright(c), soft = clamp(light - _Curve.x, 0.0, _Curve.y);
				return c * max(_Curve.z * soft * soft, light - _Threshold.x) / max(light, 0.00001);
			})";
		auto pass = [](const Text &functions, const Text &result) { return functions + "\nvec4 Look(vec2 uv) { return " + result + "; }"; };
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

	// A blur in one direction; the weights add up to 1.
	Text Smear(const Text &way, bool isShort)
	{
		Text sum = isShort
			? "Main(uv) * 0.4 + (Main(uv - d) + Main(uv + d)) * 0.3"
			: "Main(uv) * 0.225 + (Main(uv - d) + Main(uv + d)) * 0.191 + (Main(uv - d * 2.0) + Main(uv + d * 2.0)) * "
			  "0.1275 + (Main(uv - d * 3.0) + Main(uv + d * 3.0)) * 0.069";
		return "vec4 Look(vec2 uv) { vec2 d = texel * " + way + "; return " + sum + "; }";
	}

	vector<Text> FastBloom()
	{
		const Text down = "vec4 Look(vec2 uv) { return max(vec4(0.0), ";
		return {
			"vec4 Look(vec2 uv) { return Main(uv) + At_Bloom(uv); }",
			BLUR_FUNCTIONS + "vec4 Look(vec2 uv) { return Box(uv, 0.5); }",
			Smear("vec2(0.0, _Parameter.x)", false),
			Smear("vec2(_Parameter.x, 0.0)", false),
			Smear("vec2(0.0, _Parameter.x)", true),
			Smear("vec2(_Parameter.x, 0.0)", true),
			BLUR_FUNCTIONS + down + "Box(uv, 0.5) - _Parameter.z) * _Parameter.w; }",
			BLUR_FUNCTIONS + down + "Calm(uv) - _Parameter.z) * _Parameter.w; }",
			BLUR_FUNCTIONS + "vec4 Look(vec2 uv) { return Calm(uv); }",
		};
	}

	vector<Text> Blur()
	{
		return {
			BLUR_FUNCTIONS + "vec4 Look(vec2 uv) { return Box(uv, _Parameter.x); }",
			Smear("vec2(0.0, _Parameter.x)", false),
			Smear("vec2(_Parameter.x, 0.0)", false),
			Smear("vec2(0.0, _Parameter.x)", true),
			Smear("vec2(_Parameter.x, 0.0)", true),
		};
	}

	// Darkens everything but two spots.
	const Text BOSS_MASK = R"(
		float Dark()
		{

			vec2 at = World();
			return smoothstep(0.9, 1.8, min(distance(at, _Position.xy), distance(at, _Position2.xy)));
		})";

	const vector<Shader> &AllShaders()
	{
		static const vector<Shader> all = [] {
			vector<Shader> list{
				{"CustomStandardV2", MODEL_PROPERTIES, {}},
				{"Fish2DShader", MODEL_PROPERTIES, {}},
				{"3DShadow", {{"_Alpha", {0.3f, 0, 0, 0}}, {"_Color", {0, 0, 0, 1}}}, {}},
				{"UI/Gray", {{"_Grey", {1, 0, 0, 0}}}, {}},
				{"UI/Tint", {{"_Color", {1, 1, 1, 1}}}, {}},
				{"Mobile/Particles/Additive", {{"_TintColor", {1, 1, 1, 1}}, {"_DstBlend", {1, 0, 0, 0}}}, {}},
				{"Mobile/Particles/Additive Mask",
					{{"_TintColor", {1, 1, 1, 1}}, {"_DstBlend", {1, 0, 0, 0}}, {"_MinX", {}}, {"_MinY", {}}, {"_MaxX", {}}, {"_MaxY", {}}},
					{}},
				{"Custom/liuguang", WithModelProperties({{"_FlowColor", {1, 0.95f, 0.7f, 0.7f}}, {"_FlowSpeed", {0.5f, 0, 0, 0}}}), {R"(
					vec4 Look(vec2 uv)
					{
						vec4 c = Own();
						float band = fract(uv.x * 0.7 + uv.y * 0.3 - time * _FlowSpeed.x);
						c.rgb = c.rgb * _Color.rgb + _FlowColor.rgb * _FlowColor.a * c.a *
							smoothstep(0.3, 0.5, band) * smoothstep(0.7, 0.5, band);
						c.rgb += _OverlayColor.rgb * _OverlayMultiple.x * c.a;
						return c * _Alpha.x * _Color.a;

					})"},
					false, true, 200},
				{"UI/Effect/LightBurst", {{"_GlowTex", {}, true}, {"_GlowColor", {1, 1, 1, 1}}, {"_GlowUV", {1, 0, 0, 0}}}, {R"(
					vec4 Look(vec2 uv)
					{
						vec4 c = Own();
						vec2 at = uv + _GlowUV.xy;
						vec4 glow = at.x < 0.0 || at.x > 1.0 ? vec4(0.0) : At_GlowTex(at);
						return vec4(c.rgb + glow.rgb * _GlowColor.rgb * _GlowColor.a * c.a, c.a);

					})"},
					false, true, 200},
				{"UI/ShapeMask", {{"_Mask", {}, true}, {"_MaskX", {}}, {"_MaskY", {}}}, {R"(
					vec4 Look(vec2 uv)
					{
						vec3 at = vec3(gl_FragCoord.xy, 1.0);
						vec2 place = vec2(dot(_MaskX.xyz, at), dot(_MaskY.xyz, at));
						return any(lessThan(place, vec2(0.0))) || any(greaterThan(place, vec2(1.0))) ? vec4(0.0) : Own() * At_Mask(place).a;
					})"},
					true},
				{"UI/Dissolve", {{"_Amount", {}}, {"_EdgeColor", {1, 0.7f, 0.2f, 1}}}, {R"(
					float Any(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

					float Cloud(vec2 p)
					{
						vec2 i = floor(p), f = smoothstep(0.0, 1.0, fract(p));
						return mix(mix(Any(i), Any(i + vec2(1.0, 0.0)), f.x), mix(Any(i + vec2(0.0, 1.0)), Any(i + 1.0), f.x), f.y);
					}

					vec4 Look(vec2 uv)
					{

						vec4 c = Own();
						float left = Cloud(uv * 9.0) * 0.7 + Cloud(uv * 23.0) * 0.3 - _Amount.x * 1.1 + 0.05;
						c.rgb = mix(_EdgeColor.rgb * c.a, c.rgb, smoothstep(0.0, 0.08, left));
						return c * smoothstep(-0.01, 0.01, left);

					})"}},
				{"UI/RewardBall", {{"_Mask", {}, true}},
					{"vec4 Look(vec2 uv) { vec2 at = uv + _Mask.xy; return at.y < 0.0 || at.y > 1.0 ? vec4(0.0) : Own() * At_Mask(at).a; "
					 "}"}},
				{"Table/BossMask", {{"_Alpha", {1, 0, 0, 0}}, {"_Position", {}}, {"_Position2", {}}},
					{BOSS_MASK + "vec4 Look(vec2 uv) { return Own() * Dark() * _Alpha.x; }"}},
				{"Table/LightMask", {{"_Alpha", {1, 0, 0, 0}}, {"_Radius", {0.16f, 0, 0, 0}}}, {R"(
					vec4 Look(vec2 uv)
					{

						return Own() * _Alpha.x * smoothstep(_Radius.x * 0.6, _Radius.x * 1.4, length((uv - 0.5) * vec2(1.7, 1.0)));
					})"}},
				{"Table/Background", {{"_BossMaskOn", {}}, {"_Position", {}}, {"_Position2", {}}}, {BOSS_MASK + R"(
					vec4 Look(vec2 uv) { vec4 c = Own(); return vec4(c.rgb * (1.0 - 0.6 * _BossMaskOn.x * Dark()), c.a); })"}},
				{"Custom/CustomBloom",
					{{"_SampleScale", {}}, {"_Threshold", {}}, {"_Curve", {}}, {"_PrefilterOffs", {}}, {"_Intensity", {}},
						{"_BloomTex", {}, true}},
					Bloom()},
				{"Custom/CustomBloom1", {{"_Parameter", {}}, {"_Bloom", {}, true}}, FastBloom()},
				{"Custom/CameraBlur", {{"_Parameter", {}}}, Blur()},
				{"Custom/Outline", {{"_OutlineStrength", {3, 0, 0, 0}}, {"_offsets", {}}, {"_BlurTex", {}, true}},
					{
						Smear("_offsets.xy", false),
						"vec4 Look(vec2 uv) { return At_BlurTex(uv) * (1.0 - Main(uv).a); }",
						"vec4 Look(vec2 uv) { vec4 c = Main(uv); return vec4(c.rgb + At_BlurTex(uv).rgb * _OutlineStrength.x, c.a); }",
					}},
				// A glowing object as a shape in its own colour, which pulsates. It keeps the object's soft edge, but not its shadow.
				{"Custom/OutlineMask",
					{{"_OUTLIGHT_TEXTURE", {}, true}, {"_OUTLIGHT_STRENGTH", {}}, {"_OUTLIGHT_SPEED", {}},
						{"_OUTLIGHT_COLOR", {1, 1, 1, 1}}, {"OUT_LIGHT_BREATH", {0, 1, 0, 0}}},
					{R"(
					vec4 Look(vec2 uv)
					{

						float breath = mix(OUT_LIGHT_BREATH.x, OUT_LIGHT_BREATH.y, 0.5 + 0.5 * sin(time * _OUTLIGHT_SPEED.x * 0.3));
						vec3 light = _OUTLIGHT_COLOR.rgb * (1.0 + At_OUTLIGHT_TEXTURE(uv).rgb * _OUTLIGHT_STRENGTH.x);
						return vec4(light * breath, 1.0) * clamp((Own().a - 0.15) / 0.85, 0.0, 1.0);
					})"}},
			};
			return list;
		}();
		return all;
	}
}

const Shader *FindShader(const Text &name)
{
	auto it = ranges::find(AllShaders(), name, &Shader::name);
	return it == AllShaders().end() ? nullptr : &*it;
}
}
