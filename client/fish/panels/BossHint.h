#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Tells new players about their first boss, in the place of all hints: nobody overlooks him. News and other hints wait until he has gone.
class BossHint : public Component {
public:
	void OnStart() override;
	void OnFishInScreen(const FishEntered &entered);
};
}
