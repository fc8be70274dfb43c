// The shaders that every game needs. A game adds its own with AddShader.
#include "Material.h"

using namespace std;

namespace Engine {
namespace {
	using Property = Shader::Property;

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
			float left = Cloud(uv * 9.0) * 0.7 + Cloud(uv * 23.0) * 0.3 - _Amount.x * 1.1 + 0.05;
			c.rgb = mix(_EdgeColor.rgb * c.a, c.rgb, smoothstep(0.0, 0.08, left));
			return c * smoothstep(-0.01, 0.01, left);
		})";

	deque<Shader> CommonShaders()
	{
		const vector<Property> model{
			Property::Number("_Alpha", 1),
			{"_Color", {1, 1, 1, 1}},
			{"_HitColor", {1, 0.25f, 0.2f, 1}},
			Property::Number("_HitMultiple", 0.6f),
			{"_HitColorChannel", {}},
			{"_OverlayColor", {1, 1, 1, 1}},
			{"_OverlayMultiple", {}},
			{"_Mode", {}},
			Property::Number("_SrcBlend", 1),
			{"_DstBlend", {}},
			Property::Number("_ZWrite", 1),
			Property::Picture("_MainTex"),
			Property::Picture("_OutlightMap"),
			{"_OutlightColor", {1, 0.9f, 0.4f, 1}},
		};
		const vector<Property> additive{{"_TintColor", {1, 1, 1, 1}}, Property::Number("_DstBlend", 1)};
		vector<Property> clipped = additive;
		for(const char *edge : {"_MinX", "_MinY", "_MaxX", "_MaxY"})
			clipped.push_back({edge, {}});
		return {
			// Without programs: the Painter computes these looks per vertex, by their properties.
			{.name = "CustomStandardV2", .properties = model},
			{.name = "Fish2DShader", .properties = model},
			{.name = "3DShadow", .properties = {Property::Number("_Alpha", 0.3f), {"_Color", {0, 0, 0, 1}}}},
			{.name = "UI/Gray", .properties = {Property::Number("_Grey", 1)}},
			{.name = "UI/Tint", .properties = {{"_Color", {1, 1, 1, 1}}}},
			{.name = "Mobile/Particles/Additive", .properties = additive},
			{.name = "Mobile/Particles/Additive Mask", .properties = clipped},
			{
				.name = "UI/ShapeMask",
				.properties = {Property::Picture("_Mask"), {"_MaskX", {}}, {"_MaskY", {}}},
				.passes = {{.code = SHAPE_MASK}},
				.isLit = true,
			},
			{
				.name = "UI/Dissolve",
				.properties = {{"_Amount", {}}, {"_EdgeColor", {1, 0.7f, 0.2f, 1}}},
				.passes = {{.code = DISSOLVE}},
			},
		};
	}

	// Materials point to their shaders, so these stay where they are.
	deque<Shader> &AllShaders()
	{
		static deque<Shader> all = CommonShaders();
		return all;
	}
}

const Shader *FindShader(const Text &name)
{
	auto it = ranges::find(AllShaders(), name, &Shader::name);
	return it == AllShaders().end() ? nullptr : &*it;
}

void AddShader(Shader shader) { AllShaders().push_back(std::move(shader)); }
}
