/*
 * Keeps the list of shaders, which starts with the common ones and grows through AddShader.
 * Materials look a shader up by name with FindShader and a property's place with FindProperty. A
 * shader without passes is drawn by per-vertex work from its properties alone; one with passes
 * brings GLSL that reads those properties by name.
 */
#include "Shader.h"

using namespace std;

namespace Engine {
namespace {
	using Property = Shader::Property;

	// `_MaskX` and `_MaskY` turn a screen pixel into a place in the mask: with `_MaskX` (0.01, 0,
	// -1), pixel x = 150 gives 0.5, and x = 90 gives -0.1, which is outside and transparent. It
	// goes by pixels because a lit program gets no position in the picture.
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
			vec3 pixel = vec3(gl_FragCoord.xy, 1.0);
			vec2 place = vec2(dot(_PlaceX.xyz, pixel), dot(_PlaceY.xyz, pixel));
			vec2 edge = min(place, 1.0 - place), at = place * vec2(1.0, 1.5) + _Grain.x * 7.3;
			float inside = min(edge.x, edge.y * 1.4) * 1.3;
			float slant = dot(place - 0.5, vec2(cos(_Grain.x * 2.1), sin(_Grain.x * 2.1))) * 0.36;
			float left = 0.45 + inside + slant + Cloud(at * 4.0) * 0.26 + Cloud(at * 13.0) * 0.1 - _Amount.x * 1.5;
			// Paper, brown, black, embers.
			c.rgb = mix(vec3(0.50, 0.25, 0.08) * c.a, c.rgb, smoothstep(0.12, 0.26, left));
			c.rgb = mix(vec3(0.14, 0.05, 0.03) * c.a, c.rgb, smoothstep(0.05, 0.14, left));
			c.rgb = mix(_EdgeColor.rgb * c.a, c.rgb, smoothstep(0.015, 0.05, left));
			return c * smoothstep(-0.01, 0.01, left);
		})";

	// The shaders that every game needs.
	deque<Shader> CommonShaders()
	{
		// A number sits in the first component, so GLSL reads it as `.x`. Properties with {} start
		// at zero.
		const vector<Property> standard{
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
		// The names must match those in the GLSL, where the texture `_Mask` is read through
		// At_Mask. In Dissolve, the start values of `_PlaceX` and `_PlaceY` put every pixel at
		// (0.5, 0.5), the middle, until real ones are set.
		return {
			// Without programs: the Painter computes these looks per vertex, by their properties.
			{.name = "Standard", .properties = standard},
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
				.properties = {{"_Amount", {}}, {"_Grain", {}}, {"_EdgeColor", {1, 0.6f, 0.15f, 1}}, {"_PlaceX", {0, 0, 0.5f}},
					{"_PlaceY", {0, 0, 0.5f}}},
				.passes = {{.code = DISSOLVE}},
				.isLit = true,
			},
		};
	}

	// Materials point to their shaders, so these stay where they are.
	deque<Shader> &AllShaders()
	{
		// Built at the first call, so AddShader also works before anything was looked up. A deque
		// does not move its elements when one is appended; a vector would break the pointers that
		// FindShader gave out.
		static deque<Shader> all = CommonShaders();
		return all;
	}
}

// The index counts in the order of declaration: in Standard, `_Alpha` is 0 and `_Color` is 1.
// Reordering a list changes it.
optional<size_t> Shader::FindProperty(const Text &property) const
{
	auto it = ranges::find(properties, property, &Property::name);
	return it == properties.end() ? nullopt : optional(size_t(it - properties.begin()));
}

// The name must match exactly. If two shaders share one, the first in the list is found.
const Shader *FindShader(const Text &name)
{
	auto it = ranges::find(AllShaders(), name, &Shader::name);
	return it == AllShaders().end() ? nullptr : &*it;
}

// Goes to the end of the list, so it does not replace an earlier shader of the same name.
void AddShader(Shader shader) { AllShaders().push_back(std::move(shader)); }
}
