#include "PressEffects.h"

#include "Input.h"
#include "Particles.h"
#include "View.h"

namespace Rivu {
void ButtonEffect::ScaleTo(float size) { RunAction(node, Rivu::ScaleTo(0.16666667f, size, size, 1)); }

void UITouchEffect::OnStart()
{
	rt = node->Child(0);
	particle = rt->Get<ParticleSystem>();
}

void UITouchEffect::OnFrame()
{
	if(!Input::Pressed())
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

void ButtonPress::OnPointerUp(const Pointer &)
{
	Cancel(&ButtonPress::OnLongPress);
	onLongPressUp.Call();
}

void ButtonPress::OnPointerExit(const Pointer &)
{
	Cancel(&ButtonPress::OnLongPress);
	onLongPressCancel.Call();
}

REFLECT(ButtonPress, Component) { FIELDS(holdTime, onLongPress, onLongPressCancel, onLongPressUp); }
