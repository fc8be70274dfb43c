#pragma once

#include "Component.h"

namespace NS_SLOTS {
// A loading page between the slots' scenes. Its bar fills within a third of a second.
class SlotsLoadingPage : public Component {
public:
	Ref<Slider> slider;

protected:
	// Moves the bar. Called once per frame after everything has been loaded.
	void FillBar();

	// The bar is full: the next scene can open.
	bool isFull = false;

private:
	// The part of the bar that is filled, from 0 to 1.
	float shownProgress = 0;
};
}
