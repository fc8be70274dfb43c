// The buttons that lead to activities, where there is more to it than a window.
#pragma once

#include "Component.h"
#include "DownloadBackoff.h"
#include "Wish.h"

namespace Rivu {
// All activities together. What their window needs is fetched as soon as the button is there, and then the other rooms; who
// presses it before that is led there later. At a table the window begins with what suits the player's cannon.
class ActivityDock : public Component {
public:
	void OnStart() override { Sync(); }
	void OnDestroy() override { isDestroyed = true; }
	void OnBtnClick();
	void OnProgress(float part);
	void OnFinish(bool success);

	// Shown while he waits.
	Ref<Node> circle;
	Ref<Image> loading;

private:
	void Sync();
	void FetchRooms(bool success);
	void Open() const;

	size_t fetched = 0;
	Wish wish;
	bool syncing = false, isDestroyed = false;
	DownloadBackoff backoff;
};

// Asks what lies in the magic box before it opens it.
class MagicBoxButton : public Component {
public:
	void OnBtnClick();
	void OnRewardsList(Args);
	void OnRefresh(Args);
	void Open();
};

// The festival's button: its picture follows what is celebrated.
class ThemeBtn : public Component {
public:
	void OnStart() override { OnUpdate({}); }
	void OnUpdate(Args);
	void OnBtn();

	Ref<Image> icon;
};

class DoleBtn : public Component {
public:
	void OnBtnDole();
};
}
