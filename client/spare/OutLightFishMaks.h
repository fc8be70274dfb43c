#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A dark mask that leaves light around a bone of an effect model.
class OutLightFishMaks : public Component {
public:
	void OnStart() override;
	void OnFrame() override { CalculatePos(); }
	void OnDisable() override { FishDeadAnimator(); }
	void CalculatePos();
	void FishDeadAnimator();

	Ref<Node> HammerBone;

private:
	Ref<Node> Mask;
	Ref<SpriteRenderer> MaskMaterial;
};
}
