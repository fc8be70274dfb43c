/*
 * Turns a text with optional markup into letters that have a line and a position in it.
 * ReadLetters strips the markup once, and LayOut, which does the breaking, can then run many times
 * on that list with other sizes and widths. FitInto first looks for the font size; after that it
 * may cut a plain single line or rebalance centred lines, and both work by changing the letters or
 * the width and calling LayOut again.
 */
#include "TextLayout.h"

#include "engine/render/FontFace.h"

using namespace std;

namespace Engine {
namespace {
	using Letter = TextLayout::Letter;

	// Punctuation that may not begin a line.
	constexpr u32string_view NEVER_FIRST = U"，。！？：；、）》」』”’,.!?:;)";
	// Punctuation that ends a part of a sentence.
	constexpr u32string_view PAUSES = U"，。！？：；,.!?:;";

	// Servers and players write texts, too: an invalid colour keeps the current one.
	Color ReadTint(const Text &name, const Color &otherwise)
	{
		try {
			return name == "white" ? Color() : Color::Parse(name);
		}
		catch(const ParseError &) {
			return otherwise;
		}
	}

	// A space before the letter is enough. Otherwise one of the two neighbours must be Chinese,
	// and the letter must not be punctuation that belongs to the line before.
	bool MayBreakBefore(char32_t c, char32_t last)
	{
		const bool isChinese = Texts::IsChinese(c) || Texts::IsChinese(last);
		return last == ' ' || (isChinese && NEVER_FIRST.find(c) == u32string_view::npos);
	}

	class Typesetter {
	public:
		explicit Typesetter(const StyledText &text) : styled(text), face(text.GetFace()) {}
		// The letters without the markup.
		vector<Letter> ReadLetters() const;
		TextLayout LayOut(vector<Letter> letters, float size, float width) const;
		TextLayout FitInto(Vec2 box) const;

	private:
		bool Fits(const TextLayout &layout, Vec2 box) const;
		TextLayout Shortened(vector<Letter> letters, TextLayout layout, float width) const;
		TextLayout Balanced(const vector<Letter> &letters, float size, float width) const;
		// None when the sentence has no pause where both lines fit.
		optional<TextLayout> BrokenAtPause(const TextLayout &lines, float width) const;
		TextLayout WithEvenLines(TextLayout lines, float width) const;

		// Both are references, so a Typesetter must not outlive the text that it was made from.
		const StyledText &styled;
		const FontFace &face;
	};

	vector<Letter> Typesetter::ReadLetters() const
	{
		vector<Letter> letters;
		// A stack for nested colours. The first entry stays, so back() is valid even after more
		// closing tags than opening ones.
		vector<Color> tints{Color()};
		bool isUnderlined = false;
		u32string all = Texts::Characters(styled.text);

		for(size_t i = 0; i < all.size(); ++i) {
			// Stays npos for ordinary letters, for plain texts and for a '<' that is never closed;
			// all of these are taken as they stand.
			const size_t end = !styled.isPlain && all[i] == '<' ? all.find(U'>', i) : u32string::npos;
			if(all[i] == '\r')
				continue;
			// Texts of players stay on one line.
			if(all[i] == '\n' && styled.isPlain && !styled.wrap)
				all[i] = ' ';
			if(end == u32string::npos) {
				letters.push_back({all[i], tints.back(), isUnderlined});
				continue;
			}

			Text tag(all.begin() + long(i) + 1, all.begin() + long(end));
			constexpr string_view COLOR_TAG = "color=";
			if(tag.starts_with(COLOR_TAG))
				tints.push_back(ReadTint(tag.substr(COLOR_TAG.size()), tints.back()));
			else if(tag == "/color" && tints.size() > 1)
				tints.pop_back();
			else if(tag == "u" || tag == "/u")
				isUnderlined = tag == "u";
			else if(tag != "/color") {
				// An unknown tag is shown as text.
				letters.push_back({all[i], tints.back(), isUnderlined});
				// Here `i` stays on the '<', so the next rounds read the rest of the tag as
				// ordinary letters.
				continue;
			}
			i = end;
		}
		return letters;
	}

