#pragma once

#include <cstdint>
#include <unordered_map>

namespace Engine {
class Atlas;
class RenderTarget;

// The textures on the graphics card: one with the atlas's pages, and one for each render target and each picture that fits no page.
class GlTextures {
public:
	// A texture with a frame buffer when something is drawn into it.
	struct Surface {
		uint32_t texture = 0, frameBuffer = 0;
	};

	// Creates the pages, which the first update would do otherwise: threads can render its pictures meanwhile.
	void OpenPages(const Atlas &atlas);
	// Copies new pictures to the card, and deletes freed textures. Returns whether there were new pictures.
	bool Update(Atlas &atlas);
	const Surface &SurfaceOf(const RenderTarget &target);
	// 0 when nothing is drawn into the texture.
	uint32_t FrameBufferOf(uint32_t textureId) const;
	// Binds a texture by the atlas's number for it; 0 stands for the pages.
	void Bind(uint32_t textureId) const;

private:
	static uint32_t Create(int width, int height, int layers = 1);

	uint32_t pages = 0;
	int pageCount = 0;
	std::unordered_map<uint32_t, Surface> surfaces;
};
}
