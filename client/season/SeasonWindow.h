#pragma once

#include "QuestWindow.h"
#include "SeasonRanking.h"

namespace Rivu {
// The base class of the contest's windows: a press on a chest shows its content.
class SeasonWindow : public NS_SLOTS::QuestWindow {
public:
	void OnStart() override;
	void OnHelpBtn();
	void OnClose(Args) { CloseWindow(); }
};

// A window with the ranking, and the player's own row below.
class SeasonListWindow : public SeasonWindow {
public:
	void OnStart() override;
	void OnLayout() override;

	Ref<Node> rankContainer, selfInfoPos;

protected:
	void FillRanking(const Json &ranking, const Json &self, Competitiondata::PropType type);

	Ref<Competitionranklist> rankList;
	Ref<Node> selfInfo;
	Ref<Competitionrankanim> rankAnim;

private:
	bool isRanked = false;
};
}
