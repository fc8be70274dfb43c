/*
 * Switches a drum's particles on each time its cell is refreshed. SetDrumParticleVisible is
 * public, so other code can switch them off again.
 */
#include "VadudodAvuzSymbols.h"

#include "VadudodAvuzDefine.h"

namespace NS_FORTUNE_DRUM {
void VadudodAvuzNormalSymbol::Refresh(MachineModel::CellView view)
{
	ReelSymbol::Refresh(view);
	SetDrumParticleVisible(true);
}

void VadudodAvuzNormalSymbol::SetDrumParticleVisible(bool visible)
{
	// The particle node is looked up only in the scatter's art; for other symbols the call does
	// nothing.
	if(Code() == VadudodAvuzDefine::SYMBOL_SCATTER)
		Art()->Find("Go_drumParticle")->SetActive(visible);
}

REFLECT(VadudodAvuzNormalSymbol, ReelSymbol) {}
REFLECT(VadudodAvuzRewardSymbol, RewardPlate) {}
REFLECT(VadudodAvuzEffectMgr, LineEffectMgr) {}
}
