/*
 * Turns characters into pen advances and white pictures in the atlas, through FreeType or from
 * ready sprites. Open must run first: it loads the named faces into one table, from which ByName
 * hands out references, adding an entry for a name it has not met. Advance and GlyphOf look for a
 * sprite of the character first, then let SourceFor choose between the face's own font and a
 * Chinese one, and fill that font's caches on first request. Rendering changes the state of the
 * shared FreeType face and stroker, even behind const methods.
 */
#include "FontFace.h"

#include "Atlas.h"
#include "Sprites.h"
#include "engine/core/Limits.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

using namespace std;

namespace Engine {
struct FontFace::Source : Shared {
	explicit Source(float size) : size(size) {}

	FT_Face face = nullptr;
	const float size;

	// Caches. The glyphs are keyed by character, size and outline.
	mutable unordered_map<char32_t, float> advances;
	mutable unordered_map<uint64_t, Glyph> glyphs;
};

namespace {
	// The display face's own space is so narrow that outlined words run into one another.
	constexpr float DISPLAY_SPACE_WIDTH = 0.26f;

	// Characters that no face has, such as emoji, are left out: a crossed box says nothing.
	constexpr char32_t UNKNOWN = 0xFFFD;

	struct Faces {
		FT_Library library = nullptr;
		FT_Stroker stroker = nullptr;
		unordered_map<Text, FontFace> byName;
	};
	Faces &faces = Service<Faces>();

