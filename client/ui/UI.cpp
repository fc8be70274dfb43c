/*
 * Finds the scene's layers by their tags and works out how much of the left and right edge must
 * stay free. OnStart sets a first margin, and OnFrame sets it anew when the device has turned and
 * then tells the listeners.
 */
#include "UI.h"

#include "EventCenter.h"
#include "Screen.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float MAX_SPACE = 55;

	// Some devices report a wrong or an empty safe area.
	float Margin()
	{
		Rect safe = Screen::SafeArea();
		float margin = safe.left * safe.Width() / Screen::Pixels().x;
		// A width of 0 or a result that is no finite number counts as no margin; all else is held
		// between 0 and 55.
		return safe.Width() == 0 || !isfinite(margin) ? 0 : clamp(margin, 0.f, MAX_SPACE);
	}

	// Phones with a notch have round corners on the other side.
	void KeepClear(float margin)
	{
		constexpr float CORNER = 22;
		float least = min(margin, CORNER);
		// With a margin of 40 on the left, 40 is covered there and 22 on the right. With a margin
		// of 10 it is 10 on both sides.
		Screen::covered = {max(UI::leftSpace, least), max(UI::rightSpace, least)};
	}

	void Tell(const Text &what)
	{
		Rect safe = Screen::SafeArea();
		Log::Warning(what +
			Texts::Format("Orientation={0} x={1}, width={2} left={3}",
				{int(Screen::GetOrientation()), safe.left, safe.Width(), UI::leftSpace}));
	}
}

void UI::OnCreate()
{
	// The pairs hold references, so assigning to `layer` below sets the static fields themselves.
	// When several nodes share a tag, the last one found counts.
	const pair<const char *, Ref<Node> &> layers[] = {
		{"View", view}, {"Popup", popup}, {"PopTop", popTop}, {"EffectRoot", Effect}, {"EffectUpperRoot", EffectUpperRoot}};
	canvas = node;
	for(Ref<Node> below : node->Descendants())
		for(const auto &[tag, layer] : layers)
			if(below->tag == tag)
				layer = below;
}

void UI::OnStart()
{
	leftSpace = Margin();
	rightSpace = 0;
	KeepClear(leftSpace);
	Tell("");
}

void UI::OnFrame()
{
	int now = Screen::GetOrientation();
	if(exchange(orientation, now) == now)
		return;
	// In an orientation other than the two landscape ones, the spaces stay as they were unless the
	// margin is 0.
	float margin = Margin();
	if(margin == 0)
		leftSpace = rightSpace = 0;
	else if(now == Screen::LANDSCAPE_LEFT || now == Screen::LANDSCAPE_RIGHT) {
		leftSpace = now == Screen::LANDSCAPE_LEFT ? margin : 0;
		rightSpace = now == Screen::LANDSCAPE_RIGHT ? margin : 0;
	}
	KeepClear(margin);
	Tell("turned: ");
	// Raised last, so that listeners find the new spaces.
	EventCenter::Trigger("device_orientation");
}

REFLECT(UI, Component) { STATICS(leftSpace, rightSpace, canvas, view, popup, popTop, Effect, EffectUpperRoot); }
}
