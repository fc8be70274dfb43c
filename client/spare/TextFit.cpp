/*
 * Fits texts to their rectangles by font size and spreads their letters. BitmapFontScaling
 * measures through UIHelper and tries sizes downwards, at the start and whenever the text changes.
 * TextSpacing works on the finished mesh instead and moves the corners of each letter sideways.
 */
#include "TextFit.h"

#include "engine/render/Painter.h"

using namespace std;

namespace {
TextSpacing::HorizontalAligmentType AlignmentOf(const Label &label)
{
	// The alignment is a number from left to right; the middle half of the range counts as
	// centred.
	if(label.align.x < 0.25f)
		return TextSpacing::Left;
	return label.align.x > 0.75f ? TextSpacing::Right : TextSpacing::Center;
}
}

void BitmapFontScaling::ResetFontSize()
{
	constexpr int MAX_TRIES = 100;
	if(_text->text.empty())
		return;
	const Vec2 room = node->WholeSize();
	auto fits = [&] {
		const Vec2 size = UIHelper::GetTextPreferredSize(_text);
		return size.x <= room.x && size.y <= room.y;
	};
	// Counts down from the largest size, one at a time, and stops at MinSize even if the text is
	// still too large. The limit on tries also ends the search: from 200 it gets no lower than
	// 100.
	_text->fontSize = float(MaxSize);
	for(int tries = 0; tries < MAX_TRIES && !fits() && int(_text->fontSize) > MinSize; ++tries)
		--_text->fontSize;
}

void BitmapFontScaling::OnCreate()
{
	_text = node->Get<Label>();
	_cacheTxt = _text->text;
}

void BitmapFontScaling::OnFrame()
{
	// Only a new text starts a new fit; a changed rectangle alone does not.
	if(_cacheTxt == _text->text)
		return;
	_cacheTxt = _text->text;
	ResetFontSize();
}

Vec2 UIHelper::GetTextPreferredSize(Ref<Label> text)
{
	const Vec2 area = text->node->WholeSize();
	// A direction bound to the rectangle returns the rectangle's own size and therefore passes the
	// test in ResetFontSize.
	const float width = text->wrap ? area.x : text->PreferredWidth();
	const float height = text->truncate ? area.y : text->PreferredHeight();
	return {width, height};
}

void TextSpacing::OnMesh(vector<Corner> &corners)
{
	Ref<Label> text = node->Get<Label>();
	if(!text)
		return Log::Error("Missing Text component");

	// The letter of a line that stays in its place.
	auto fixedLetter = [alignment = AlignmentOf(*text)](int length) {
		// In a line of five letters, last is 4. Centred, letter 2 stays and the shifts run from -2
		// to 2 times Spacing; aligned right, they run from -4 to 0.
		const float last = float(length - 1);
		switch(alignment) {
			case Left: return 0.f;
			case Center: return last / 2;
			case Right: return last;
		}
		return 0.f;
	};

	size_t letter = 0;
	for(const Text &line : Texts::Split(text->text, "\n")) {
		const int length = int(Texts::Characters(line).size());
		// Each letter owns four corners in a row. The second condition stops at the end of a mesh
		// that has fewer letters than the text.
		for(int i = 0; i < length && letter * 4 + 3 < corners.size(); ++i, ++letter) {
			for(size_t corner = letter * 4; corner < letter * 4 + 4; ++corner)
				corners[corner].x += Spacing * (float(i) - fixedLetter(length));
		}
		// The line break counts as a letter.
		++letter;
	}
}

REFLECT(BitmapFontScaling, Component)
{
	FIELDS(MinSize, MaxSize);
	METHODS(ResetFontSize);
}

REFLECT(TextSpacing, Component) { FIELDS(Spacing); }
