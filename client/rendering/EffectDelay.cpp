/*
 * Holds an effect back by switching off the node's children, animators and particles when it is
 * enabled, and switching them on again in a delayed call to PlayAnim.
 */
#include "EffectDelay.h"

#include "engine/anim/Animator.h"
#include "engine/anim/ParticleSystem.h"

namespace Rivu {
void EffectDelay::OnEnable()
{
	if(delayTime <= 0.001f)
		return;
	Show(false);
	CallIn(&EffectDelay::PlayAnim, delayTime);
}

void EffectDelay::Show(bool on)
{
	for(Ref<Node> child : node->Children())
		child->SetActive(on);
	for(Ref<Animator> animator : node->GetAll<Animator>())
		animator->SetEnabled(on);
	if(Ref<ParticleSystem> particles = node->Get<ParticleSystem>())
		particles->SetEnabled(on);
}

REFLECT(EffectDelay, Component) { FIELDS(delayTime); }
}
