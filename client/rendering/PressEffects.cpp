#include "PressEffects.h"

#include "Input.h"
#include "Particles.h"
#include "View.h"

namespace Rivu {
void ButtonEffect::ScaleTo(float scale)
{
	constexpr float SCALE_SECONDS = 5 / 30.f;
	RunAction(node, Rivu::ScaleTo(SCALE_SECONDS, scale));
}

void LongPress::OnPointerDown(const Pointer &pointer)
{
	finger = pointer.finger;
	CallIn(&LongPress::CompleteHold, HoldTime());
}

void LongPress::CompleteHold()
{
	constexpr float TOLERANCE_SECONDS = 0.002f;
	float left = HoldTime() - Input::HeldFor(finger);
	if(left > TOLERANCE_SECONDS)
		return CallIn(&LongPress::CompleteHold, left);
	Touch::EndPress(finger);
	OnLongPress();
}

void UITouchEffect::OnStart()
{
	rt = node->Child(0);
	particle = rt->Get<ParticleSystem>();
}

void UITouchEffect::OnFrame()
{
	if(!Input::WasPressed())
		return;
	mouseButtonDown = true;
	rt->SetPosFromPivot(Touch::ToLocal(*node, Input::Pos()));
}

void UITouchEffect::OnLateFrame()
{
	if(mouseButtonDown && !colliderTouched && particle)
		particle->Play();
	mouseButtonDown = colliderTouched = false;
}

REFLECT(ButtonEffect, Component) {}
REFLECT(UITouchEffect, Component) {}
}

namespace NS_SLOTS {
void UITouchEffect::OnFrame()
{
	if(!Input::WasPressed())
		return;
	Ref<Node> sparks = node->Child(0);
	sparks->localPos = Touch::ToLocal(*node, Input::Pos());
	sparks->Get<ParticleSystem>()->Play();
}

REFLECT(UITouchEffect, Component) {}
}

void ButtonPress::OnPointerUp(const Pointer &)
{
	CancelPress();
	onLongPressUp.Call();
}

void ButtonPress::OnPointerExit(const Pointer &)
{
	CancelPress();
	onLongPressCancel.Call();
}

REFLECT(ButtonPress, Component) { FIELDS(holdTime, onLongPress, onLongPressCancel, onLongPressUp); }
