// Achievements outside their window: their button, opening and closing the window, the cards for achievements just reached, and the
// introduction of the whole feature.
#pragma once

#include "Achievement.h"
#include "AchievementMessages.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The button that asks for the achievements. Their window opens with the answer.
class AchievementBtn : public Component {
public:
	void OnBtnAchievement();
};

// Opens and closes the window, and brings the cards to a table.
class AchievementView : public Component {
public:
	void OnStart() override;
	void OnShow(Args);
	void OnHide(Args);
	void OnOpened(Args);

private:
	// The open window.
	Ref<Node> view;
};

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
	int32_t mainId = 0;
};

// Shows up to two cards in a notice.
class AchievementUnlock : public Component {
public:
	void OnNews(Args args);
	// The achievement was collected in the window.
	void OnCollected(const AchievementCollected &collected);

	// The templates of the first and the second card.
	Ref<AchievementUnlockItem> unlock1, unlock2;

private:
	Ref<Node> Show(Ref<Node> parent);

	std::deque<AchievementNews> pendingItems;
};

// Introduces achievements, then flies to the place of their button.
class AchievementStart : public Component {
public:
	void OnStart() override { Run(&AchievementStart::Play); }

	// All that flies.
	Ref<Node> go;
	// These parts of `go` disappear before it flies.
	Ref<Node> title, bg, saoguang;

private:
	Routine Play();
};
}
