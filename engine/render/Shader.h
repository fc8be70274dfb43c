#pragma once

#include "engine/core/Text.h"
#include "engine/core/Vec.h"

namespace Engine {
// Declares the properties that a material sets. Most looks are computed per vertex and cost no draw call; those with a program of their own
// do.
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
}
