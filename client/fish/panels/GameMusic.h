#pragma once

#include "LobbyMusic.h"

namespace Rivu {
// That of a table, where bosses bring their own.
class GameMusic : public LobbyMusic {
public:
	void OnTableInfo(Args);
	void OnTrackComing(Args args);
	void OnFishNew(Args args);
	void OnFishDie(Args args);

private:
	Text Own() const override;
	void Calm();

	// Those on the table.
	std::set<int> bosses;
};
}
