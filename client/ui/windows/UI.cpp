/*
 * Finds the scene's layers by their tags and works out the margins at the left and right edge.
 * OnStart puts the margin on the left; OnFrame moves it to the matching side when the orientation
 * changes.
 */
#include "UI.h"

#include "client/core/EventCenter.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
namespace {
	// Lessens the left edge by the safe area's share of the width: all views are laid out for this margin.
	float SafeMargin()
	{
		constexpr float MAX_MARGIN = 55;
		const Rect safe = Screen::SafeArea();
		// With 2400 pixels, a left edge of 100 and a safe width of 2200 this gives about 92, which
		// is cut to 55.
		return clamp(safe.left * safe.Width() / Screen::Pixels().x, 0.f, MAX_MARGIN);
	}

	// Phones with a notch have round corners on the other side.
	void KeepClear(float margin)
	{
		constexpr float CORNER_WIDTH = 22;
		const float corner = min(margin, CORNER_WIDTH);
		// A margin of 47 on the left gives 47 and 22; a margin of 0 leaves both sides at 0.
		Screen::SetMargins({max<float>(UI::leftSpace(), corner), max<float>(UI::rightSpace(), corner)});
	}

	void LogSafeArea(const Text &cause)
	{
		Rect safe = Screen::SafeArea();
		Log::Warning(cause +
			Texts::Format("Orientation={0} x={1}, width={2} left={3}",
				{int(Screen::GetOrientation()), safe.left, safe.Width(), UI::leftSpace()}));
	}
}

void UI::OnCreate()
{
	// The pairs hold references, so the assignment in the loop below sets the static members.
	const pair<const char *, Owned<Ref<Node>, UI> &> layers[] = {
		{"View", view},
		{"Popup", popup},
		{"PopTop", popTop},
		{"EffectRoot", Effect},
		{"EffectUpperRoot", EffectUpperRoot},
	};
	canvas = node;

	for(Ref<Node> descendant : node->Descendants()) {
		for(const auto &[tag, layer] : layers) {
			if(descendant->tag == tag)
				layer = descendant;
		}
	}
}

void UI::OnStart()
{
	leftSpace = SafeMargin();
	rightSpace = 0;
	KeepClear(leftSpace);
	LogSafeArea("");
}

void UI::OnFrame()
{
	const int turned = Screen::GetOrientation();
	if(orientation == turned)
		return;

	orientation = turned;
	const float margin = SafeMargin();
	// In any orientation but the two landscape ones, a margin above 0 leaves both spaces as they
	// were.
	if(margin == 0)
		leftSpace = rightSpace = 0;
	else if(turned == Screen::LANDSCAPE_LEFT || turned == Screen::LANDSCAPE_RIGHT) {
		leftSpace = turned == Screen::LANDSCAPE_LEFT ? margin : 0;
		rightSpace = turned == Screen::LANDSCAPE_RIGHT ? margin : 0;
	}

	KeepClear(margin);
	LogSafeArea("turned: ");
	// Comes last, so that listeners read the new spaces.
	EventCenter::Trigger("device_orientation");
}

REFLECT(UI, Component) { STATICS(leftSpace, rightSpace, canvas, view, popup, popTop, Effect, EffectUpperRoot); }
}
