/*
 * Ties a shade to the win effects, on while they show and off once they hide, and picks the
 * animated template for each symbol code.
 */
#include "ZavovizivavEffectMgr.h"

#include "ZavovizivavDefine.h"
#include "client/slots/messages/Slots.h"

using namespace std;

namespace NS_SLOTS {
void ZavovizivavEffectMgr::ShowWins(MachineModel &model, const vector<MachineModel::Win> &wins)
{
	WinEffects::ShowWins(model, wins);
	shade->SetActive(true);
}

void ZavovizivavEffectMgr::HideWinEffect()
{
	WinEffects::HideWinEffect();
	shade->SetActive(false);
}

// All letters are in one template.
WinEffects::SpineTemplate ZavovizivavEffectMgr::SpineFor(int code) const
{
	Text number = to_string(code);
	Text bundle = Slots::Bundle("spine");
	// Code 1008 gives "spine_letter" with the animation "1008", while 1101 gives "spine_1101" with
	// no animation named. Only the scatter names "2miao".
	if(ZavovizivavDefine::IsSimpleSymbol(code))
		return {.bundle = bundle, .name = "spine_letter", .animation = number};
	return {.bundle = bundle, .name = "spine_" + number, .animation = ZavovizivavDefine::IsScatterSymbol(code) ? "2miao" : ""};
}

REFLECT(ZavovizivavEffectMgr, WinEffects) { FIELDS(shade); }
}
