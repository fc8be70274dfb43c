// What a table and the lobby have of the achievements beside their window: it opens and closes here; what was just reached
// is told on small cards; and the whole has an opening of its own.
#pragma once

#include "AchievementMessages.h"
#include "Component.h"

namespace Rivu {
class AchievementView : public Component {
public:
	void OnStart() override;
	void OnShow(Args);
	void OnHide(Args);
	void OnOpened(Args);
	// The gift for a stronger cannon has opened them, and has been looked at.
	void OnGiftClosed(Args);
	void OnRewardSeen(Args);

private:
	Ref<Node> view;
};

// The card of one that was reached. A tap leads to its group.
class AchievementUnlockItem : public Component {
public:
	void ShowUnlockView(int index, const AchievementNews &news);
	void OnBtnClose();
	void OnBtnLink();

	Ref<Lettering> textPoint, desc;
	Ref<Image> icon;

private:
	void Leave();

	int index = 0;
	int32_t mainId = 0;
};

// There is room for two. Others wait, also while a boss or a window is looked at.
class AchievementUnlock : public Component {
public:
	void OnFrame() override;
	void OnNews(Args args);
	void OnHideItem(Args args) { unlockStatus.at(size_t(args.At(0).As<int>())) = false; }
	void OnBossBegin(Args);
	void OnBossEnd(Args) { suspendTimeEnd = 0; }

	Ref<AchievementUnlockItem> unlock1, unlock2;

private:
	void Show(int index);

	std::array<bool, 2> unlockStatus{};
	double suspendTimeEnd = 0;
	std::deque<AchievementNews> pendingItems;
};

// Announces them, and flies to where their button will stand.
class AchievementStart : public Component {
public:
	void OnStart() override { Run(&AchievementStart::Play); }

	Ref<Node> go, title, bg, saoguang;

private:
	Routine Play();
};
}
