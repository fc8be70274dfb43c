#include "Dock.h"
#include "Slots.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
// Darkens a machine for a show: the side buttons step back while it is there. They can still be pressed, unless the show covers them.
class StageShade : public Component {
public:
	void OnEnable() override
	{
		shades.emplace_back(this);
		FadeSideButtons();
	}

	void OnDisable() override
	{
		erase_if(shades, [this](const Ref<StageShade> &shade) { return !shade || shade == this; });
		FadeSideButtons();
	}

	float buttonAlpha = 0.25f;

private:
	// Fades the side buttons as far as the darkest of the running shows needs it.
	static void FadeSideButtons()
	{
		constexpr float FADE_SECONDS = 0.4f;
		float alpha = 1;
		for(const Ref<StageShade> &shade : shades) {
			if(shade)
				alpha = min(alpha, shade->buttonAlpha);
		}
		if(DockManager::inst)
			RunAction(DockManager::inst->node, CanvasGroupAlphaFadeTo(FADE_SECONDS, alpha));
	}

	static inline vector<Ref<StageShade>> shades;
};

REFLECT(StageShade, Component) { FIELDS(buttonAlpha); }
}
