// A number that turns by like a reel, and stops on what it is told.
#pragma once

#include "SlotsController.h"

namespace NS_SLOTS {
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
}
