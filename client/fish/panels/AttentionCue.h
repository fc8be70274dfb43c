#pragma once

#include "Component.h"

namespace Rivu {
// On whatever asks the player at the table to do something. While a show or a hunt runs, or something is told in the middle,
// nobody sees it, unless he has opened it himself.
class AttentionCue : public Component {
public:
	void OnFrame() override;
	// By the player: it stays until he has chosen, and for its first seconds nothing hides it.
	void Open();
	void Close();
	// Whether something has hidden it since this was asked last.
	bool TakeHidden() { return std::exchange(wasHidden, false); }

	bool isSeen = true, isLookedAt = false, isOpened = false;

private:
	void EndLook() { isLookedAt = false; }
	void LetThrough();

	double lastBusy = -1e9;
	bool wasHidden = false;
};

// Where a card has just been: for a moment a tap there is still meant for it, and no shot.
class LateTaps : public Component {
public:
	void Begin();

private:
	void End() { node->SetActive(false); }
};
}
