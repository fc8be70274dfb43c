#pragma once

#include "client/player/PlayerEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A mark at each seat whose player has no coins left.
class Bankrupt : public Component {
public:
	void OnStart() override;
	void OnBankrupt(int seatId);
	void OnPlayerEnter(int seatId);
	void OnPlayerLeave(const PlayerLeft &player);
	void OnCoinsChanged(const CoinsChanged &changed);

	// The marks over the seats, one for each relative seat.
	SharedList<Ref<Node>> bps;

private:
	Ref<Node> MarkOf(int seatId) const;
	void ShowMark(int seatId);
};
}