	void ThrowIfFailed(FT_Error error, const Text &what)
	{
		// FreeType returns 0 for success.
		if(error)
			throw Engine::Error(what + ": face error " + to_string(error));
	}
}

// Remembers the last face, since this is called for each letter.
const FontFace &FontFace::ByName(const Text &name)
{
	// The address stays valid while the table grows, because an unordered_map does not move its
	// elements and none are erased here.
	static const pair<const Text, FontFace> *last = nullptr;
	if(last && last->first == name)
		return last->second;

	auto it = faces.byName.find(name);
	if(it != faces.byName.end()) {
		last = &*it;
		return it->second;
	}
	// The right side is evaluated first, so before Open this throws without leaving an empty
	// entry. A name without pictures stays a plain copy of "text".
	FontFace &face = faces.byName[name] = faces.byName.at("text");
	// The picture of 0 sets the scale of its whole set: it becomes as tall as a capital letter of
	// the text face.
	if(Sprites::Has(name + "_0"))
		face.pictures = {name, Sprites::Find(name + "_0")->size.y};
	return face;
}

void FontFace::Open(const Text &folder)
{
	constexpr float CHINESE_SIZE = 0.9f;
	if(!faces.byName.empty())
		return;

	ThrowIfFailed(FT_Init_FreeType(&faces.library), "FreeType");
	FT_Stroker_New(faces.library, &faces.stroker);
	auto read = [&](const Text &file, int index, float size) {
		Obj<Source> source = New<Source>(size);
		ThrowIfFailed(FT_New_Face(faces.library, (folder + "/" + file).c_str(), index, &source->face), file);
		return source;
	};

	// The faces of the collection, in their order.
	enum { JAPANESE, KOREAN, SIMPLIFIED_CHINESE, TRADITIONAL_CHINESE };
	// Beside the other faces these characters look larger.
	faces.byName["chinese"].main = read("NotoSansCJK-Bold.ttc", SIMPLIFIED_CHINESE, CHINESE_SIZE);
	faces.byName["traditional"].main = read("NotoSansCJK-Bold.ttc", TRADITIONAL_CHINESE, CHINESE_SIZE);

	for(auto [name, file] : {pair{"display", "bagel-fat-one-latin-400-normal.woff"}, {"text", "fredoka-latin-600-normal.woff"},
			{"bold", "fredoka-latin-700-normal.woff"}}) {
		FontFace &face = faces.byName[name];
		face.main = read(file, 0, 1);
		FT_Face mainFace = face.main->face;
		// Without scaling the metrics are in font units: an H of 700 units in an em of 1000 gives
		// 0.7.
		ThrowIfFailed(FT_Load_Char(mainFace, 'H', FT_LOAD_NO_SCALE), file);
		face.capitalHeight = mainFace->glyph->metrics.horiBearingY / float(mainFace->units_per_EM);
	}
	// Advance finds this entry in the cache and so does not ask the face. At size 20 a space is
	// 5.2 wide.
	faces.byName["display"].main->advances[U' '] = DISPLAY_SPACE_WIDTH;
}

bool FontFace::HasGlyphsFor(const Text &text)
{
	const FontFace &face = ByName("text");
	return ranges::all_of(Texts::Characters(text), [&](char32_t c) { return IsDrawn(face.SourceFor(c), c); });
}

float FontFace::Advance(char32_t c, float size) const
{
	if(const Sprite *picture = FindPicture(c))
		return picture->size.x * capitalHeight * size / pictures->digitHeight;
	const Source &source = SourceFor(c);
	// A new entry starts at 0 and stays so when the character cannot be drawn or loaded, so it
	// takes no room and is not tried again. The size is left out, so that one entry serves them
	// all.
	auto [it, isNew] = source.advances.try_emplace(c);
	if(isNew && IsDrawn(source, c) && !FT_Load_Char(source.face, c, FT_LOAD_NO_SCALE))
		it->second = source.size * float(source.face->glyph->advance.x) / source.face->units_per_EM;
	return it->second * size;
}

Glyph FontFace::GlyphOf(char32_t c, float pixels, float outline) const
{
	// Pictures of characters have their own outline.
	if(const Sprite *picture = FindPicture(c))
		return outline > 0 ? Glyph() : PictureGlyph(*picture, pixels);

	const Source &source = SourceFor(c);
	const int size = int(lround(pixels * source.size * 64));
	const int stroke = outline > 0 ? int(lround(min(outline, Limits::OUTLINE_PIXELS) * 64)) : 0;
	// The stroke takes bits 0 to 19, the size bits 20 to 42 and the character the upper 21, enough
	// for all of Unicode. Both measures are in 64ths: 20 pixels in a face of size 0.9 give 1152.
	auto [it, isNew] = source.glyphs.try_emplace(uint64_t(c) << 43 | uint64_t(size) << 20 | uint64_t(stroke));
	if(isNew && IsDrawn(source, c))
		it->second = RenderGlyph(source, c, size, stroke);
	return it->second;
}

const FontFace::Source &FontFace::SourceFor(char32_t c) const
{
	// ASCII stays with the main face even where that lacks it. The Chinese face may lack the
	// character too, so callers still ask IsDrawn.
	if(c < 0x80 || FT_Get_Char_Index(main->face, c))
		return *main;
	return *faces.byName.at(isTraditional ? "traditional" : "chinese").main;
}

bool FontFace::IsDrawn(const Source &source, char32_t c) { return c != UNKNOWN && FT_Get_Char_Index(source.face, c); }

Glyph FontFace::RenderGlyph(const Source &source, char32_t c, int size, int outline)
{
	// At 72 dots per inch a point is a pixel, so the size holds 64ths of a pixel. A width of 0
	// means the same as the height.
	FT_Set_Char_Size(source.face, 0, size, 72, 72);
	if(FT_Load_Char(source.face, c, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP))
		return {};
	// This is a copy out of the face's slot, which has to be released on each way out from here
	// on.
	FT_Glyph shape;
	if(FT_Get_Glyph(source.face->glyph, &shape))
		return {};

	// Both functions replace the shape, and leave it as it is when they fail.
	constexpr bool INNER_BORDER = false, REPLACE = true;
	if(outline > 0) {
		FT_Stroker_Set(faces.stroker, outline, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
		FT_Glyph_StrokeBorder(&shape, faces.stroker, INNER_BORDER, REPLACE);
	}
	if(FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, REPLACE)) {
		FT_Done_Glyph(shape);
		return {};
	}

	auto *image = reinterpret_cast<FT_BitmapGlyph>(shape);
	const FT_Bitmap &bitmap = image->bitmap;

	Glyph glyph;
	// A space has an empty bitmap: it keeps an empty glyph and takes no room in the atlas.
	if(bitmap.width > 0) {
		Pixels picture(int(bitmap.width), int(bitmap.rows));
		uint32_t *to = picture.data.data();
		for(unsigned y = 0; y < bitmap.rows; ++y) {
			// Coverage goes into all four channels, 0x80 becoming 0x80808080: white, already
			// multiplied by its alpha, as the blending expects. Rows are found by the pitch, since
			// they may be padded.
			for(unsigned x = 0; x < bitmap.width; ++x)
				*to++ = bitmap.buffer[int(y) * bitmap.pitch + int(x)] * 0x01010101u;
		}
		glyph = {
			.region = Sprites::Pages().AddPicture(picture),
			.left = float(image->left),
			.top = float(image->top),
			.width = float(bitmap.width),
			.height = float(bitmap.rows),
		};
	}

	FT_Done_Glyph(shape);
	return glyph;
}

const Sprite *FontFace::FindPicture(char32_t c) const
{
	if(!pictures || c <= ' ' || c > '~')
		return nullptr;
	Text name = pictures->name + "_" + char(c);
	return Sprites::Has(name) ? Sprites::Find(name) : nullptr;
}

Glyph FontFace::PictureGlyph(const Sprite &picture, float pixels) const
{
	// The same scale as in Advance, so the picture is as wide as the pen's step. Its top equals
	// its height, which puts it on the base line.
	const Vec2 size = picture.size * (capitalHeight * pixels / pictures->digitHeight);
	return {.region = picture.RegionFor(size.x), .top = size.y, .width = size.x, .height = size.y};
}
}
