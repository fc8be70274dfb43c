#pragma once

#include "engine/ui/Button.h"

// Ignores a second tap that comes too soon.
class BanMistakeTouchBtn : public Button {
public:
	void OnCreate() override;
	void OnClick();

	// Seconds until the next tap counts.
	float recoverTime = 2;

private:
	void Recover() { isPending = false; }
};
