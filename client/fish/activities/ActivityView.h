#pragma once

#include "Activity.h"
#include "WindowBase.h"

namespace Rivu {
class SideTab;

// A window of activities: their names, and the page of the one that is open. It stays as long as its activity runs, and hears
// what the server tells of that with every new list. The windows only differ in where their tabs stand.
class ActivityWindow : public WindowBase {
public:
	void OnStart() override;
	void OnUpdate(Args);
	void OnSelect(Args args);
	void OnGameNotify(Args) { ShowTabs(); }
	// To an activity by its id or name.
	virtual void OnJump(Args args);
	void OnCloseActivity(Args) { CloseWindow(); }
	void OnLock(Args) { lockMask->SetActive(true); }
	void OnUnlock(Args) { lockMask->SetActive(false); }
	void OnLockMask();
	void OnTimeOver();

	Ref<Node> contentRoot, lockMask;
	// In place of a page.
	Ref<Label> missing;

protected:
	using Info = Obj<Activity::ActivityInfo>;

	// The server for its list.
	virtual void Ask() = 0;
	virtual Activity::Infos Running() const = 0;
	virtual void ShowTabs() = 0;
	// All of it to the player.
	virtual void Reveal(int) {}
	virtual void Report(int index) const = 0;
	void Select(int index);
	void ShowTab(Ref<SideTab> tab, int index) const;
	static bool IsDue(const Info &info);
	// The next one where something waits, from that place on and round again; -1 when there is none.
	int DueAfter(int index) const;

	Activity::Infos entries;
	Text shown;

private:
	void Fill();

	Ref<Node> page;
	// Somebody has asked for that page.
	bool isChosen = false;
	const double opened = Time::GameTime();
};

// What runs now, and how long it still does.
class ActivityView : public ActivityWindow {
public:
	void OnStart() override;
	void OnJump(Args args) override;
	// The board of notices lies in the same window.
	void OnBtnNotice();
	void OnBtnNext();

	Ref<Node> tab, btnNotice, anchor_notice, btnNext, allDone;
	Ref<ScrollView> scrollView;

protected:
	void Ask() override;
	Activity::Infos Running() const override;
	void ShowTabs() override;
	void Reveal(int index) override;
	void Report(int index) const override;

private:
	void ShowNext();

	std::vector<Ref<Node>> tabs;
};
}
