#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Shows the shine on the hall's buttons while no window is open and the guide asks nothing.
class ShineEffectMonitor : public Component {
public:
	void OnStart() override { _popupRoot = FindByTag("Popup"); }
	void OnFrame() override;

	SharedList<Ref<Node>> ShineEffects;

private:
	Ref<Node> _popupRoot;
};
}
