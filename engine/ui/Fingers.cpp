#include "Fingers.h"

#include "HookCalls.h"
#include "LastTap.h"
#include "Touch.h"
#include "engine/scene/App.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Engine {
namespace {
	// How far a finger may stray, in units, before a tap becomes a drag.
	constexpr float TAP_RADIUS = 12;

	// A finger that is down, and the nodes that listen to it.
	struct HeldFinger {
		Pointer pointer;
		Ref<Node> press;
		Ref<Node> click;
		Ref<Node> drag;
		// Whether the finger is still on the pressed node.
		bool isInside = true;
		// DONE: the press has done its work already, so that the release clicks nothing. TOO_SOON: the touch came before the player
		// could read the new price, and does not count at all.
		enum { CLICKS, DONE, TOO_SOON } release = CLICKS;
	};

	list<HeldFinger> heldFingers;
	// A tap may have changed the screen since the frame on it was drawn, so later touches wait for the next frame.
	bool isFrameOld = false;
	vector<Input::Event> waiting;

	template <class Hooks> void CallHooks(Ref<Node> node, void (Hooks::*hook)(const Pointer &), const Pointer &pointer)
	{
		ForEachHook<Hooks>(node, [&](Hooks &hooks) { (hooks.*hook)(pointer); });
	}

	// The width of a finger in the node's own units.
	float FingerOn(const Node &node) { return Touch::FingerWidth((Touch::ToScreen(node, {1, 0}) - Touch::ToScreen(node)).Length()); }

	// The nearest node, from this one upwards, that a drag in this direction can move.
	Ref<Node> FindDragTarget(Ref<Node> node, Vec2 offset)
	{
		while(node && !AnyHook<DragHooks>(node, [&](const DragHooks &hooks) { return hooks.Follows(offset); }))
			node = node->Parent();
		return node;
	}

	void BeginDrag(HeldFinger &held)
	{
		held.pointer.isDragging = true;
		CallHooks(held.drag, &DragHooks::OnBeginDrag, held.pointer);
		if(held.press != held.drag && held.isInside) {
			held.isInside = false;
			CallHooks(held.press, &PressHooks::OnPointerExit, held.pointer);
		}
	}

	// Returns whether something that the finger may drag has taken it at once.
	bool OfferGrab(const HeldFinger &held)
	{
		return AnyHook<DragHooks>(held.drag, [&](DragHooks &hooks) { return hooks.OnGrab(held.pointer); });
	}

	void MoveTouch(HeldFinger &held, Vec2 to)
	{
		Pointer &pointer = held.pointer;
		const bool hasMoved = pointer.pos != to;
		pointer.pos = to;
		const Vec2 offset = to - pointer.pressPos;

		if(!pointer.isDragging && offset.Length() > TAP_RADIUS * Screen::PixelsPerUnit()) {
			if(Ref<Node> drag = FindDragTarget(held.drag, offset)) {
				held.drag = drag;
				BeginDrag(held);
			}
		}

		if(pointer.isDragging && hasMoved)
			CallHooks(held.drag, &DragHooks::OnDrag, pointer);

		if(!held.press || (pointer.isDragging && held.press != held.drag))
			return;
		// Tests the rectangle only: a tooltip that opens below the finger must not end the press.
		const bool wasInside = exchange(held.isInside, Touch::IsWithin(*held.press, to, FingerOn(*held.press)));
		if(wasInside && !held.isInside)
			CallHooks(held.press, &PressHooks::OnPointerExit, pointer);
	}

	void EndTouch(list<HeldFinger>::iterator at, Input::Event::Kind how)
	{
		HeldFinger held = *at;
		heldFingers.erase(at);
		const Pointer &pointer = held.pointer;

		CallHooks(held.press, &PressHooks::OnPointerUp, pointer);
		if(pointer.isDragging)
			CallHooks(held.drag, &DragHooks::OnEndDrag, pointer);
		else if(how != Input::Event::CANCELLED && held.click && held.click->IsLive() && Touch::ClickTargetAt(pointer.pos) == held.click) {
			isFrameOld = true;
			LastTap::Note(pointer.pos, held.click);
			if(held.release == HeldFinger::CLICKS)
				CallHooks(held.click, &ClickHook::OnPointerClick, pointer);
		}
		else if(held.release != HeldFinger::TOO_SOON)
			LastTap::Note(pointer.pos, nullptr);
	}

	void BeginTouch(const Input::Event &e)
	{
		Ref<Node> node = Touch::NodeAt(e.pos);
		HeldFinger &held = heldFingers.emplace_back();
		held.pointer = {.finger = e.finger, .pos = e.pos, .pressPos = e.pos, .isDragging = false};
		held.press = FindHooksAbove<PressHooks>(node);
		held.click = FindHooksAbove<ClickHook>(node);
		held.drag = FindHooksAbove<DragHooks>(node);

		if(LastTap::IsTooRecentFor(held.click, e.pos)) {
			if(held.click == LastTap::Clicked())
				held.release = HeldFinger::TOO_SOON;
			held.press = held.click = nullptr;
		}

		if(OfferGrab(held)) {
			held.press = nullptr;
			BeginDrag(held);
		}
		else
			CallHooks(held.press, &PressHooks::OnPointerDown, held.pointer);
	}

	void Deliver(const Input::Event &e)
	{
		auto finger = ranges::find(heldFingers, e.finger, [](const HeldFinger &h) { return h.pointer.finger; });

		if(e.kind == Input::Event::DOWN) {
			// The release of the last touch was not reported.
			if(finger != heldFingers.end())
				EndTouch(finger, Input::Event::CANCELLED);
			BeginTouch(e);
		}
		else if(finger != heldFingers.end()) {
			MoveTouch(*finger, e.pos);
			if(e.kind != Input::Event::MOVE)
				EndTouch(finger, e.kind);
		}
	}

	void Deliver(const Input::Wheel &wheel)
	{
		Ref<Node> node = Touch::NodeAt(wheel.pos);
		while(node && !AnyHook<WheelHook>(node, [&](WheelHook &hook) { return hook.OnWheel(wheel.by); }))
			node = node->Parent();
	}

	void DeliverStep()
	{
		isFrameOld = false;
		vector<Input::Event> events = exchange(waiting, {});
		ranges::copy(Input::Events(), back_inserter(events));

		for(const Input::Event &e : events) {
			if(!waiting.empty() || (isFrameOld && e.kind == Input::Event::DOWN))
				waiting.push_back(e);
			else
				Deliver(e);
		}

		for(const Input::Wheel &wheel : Input::Wheels())
			Deliver(wheel);
		// A node may also move away from under a finger that rests.
		for(HeldFinger &held : heldFingers)
			MoveTouch(held, held.pointer.pos);
	}

	const App::PhaseHook touches(App::TOUCHES, &DeliverStep);
}

bool Fingers::ArePressing(Ref<Node> node) { return ranges::find(heldFingers, node, &HeldFinger::press) != heldFingers.end(); }

void Fingers::EndPress(int finger)
{
	for(HeldFinger &held : heldFingers) {
		if(held.pointer.finger == finger)
			held.release = HeldFinger::DONE;
	}
}
}
