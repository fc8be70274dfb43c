/*
 * Loads the prefab of a cannon by its id and adjusts its look for display, with the basic cannon
 * as a substitute for missing artwork.
 */
#include "WeaponBase.h"

#include "client/View.h"
#include "client/core/SkinId.h"
#include "client/fish/table/Weapon.h"
#include "engine/anim/Skeleton.h"

using namespace std;

namespace Rivu {
Ref<WeaponBase> WeaponBase::Load(Ref<Node> parent, int cannonId)
{
	Text name = "cannon_" + to_string(cannonId);
	// Looks for the template first, so that missing artwork gives nullptr without an attempt to
	// load it.
	return Asset::FindTemplate("ui_weapon", name) ? Asset::LoadPrefab<WeaponBase>(parent, "ui_weapon", name) : nullptr;
}

Ref<WeaponBase> WeaponBase::LoadOrBasic(Ref<Node> parent, int cannonId)
{
	Ref<WeaponBase> weapon = Load(parent, cannonId);
	// Still nullptr if the basic cannon cannot be loaded either, so callers have to check.
	return weapon ? weapon : Load(parent, SkinId::FIRST);
}

// The Guardian changes its look when upgraded.
void WeaponBase::OnStart()
{
	if(cannonId != SkinId::GUARDIAN)
		return;
	if(Ref<Node> body = node->Find("root/skeletonGraphic")) {
		if(Ref<Skeleton> skeleton = body->Get<Skeleton>())
			skeleton->Play(Weapon::RareLevel(cannonId) > 0 ? "standby2" : "standby", Skeleton::LOOP);
	}
}

void WeaponBase::TakeOffWings()
{
	// An empty name must not reach the sprite: such a cannon keeps its picture.
	if(Ref<Node> body = node->Find("root/body"); body && !bare.empty())
		body->Get<Image>()->sprite = bare;
}

REFLECT(WeaponBase, Component) { FIELDS(cannonId, bare); }
}
