// Four moons: many free games on three rows, or fewer on up to five. The last one is a surprise.
#pragma once

#include "FreeChooser.h"
#include "NumberRolling.h"

namespace NS_SLOTS {
class ZavovizivavTransToFree : public FreeChooser {
public:
	Ref<NumberRolling> Img_res, Img_ways;

private:
	void SendRequest(int choice) override;
	Routine ShowChoice(int choice) override;
	Routine PlayRandomChooseEffect();
};
}
