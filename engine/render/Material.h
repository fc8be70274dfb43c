// Materials. A shader declares properties, a material sets them. Most looks are computed
// per vertex and cost no draw call; those with a program of their own do.
#pragma once

#include "Texture.h"
#include "engine/core/Color.h"

namespace Engine {
struct Shader {
	// For a texture, `start` and the later values are its offset, relative to its size.
	struct Property {
		Text name;
		Vec4 start;
		bool isTexture = false;

		static Property Number(const char *name, float start) { return {.name = name, .start = {start, 0, 0, 0}}; }
		static Property Picture(const char *name) { return {.name = name, .start = {}, .isTexture = true}; }
	};

	// GLSL with a function Look of the position in the picture, (0, 0) upper left. It may use Own(), the picture itself; Main(uv), the
	// picture that is copied; At<texture>(uv), a texture property; texel, the size of a pixel of Main; time, in seconds; World(), the
	// position in the scene.
	struct Pass {
		// Tells the passes of one shader apart.
		Text name{};
		Text code;
	};

	Text name;
	std::vector<Property> properties;
	// None when the look is computed per vertex.
	std::vector<Pass> passes{};
	// Whether the program gets the light of each corner, as plain pictures do, instead of its position in the picture.
	bool isLit = false;
	// Slow devices draw the default look instead.
	bool isCostly = false;

	// The index of a property; none when the shader does not have it.
	std::optional<size_t> FindProperty(const Text &property) const;
};

// None when there is no such shader.
const Shader *FindShader(const Text &name);
// Call this before the game begins.
void AddShader(Shader shader);

// Values by name, for the overrides of one renderer and for global ones.
struct ShaderValues {
	std::map<Text, Vec4> numbers;
	std::map<Text, Obj<Texture>> textures;

	void SetFloat(const Text &name, float f) { numbers[name] = {f, 0, 0, 0}; }
	void SetVector(const Text &name, Vec4 v) { numbers[name] = v; }
	void SetColor(const Text &name, const Color &c) { numbers[name] = {c.r, c.g, c.b, c.a}; }
	void SetTexture(const Text &name, Obj<Texture> t) { textures[name] = std::move(t); }
	bool IsEmpty() const { return numbers.empty() && textures.empty(); }
};

// A material's values when it is drawn. Equal states share a draw call.
struct MaterialState : Shared {
	struct Value {
		Vec4 number;
		Obj<Texture> texture;
		bool operator==(const Value &) const = default;
	};

	const Shader *shader = nullptr;
	// One for each property.
	std::vector<Value> values;

	bool IsLike(const MaterialState &o) const { return shader == o.shader && values == o.values; }
	Obj<MaterialState> Copy() const;
};

// Setting a property that the shader does not have does nothing.
class Material : public Shared {
public:
	explicit Material(const Shader &shader);
	// None when there is no such shader.
	static Obj<Material> ForShader(const Text &shaderName);
	Obj<Material> Copy() const;

	const Shader &GetShader() const { return *shader; }
	const Text &Name() const { return shader->name; }
	bool Has(const Text &property) const { return shader->FindProperty(property).has_value(); }

	float GetFloat(const Text &name) const { return GetVector(name).x; }
	void SetFloat(const Text &name, float f) { SetVector(name, {f, 0, 0, 0}); }
	int GetInt(const Text &name) const { return int(GetFloat(name)); }
	void SetInt(const Text &name, int i) { SetFloat(name, float(i)); }
	Vec4 GetVector(const Text &name) const;
	void SetVector(const Text &name, Vec4 value);

	Color GetColor(const Text &name) const
	{
		Vec4 v = GetVector(name);
		return {v.x, v.y, v.z, v.w};
	}

	void SetColor(const Text &name, const Color &c) { SetVector(name, {c.r, c.g, c.b, c.a}); }
	Obj<Texture> GetTexture(const Text &name) const;
	void SetTexture(const Text &name, Obj<Texture> texture);

	// These change nothing here, where shaders have no variants.
	void SetKeyword(const Text & /*name*/, bool /*on*/) {}
	void SetTag(const Text & /*name*/, const Text & /*value*/) {}
	void SetPass(const Text & /*tag*/, bool /*on*/) {}
	// The place in the order of drawing, when it is not that of the shader. Only noted.
	std::optional<int> queue;

	// All values: `block` overrides them, and global values fill in those that were never set.
	Obj<MaterialState> GetState(const ShaderValues *block = nullptr) const;

private:
	// The values for a change. A frame that is still to be shown keeps the old ones.
	MaterialState &WritableState();

	const Shader *shader;
	Obj<MaterialState> state;
	// Which properties have a value of their own, and do not follow ShaderGlobals.
	std::vector<bool> isSet;
};

// Values for every material that has not set them itself.
struct ShaderGlobals {
	static void SetFloat(const Text &name, float f) { all.SetFloat(name, f); }
	static void SetVector(const Text &name, Vec4 value) { all.SetVector(name, value); }
	static void SetColor(const Text &name, const Color &c) { all.SetColor(name, c); }
	static void SetTexture(const Text &name, Obj<Texture> texture) { all.SetTexture(name, std::move(texture)); }

	static Vec4 GetVector(const Text &name)
	{
		auto it = all.numbers.find(name);
		return it == all.numbers.end() ? Vec4() : it->second;
	}

	static inline ShaderValues &all = Service<ShaderValues>();
	// Whether costly looks are drawn. Players turn them off on slow devices.
	static inline bool areCostlyLooksOn = true;
};
}