	TextLayout Typesetter::LayOut(vector<Letter> letters, float size, float width) const
	{
		TextLayout result{size, std::move(letters), {}};
		float x = 0;
		size_t lineStart = 0, breakAt = 0;

		auto endLine = [&](size_t next) {
			size_t end = next;
			// Trailing spaces and the line feed itself add nothing to the width of the line.
			while(end > lineStart && result.letters[end - 1].c <= ' ')
				--end;
			float lineWidth = 0;
			if(end > lineStart)
				lineWidth = result.letters[end - 1].x + face.Advance(result.letters[end - 1].c, size);
			result.widths.push_back(lineWidth);
			lineStart = breakAt = next;
			x = 0;
		};

		for(size_t i = 0; i < result.letters.size(); ++i) {
			Letter &letter = result.letters[i];
			if(i > lineStart && MayBreakBefore(letter.c, result.letters[i - 1].c))
				breakAt = i;

			const float advance = letter.c == '\n' ? 0 : face.Advance(letter.c, size) + styled.OutlineSpace(letter.c);
			// Long words of players break anywhere.
			const bool mayBreak = breakAt > lineStart || (styled.isPlain && i > lineStart);
			// Spaces may hang over the edge and never cause a break. With letters 10 wide, no
			// outline and a width of 50, "abc defg" overflows at 'e'; the last break was before
			// 'd', so the first line ends there with a width of 30.
			if(x + advance > width && letter.c > ' ' && mayBreak) {
				const size_t next = breakAt > lineStart ? breakAt : i;
				endLine(next);
				// Goes back to the first letter of the new line, as the loop adds 1. Letters that
				// were already placed after the break get a new x and line. This ends because
				// `next` lies beyond the old start of the line.
				i = next - 1;
				continue;
			}

			letter.x = x;
			letter.line = int(result.widths.size());
			x += advance;
			// The line feed belongs to the line that it ends.
			if(letter.c == '\n')
				endLine(i + 1);
		}

		// Runs for an empty text, too: `widths` then has one entry, and Width() needs at least
		// one.
		endLine(result.letters.size());
		return result;
	}

	TextLayout Typesetter::FitInto(Vec2 box) const
	{
		constexpr float MAX_FONT_SIZE = 1000;
		const vector<Letter> letters = ReadLetters();
		const float maxWidth = styled.wrap ? box.x : UNLIMITED_WIDTH;
		// The limit keeps the loop below finite: taking 1 from a huge float would not change it.
		// It also bounds the number of layouts, and fmin turns a NaN into the limit.
		TextLayout layout = LayOut(letters, fmin(styled.fontSize, MAX_FONT_SIZE), maxWidth);
		// Ends at the latest when the size has come down to `smallest`, because Fits then returns
		// true.
		while(!Fits(layout, box))
			layout = LayOut(letters, layout.fontSize - 1, maxWidth);
		if(styled.isPlain && !styled.wrap && styled.smallest > 0 && box.x > 0)
			return Shortened(letters, std::move(layout), box.x);
		if(styled.wrap && styled.align.x == 0.5f && layout.widths.size() > 1)
			return Balanced(letters, layout.fontSize, box.x);
		return layout;
	}

	// Whether the text fits this box. The height counts also when the text may not get smaller.
	bool Typesetter::Fits(const TextLayout &layout, Vec2 box) const
	{
		if(styled.smallest <= 0 || box.x <= 0 || layout.fontSize <= styled.smallest)
			return true;
		const float lineHeight = layout.fontSize * styled.lineSpacing;
		// A single line passes for height in a box of any height. At size 24 with a spacing of 1.2
		// a line takes 28.8, so a box 60 high holds two lines, but not three.
		return layout.Width() <= box.x && float(layout.widths.size()) * lineHeight <= max(box.y, lineHeight);
	}

	// Cuts a player's text that is too long for its line.
	TextLayout Typesetter::Shortened(vector<Letter> letters, TextLayout layout, float width) const
	{
		// Each round drops the last letter and turns the new last one into the ellipsis: "Hello"
		// becomes "Hel…", then "He…". It stops at one letter, even if that is still too wide.
		while(layout.Width() > width && letters.size() > 1) {
			letters.pop_back();
			letters.back().c = U'…';
			layout = LayOut(letters, layout.fontSize, UNLIMITED_WIDTH);
		}
		return layout;
	}

