/*
 * Plays the first child's particles at the pressed spot. The Rivu class skips a press whose moment
 * the table has marked; the mark needs no reset, since it no longer matches at a later time.
 */
#include "UITouchEffect.h"

#include "client/View.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/system/Input.h"

namespace Rivu {
// Runs after the table has taken its presses.
void UITouchEffect::OnLateFrame()
{
	if(!Input::WasPressed() || colliderTouched())
		return;
	Ref<Node> sparks = node->Child(0);
	sparks->SetPosFromPivot(Touch::ToLocal(*node, Input::Pos()));
	sparks->Get<ParticleSystem>()->Play();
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
