#include "ShineEffectMonitor.h"

#include "SlotsNoviceModel.h"

namespace NS_SLOTS {
void ShineEffectMonitor::OnFrame()
{
	if(!_popupRoot || !ShineEffects)
		return;
	bool show = _popupRoot->ChildCount() == 0 && SlotsNoviceModel::Inst().guide_states != 0;
	for(Ref<Node> effect : ShineEffects)
		if(effect)
			effect->SetActive(show);
}

REFLECT(ShineEffectMonitor, Component) { FIELDS(ShineEffects); }
}