	// Breaks centred lines where the sentence pauses, or makes them about equally long, so that no line holds a single word.
	TextLayout Typesetter::Balanced(const vector<Letter> &letters, float size, float width) const
	{
		vector<Letter> parted;
		// Treats the parts between line feeds one by one, and collects them in `parted` with their
		// breaks written as line feeds.
		for(auto from = letters.begin();;) {
			auto end = ranges::find(from, letters.end(), U'\n', &Letter::c);
			TextLayout lines = LayOut({from, end}, size, width);
			optional<TextLayout> broken = lines.widths.size() == 2 ? BrokenAtPause(lines, width) : nullopt;
			lines = broken ? std::move(*broken) : WithEvenLines(std::move(lines), width);

			for(const Letter &letter : lines.letters) {
				// A higher line number marks a break that LayOut chose. One from BrokenAtPause is
				// a line feed already, and must not get a second one.
				if(!parted.empty() && letter.line > parted.back().line && parted.back().c != '\n')
					parted.push_back({.c = '\n', .tint = letter.tint, .line = letter.line});
				parted.push_back(letter);
			}

			if(end == letters.end())
				break;
			parted.push_back(*end);
			from = end + 1;
		}
		// The letters still carry the lines and positions of their own part. This pass numbers
		// them through the whole text, and the line feeds hold the breaks.
		return LayOut(std::move(parted), size, width);
	}

	// Breaks a text of two lines where the sentence pauses, if both lines fit and neither is much shorter than the other.
	optional<TextLayout> Typesetter::BrokenAtPause(const TextLayout &lines, float width) const
	{
		constexpr float MIN_LINE_RATIO = 1 / 3.f, MAX_LINE_SHARE = 0.97f;
		const vector<Letter> &letters = lines.letters;
		optional<TextLayout> best;
		// Shrinks to the longer line of the best break so far, so a later break must be at least
		// as even. With a width of 100, lines of 70 and 30 pass, then 55 and 45 replace them; 80
		// and 20 fail, as 20 is less than a third of 80.
		float maxLength = width * MAX_LINE_SHARE;

		for(size_t i = 1; i < letters.size(); ++i) {
			const bool isPause = PAUSES.find(letters[i - 1].c) != u32string_view::npos;
			const bool mayBreak = letters[i].c == ' ' || MayBreakBefore(letters[i].c, letters[i - 1].c);
			if(!isPause || !mayBreak)
				continue;

			vector<Letter> parted = letters;
			// The space gives way to the line feed, so that the second line does not begin with
			// it. Chinese text has no space there, and gets an extra letter.
			if(letters[i].c == ' ')
				parted[i].c = '\n';
			else
				parted.insert(parted.begin() + long(i), Letter{.c = '\n', .tint = letters[i].tint});

			TextLayout tried = LayOut(std::move(parted), lines.fontSize, width);
			const float longer = tried.Width();
			const float shorter = ranges::min(tried.widths);
			if(tried.widths.size() != 2 || longer > maxLength || shorter < longer * MIN_LINE_RATIO)
				continue;
			maxLength = longer;
			best = std::move(tried);
		}
		return best;
	}

	TextLayout Typesetter::WithEvenLines(TextLayout lines, float width) const
	{
		constexpr int HALVINGS = 6;
		const vector<Letter> letters = lines.letters;

		// The narrowest width with as many lines lies between these two.
		float tooNarrow = 0, wideEnough = width;
		// Bisects the width. From 320 it tries 160, then 80 or 240, and after six rounds the range
		// is 5 wide. `lines` holds the last layout that kept the line count, so the result is
		// usable even if no try succeeds.
		for(int i = 0; i < HALVINGS && lines.widths.size() > 1; ++i) {
			const float tried = (tooNarrow + wideEnough) / 2;
			TextLayout narrower = LayOut(letters, lines.fontSize, tried);
			// A word that cannot break may stick out of the tried width, so the real width is
			// checked against the full one.
			if(narrower.widths.size() == lines.widths.size() && narrower.Width() <= width) {
				wideEnough = tried;
				lines = std::move(narrower);
			}
			else
				tooNarrow = tried;
		}
		return lines;
	}
}

// Only the font "text" has a bold face; the others are bold already.
const FontFace &StyledText::GetFace() const
{
	static const Text bold = "bold";
	const bool isBold = fontStyle == BOLD || fontStyle == BOLD_ITALIC;
	return FontFace::ByName(isBold && font == "text" ? bold : font);
}

float StyledText::OutlineSpace(char32_t c) const
{
	// An outline of 2 adds 0.8 after a letter and 1.6 after a space.
	constexpr float PART_BETWEEN_LETTERS = 0.4f, PART_BETWEEN_WORDS = 0.8f;
	return outline * (c == ' ' ? PART_BETWEEN_WORDS : PART_BETWEEN_LETTERS);
}

TextLayout StyledText::LayOut(float maxWidth) const
{
	const Typesetter typesetter(*this);
	return typesetter.LayOut(typesetter.ReadLetters(), fontSize, maxWidth);
}

TextLayout StyledText::FitInto(Vec2 box) const { return Typesetter(*this).FitInto(box); }
}
