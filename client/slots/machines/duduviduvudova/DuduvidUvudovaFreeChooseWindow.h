// Four scrolls, each with another tide: many free games, or few with great wilds. The last one says only afterwards what it is.
#pragma once

#include "FreeChooser.h"
#include "SlotsController.h"

namespace NS_SLOTS {
// A number that turns by like a reel, and stops on what it is told.
class NumberRolling : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void PlayRolling(std::vector<int> numbers);
	void StopRolling(int number);

	Ref<SlotsController> reel;
	// Before each number.
	Text sign;

private:
	void OnSymbolUpdate(SymbolInfo info);

	std::vector<int> passing;
	size_t curIndex = 0;
	int result = 0;
};

class DuduvidUvudovaFreeChooseWindow : public FreeChooser {
public:
	Ref<NumberRolling> TopRolling, LeftRolling, RightRolling;

private:
	Routine ShowChoice(int choice) override;
};
}
