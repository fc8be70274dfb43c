#pragma once

#include "Component.h"
#include "DownloadBackoff.h"
#include "Intent.h"
#include "PerPlayer.h"
#include "RoomList.h"
#include "RoomLook.h"

namespace Rivu {
class DownloadView;

// The room selection in the fish lobby, a card per room, with a padlock on locked ones. A tap on a card downloads the
// room's assets if needed.
class LobbyMode : public Component {
public:
	void OnStart() override;
	void OnDestroy() override { destroyed = true; }
	void OnGoldChange(Args) { CheckRooms(); }

	void OnFetched(Args)
	{
		if(!downloading)
			CheckAllRoomRes();
	}

	virtual void OnGameData(Args);

	void OnBtnRoom1() { EnterRoomNumber(1); }
	void OnBtnRoom2() { EnterRoomNumber(2); }
	void OnBtnRoom3() { EnterRoomNumber(3); }
	void OnBtnRoom4() { EnterRoomNumber(4); }

	Ref<Skeleton> room1, room2, room3, room4;
	Ref<DownloadView> download1, download2, download3, download4;

protected:
	struct Room {
		int number, roomId;
		Ref<Skeleton> card;
		Ref<DownloadView> download;

		// What is downloaded before the player enters. The assets of every table come on the way there.
		std::vector<Text> AssetGroups() const { return RoomLook::Of(roomId).ExtraAssetGroups(); }
	};

	virtual std::vector<Room> Rooms() const;
	virtual void Refresh();
	void SetOpen(const Room &room, bool isOpen);

	void EnterRoomNumber(int number);
	void CheckRooms();
	void CheckAllRoomRes();

private:
	static void ShowConditions(Ref<Node> card, const RoomList::RoomInfo &info);
	void EnterRoom(Room room);
	void DownloadRoom(Room room);
	void OnFinish(Room room, bool success);
	Routine RetryDownload(Room room);

	// Downloads go on without the view.
	bool destroyed = false;
	bool downloading = false;
	// The wish to enter the room that is being downloaded.
	Intent intent;
	DownloadBackoff backoff;
};

// Adds a fifth room, and a card for the slot machines.
class LobbyModeNew : public LobbyMode {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnGameData(Args) override;
	void OnLobbyMode(Args) { Refresh(); }
	void OnArrival(Args);
	void OnBtnRoom5() { EnterRoomNumber(5); }

	Ref<Skeleton> room5, room5_external;
	Ref<DownloadView> download5, download5_external;
	Ref<Node> machines, list;

protected:
	std::vector<Room> Rooms() const override;
	void Refresh() override;

private:
	void PlaceCards();
	void ScrollPast(int cards);
	// How many cards lie before those that the player wants.
	static int CountLowerRooms();
	bool HidesOpenRoom() const;

	// The cards have been animated in this run.
	static inline PerPlayer<bool> showed = false;
};

// Points an advanced player to further rooms, once per device.
class LobbyModeTips : public Component {
public:
	void OnStart() override;
	void CloseWindow() { Destroy(node); }
	void OnBtnOk() { CloseWindow(); }

	// The player has come to a table.
	static void MarkEntered() { enteredRoom = true; }

private:
	// The player has been at a table in this run.
	static inline PerPlayer<bool> enteredRoom = false;
	// The tips have been due in this run.
	static inline PerPlayer<bool> showed = false;
};
}
