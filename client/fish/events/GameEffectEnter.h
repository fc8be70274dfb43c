// How special fish and bosses are announced before they swim in.
#pragma once

#include "Component.h"

namespace Rivu {
// A banner with the fish's name and picture, above everything at the table.
class GameEffectEnter : public Component {
public:
	void OnStart() override { _BossComingEffect(); }

	int fishId = 0, fishResId = 0;

protected:
	virtual void _BossComingEffect();
};

// "Boss coming", for all of them.
class GameEffectBossComing : public Component {
public:
	void OnStart() override;

	Ref<Image> img;
};
}
