// The effects that cameras apply to their whole picture, in several passes: see PostEffects.cpp and Outlines.cpp.
#include "client/core/AtStart.h"
#include "engine/render/Material.h"

using namespace std;

namespace Rivu {
namespace {
	using Property = Shader::Property;
	using Pass = Shader::Pass;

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

	vector<Pass> BloomPasses()
	{
		const Text glow = BLUR_FUNCTIONS + R"(
			vec4 Glow(vec4 c)
			{
				float light = Bright(c), soft = clamp(light - _Curve.x, 0.0, _Curve.y);
				return c * max(_Curve.z * soft * soft, light - _Threshold.x) / max(light, 0.00001);
			})";
		auto pass = [](const char *name, const Text &functions, const Text &result) {
			return Pass{.name = name, .code = functions + "\nvec4 Look(vec2 uv) { return " + result + "; }"};
		};
		return {
			pass("filter", glow, "Glow(Main(uv + texel * _PrefilterOffs.x))"),
			pass("filter calmly", glow, "Glow(Calm(uv + texel * _PrefilterOffs.x))"),
			pass("shrink first", BLUR_FUNCTIONS, "Box(uv, 1.0)"),
			pass("shrink first calmly", BLUR_FUNCTIONS, "Calm(uv)"),
			pass("shrink", BLUR_FUNCTIONS, "Box(uv, 1.0)"),
			pass("enlarge", BLUR_FUNCTIONS, "At_BloomTex(uv) + Box(uv, 0.5 * _SampleScale.x)"),
			pass("enlarge finely", BLUR_FUNCTIONS, "At_BloomTex(uv) + Tent(uv, _SampleScale.x)"),
			pass("add", BLUR_FUNCTIONS, "At_BloomTex(uv) + Box(uv, 0.5) * _Intensity.x"),
			pass("add finely", BLUR_FUNCTIONS, "At_BloomTex(uv) + Tent(uv, 1.0) * _Intensity.x"),
		};
	}

	enum BlurLength { SHORT, LONG };

	// A blur in one direction; the weights add up to 1.
	Text Blur(const Text &direction, BlurLength length)
	{
		Text sum = length == SHORT
			? "Main(uv) * 0.4 + (Main(uv - d) + Main(uv + d)) * 0.3"
			: "Main(uv) * 0.225 + (Main(uv - d) + Main(uv + d)) * 0.191 + (Main(uv - d * 2.0) + Main(uv + d * 2.0)) * "
			  "0.1275 + (Main(uv - d * 3.0) + Main(uv + d * 3.0)) * 0.069";
		return "vec4 Look(vec2 uv) { vec2 d = texel * " + direction + "; return " + sum + "; }";
	}

	vector<Pass> FastBloomPasses()
	{
		const Text down = "vec4 Look(vec2 uv) { return max(vec4(0.0), ";
		return {
			{.name = "add", .code = "vec4 Look(vec2 uv) { return Main(uv) + At_Bloom(uv); }"},
			{.name = "shrink", .code = BLUR_FUNCTIONS + "vec4 Look(vec2 uv) { return Box(uv, 0.5); }"},
			{.name = "blur down", .code = Blur("vec2(0.0, _Parameter.x)", LONG)},
			{.name = "blur across", .code = Blur("vec2(_Parameter.x, 0.0)", LONG)},
			{.name = "blur shortly down", .code = Blur("vec2(0.0, _Parameter.x)", SHORT)},
			{.name = "blur shortly across", .code = Blur("vec2(_Parameter.x, 0.0)", SHORT)},
			{.name = "filter", .code = BLUR_FUNCTIONS + down + "Box(uv, 0.5) - _Parameter.z) * _Parameter.w; }"},
			{.name = "filter calmly", .code = BLUR_FUNCTIONS + down + "Calm(uv) - _Parameter.z) * _Parameter.w; }"},
			{.name = "shrink calmly", .code = BLUR_FUNCTIONS + "vec4 Look(vec2 uv) { return Calm(uv); }"},
		};
	}

