#pragma once

#include "client/core/LingeringFade.h"
#include "client/core/PerPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Whatever lies on the effects' layer has this. What the table brings is gone while an entrance or a land covers the sea: catches, lights,
// neighbours' weapons. Only the show itself stays, and what it throws.
class LayerPart : public Component {
public:
	LayerPart() { drawingRole = DrawingRole::LEADS; }
	void OnDraw(Painter &painter) override;

	enum Owner { OF_TABLE, OF_SHOW };
	// Tells whether a part of the layer belongs to the player's show.
	static void Mark(Ref<Node> part, Owner newOwner) { part->GetOrAdd<LayerPart>()->owner = newOwner; }
	// Lets them go or come back a step more.
	static void Update();
	bool IsOfShow() const { return owner == OF_SHOW; }
	// From 0 to 1.
	float Alpha() const;

private:
	static inline PerPlayer<LingeringFade> absence;
	Owner owner = OF_TABLE;
};
}
