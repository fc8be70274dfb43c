#pragma once

#include "engine/ui/Image.h"

namespace Rivu {
// A band of light that runs over a picture again and again.
class ImageGlow : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	Text glowImage;
	Color color;
	float glowTime = 1, intervalTime = 1;

private:
	void RepeatGlow() { timer = 0; }

	// Seconds since the last run of the light began.
	float timer = 0;
	Obj<Material> material;
};
}
