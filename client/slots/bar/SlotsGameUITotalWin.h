#pragma once

#include "client/slots/framework/SlotsBarEvents.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/messages/Slots.h"
#include "client/ui/widgets/CountUpLabel.h"

namespace NS_SLOTS {
// The win on the machine's bar. It counts every win, and keeps the sum of a feature.
class SlotsGameUITotalWin : public Component {
public:
	void OnStart() override;
	void OnEvtBigWinRefreshEffect(int64_t coins);
	void OnEvtSmallWinRefreshEffect(int64_t coins);
	void OnEvtMinimumWinRefreshEffect(int64_t coins);
	void OnEvtCustomizeRefreshEffect(const WinAdded &win);
	void OnEvtBigWinEnd() { Finish(); }
	void OnEventQuickSettlement() { Finish(); }
	void OnEvtModifyShowZero(const ZeroWinShown &zeroWin);
	void OnEventGameStatusChanged();
	void OnGameTypeChanged(SLOTS_GAME_TYPES type);

	// The node of the amount, to which effects fly; null without a machine.
	static Ref<Node> Place() { return totalWinPos; }

	Ref<CountUpLabel> Text_totalWin;
	// Coins that spring from the amount.
	Ref<Node> totalWinEffect;
	Ref<Animator> anim;
	// The places for news, which are shown while there is no win.
	Ref<Node> news;

private:
	// Sets the amount without counting.
	void ModifyTotalWinNum(int64_t coins);
	// False when the amount has already been counted.
	bool CountUpTo(int64_t target, float seconds);
	bool CountWin(int64_t win);
	void CoverMachine();
	void Finish();
	// The amount is counted, or the player has skipped that.
	void DoAfterRefreshEnd();
	void Clear();

	static inline Ref<Node> totalWinPos;
	// Whether the bar shows a win of 0, in place of the news.
	bool showZero = false;
	// Covers the machine while the amount is counted.
	Ref<Node> mask;
};

// Covers the machine while a win is counted. A tap skips to the end.
class SlotsGameMask : public Component {
public:
	void OnBtnScreen();

private:
	// Only the first tap counts.
	bool isClicked = false;
};
}
