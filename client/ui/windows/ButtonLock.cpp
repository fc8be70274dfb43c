/*
 * Switches off a node's buttons through its CanvasGroup until a time has passed. If areas of
 * closed buttons are stored, a press outside them ends the lock early, and a tap that was too
 * short to outlast the frame is repeated.
 */
#include "ButtonLock.h"

#include "client/View.h"
#include "engine/system/Input.h"
#include "engine/ui/LastTap.h"

using namespace std;

namespace Rivu {
namespace {
	// The button's area in pixels of the screen, with half a finger around it.
	Rect TouchAreaOf(const Node &button)
	{
		const float rim = Touch::FingerWidth(1) / 2;
		const Vec2 size = button.WholeSize(), lowerLeft{-button.pivot.x * size.x, -button.pivot.y * size.y};
		const Rect drawn = Rect::Between(Touch::ToScreen(button, lowerLeft), Touch::ToScreen(button, lowerLeft + size));
		return {drawn.left - rim, drawn.bottom - rim, drawn.right + rim, drawn.top + rim};
	}

	// Repeats a tap that ended in this frame and found the buttons locked.
	void RepeatTap(Vec2 pixel)
	{
		Ref<Node> tapped = Touch::ClickTargetAt(pixel);
		if(!LastTap::WasOn(tapped))
			return;
		if(Ref<Button> button = tapped->Get<Button>())
			button->OnPointerClick({});
	}
}

void ButtonLock::Begin(float seconds)
{
	// With 0.4 seconds left, a new lock of 0.3 still ends after 0.4.
	endTime = max(endTime, Time::GameTime() + double(seconds));
	node->GetOrAdd<CanvasGroup>()->interactable = false;
	CallOnceIn(&ButtonLock::End, float(endTime - Time::GameTime()));
}

void ButtonLock::End()
{
	// Reset, so that the next Begin does not take over the end of this lock.
	endTime = 0;
	closedButtons.clear();
	node->Get<CanvasGroup>()->interactable = true;
}

void ButtonLock::StoreButtonsOf(const Node &view)
{
	// Areas are added to those already stored, so several views closed during one lock all count.
	for(Ref<Component> part : view.FindAll<Component>()) {
		if(dynamic_cast<ClickHook *>(part.Get()))
			closedButtons.push_back(TouchAreaOf(*part->node));
	}
}

bool ButtonLock::IsOnClosedButton(Vec2 pixel) const
{
	return ranges::any_of(closedButtons, [pixel](const Rect &area) {
		return pixel.x >= area.left && pixel.x <= area.right && pixel.y >= area.bottom && pixel.y <= area.top;
	});
}

void ButtonLock::OnFrame()
{
	for(const Input::Event &event : Input::Events()) {
		// Without stored areas a press does not end the lock, which then runs its full time.
		if(event.kind == Input::Event::DOWN && !closedButtons.empty() && !IsOnClosedButton(event.pos)) {
			End();
			// The finger has already left the screen. End must come first, or the tap would meet
			// locked buttons again.
			if(!ranges::count(Input::Fingers(), event.finger, &Input::Finger::id))
				RepeatTap(event.pos);
		}
	}
}

REFLECT(ButtonLock, Component) {}
}
