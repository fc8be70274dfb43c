// How surfaces look. A shader says what can be set, a material what is set. Most looks are worked out
// while the triangles are made and cost no draw call; those with a program of their own do.
#pragma once

#include "Colour.h"
#include "Texture.h"

namespace Engine {
struct Shader {
	// A texture's numbers are how far it is shifted, in parts of its size.
	struct Property { Text name; Vec4 start; bool isTexture = false; };

	Text name;
	std::vector<Property> properties;
	// What the graphics card runs for each pass, in Shaders.cpp; none when the look is worked out beforehand.
	std::vector<Text> passes;
	// Whether it sees the light of each corner, as plain pictures do, or its place in the picture instead.
	bool isLit = false;
	bool supported = true;
	// A decoration: where the player has asked for less than this, things have their plain look.
	int detail = 0;

	// -1 when it has none of that name.
	int Find(const Text &property) const;
};
// None when there is no such shader.
const Shader *FindShader(const Text &name);

// Values by name, as override blocks and the whole scene have them.
struct Values {
	std::map<Text, Vec4> numbers;
	std::map<Text, Obj<Texture>> textures;

	void SetFloat(const Text &name, float f) { numbers[name] = {f, 0, 0, 0}; }
	void SetVector(const Text &name, Vec4 v) { numbers[name] = v; }
	void SetColor(const Text &name, const Colour &c) { numbers[name] = {c.r, c.g, c.b, c.a}; }
	void SetTexture(const Text &name, Obj<Texture> t) { textures[name] = std::move(t); }
	bool IsEmpty() const { return numbers.empty() && textures.empty(); }
};

// What a material comes to when it is drawn. Equal ones share a draw call.
struct MaterialState : Shared {
	const Shader *shader = nullptr;
	// One for each property.
	std::vector<Vec4> numbers;
	std::vector<Obj<Texture>> textures;

	bool IsLike(const MaterialState &o) const { return shader == o.shader && numbers == o.numbers && textures == o.textures; }
};

// Writing what its shader does not have changes nothing.
class Material : public Shared {
public:
	explicit Material(const Shader &shader);
	// None when there is no such shader.
	static Obj<Material> Of(const Text &shader);
	Obj<Material> Copy() const;

	const Shader &GetShader() const { return *shader; }
	const Text &Name() const { return shader->name; }
	bool Has(const Text &property) const { return shader->Find(property) >= 0; }

	float GetFloat(const Text &name) const { return GetVector(name).x; }
	void SetFloat(const Text &name, float f) { SetVector(name, {f, 0, 0, 0}); }
	int GetInt(const Text &name) const { return int(GetFloat(name)); }
	void SetInt(const Text &name, int i) { SetFloat(name, float(i)); }
	Vec4 GetVector(const Text &name) const;
	void SetVector(const Text &name, Vec4 value);
	Colour GetColor(const Text &name) const { Vec4 v = GetVector(name); return {v.x, v.y, v.z, v.w}; }
	void SetColor(const Text &name, const Colour &c) { SetVector(name, {c.r, c.g, c.b, c.a}); }
	Obj<Texture> GetTexture(const Text &name) const;
	void SetTexture(const Text &name, Obj<Texture> texture);

	void SetKeyword(const Text &name, bool on) { on ? void(keywords.insert(name)) : void(keywords.erase(name)); }
	void SetTag(const Text &name, const Text &value) { tags[name] = value; }
	// Whether the passes with this tag are drawn.
	void SetPass(const Text &tag, bool on) { on ? void(passesOff.erase(tag)) : void(passesOff.insert(tag)); }
	// -1 for the shader's own.
	int queue = -1;

	// All its values, with a block that wins over them. What was never set here comes from the whole scene's.
	Obj<MaterialState> GetState(const Values *block = nullptr) const;

private:
	MaterialState &Write();

	const Shader *shader;
	Obj<MaterialState> state;
	std::vector<bool> isSet;
	std::set<Text> keywords, passesOff;
	std::map<Text, Text> tags;
};

// Values for every material that has none of its own under these names.
struct ShaderGlobals {
	static void SetFloat(const Text &name, float f) { all.SetFloat(name, f); }
	static void SetVector(const Text &name, Vec4 value) { all.SetVector(name, value); }
	static void SetColor(const Text &name, const Colour &c) { all.SetColor(name, c); }
	static void SetTexture(const Text &name, Obj<Texture> texture) { all.SetTexture(name, std::move(texture)); }
	static Vec4 GetVector(const Text &name) { auto it = all.numbers.find(name); return it == all.numbers.end() ? Vec4() : it->second; }

	static inline Values &all = Service<Values>();
	static inline int maxShaderDetail = 300;
};
}
