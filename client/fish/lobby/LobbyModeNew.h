#pragma once

#include "LobbyMode.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
// The room selection with a fifth room, and with a card for the slot machines.
class LobbyModeNew : public LobbyMode {
public:
	void OnFrame() override;
	void Refresh() override;
	void OnArrival();
	void OnBtnRoom5() { EnterRoom(RoomKind::ABYSS); }

	// The fifth room has a card in the list, and one beside it for players without the machines.
	Ref<Skeleton> room5, room5_external;
	Ref<DownloadView> download5, download5_external;
	Ref<Node> machines, list;

protected:
	std::vector<Room> Rooms() const override;

private:
	// The rooms whose cards this player sees in the list, from the left.
	std::vector<Room> ListedRooms() const;
	void PlaceCards();
	void ScrollPast(int cards);
	// How many cards lie before those that the player wants.
	static int CountLowerRooms();
	bool HidesOpenRoom() const;

	// The list has shown its further cards in this run.
	static inline PerPlayer<bool> showed = false;
};
}
