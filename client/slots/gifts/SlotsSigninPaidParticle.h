#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Sparks that fly to each of a list's rows, one after the other, and light it up.
class SlotsSigninPaidParticle : public Component {
public:
	void OnStart() override;

	Ref<Node> source;
	SharedList<Ref<Node>> source_particle, dest_pos;
	// Seconds between two sparks.
	float delayTime = 0.3f;
	float flyTime = 0.3f;
	// Seconds for which a row shines.
	float disappearTime = 0.3f;
};
}
