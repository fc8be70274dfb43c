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

// There is room for two.
class AchievementUnlock : public Component {
public:
	void OnNews(Args args);
	// He has been to their window meanwhile.
	void OnCollected(Args args);

	Ref<AchievementUnlockItem> unlock1, unlock2;

private:
	Ref<Node> Show(Ref<Node> at);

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
