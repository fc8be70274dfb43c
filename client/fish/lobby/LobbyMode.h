#pragma once

#include "client/core/RoomKind.h"
#include "client/models/RoomList.h"
#include "engine/scene/Component.h"

namespace Rivu {
class DownloadView;
class RoomDownload;

// The room selection in the fish lobby, a card per room, with a padlock on locked ones. A tap on a card downloads the
// room's assets if needed.
class LobbyMode : public Component {
public:
	void OnStart() override;
	void ShowLocks();

	void OnFetched();
	void OnGameData();

	void OnBtnRoom1() { EnterRoom(RoomKind::SHALLOW_BAY); }
	void OnBtnRoom2() { EnterRoom(RoomKind::CORAL_GARDEN); }
	void OnBtnRoom3() { EnterRoom(RoomKind::SUNKEN_CITY); }
	void OnBtnRoom4() { EnterRoom(RoomKind::STORM_OCEAN); }

	Ref<Skeleton> room1, room2, room3, room4;
	Ref<DownloadView> download1, download2, download3, download4;

protected:
	struct Room {
		int roomId;
		Ref<Skeleton> card;
		Ref<DownloadView> download;
	};

	// Whether the player no longer sees the first room.
	static bool IsAdvanced();
	virtual std::vector<Room> Rooms() const;
	// Shows the cards that suit this player.
	virtual void Refresh();

	void EnterRoom(int roomId);
	void CheckAllRoomRes();

private:
	static void ShowConditions(Ref<Node> card, const RoomList::RoomInfo &info);
	void EnterRoom(const Room &room);

	// Stands beside this component.
	Ref<RoomDownload> roomDownload;
};
}
