#pragma once

#include "QuestWindow.h"
#include "SeasonRanking.h"

namespace Rivu {
// All windows of the contest: a chest in them tells what it holds.
class SeasonWindow : public NS_SLOTS::QuestWindow {
public:
	void OnStart() override;
	void OnHelpBtn();
	void OnClose(Args) { CloseWindow(); }
};

// One with everybody's place, and the player's own below.
class SeasonListWindow : public SeasonWindow {
public:
	void OnStart() override;
	void OnLayout() override;

	Ref<Node> rankContainer, selfInfoPos;

protected:
	void ShowPlaces(const Json &places, const Json &self, int32_t type);

	Ref<Competitionranklist> rankList;
	Ref<Node> selfInfo;
	Ref<Competitionrankanim> rankAnim;

private:
	bool isRanked = false;
};
}
