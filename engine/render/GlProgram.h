#pragma once

#include "Material.h"

namespace Engine {
// A compiled shader program, and the locations of its uniforms.
struct GlProgram {
	// The source of the picture's colours for a shader: its texture, its texture with light, or another target.
	enum Source { PLAIN, LIT, COPIED };

	// The uniforms of a property.
	struct Slot {
		int number;
		int picture;
		int rect;
		int page;
	};

	// Without a shader, pictures look as they are.
	GlProgram(const Shader *shader, int pass, Source source);
	// Passes the picture's place on its page, in the range from 0 to 1.
	static void PassRegion(int uniform, const Region &region);

	uint32_t id;
	int size, mainRect, mainPage, texel, time, view;
	std::vector<Slot> slots;

private:
	int Locate(const Text &name) const;
};
}
