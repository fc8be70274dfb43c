// Buttons for activities that do more than open a window.
#pragma once

#include "Component.h"
#include "DownloadBackoff.h"
#include "Intent.h"

namespace Rivu {
// The button for all activities. Downloads the window's assets as soon as the button appears, then those of the rooms;
// a press during the download opens the window afterwards. At a table the first page depends on the player's cannon.
class ActivityDock : public Component {
public:
	void OnStart() override { Sync(); }
	void OnBtnClick();
	void OnProgress(float fraction);
	void OnFinish(bool success);

	// Shown during the download.
	Ref<Node> circle;
	Ref<Image> loading;

private:
	// A running download still reports after the button is gone.
	bool isDestroyed() const { return IsGone(); }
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

// Requests the prizes of the magic box before opening its window.
class MagicBoxButton : public Component {
public:
	// The answer opens the window.
	static void Request();
	void OnBtnClick() { Request(); }
	void OnRewardsList(Args);
	void OnRefresh(Args);
	void Open();
};

// Leads to the magic box from elsewhere, and hides while that is closed.
class MagicBoxWay : public Component {
public:
	void OnEnable() override;
	void OnBtnClick() { MagicBoxButton::Request(); }
};

// The festival button; its icon follows the current festival.
class ThemeBtn : public Component {
public:
	void OnStart() override { ShowIcon(); }
	void OnUpdate(Args) { ShowIcon(); }
	void OnBtn();

	Ref<Image> icon;

private:
	void ShowIcon();
};

// Opens the offer for players who have run out of coins.
class DoleBtn : public Component {
public:
	void OnBtnDole();
};
}
