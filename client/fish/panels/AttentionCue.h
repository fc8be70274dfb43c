#pragma once

#include "Component.h"

namespace Rivu {
// On whatever asks the player at the table to do something. While a show or a hunt runs, or something is told in the middle,
// nobody sees it, unless he has opened it himself.
class AttentionCue : public Component {
public:
	void OnFrame() override;

	bool isSeen = true, isLookedAt = false;

private:
	void LetThrough();

	double lastBusy = -1e9;
};
}
