/*
 * Adds a brief light to the common drop effect when the landed symbol is a scatter; other symbols
 * get the common effect only.
 */
#include "WaysEffectMgr.h"

#include "client/View.h"

namespace NS_SLOTS {
void WaysEffectMgr::ShowDrop(Ref<ReelSymbol> symbol)
{
	constexpr float LIGHT_SECONDS = 1;
	WinEffects::ShowDrop(symbol);
	if(symbol->Code() != MachineModel::Current().ScatterCode())
		return;
	// Draws the scatter above its neighbours.
	symbol->node->ToLast();
	if(Ref<Node> light = Asset::LoadPrefab(symbol->node, Slots::Bundle("spine"), scatter))
		Destroy(light, LIGHT_SECONDS);
}

REFLECT(WaysEffectMgr, WinEffects) { FIELDS(scatter); }
}
