/*
 * Sets the shine anew in each frame, so it follows windows and the guide without any events.
 */
#include "ShineEffectMonitor.h"

#include "SlotsNoviceModel.h"

namespace NS_SLOTS {
void ShineEffectMonitor::OnFrame()
{
	if(!_popupRoot || !ShineEffects)
		return;
	const bool isShown = _popupRoot->ChildCount() == 0 && SlotsNoviceModel::Inst().guide_states() != SlotsNoviceModel::TO_CHOOSE;
	for(Ref<Node> effect : ShineEffects) {
		// Empty entries are skipped.
		if(effect)
			effect->SetActive(isShown);
	}
}

REFLECT(ShineEffectMonitor, Component) { FIELDS(ShineEffects); }
}
