#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/RoomKind.h"
#include "client/downloads/DownloadBackoff.h"
#include "client/models/RoomList.h"
#include "client/models/RoomLook.h"
#include "client/net/Intent.h"
#include "engine/scene/Component.h"

namespace Rivu {
class DownloadView;

// The room selection in the fish lobby, a card per room, with a padlock on locked ones. A tap on a card downloads the
// room's assets if needed.
class LobbyMode : public Component {
public:
	void OnStart() override;
	void OnCoinsChange(Args) { ShowLocks(); }

	void OnFetched(Args)
	{
		if(!downloading)
			CheckAllRoomRes();
	}

	void OnGameData(Args);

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

		// The groups of files that are downloaded before the player enters. The assets of every table come on the way there.
		std::vector<Text> AssetGroups() const { return RoomLook::Of(roomId).ExtraAssetGroups(); }
	};

	virtual std::vector<Room> Rooms() const;
	// Shows the cards that suit this player.
	virtual void Refresh();

	void EnterRoom(int roomId);
	void ShowLocks();
	void CheckAllRoomRes();

private:
	static void ShowConditions(Ref<Node> card, const RoomList::RoomInfo &info);
	void EnterRoom(const Room &room);
	// Whether files arrive. Between two tries another room may take its turn.
	bool IsDownloading() const { return downloading && !IsPending(&LobbyMode::RetryDownload); }
	void DownloadRoom();
	void OnProgress(float ratio);
	void OnFinish(bool success);
	void RetryDownload();

	// A room on its way to this device, with all tries.
	struct RoomDownload {
		Room room;
		// The wish to enter it.
		Intent intent = {};
		DownloadBackoff backoff = {};
	};

	std::optional<RoomDownload> downloading;
};

// Adds a fifth room, and a card for the slot machines.
class LobbyModeNew : public LobbyMode {
public:
	void OnFrame() override;
	void OnLobbyMode(Args) { Refresh(); }
	void OnArrival(Args);
	void OnBtnRoom5() { EnterRoom(RoomKind::ABYSS); }

	// The fifth room has a card in the list, and one beside it for players without the machines.
	Ref<Skeleton> room5, room5_external;
	Ref<DownloadView> download5, download5_external;
	Ref<Node> machines, list;

protected:
	std::vector<Room> Rooms() const override;
	void Refresh() override;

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
