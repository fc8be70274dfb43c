/*
 * Tells which spine a winning symbol plays; a code that has no number in the table gets an empty
 * one.
 */
#include "ViroEffectMgr.h"

#include "Slots.h"
#include "ViroDefine.h"

using namespace std;

namespace NS_SLOTS {
// Masks and wilds have templates of their own.
WinEffects::Spine ViroEffectMgr::SpineFor(int code) const
{
	auto number = ViroDefine::SYMBOL_NUMBER_HASH.find(code);
	if(number == ViroDefine::SYMBOL_NUMBER_HASH.end())
		return {};
	Text name = "symbol_" + to_string(number->second);
	Text bundle = Slots::Bundle("prefab_cell");
	if(code == ViroDefine::SYMBOL_SCATTER)
		return {bundle, "symbols_anim", "scatter_win"};
	// L1 to L3 share one prefab and differ by animation; the others reached here have a prefab
	// each.
	return code >= ViroDefine::SYMBOL_L1 && code <= ViroDefine::SYMBOL_L3 ? Spine{bundle, "symbols_anim", name} : Spine{bundle, name, ""};
}

REFLECT(ViroEffectMgr, WinEffects) {}
}
