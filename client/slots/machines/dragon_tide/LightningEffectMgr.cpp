/*
 * Gives each held coin its own lightning and fires it on demand at a common target, which flashes
 * with each strike. Create has to run before StrikeFrom, because it fills the map in which
 * StrikeFrom looks up the cell.
 */
#include "LightningEffectMgr.h"

#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
void CoinLightning::StrikeAt(Vec3 target)
{
	frame->SetActive(false);
	shine->SetActive(true);
	lightning->Strike(node->WorldPos(), target);
}

void LightningEffectMgr::Create(Ref<SlotsController> reels, const vector<int> &coins)
{
	// The map is emptied as the old effects are destroyed, so no cell keeps a reference to one
	// from an earlier payout.
	for(auto &[cell, effect] : exchange(effects, {}))
		Destroy(effect->node);
	for(int cell : coins) {
		if(Ref<CoinLightning> effect = Asset::LoadPrefab<CoinLightning>(node, Slots::Bundle("effect"), "LightningTemplate")) {
			// Each cell is a reel of its own, with one symbol.
			effect->node->localPos = node->ToLocal(reels->GetSlotViewSymbol<ReelSymbol>(cell, 0)->node->WorldPos());
			// A coin whose prefab did not load gets no entry, and StrikeFrom passes over it.
			effects[cell] = effect;
		}
	}

	// The flash lies behind the number.
	if(!flash)
		flash = Asset::LoadPrefab(LightningTarget, Slots::Bundle("effect"), "effect_shandianjizhong");
	if(flash) {
		flash->ToFirst();
		// The flash is kept between payouts, and stays hidden until the first bolt strikes.
		flash->SetActive(false);
	}
}

void LightningEffectMgr::StrikeFrom(int cell)
{
	auto found = effects.find(cell);
	if(found == effects.end())
		return;
	found->second->StrikeAt(MachineEffects::PositionBelow(LightningTarget));
	ShowLightingHitEffect();
}

void LightningEffectMgr::ShowLightingHitEffect()
{
	// Restarted for each bolt, so that strikes in quick succession each show their flash.
	if(flash)
		Restart(flash);
}

REFLECT(CoinLightning, Component) { FIELDS(frame, shine, lightning); }
REFLECT(LightningEffectMgr, Component) { FIELDS(LightningTarget); }
}
