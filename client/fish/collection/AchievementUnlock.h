// The cards for achievements just reached.
#pragma once

#include "Achievement.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The card of an achievement just reached. A tap opens its group.
class AchievementUnlockItem : public Component {
public:
	// `cardIndex`: 0 or 1, among the cards of one notice. They are shown one after the other.
	void ShowUnlockView(int cardIndex, const AchievementNews &news);
	void OnBtnClose();
	void OnBtnLink();

	Ref<LabelBase> textPoint, desc;
	Ref<Image> icon;

private:
	void HideItem();

	int index = 0;
	int mainId = 0;
};

// Shows up to two cards in a notice.
class AchievementUnlock : public Component {
public:
	void OnNews(const AchievementNews &news);
	// The achievement was claimed in the window.
	void OnClaimed(const AchievementClaimed &claimed);
	// A boss has come, or a show: what the player had no time to read is told again afterwards.
	void OnMadeWay();

	// The templates of the first and the second card.
	Ref<AchievementUnlockItem> unlock1, unlock2;

private:
	Ref<Node> Show(Ref<Node> parent);

	std::deque<AchievementNews> pendingItems;
	// What the last notice tells, and since when.
	std::vector<AchievementNews> told;
	double tellTime = 0;
};
}
