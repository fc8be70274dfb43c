#include "TouchEngine.h"

#include "client/fish/table/Position.h"
#include "client/rendering/UITouchEffect.h"
#include "client/ui/windows/LateTaps.h"
#include "client/ui/windows/Middle.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/WindowBase.h"
#include "engine/system/Input.h"

using namespace std;

namespace Rivu {
namespace {
	const Input::Finger *FindFinger(int id)
	{
		auto finger = ranges::find(Input::Fingers(), id, &Input::Finger::id);
		return finger == Input::Fingers().end() ? nullptr : &*finger;
	}

	bool WasPressedThisFrame(int finger)
	{
		return ranges::any_of(Input::Events(),
			[=](const Input::Event &event) { return event.kind == Input::Event::DOWN && event.finger == finger; });
	}

	// Ignores fingers that came down in the same frame: if two press together, the first one fires.
	bool IsAnotherDown(int id)
	{
		return ranges::any_of(Input::Fingers(),
			[=](const Input::Finger &other) { return other.id != id && !WasPressedThisFrame(other.id); });
	}
}

void TouchListener::OnTouchBegin(Vec2 point)
{
	if(enable && onTouchBegin)
		pass = onTouchBegin(point);
}

void TouchListener::OnTouchMove(Vec2 point)
{
	if(enable && pass && onTouchMove)
		onTouchMove(point);
}

void TouchListener::OnTouchEnd(Vec2 point)
{
	const bool wasAccepted = pass;
	pass = false;
	// A listener that has accepted a touch always receives its end.
	if(wasAccepted && onTouchEnd)
		onTouchEnd(point);
}

void TouchListener::OnClick(Vec2 point)
{
	if(enable && onClick)
		onClick(point);
}

void TouchEngine::Add(Obj<TouchListener> listener) { Listeners().Insert(0, listener); }

void TouchEngine::Remove(Obj<TouchListener> listener)
{
	if(listener) {
		listener->SwitchOff();
		Listeners().Remove(listener);
	}
}

Obj<TouchListener> TouchEngine::AddPanel(const TouchListener::Panel &panel)
{
	auto listener = New<TouchListener>();
	listener->panel = panel;
	listener->onTouchBegin = [panel](Vec2) {
		if(panel.isOpen())
			panel.close();
		return false;
	};
	Add(listener);
	return listener;
}

bool TouchEngine::IsOnPanel(Ref<Node> part)
{
	return Listeners().HasAny([&](const Obj<TouchListener> &listener) {
		return listener->IsPanelOpen() && IsPartOf(part, listener->panel->node);
	});
}

bool TouchEngine::IsPanelOpen()
{
	return Listeners().HasAny([](const Obj<TouchListener> &listener) { return listener->IsPanelOpen(); });
}

bool TouchEngine::IsCovered(Vec2 point)
{
	Ref<Node> top = Touch::NodeAt(Position::UI2Screen(point));
	if(!top)
		return false;
	const bool isOnLayer = top->FindAbove<Popup>() || top->FindAbove<PopTop>() || top->FindAbove<Middle>();
	return isOnLayer || top->FindAbove<WindowBase>();
}

void TouchEngine::OfferAgain(TouchListener &listener) const
{
	if(isDown)
		listener.OnTouchBegin(lastPoint);
}

void TouchEngine::OnPointerDown(const Pointer &pointer)
{
	fingers.push_back(pointer.finger);
	if(fingers.size() > 1 || IsAnotherDown(pointer.finger) || LateTaps::IsForClosedView(pointer.pos))
		return;
	isDown = true;
	lastPoint = Position::Screen2UI(pointer.pos);
	Offer(&TouchListener::OnTouchBegin);
	UITouchEffect::MarkTakenByTable();
}

// If a second finger remains on the table, the touch continues there; it ends with the last finger.
void TouchEngine::OnPointerUp(const Pointer &pointer)
{
	erase(fingers, pointer.finger);
	if(!isDown || !fingers.empty())
		return;
	lastPoint = Position::Screen2UI(pointer.pos);
	EndTouch();
}

void TouchEngine::OnPointerClick(const Pointer &pointer)
{
	for(const Obj<TouchListener> &listener : Listeners())
		listener->OnClick(Position::Screen2UI(pointer.pos));
}

void TouchEngine::OnFrame()
{
	for(const Input::Event &event : Input::Events()) {
		Ref<Node> pressed = event.kind == Input::Event::DOWN ? Touch::NodeAt(event.pos) : nullptr;
		if(pressed && pressed != node)
			ClosePanelsOutside(pressed);
	}

	if(!isDown)
		return;

	// The system may cancel touches without a release; the touch then ends at its last position.
	erase_if(fingers, [](int id) { return !FindFinger(id); });
	if(fingers.empty())
		return EndTouch();

	const Vec2 point = Position::Screen2UI(FindFinger(fingers.front())->pos);
	if(IsCovered(point))
		return EndTouch();
	if(point == lastPoint)
		return;

	lastPoint = point;
	Offer(&TouchListener::OnTouchMove);
}

SharedList<Obj<TouchListener>> &TouchEngine::Listeners()
{
	struct TouchListeners {
		SharedList<Obj<TouchListener>> all;
	};

	return Service<TouchListeners>().all;
}

void TouchEngine::Offer(void (TouchListener::*touch)(Vec2)) const
{
	for(const Obj<TouchListener> &listener : Listeners()) {
		const bool wasEnabled = listener->enable;
		((*listener).*touch)(lastPoint);
		if(wasEnabled && listener->swallow)
			break;
	}
}

void TouchEngine::EndTouch()
{
	isDown = false;
	SharedList<Obj<TouchListener>> oldestFirst = Listeners().Clone();
	oldestFirst.Reverse();
	for(const Obj<TouchListener> &listener : oldestFirst)
		listener->OnTouchEnd(lastPoint);
}

void TouchEngine::ClosePanelsOutside(Ref<Node> pressed)
{
	for(const Obj<TouchListener> &listener : Listeners().Clone()) {
		if(listener->IsPanelOpen() && !IsPartOf(pressed, listener->panel->node))
			listener->panel->close();
	}
}

REFLECT(TouchEngine, Component) {}
}
