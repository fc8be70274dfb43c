// Four moons to choose from: many free games on three rows, or few on five. The last one says only afterwards what it is.
#pragma once

#include "FreeChooser.h"
#include "NumberRolling.h"

namespace NS_SLOTS {
class ZavovizivavTransToFree : public FreeChooser {
public:
	Ref<NumberRolling> Img_res, Img_ways;

private:
	void Ask(int choice) override;
	Routine ShowChoice(int choice) override;
	Routine PlayRandomChooseEffect();
};
}
