/*
 * Holds the pictures on the card as OpenGL array textures: one texture whose layers are the
 * atlas's pages, and a map from the atlas's numbers to separate surfaces. Update moves waiting
 * pixels from the atlas to the card and then deletes what the atlas has freed, while SurfaceOf
 * makes a texture with a frame buffer at its first use. These methods rely on the texture that
 * Create or Bind leaves bound, so the order of the calls matters.
 */
#include "GlTextures.h"

#include "Atlas.h"
#include "RenderTarget.h"

#include <epoxy/gl.h>

using namespace std;

namespace Engine {
// Starts with the pages that the first frame needs, which takes half the time. The others follow right after it.
void GlTextures::OpenPages(const Atlas &atlas)
{
	const GLuint before = pages;
	if(before && pageCount == Atlas::MAX_PAGES)
		return;

	// Storage from glTexStorage3D cannot grow, so the second call makes a whole new texture with
	// MAX_PAGES layers and copies the old pages over.
	const int newPageCount = before ? Atlas::MAX_PAGES : atlas.UsedPages();
	pages = Create(Atlas::PAGE_SIDE, Atlas::PAGE_SIDE, newPageCount);

	// The copy reads from the bound frame buffer, which shows one old layer at a time, and writes
	// into the new texture, which Create has left bound.
	if(before) {
		GLuint frameBuffer;
		glGenFramebuffers(1, &frameBuffer);
		glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
		for(int page = 0; page < pageCount; ++page) {
			glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, before, 0, page);
			glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, page, 0, 0, Atlas::PAGE_SIDE, Atlas::PAGE_SIDE);
		}
		glDeleteFramebuffers(1, &frameBuffer);
		glDeleteTextures(1, &before);
	}
	pageCount = newPageCount;
}

bool GlTextures::Update(Atlas &atlas)
{
	if(!pages)
		OpenPages(atlas);

	const vector<Atlas::Upload> uploads = atlas.TakeUploads();
	for(const Atlas::Upload &u : uploads) {
		// Either way the right texture is bound for the upload below, as Create leaves its new one
		// bound. Number 0 is tested first, so the pages never get an entry in the map.
		if(u.texture && !surfaces[u.texture].texture)
			surfaces[u.texture].texture = Create(u.pixels.width, u.pixels.height);
		else
			Bind(u.texture);
		glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, u.x, u.y, u.page, u.pixels.width, u.pixels.height, 1, GL_RGBA, GL_UNSIGNED_BYTE,
			u.pixels.data.data());
	}

	for(uint32_t id : atlas.TakeFreedTextures()) {
		if(auto it = surfaces.find(id); it != surfaces.end()) {
			// A surface made by Update has frame buffer 0, which OpenGL ignores here.
			glDeleteFramebuffers(1, &it->second.frameBuffer);
			glDeleteTextures(1, &it->second.texture);
			surfaces.erase(it);
		}
	}
	return !uploads.empty();
}

// The surface is made when something draws into the target for the first time.
const GlTextures::Surface &GlTextures::SurfaceOf(const RenderTarget &target)
{
	Surface &surface = surfaces[target.GetRegion().texture];
	if(!surface.texture) {
		surface.texture = Create(target.Width(), target.Height());
		glGenFramebuffers(1, &surface.frameBuffer);
		glBindFramebuffer(GL_FRAMEBUFFER, surface.frameBuffer);
		glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, surface.texture, 0, 0);
		// New storage has undefined content, so the target starts out transparent.
		glClearColor(0, 0, 0, 0);
		glClear(GL_COLOR_BUFFER_BIT);
	}

	glBindTexture(GL_TEXTURE_2D_ARRAY, surface.texture);
	for(GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
		glTexParameteri(GL_TEXTURE_2D_ARRAY, filter, target.isSmooth ? GL_LINEAR : GL_NEAREST);
	// The reference outlives later insertions, since unordered_map keeps its elements in place,
	// but not the erasing in Update.
	return surface;
}

uint32_t GlTextures::FrameBufferOf(uint32_t textureId) const
{
	auto it = surfaces.find(textureId);
	return it == surfaces.end() ? 0 : it->second.frameBuffer;
}

void GlTextures::Bind(uint32_t textureId) const
{
	auto it = surfaces.find(textureId);
	glBindTexture(GL_TEXTURE_2D_ARRAY, textureId && it != surfaces.end() ? it->second.texture : pages);
}

// Creates a texture, which stays bound.
uint32_t GlTextures::Create(int width, int height, int layers)
{
	GLuint texture;
	glGenTextures(1, &texture);
	glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
	glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, width, height, layers);
	glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
	for(GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
		glTexParameteri(GL_TEXTURE_2D_ARRAY, wrap, GL_CLAMP_TO_EDGE);
	return texture;
}
}