	vector<Pass> BlurPasses()
	{
		return {
			{.name = "shrink", .code = BLUR_FUNCTIONS + "vec4 Look(vec2 uv) { return Box(uv, _Parameter.x); }"},
			{.name = "blur down", .code = Blur("vec2(0.0, _Parameter.x)", LONG)},
			{.name = "blur across", .code = Blur("vec2(_Parameter.x, 0.0)", LONG)},
			{.name = "blur shortly down", .code = Blur("vec2(0.0, _Parameter.x)", SHORT)},
			{.name = "blur shortly across", .code = Blur("vec2(_Parameter.x, 0.0)", SHORT)},
		};
	}

	vector<Pass> OutlinePasses()
	{
		// Takes the light out of gaps inside a figure and between its parts: wherever models stand in nearly all directions. What is
		// nearer than the blurred edge does not count, so that the light around a figure stays as it is. Outside of the models'
		// box, the target holds older pictures.
		const Text clearGaps = R"(
			vec4 Look(vec2 uv)
			{
				vec4 glow = Main(uv);
				if(glow.a < 0.02 || glow.a > 0.995)
					return glow;
				float walls = 0.0;
				for(int direction = 0; direction < 8; ++direction) {
					float angle = float(direction) * 0.7854;
					vec2 stride = vec2(cos(angle), sin(angle)) * texel * 3.5;
					float wall = 0.0;
					for(float i = 1.5; i < 6.0; ++i) {
						vec2 at = uv + stride * i;
						vec2 isInside = step(_Models.xy, at) * step(at, _Models.zw);
						wall = max(wall, Main(at).a * isInside.x * isInside.y);
					}
					walls += smoothstep(0.35, 0.6, wall);
				}
				return glow * smoothstep(7.0, 5.7, walls);
			})";

		// Right along the models, a dark rim keeps the glow off their outlines. Its strength is the alpha. In bays the glow is no brighter
		// than along a straight edge, where half of it is covered.
		const Text cutOut = R"(
			vec4 Look(vec2 uv)
			{
				float model = Main(uv).a;
				vec4 glow = At_BlurTex(uv);
				if(model > 0.99 || glow.a < 0.01)
					return vec4(0.0);
				vec2 d = texel * 2.5, e = vec2(d.x, -d.y);
				float near = min(1.0, (Main(uv + d).a + Main(uv - d).a + Main(uv + e).a + Main(uv - e).a) * 0.35);
				float rim = max(near, smoothstep(0.3, 0.6, glow.a) * 0.6) * smoothstep(0.0, 0.2, glow.a);
				return vec4(glow.rgb * (1.0 - rim) * min(1.0, 0.45 / glow.a), 0.5 * rim) * (1.0 - model);
			})";

		const Text addGlow = R"(
			vec4 Look(vec2 uv)
			{
				vec4 c = Main(uv), glow = At_BlurTex(uv);
				return vec4(c.rgb * (1.0 - glow.a) + glow.rgb * _OutlineStrength.x, c.a);
			})";
		return {
			{.name = "blur", .code = Blur("_offsets.xy", LONG)},
			{.name = "clear gaps", .code = clearGaps},
			{.name = "cut out models", .code = cutOut},
			{.name = "add glow", .code = addGlow},
		};
	}
}

AT_START
{
	const vector<Shader> effects{
		{
			.name = "Custom/CustomBloom",
			.properties =
				{
					{"_SampleScale", {}},
					{"_Threshold", {}},
					{"_Curve", {}},
					{"_PrefilterOffs", {}},
					{"_Intensity", {}},
					Property::Picture("_BloomTex"),
				},
			.passes = BloomPasses(),
		},
		{
			.name = "Custom/CustomBloom1",
			.properties = {{"_Parameter", {}}, Property::Picture("_Bloom")},
			.passes = FastBloomPasses(),
		},
		{
			.name = "Custom/CameraBlur",
			.properties = {{"_Parameter", {}}},
			.passes = BlurPasses(),
		},
		{
			.name = "Custom/Outline",
			.properties = {Property::Number("_OutlineStrength", 3), {"_offsets", {}}, {"_Models", {}}, Property::Picture("_BlurTex")},
			.passes = OutlinePasses(),
		},
	};
	for(const Shader &effect : effects)
		AddShader(effect);
}
}
