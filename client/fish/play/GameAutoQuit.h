#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Removes a player from the table after ten minutes without a touch or a shot. The last seconds are counted down.
class GameAutoQuit : public Component {
public:
	void OnStart() override { CallEvery(&GameAutoQuit::Tick, 1); }
	void OnFrame() override;
	void OnPlayerFire(const PlayerFired &shot);

	Ref<Node> tipsNode;
	Ref<LabelBase> tipsSecond;

private:
	static constexpr int IDLE_SECONDS = 600, COUNTDOWN_SECONDS = 10;

	void Tick();
	void Reset();

	// How many are left until the player has to go.
	int seconds = IDLE_SECONDS;
};
}
