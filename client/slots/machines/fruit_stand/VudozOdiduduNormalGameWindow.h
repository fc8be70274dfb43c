#pragma once

#include "VudozOdiduduAudio.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/games/ReelGame.h"

namespace NS_SLOTS {
class VudozOdiduduSymbol : public ReelSymbol {};

// The reels of Fruit Stand in all its games. When only the last star is missing, all but its reel goes dark. In free games a
// board shows the multiplier.
class VudozOdiduduNormalGameWindow : public ReelGame {
public:
	void OnStartSpin() override;
	void OnStopSpin() override;
	void OnRefreshJackpotText() { Run(&VudozOdiduduNormalGameWindow::RefreshJackpotText); }
	void OnEventTransition();
	void OnDelayTime(float seconds);
	void SetupResult() override;
	void StopWithoutResult() override;
	void SwitchGameType() override;

	// Shown while only the last reel still turns, and all others have a star.
	Ref<Node> lastStar;
	// The board with the multiplier of the free games.
	Ref<Node> FreeNumParent;
	// Hangs in the board's place in the normal game.
	Ref<Node> sign;
	Ref<LabelBase> FreeNum;
	Ref<VudozOdiduduAudioControl> normalAudio;
	Ref<VudozOdiduduFreeAudioControl> freeAudio;

private:
	void OnColumnBounce(int column) override;
	Routine ShowAfterStop() override;
	void ShowDrumModeEffect(bool on);
	void SetFreeNumber(int number);
	// The multiplier grows on its board, then the reels turn.
	Routine RefreshJackpotText();
};
}
