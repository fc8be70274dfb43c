#pragma once

#include "ZavovizivavJuBaoPen.h"
#include "client/slots/games/ReelGame.h"

namespace NS_SLOTS {
class ZavovizivavNormalSymbol : public ReelSymbol {};

// The reels of Moon Rabbit, below the bowl. In the free games they have as many rows as the player has chosen.
class ZavovizivavNormalGame : public ReelGame {
public:
	void OnCreate() override;
	void OnShowGetFreeGameEffect() override;
	void OnEventFlyCoinToJuBaoPen();

	Ref<ZavovizivavJuBaoPen> bowl;
	// Show the number of ways.
	SharedList<Ref<LabelBase>> wayNumbers;
};

// The reels with the rows of the free games.
class ZavovizivavFreeGame : public ZavovizivavNormalGame {
public:
	void OnCreate() override;
};
}
