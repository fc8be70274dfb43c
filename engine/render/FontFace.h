// Fonts, and the pictures of their characters.
#pragma once

#include "Region.h"
#include "engine/core/Forward.h"
#include "engine/core/Shared.h"
#include "engine/core/Texts.h"

namespace Engine {
// A character in the atlas, in white; with an outline it is the outline's shape.
struct Glyph {
	Region region;
	// From the pen's place on the base line to the upper left corner, in pixels.
	float left = 0, top = 0;
	float width = 0, height = 0;
};

class FontFace {
public:
	// "display", "text", "bold"; Chinese characters come from a face of their own. Any other name is that of a
	// set of pictures, "gold_0", "gold_1" … "gold_,", one a character.
	static const FontFace &ByName(const Text &name);
	static void Open(const Text &folder);
	// Whether every character has a glyph; others are left out when a text is drawn.
	static bool HasGlyphsFor(const Text &text);
	// Whether Chinese characters have their traditional form.
	static inline bool isTraditional = false;

	// How far the pen moves. It does not depend on the screen, so texts break the same everywhere.
	float Advance(char32_t c, float size) const;
	// The height of a capital letter, by whose middle texts are centred.
	float CapitalHeight(float size) const { return capitalHeight * size; }
	Glyph GlyphOf(char32_t c, float pixels, float outline) const;

private:
	struct Source;
	const Source &SourceFor(char32_t c) const;
	static bool IsDrawn(const Source &source, char32_t c);
	// The sizes are in 64ths of a pixel.
	static Glyph RenderGlyph(const Source &source, char32_t c, int size, int outline);
	const Sprite *FindPicture(char32_t c) const;
	Glyph PictureGlyph(const Sprite &picture, float pixels) const;

	// A set of pictures, see ByName.
	struct Pictures {
		Text name;
		float digitHeight;
	};

	// What all characters are drawn with for which there is no picture.
	Obj<Source> main;
	std::optional<Pictures> pictures;
	// The height of a capital letter, relative to the size of the font.
	float capitalHeight = 0;
};
}
