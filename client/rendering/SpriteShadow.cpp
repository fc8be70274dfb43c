/*
 * Creates a second sprite beside the caster at the start and moves it along in each late frame.
 * Only position and picture are followed; rotation, scale, size and colour stay as they were at
 * the start.
 */
#include "SpriteShadow.h"

namespace Rivu {
void SpriteShadow::OnStart()
{
	transCaster = node;
	renderCaster = node->Get<SpriteRenderer>();
	if(!renderCaster)
		return;

	transShadow = NewNode("shadow", node->Parent());
	transShadow->localEuler = node->localEuler;
	transShadow->localScale = node->localScale;
	transShadow->size = node->size;

	renderShadow = transShadow->Add<SpriteRenderer>();
	renderShadow->material = shadowMaterial;
	renderShadow->color = shadowColor;
	renderShadow->sortingLayer = renderCaster->sortingLayer;
	// One place lower in the same layer, so the caster covers its shadow.
	renderShadow->order = renderCaster->order - 1;
	FollowCaster();
}

void SpriteShadow::FollowCaster()
{
	if(!transShadow || !renderCaster)
		return;
	transShadow->SetWorldPos(transCaster->WorldPos() + Vec3{shadowOffset.x, shadowOffset.y, 1});
	renderShadow->sprite = renderCaster->sprite;
}

REFLECT(SpriteShadow, Component) { FIELDS(shadowMaterial, shadowColor, shadowOffset); }
}
