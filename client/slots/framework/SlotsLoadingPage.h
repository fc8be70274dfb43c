#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// A loading page between the slots' scenes. Its bar fills by itself within half a second: it measures no loading.
class SlotsLoadingPage : public Component {
public:
	Ref<Slider> slider;

protected:
	// Moves the bar on. Called once per frame.
	void FillBar();

	// Whether the bar is full, so that the next scene can open.
	bool IsFull() const;

private:
	// The part of the bar that is filled, from 0 to 1.
	float shownProgress = 0;
};

// The hero of a machine on its loading page, who greets the player with a sound.
class LoadingHero : public Component {
public:
	void OnEnable() override;

	Text sound;
};
}
