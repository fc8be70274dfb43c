#include "client/View.h"
#include "client/slots/messages/Slots.h"
#include "client/ui/docks/Dock.h"

namespace NS_SLOTS {
// Darkens a machine for a show: the side buttons are hidden while it is there. They can still be pressed, unless the show covers them.
class StageShade : public Component {
public:
	void OnEnable() override
	{
		shades.Add(this);
		FadeSideButtons();
	}

	void OnDisable() override
	{
		shades.Remove(this);
		FadeSideButtons();
	}

private:
	static void FadeSideButtons()
	{
		constexpr float FADE_SECONDS = 0.4f;
		if(DockManager::inst)
			RunAction(DockManager::inst->node, CanvasGroupAlphaFadeTo(FADE_SECONDS, shades.Size() ? 0 : 1));
	}

	static inline SharedList<Ref<StageShade>> shades;
};

REFLECT(StageShade, Component) {}
}
