/*
 * Picks the template and animation for a winning symbol by the number that SYMBOL_NUMBER_HASH
 * gives its code.
 */
#include "ViroEffectMgr.h"

#include "ViroDefine.h"
#include "client/slots/messages/Slots.h"

using namespace std;

namespace NS_SLOTS {
// Masks and wilds have templates of their own.
WinEffects::SpineTemplate ViroEffectMgr::SpineFor(int code) const
{
	auto number = ViroDefine::SYMBOL_NUMBER_HASH.find(code);
	// Codes without a number, such as the green purse's 1502, get an empty template.
	if(number == ViroDefine::SYMBOL_NUMBER_HASH.end())
		return {};
	const Text name = "symbol_" + to_string(number->second);
	const Text bundle = Slots::Bundle("prefab_cell");
	if(code == ViroDefine::SYMBOL_SCATTER)
		return {.bundle = bundle, .name = "symbols_anim", .animation = "scatter_win"};
	// These three share one template and differ in the animation: code 1007 has number 10 and
	// plays "symbol_10".
	if(code >= ViroDefine::SYMBOL_L1 && code <= ViroDefine::SYMBOL_L3)
		return {.bundle = bundle, .name = "symbols_anim", .animation = name};
	return {.bundle = bundle, .name = name};
}

REFLECT(ViroEffectMgr, WinEffects) {}
}
