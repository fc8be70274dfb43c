/*
 * Puts lightning on the cells of the coins and later sends a bolt from one cell at a time to the
 * sum. Create has to run before StrikeFrom, which looks the effects up by cell and does nothing
 * for a cell without one.
 */
#include "LightningEffectMgr.h"

#include "SlotsEffect.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
void LightningEffectMgr::Create(Ref<SlotsController> reels, const vector<int> &coins)
{
	// The map is emptied in the same step in which the effects of an earlier payout are destroyed,
	// so it keeps no dead nodes.
	for(auto &[cell, effect] : exchange(effects, {}))
		Destroy(effect);
	for(int cell : coins) {
		if(Ref<Node> effect = Asset::LoadPrefab(node, Slots::Bundle("effect"), "LightningTemplate")) {
			effect->localPos = node->ToLocal(reels->GetSlotViewSymbol<ReelSymbol>(cell, 0)->node->WorldPos());
			effects[cell] = effect;
		}
	}

	// The flash lies behind the number.
	if(!flash)
		flash = Asset::LoadPrefab(LightningTarget, Slots::Bundle("effect"), "effect_shandianjizhong");
	if(flash) {
		flash->ToFirst();
		flash->SetActive(false);
	}
}

void LightningEffectMgr::StrikeFrom(int cell)
{
	auto found = effects.find(cell);
	if(found == effects.end())
		return;
	Ref<Node> effect = found->second;
	effect->Find("frame")->SetActive(false);
	effect->Find("shine")->SetActive(true);
	effect->Find("lightning")->Get<LightningEffect>()->Strike(effect->WorldPos(), SlotsEffect::PositionBelow(LightningTarget));
	ShowLightingHitEffect();
}

void LightningEffectMgr::ShowLightingHitEffect()
{
	if(!flash)
		return;
	Restart(flash);
}

REFLECT(LightningEffectMgr, Component) { FIELDS(LightningTarget); }
}
