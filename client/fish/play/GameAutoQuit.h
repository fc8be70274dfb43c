#pragma once

#include "Component.h"

namespace Rivu {
// Whoever has neither touched the screen nor fired for ten minutes makes room for others. The last seconds are counted.
class GameAutoQuit : public Component {
public:
	void OnStart() override { CallEvery(&GameAutoQuit::Tick, 1, 1); }
	void OnFrame() override;
	void OnPlayerFire(Args args);

	Ref<Node> tipsNode;
	Ref<Lettering> tipsSecond;

private:
	static constexpr int IDLE_LIMIT = 600, LAST = 10;

	void Tick();
	void Reset();

	int seconds = IDLE_LIMIT;
};
}
