#pragma once

#include "Texture.h"
#include "engine/core/Color.h"

namespace Engine {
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
