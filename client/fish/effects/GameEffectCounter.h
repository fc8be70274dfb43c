#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Counts the hits of a bomb, or the rounds of a boss.
class GameEffectCounter : public Component {
public:
	void OnStart() override { Init(); }
	void Init();
	void NumberAdd();
	// The counter jumps at the viewer.
	void AddEffect();
	// The counter pops up. The caption says what it counts.
	void AppareEffect(const Text &newCaption);
	// Fades out after these seconds, and removes the counter.
	void DisappareEffect(float delayTime);

	Ref<LabelBase> text, captionText;
	// What the number stands on, if anything. It is hidden at 0.
	Ref<Node> background;
	int count = 0;

private:
	// The word beside the number. It is hidden at 0.
	Text caption;
};
}
