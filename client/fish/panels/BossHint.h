#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Tells new players about their first boss, in the place of all hints: nobody overlooks him.
class BossHint : public Component {
public:
	void OnFishInScreen(const FishEntered &entered);
};
}
