#include "ToastPlace.h"

#include "FreePlace.h"
#include "client/View.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
Vec2 ToastPlace::Nearest(const FreePlace &screen) const
{
	constexpr Vec2 AIR_AROUND{8, 20};
	// Best in the middle of the window's rim, else a little lower, to keep clear of its last buttons.
	constexpr float HEIGHTS_ON_WINDOW[] = {7, 2, -3};
	// How far from its wanted place a toast may stand over a window: further up it would cross the window's pictures.
	constexpr float MAX_WAY_OVER_WINDOW = 60;
	// By this much the space around the toast may move it in any case.
	constexpr float MAX_WAY_FOR_AIR = 16;

	const float unit = Screen::PixelsPerUnit();
	const Vec2 wanted = Wanted();
	const Vec2 pixels = sizeUnits * unit;
	for(float height : HEIGHTS_ON_WINDOW) {
		if(const optional<Vec2> onWindow = OnWindow(height); onWindow && screen.CoverCost(*onWindow, pixels) == 0)
			return *onWindow;
	}
	// In its own place a toast needs no air: it would only rise onto a page or the reels.
	if(screen.CoverCost(wanted, pixels) == 0)
		return wanted;

	const Vec2 spacedSize = pixels + AIR_AROUND * unit;
	const Vec2 spaced = screen.Nearest(wanted, spacedSize);
	const Vec2 tight = screen.Nearest(wanted, pixels);

	const bool isLifted = (spaced - tight).Length() > MAX_WAY_FOR_AIR * unit;
	const bool isFar = window && isLifted && (spaced - wanted).Length() > MAX_WAY_OVER_WINDOW * unit;
	const bool isCovering = screen.CoverCost(spaced, spacedSize) > 0;
	return isFar || isCovering ? tight : spaced;
}

// A window that has no room on its own lower edge leaves that of the screen: all windows keep their title, and end above it.
Vec2 ToastPlace::Wanted() const
{
	constexpr float GAP_BELOW = 1;
	if(window)
		return {usualPixel.x, (sizeUnits.y / 2 + GAP_BELOW) * Screen::PixelsPerUnit()};
	Ref<Node> mark = FindByTag("Toast");
	return mark ? Touch::ToScreen(*mark) : usualPixel;
}

optional<Vec2> ToastPlace::OnWindow(float height) const
{
	// How much of the window's frame stays free at both sides of the toast.
	constexpr float MIN_SIDES = 80;
	// A window may end with the screen, where the toast stays whole.
	constexpr float MIN_SPACE_BELOW = 1;
	const Ref<Node> frame = window ? window->Find("anchor/bg") : nullptr;
	if(!frame || sizeUnits.x + MIN_SIDES > frame->WholeSize().x)
		return {};
	// A window that is still opening counts as large as it will be.
	const Vec3 middle = frame->Parent()->PosFromPivot() + frame->PosFromPivot();
	const float lowerEdge = middle.y - frame->pivot.y * frame->WholeSize().y;
	const Vec2 place = Touch::ToScreen(*window, {middle.x, lowerEdge + height});
	return Vec2{place.x, max(place.y, (sizeUnits.y / 2 + MIN_SPACE_BELOW) * Screen::PixelsPerUnit())};
}
}
