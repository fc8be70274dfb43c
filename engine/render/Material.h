#pragma once

#include "Shader.h"
#include "ShaderValues.h"

namespace Engine {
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

	// Keywords and tags change nothing here, where shaders have no variants.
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
}
