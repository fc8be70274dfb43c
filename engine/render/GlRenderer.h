#pragma once

#include "DirtyTiles.h"
#include "GlProgram.h"
#include "GlTextures.h"
#include "RenderTarget.h"
#include "StaticBackground.h"

namespace Engine {
// Draws frames with the graphics card, through OpenGL ES. Needs an open window.
class GlRenderer {
public:
	GlRenderer();
	~GlRenderer() { RenderTarget::readFromCard = nullptr; }

	// Draws the frame unless it is like the last one. Returns whether it did.
	bool Show(const DrawList &list);
	void FadeOut(const DrawList &last, float delaySeconds);
	// The next frame is drawn even if nothing has changed.
	void ForgetFrame() { dirtyTiles.Forget(); }
	Pixels Picture() const;
	uint32_t MiddlePixel() const;

private:
	// Triangles on the graphics card.
	struct Geometry {
		uint32_t array = 0, vertices = 0, indices = 0;
	};

	// A part of the frame's indices, without the one at `end`.
	struct IndexRange {
		uint32_t first, end;
	};

	// The last picture of a scene that gives way to the next one.
	struct FadingScene {
		Obj<RenderTarget> picture;
		// Seconds until the picture begins to fade; below 0 once it does.
		float secondsToFade = 0;
		// How long the picture has waited for those of the next scene.
		float waitedSeconds = 0;
	};

	void MakeBuffers();
	void Draw(const DrawList &list, const DrawStep &step, uint32_t frameBuffer, const Rect *part = nullptr,
		const IndexRange &range = {0, UINT32_MAX});
	// Draws a frame of which only these parts have changed.
	void DrawParts(const DrawList &list, const std::vector<Rect> &parts);
	void DrawWhole(const DrawList &list);
	// Draws a whole screen on the kept picture of its background, if it has one.
	void DrawScreen(const DrawList &list, DrawStep step);
	// `size` is that of the target, in pixels.
	void Copy(const PictureCopy &copy, Vec2 size, uint32_t frameBuffer);
	void ShowBackBuffer();
	const GlTextures::Surface &BackBuffer();
	void DrawCopied(const PictureCopy &copy, Vec2 size);
	void DrawFading(bool isNextWhole);
	void UploadGeometry(const DrawList &list);
	Pixels Read(const RenderTarget &target);
	const GlProgram &UseProgram(const MaterialState *material, int pass, GlProgram::Source source);
	static Pixels ReadPixels(int width, int height);

	// Finds the parts of the back buffer that have to be painted anew.
	DirtyTiles dirtyTiles;
	// Finds what stays the same behind all that moves.
	StaticBackground staticBackground;
	// The last frame.
	Obj<RenderTarget> backBuffer;
	std::optional<FadingScene> fading;
	GlTextures textures;
	Geometry frame;
	// One quad that fills a target.
	Geometry quad;
	std::map<std::tuple<const Shader *, int, GlProgram::Source>, std::unique_ptr<GlProgram>> programs;
};
}
