#include "client/View.h"
#include "client/slots/messages/Slots.h"
#include "client/ui/docks/Dock.h"

using namespace std;

namespace NS_SLOTS {
// Darkens a machine for a show: the side buttons are hidden while it is there. They can still be pressed, unless the show covers them.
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

private:
	static void FadeSideButtons()
	{
		constexpr float FADE_SECONDS = 0.4f;
		const bool isDark = ranges::any_of(shades, [](const Ref<StageShade> &shade) { return bool(shade); });
		if(DockManager::inst)
			RunAction(DockManager::inst->node, CanvasGroupAlphaFadeTo(FADE_SECONDS, isDark ? 0 : 1));
	}

	static inline vector<Ref<StageShade>> shades;
};

REFLECT(StageShade, Component) {}
}
