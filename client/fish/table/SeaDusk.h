#pragma once

#include "client/core/LingeringFade.h"
#include "client/core/PerPlayer.h"
#include "client/ui/scenes/SceneEffects.h"

namespace Rivu {
// While a boss swims or the player has a show, the sea and all other fish lie in dusk, and only the hero in the light. The component
// darkens what stands in the sea.
class SeaDusk : public Component {
public:
	SeaDusk() { drawingRole = DrawingRole::LEADS; }
	void OnDraw(Painter &painter) override;

	// Lets it fall or lift a step more.
	static void Update(bool isHeroThere);
	// At a new table it is day.
	static void Lift() { dusk = {}; }
	// From 0 in daylight to 1.
	static float Depth() { return dusk.Depth(); }
	// Whether the land of a boss covers the sea, so that there is nothing to aim at.
	static void Cover(bool isOn) { isCovered = isOn; }
	static bool IsCovered() { return isCovered; }

private:
	static inline PerPlayer<LingeringFade> dusk;
	static inline PerPlayer<bool> isCovered = false;
};

// Brings the dusk without a show that has the table, such as for a beam of light.
class BringsDusk : public EffectTrigger<BringsDusk> {};
}
