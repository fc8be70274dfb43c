#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Plays the effects for each kind of fish: announcement, show, and the death effects that the fish table lists.
class GameEffectFish : public Component {
public:
	// Whether the fish table may use this `dieEffect` code.
	static bool HasDieEffect(int code);

	void OnEventFishNew(const FishBorn &born);
	void OnEventSpecialFishEnter(const SpecialFishComing &fish);
	void OnEventFishCatch(const FishCaught &caught) { PlayDieEffects(caught.fishId, caught.seatId); }
	void OnFishExploded(const FishExploded &exploded) { PlayDieEffects(exploded.fishId, exploded.seatId); }
	void OnEventFishBodyExplode(const SharedList<Vec2> &points);

private:
	void PlayDieEffects(int fishId, int seatId);
};
}
