#pragma once

#include "client/core/Cooldown.h"
#include "client/models/Activity.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
class SideTab;

// A window of activities: their tabs, and the page of the selected one. The page stays while its activity runs, and gets the
// server's data with every new list. Subclasses only differ in their tabs.
class ActivityWindow : public WindowBase {
public:
	void OnStart() override;
	void OnUpdate();
	void OpenTab(int index);
	virtual void ShowTabs() = 0;
	// Opens an activity by its id or name.
	virtual void OnJump(const Text &activity);
	void OnLock() { lockMask->SetActive(true); }
	void OnUnlock() { lockMask->SetActive(false); }
	void OnLockMask();
	void OnTimeOver();

	Ref<Node> contentRoot, lockMask;
	// Shown without a page.
	Ref<Label> missing;

protected:
	using Info = Obj<Activity::ActivityInfo>;

	// Requests the list from the server.
	virtual void SendRequest() = 0;
	virtual Activity::Infos RunningActivities() const = 0;
	// Scrolls the tab into view.
	virtual void ScrollToTab(int) {}
	virtual void ReportOpened(int index) const = 0;
	void Select(int index);
	void ShowTab(Ref<SideTab> tab, int index);
	static bool IsDue(const Info &info);
	// Whether the activity began lately, and the player has not opened it.
	static bool IsNew(const Info &info);
	// The next activity with something to claim, after `index` or from the start, and wrapping around.
	std::optional<int> DueAfter(std::optional<int> index) const;

	Activity::Infos activities;
	Text selectedId;

private:
	void ShowActivities();
	void LoadPage(const Info &info);

	Ref<Node> page;
	// While it runs, the server's lists may still change the page. Ends with the player's first choice.
	Cooldown settling;
};
}
