#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The glow round a reel that is worth waiting for.
class SlotsNearWinEffectMgr : public Component {
public:
	void PlayNearWinEffect(int column) { NearWinObjects.At(column)->SetActive(true); }
	void RemoveNearWinEffect(int column) { NearWinObjects.At(column)->SetActive(false); }

	// One node per reel.
	SharedList<Ref<Node>> NearWinObjects;
};
}
