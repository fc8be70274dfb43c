#include "LightningEffectMgr.h"

#include "SlotsEffect.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
void LightningEffectMgr::Create(Ref<SlotsController> reels, const vector<int> &coins)
{
	for(auto &[reel, effect] : exchange(effects, {}))
		Destroy(effect);
	for(int reel : coins)
		if(Ref<Node> effect = Asset::LoadPrefab(node, Slots::Bundle("effect"), "LightningTemplate")) {
			effect->localPos = node->ToLocal(reels->GetSlotViewSymbol<ReelSymbol>(reel, 0)->node->WorldPos());
			effects[reel] = effect;
		}
	// The flash lies behind the number.
	if(!hit && (hit = Asset::LoadPrefab(LightningTarget, Slots::Bundle("effect"), "effect_shandianjizhong"))) {
		hit->ToFirst();
		hit->SetActive(false);
	}
}

void LightningEffectMgr::Show(int reel)
{
	auto found = effects.find(reel);
	if(found == effects.end())
		return;
	Ref<Node> effect = found->second;
	effect->Find("frame")->SetActive(false);
	effect->Find("shine")->SetActive(true);
	effect->Find("lightning")->Get<LightningEffect>()->Strike(effect->WorldPos(), SlotsEffect::FootOf(LightningTarget));
	ShowLightingHitEffect();
}

void LightningEffectMgr::ShowLightingHitEffect()
{
	if(!hit)
		return;
	hit->SetActive(false);
	hit->SetActive(true);
}

REFLECT(LightningEffectMgr, Component) { FIELDS(LightningTarget); }
}
