/*
 * Names the spine for a winning symbol. Letters share one and differ by the number in the third
 * entry; others have their own, and scatters add 2miao.
 */
#include "ZavovizivavEffectMgr.h"

#include "Slots.h"
#include "ZavovizivavDefine.h"

using namespace std;

namespace NS_SLOTS {
// All letters are in one template.
WinEffects::Spine ZavovizivavEffectMgr::SpineFor(int code) const
{
	Text number = to_string(code);
	Text bundle = Slots::Bundle("spine");
	if(ZavovizivavDefine::IsSimpleSymbol(code))
		return {bundle, "spine_letter", number};
	return {bundle, "spine_" + number, ZavovizivavDefine::IsScatterSymbol(code) ? "2miao" : ""};
}

REFLECT(ZavovizivavEffectMgr, WinEffects) {}
}
