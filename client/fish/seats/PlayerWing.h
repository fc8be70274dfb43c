#pragma once

#include "client/fish/table/Players.h"
#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The wing that a seat wears, behind its cannon.
class PlayerWing : public Component {
public:
	void Init(const PlayerInfo &player);
	void OnWingDress(const WingsChanged &changed);

private:
	void Show(int wingId);

	int64_t userId = 0;
	Ref<Node> wingGo;
};
}
