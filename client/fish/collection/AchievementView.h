// Achievements outside their window: their button, opening and closing the window, and the introduction of the whole feature.
#pragma once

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
	void OnShow();
	void OnHide();
	void OnOpened();

private:
	// The open window.
	Ref<Node> view;
};

// Introduces achievements, then flies to the place of their button.
class AchievementStart : public Component {
public:
	void OnStart() override { Run(&AchievementStart::Play); }

	// All that flies.
	Ref<Node> go;
	// Parts of `go` that disappear before it flies.
	Ref<Node> title, bg, saoguang;

private:
	Routine Play();
};
}
