/*
 * Draws sprites and textures into the rectangle of their node. An Image first finds the box that
 * its picture takes, then draws it whole, clipped to a strip, or as a pie, depending on the fill.
 * HitTest uses the same box, so touches match what is seen. A RepeatedImage divides its width into
 * equal pictures, and a TexturePicture stretches its texture over the whole rectangle.
 */
#include "Image.h"

#include "Touch.h"
#include "engine/render/Painter.h"

using namespace std;

namespace Engine {
void Image::SetNativeSize()
{
	if(const Sprite *picture = Sprites::Find(ShownSprite()))
		node->size = picture->size;
}

void Image::OnDraw(Painter &painter)
{
	const Sprite *picture = cachedSprite.Find(ShownSprite());
	if(!picture || color.a <= 0)
		return;

	ApplyLook(painter);
	const Rect all = painter.Bounds();
	Rect box = PictureBox(all, *picture);
	if(!painter.Current().decorated) {
		painter.Align(box.left, box.top);
		return DrawFilled(painter, *picture, box);
	}

	// The corners go round the whole rectangle, even when the picture keeps its aspect and takes
	// less of it. Their v runs from 0 at the top to 1 at the bottom.
	vector<Corner> corners{
		{all.left, all.bottom, 0, 1, color},
		{all.left, all.top, 0, 0, color},
		{all.right, all.top, 1, 0, color},
		{all.right, all.bottom, 1, 1, color},
	};
	// Ends before the corners do.
	const Painter::SavedState straight(painter);
	if(painter.Reshape(corners))
		painter.Current().bent = corners.data();
	DrawFilled(painter, *picture, box);
}

bool Image::HitTest(Vec2 pixel) const
{
	// With a limit of 0 the whole rectangle takes touches, and so it does when the sprite is not
	// found.
	const Sprite *picture = touchAlphaLimit > 0 ? Sprites::Find(ShownSprite()) : nullptr;
	if(!picture)
		return true;
	const Vec2 at = Touch::ToLocal(*node, pixel);
	const Rect box = PictureBox(node->Box(), *picture);
	return picture->AlphaAt((at.x - box.left) / box.Width(), (at.y - box.bottom) / box.Height()) >= touchAlphaLimit;
}

Rect Image::PictureBox(const Rect &all, const Sprite &picture) const
{
	if(!keepAspect || picture.size.x <= 0 || picture.size.y <= 0)
		return all;
	// A picture of 100 x 50 in a rectangle of 200 x 200 gets the scale min(2, 4) = 2 and becomes
	// 200 x 100. The pivot divides the 100 units left over: at 0.5 there are 50 below it, at 0
	// none.
	const float scale = min(all.Width() / picture.size.x, all.Height() / picture.size.y);
	const float width = picture.size.x * scale, height = picture.size.y * scale;
	const float left = all.left + (all.Width() - width) * node->pivot.x;
	const float bottom = all.bottom + (all.Height() - height) * node->pivot.y;
	return {left, bottom, left + width, bottom + height};
}

Rect Image::FilledPart(Rect box) const
{
	const bool isHorizontal = fillKind == HORIZONTAL;
	// With a width of 200 and an amount of 0.25, 150 are empty: forwards the left 50 remain,
	// backwards the right 50. A vertical fill rises from the bottom unless it is backwards.
	const float empty = (isHorizontal ? box.Width() : box.Height()) * (1 - fillAmount);
	if(isHorizontal && backwards)
		box.left += empty;
	else if(isHorizontal)
		box.right -= empty;
	else if(backwards)
		box.bottom += empty;
	else
		box.top -= empty;
	return box;
}

void Image::DrawFilled(Painter &painter, const Sprite &picture, const Rect &box) const
{
	if(fillKind == NONE || fillAmount >= 1)
		return painter.DrawSprite(picture, box, color);
	if(fillKind == RADIAL)
		return DrawRadial(painter, picture, box);
	// Clips the picture instead of shrinking its box, which would squash it.
	const Painter::SavedState unclipped(painter);
	painter.ClipTo(FilledPart(box));
	painter.DrawSprite(picture, box, color);
}

void Image::DrawRadial(Painter &painter, const Sprite &picture, const Rect &box) const
{
	const Region &region = picture.RegionFor(box.Width() * painter.Scale());

	// The point of the edge to which this part of a turn leads.
	auto corner = [&](float turn) {
		// Turn 0 points up and turns grow clockwise. Each step of fillOrigin adds a quarter, so
		// its values must stay in the order top, right, bottom, left.
		const float angle = ((backwards ? -turn : turn) + float(fillOrigin) / 4) * 2 * numbers::pi_v<float>;
		float x = sin(angle);
		float y = cos(angle);
		// Stretches the direction until its longer part is 0.5, which puts the point on the edge.
		// At an eighth of a turn both parts are about 0.707 and the point is the corner (1, 1).
		// Sine and cosine are never both 0, so the division holds.
		const float reach = 0.5f / max(abs(x), abs(y));
		x = 0.5f + x * reach;
		y = 0.5f + y * reach;
		return Painter::Corner{box.left + x * box.Width(), box.bottom + y * box.Height(), x, 1 - y, color};
	};

	const float amount = fillAmount;
	vector<Painter::Corner> pie{{box.Centre().x, box.Centre().y, 0.5f, 0.5f, color}, corner(0)};
	// The edge bends at these turns, and without a point there the pie would cut off the corner.
	// An amount of 0.5 gives the centre and the turns 0, 0.125, 0.375 and 0.5.
	for(float diagonal : {0.125f, 0.375f, 0.625f, 0.875f}) {
		if(diagonal < amount)
			pie.push_back(corner(diagonal));
	}
	pie.push_back(corner(amount));
	painter.DrawShape(region, pie.data(), int(pie.size()));
}

void RepeatedImage::OnDraw(Painter &painter)
{
	constexpr float MAX_TIMES = 200;
	const Sprite *picture = cachedSprite.Find(sprite);
	if(!picture || picture->size.x <= 0 || picture->size.y <= 0 || color.a <= 0)
		return;

	const Rect all = painter.Bounds();
	const float naturalWidth = picture->size.x * all.Height() / picture->size.y;
	if(naturalWidth <= 0 || all.Width() <= 0)
		return;

	ApplyLook(painter);
	painter.Align(all.left, all.top);
	// Slightly wider or narrower pictures fill the whole width; they meet on whole pixels, or a seam would show.
	const int times = int(clamp(round(all.Width() / naturalWidth), 1.f, MAX_TIMES));
	const float scale = max(painter.Scale(), 0.01f);
	// Neighbours share an edge that is rounded in pixels. At scale 1, three pictures in a width of
	// 100 starting at 0 meet at 33 and 67, so the middle one is a pixel wider.
	auto edge = [&](int i) { return all.left + round(all.Width() * float(i) / float(times) * scale) / scale; };
	for(int i = 0; i < times; ++i)
		painter.DrawSprite(*picture, {edge(i), all.bottom, edge(i + 1), all.top}, color);
}

void TexturePicture::OnDraw(Painter &painter)
{
	if(!texture || texture->Width() == 0 || color.a <= 0)
		return;
	ApplyLook(painter);
	painter.DrawRegion(texture->GetRegion(), painter.Bounds(), color);
}

REFLECT(RepeatedImage, Graphic) { FIELDS(sprite); }
REFLECT(TexturePicture, Graphic) {}

REFLECT(Image, Graphic)
{
	FIELDS(sprite, fillAmount, fillKind, backwards, fillOrigin, keepAspect, touchAlphaLimit);
	METHODS(SetNativeSize);
}
}
