#include "Dock.h"
#include "Global.h"
#include "Slots.h"
#include "View.h"

namespace NS_SLOTS {
// The side buttons of the slots hall and of a machine. They stand where the template has them.
class SlotsDockManager : public DockManager {
public:
	void Init() override { AddDocks(Global::currentScene); }
};
REFLECT(SlotsDockManager, DockManager) {}

// Darkens a machine for a show: the side buttons step back while it is there. They can still be pressed.
class StageShade : public Component {
public:
	void OnEnable() override { FadeSideButtons(0.25f); }
	void OnDisable() override { FadeSideButtons(1); }

private:
	static void FadeSideButtons(float alpha)
	{
		constexpr float FADE_SECONDS = 0.4f;
		if(DockManager::inst)
			RunAction(DockManager::inst->node, GAction::CanvasGroupAlphaFadeTo(FADE_SECONDS, alpha));
	}
};
REFLECT(StageShade, Component) {}
}
