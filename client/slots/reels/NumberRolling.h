#pragma once

#include "SlotsColumnData.h"
#include "SlotsController.h"

namespace NS_SLOTS {
// A drum with numbers that stops on a given one.
class NumberRolling : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void PlayRolling(std::vector<int> numbers);
	void StopRolling(int number);

	Ref<SlotsController> reel;
	// Written before each number.
	Text sign;

private:
	void OnSymbolUpdate(SymbolInfo info);

	// The numbers that roll by.
	SlotsDataSourceMgr rolling;
	int result = 0;
};
}
