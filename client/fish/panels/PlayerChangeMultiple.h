#pragma once

#include "Component.h"

namespace Rivu {
// Sets the own cannon weaker and stronger, round and round. One step beyond what the player has unlocked is shown to
// him, and cannot fire.
class PlayerChangeMultiple : public Component {
public:
	void OnLateFrame() override;
	void OnBtnSubMultiple();
	void OnBtnAddMultiple();
	void OnMultipleChanged(Args args);
	// Free coins take the place of the words.
	void OnShowAlms(Args) { HideTips(); }

	// Tells that the coins allow no more.
	Ref<Node> tips;

private:
	bool IsShort() const;
	void StepDown();
	void HideTips();

	// How long his coins have not been enough, in seconds.
	float shortFor = 0;
};
}
