#pragma once

#include "SkippableShow.h"
#include "WinEffects.h"
#include "client/slots/framework/SlotsNearWinEffectMgr.h"
#include "client/slots/framework/SlotsVibrateEffect.h"

namespace NS_SLOTS {
// The reels of a machine, and the cells that win on them. The same reels can play the normal and the free game.
class ReelGame : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	virtual void OnStartSpin();
	virtual void OnStopSpin();
	void OnShowWinLineEffect();
	virtual void OnShowGetFreeGameEffect() { CelebrateSymbols(Model().ScatterCode(), "EFFECT_SCATTER_REWARD"); }

	// The result is in the model: the reels may stop on it.
	virtual void SetupResult();
	// The spin has failed: the reels stop on the previous result.
	virtual void StopWithoutResult();
	virtual void SwitchGameType();
	void PlayMusic();
	// Shows the machine's own effects once its reels stand. The spin ends after them.
	virtual Routine ShowAfterStop() { co_return; }
	// Highlights the cells with this symbol before the feature that it has won, then starts the next action.
	void CelebrateSymbols(int code, const Text &sound);
	void CelebrateSymbols(const std::function<bool(int code, int column)> &isShown, const Text &sound);

	Ref<SlotsController> reels;
	Ref<WinEffects> effects;
	Ref<SlotsNearWinEffectMgr> nearWin;
	Ref<SlotsVibrateEffect> vibrate;
	// The background of the normal game.
	Ref<Node> Go_bg_normal;
	// The background of the free game.
	Ref<Node> Go_bg_free;
	// The reels turn at least this long, even if the result arrives earlier.
	float minTurnSeconds = 0.6f;
	// How long the symbols that win a feature are highlighted.
	float celebrationSeconds = 2.5f;

protected:
	static MachineModel &Model() { return MachineModel::Current(); }
	virtual void OnColumnBounce(int column);
	// A reel that may complete a great win turns on for a while, and glows.
	virtual void ShowNearWin(int column);
	// Whether the symbol is heard to land. After an early stop it is heard once, on the last reel.
	bool PlaysLandingSound(int code, int column) const;
	std::vector<Ref<ReelSymbol>> SymbolsWith(int code) const;
	// The player has seen the symbols that have won a feature: starts the next action.
	virtual void EndCelebration();
	void StartNextAction();
	void HideWins();

	// STOP shortens the pause for a win, and what the machine shows after a spin.
	SkippableShow show;

	float RollingSecondsLeft() const { return std::max(minTurnSeconds - turnedSeconds, 0.01f); }

private:
	void OnSymbolUpdate(SymbolInfo info);
	void OnColumnNearWinEffectStart(int column);
	void OnColumnNearWinEffectEnd(int column) { nearWin->RemoveNearWinEffect(column); }
	void OnSlotsMoveFinish();
	Routine FinishSpin();
	Routine WaitForCelebration();
	Routine PauseBeforeNextAction(float seconds);
	// Starts to show the result.
	void ShowResult();
	void ShowNextWins();

	// For each reel, the part of a tall symbol that came in last; 0 when the symbol is complete.
	std::vector<int> tallParts;
	float turnedSeconds = 0;
	// The index of the next win that is shown alone; none before all have been shown together.
	std::optional<size_t> singleLineIndex;
};
}
