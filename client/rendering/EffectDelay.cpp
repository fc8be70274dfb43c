#include "EffectDelay.h"

namespace Rivu {
void EffectDelay::OnEnable()
{
	animators = node->GetAll<Animator>();
	particle = node->Get<ParticleSystem>();
	if(delayTime <= 0.001f)
		return;
	Show(false);
	CallIn(&EffectDelay::PlayAnim, delayTime);
}

void EffectDelay::Show(bool on)
{
	for(Ref<Node> child : node->Children())
		child->SetActive(on);
	for(Ref<Animator> animator : animators)
		animator->SetEnabled(on);
	if(!particle)
		return;
	if(on)
		particle->Play();
	else
		particle->Pause();
}

REFLECT(EffectDelay, Component) { FIELDS(delayTime); }
}
