#pragma once

#include "client/downloads/DownloadBackoff.h"
#include "client/net/Intent.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The button for all activities. Downloads the window's assets as soon as the button appears, then those of the rooms;
// a press during the download opens the window afterwards. At a table the first page depends on the player's cannon.
class ActivityDock : public Component {
public:
	void OnStart() override { Sync(); }
	void OnBtnClick();

	// Shown during the download.
	Ref<Node> circle;
	Ref<Image> loading;

private:
	void OnProgress(float fraction);
	void OnFinish(bool success);
	// The download of a room still reports after the button is gone.
	bool isDestroyed() const { return IsDestroyed(); }
	void Sync();
	// Downloads the rooms in the background, one after the other.
	void FetchNextRoom();
	void OnRoomFetched(bool success);
	void Open();

	// The index in the list of the rooms' asset groups.
	size_t nextRoomGroup = 0;
	// The player has pressed during the download.
	Intent intent;
	// The window's assets are being downloaded.
	bool syncing = false;
	DownloadBackoff backoff;
};
}
