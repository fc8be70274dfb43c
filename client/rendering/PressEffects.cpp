/*
 * Plays particles where the player presses. The Rivu class notes the press and moves the particles
 * in OnFrame but waits until OnLateFrame to play them, so that colliderTouched can still stop
 * them; the NS_SLOTS class plays them at once.
 */
#include "PressEffects.h"

#include "client/View.h"
#include "engine/anim/Particles.h"
#include "engine/system/Input.h"

namespace Rivu {
void UITouchEffect::OnStart()
{
	rt = node->Child(0);
	particle = rt->Get<ParticleSystem>();
}

void UITouchEffect::OnFrame()
{
	mouseButtonDown = Input::WasPressed();
	if(mouseButtonDown)
		rt->SetPosFromPivot(Touch::ToLocal(*node, Input::Pos()));
}

void UITouchEffect::OnLateFrame()
{
	if(mouseButtonDown && !colliderTouched() && particle)
		particle->Play();
}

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
