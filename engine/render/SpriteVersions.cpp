// A sprite's picture: in which sizes it is made, and which of them is drawn.
#include "SpriteRasterizer.h"
#include "Sprites.h"
#include "engine/scene/Time.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Engine {
namespace {
	// A drawing that is enlarged by more looks soft. After some frames it gets a version that is a little larger.
	constexpr float SHARP_ENLARGEMENT = 1.2f;
	constexpr int SOFT_FRAMES = 30;
	// A picture that is enlarged by more looks blurred, and gets a version of LARGE_VERSION_SCALE at once, unless that has too many pixels.
	constexpr float MAX_ENLARGEMENT = 1.7f;
	constexpr float LARGE_VERSION_SCALE = 3;
	constexpr int MAX_LARGE_VERSION_SIDE = 900;
	// Versions have whole pixels, so the usual one may be a little narrower than computed.
	constexpr float MIN_USUAL_SHARE = 0.9f;
}

const Region &Sprite::RegionFor(float pixels) const
{
	cache.lastDrawnTime = Time::RealTime();
	RequestVersions(pixels);
	const Region &best = BestVersion(pixels);
	if(best.isFilled)
		return best;

	// Another version stands in until this one is made.
	if(auto other = ranges::find_if(cache.versions, &Region::isFilled); other != cache.versions.end())
		return *other;
	if(cache.placeholder.isFilled && cache.placeholder.width > 0)
		return cache.placeholder;

	// No frame waits for motion blur: the sharp picture stands in.
	if(motionBlur == 0)
		SpriteRasterizer::WaitFor(*this);
	return best;
}

const Sprite &Sprite::MotionBlurred(float length) const
{
	// Few lengths, so that each picture is made once or twice.
	constexpr int STEP = 6;
	const int units = int(length / STEP + 0.5f) * STEP;
	if(units <= 0 || texture || !IsDrawing() || IsSliced())
		return *this;

	const Sprite *&blurred = cache.motionBlurred[units];
	if(!blurred) {
		Sprite copy = *this;
		copy.name += "~" + to_string(units);
		copy.cache = {};
		copy.motionBlur = float(units);
		copy.overhang.top += copy.motionBlur / 2;
		copy.overhang.bottom += copy.motionBlur / 2;
		blurred = &Sprites::Put(copy);
	}
	return *blurred;
}

Pixels Sprite::Read() const { return texture ? texture->Read() : SpriteRasterizer::Rasterize(*this, 1); }

float Sprite::AlphaAt(float x, float y) const
{
	// Not cached: this happens once a touch.
	Pixels picture = Read();
	const int column = clamp(int(x * float(picture.width)), 0, picture.width - 1);
	const int row = clamp(int((1 - y) * float(picture.height)), 0, picture.height - 1);
	return float(picture.data[size_t(row) * picture.width + column] >> 24) / 255;
}

void Sprite::RequestVersions(float pixels) const
{
	// When the window has grown, drawings are rasterized again. Materials may still show the old versions, so these stay.
	constexpr float MAX_WINDOW_GROWTH = 1.2f;
	const float screenPixelsPerUnit = Screen::PixelsPerUnit();
	const bool isFirst = cache.versions.empty();
	const bool isNew = isFirst || (FollowsScreen() && screenPixelsPerUnit > cache.pixelsPerUnit * MAX_WINDOW_GROWTH);
	if(isNew) {
		cache.placeholder = isFirst ? Region() : cache.versions[0];
		cache.versions.clear();
		cache.pixelsPerUnit = screenPixelsPerUnit;
	}

	// A drawing gets larger or smaller versions when it is shown at such a size.
	const float usual = UsualWidth();
	const bool isSized = usual > 0 && !IsSliced() && pixels < UNLIMITED;
	const bool isSmall = isSized && pixels < usual / 2 && usual > MIN_WIDTH;
	if(isNew) {
		const bool hasSmaller = !IsDrawing() || isSmall;
		SpriteRasterizer::Begin(*this, fixedPixelsPerUnit.value_or(screenPixelsPerUnit),
			hasSmaller ? SpriteRasterizer::VersionSet::ALL_SIZES : SpriteRasterizer::VersionSet::WHOLE_SIZE);
	}
	if(isSmall && float(cache.versions.back().width) > usual * MIN_USUAL_SHARE)
		SpriteRasterizer::Begin(*this, cache.pixelsPerUnit, SpriteRasterizer::VersionSet::SMALLER_SIZES);

	if(!isSized || pixels <= usual * SHARP_ENLARGEMENT)
		return;

	const float wholeWidth = size.x + overhang.left + overhang.right;
	const float wholeHeight = size.y + overhang.top + overhang.bottom;
	const float longestSide = max(wholeWidth, wholeHeight) * cache.pixelsPerUnit;
	const bool isBlurred = pixels > usual * MAX_ENLARGEMENT && longestSide * LARGE_VERSION_SCALE <= MAX_LARGE_VERSION_SIDE;
	const float scale = isBlurred ? LARGE_VERSION_SCALE : MAX_ENLARGEMENT;

	// Versions have whole pixels, so that a small one can miss the wanted width by a good part.
	const float width = usual * scale;
	const float tolerance = max(width * 0.1f, 1.f);
	auto hasThisScale = [&](const Region &version) { return abs(float(version.width) - width) <= tolerance; };
	if(longestSide * scale > MAX_LARGE_VERSION_SIDE || ranges::any_of(cache.versions, hasThisScale))
		return;

	if(!isBlurred && ++cache.softFrames <= SOFT_FRAMES)
		return;
	SpriteRasterizer::Begin(*this, cache.pixelsPerUnit * scale, SpriteRasterizer::VersionSet::WHOLE_SIZE);
}

const Region &Sprite::BestVersion(float pixels) const
{
	const vector<Region> &versions = cache.versions;
	const float usual = UsualWidth();
	size_t i = 0;

	for(; i + 1 < versions.size(); ++i) {
		const float next = float(versions[i + 1].width);
		float maxEnlargement = 1;
		// A slightly soft picture looks better than one that is shrunk from a much larger version.
		if(IsDrawing() && next > usual * MIN_USUAL_SHARE)
			maxEnlargement = float(versions[i].width) > next * 2 ? MAX_ENLARGEMENT : SHARP_ENLARGEMENT;
		if(next * maxEnlargement < pixels)
			break;
	}
	return versions[i];
}

float Sprite::UsualWidth() const { return FollowsScreen() ? (size.x + overhang.left + overhang.right) * cache.pixelsPerUnit : 0; }
}
