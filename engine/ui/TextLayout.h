// Texts in lines, and where each letter stands.
#pragma once

#include "engine/core/Color.h"
#include "engine/core/Vec.h"

namespace Engine {
class FontFace;

// The width of a line that never breaks.
constexpr float UNLIMITED_WIDTH = 1e9f;

// A text that was broken into lines.
struct TextLayout {
	struct Letter {
		char32_t c;
		Color tint;
		bool isUnderlined = false;
		// From the beginning of its line.
		float x = 0;
		int line = 0;
	};

	float fontSize = 0;
	std::vector<Letter> letters;
	// The width of each line.
	std::vector<float> widths;

	float Width() const { return std::ranges::max(widths); }
};

// A text, and all that decides where its letters stand.
struct StyledText {
	enum FontStyle { NORMAL, BOLD, ITALIC, BOLD_ITALIC };
	friend constexpr const char *NamesOf(FontStyle) { return "normal bold italic bold_italic"; }

	bool operator==(const StyledText &) const = default;
	const FontFace &GetFace() const;
	// What an outline adds to the way from this letter to the next.
	float OutlineSpace(char32_t c) const;
	// In its full size, in lines no wider than this.
	TextLayout LayOut(float maxWidth = UNLIMITED_WIDTH) const;
	// As large as the rectangle and `smallest` allow.
	TextLayout FitInto(Vec2 box) const;

	// May hold <color=ffe96b>…</color> and <u>…</u>, unless it is plain.
	Text text;
	// For what players write: markup is shown as it is, long words break anywhere, and what is too long for a single line is cut.
	bool isPlain = false;
	Text font = "text";
	float fontSize = 24;
	FontStyle fontStyle = NORMAL;
	// The position in the rectangle, from (0, 0) lower left.
	Vec2 align{0.5f, 0.5f};
	bool wrap = false;
	// The smallest font size that the text may shrink to, to fit a rectangle with a width; 0 keeps the size.
	float smallest = 0;
	float lineSpacing = 1.2f;
	// The width of the outline.
	float outline = 0;
};
}
