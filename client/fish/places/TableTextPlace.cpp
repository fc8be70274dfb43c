#include "FocusAreas.h"
#include "OwnWins.h"
#include "TableNoticePlace.h"
#include "TablePrompt.h"
#include "TableStage.h"
#include "WinPanelPlaces.h"
#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"

namespace Rivu {
// The place for short texts at the table: over the skills. Nothing swims behind them. They wait while a panel asks for something.
class TableTextPlace : public TableNoticePlace {
public:
	bool IsFree() const override { return !notice && HasRoom(); }

	// A text makes way for what the player does, and comes back after it.
	void OnFrame() override
	{
		TableNoticePlace::OnFrame();
		// Hints to a skill stand at its button.
		const Vec2 at = notice ? Position::GetNodePositionUI(*notice) : PlaceUI();
		const bool hasToGo = IsPlayerBusy() || IsBossNear(at) || OwnWins::CoveredArea(at, SizeUI(), notice) > 0;
		if(hasToGo)
			lastBusyTime = Time::GameTime();
		if(!notice)
			return;
		if(notice != shownNotice) {
			shownNotice = notice;
			GameView::HideBelow(notice, SizeUI());
		}
		if(!notice->IsActive())
			notice->SetActive(HasRoom() && !GameView::IsBossInScreen());
		else if(hasToGo) {
			notice->SetActive(false);
			WinPanelPlaces::Release(notice);
		}
	}

private:
	// A boss arrives, the player fights him or has a show, aims at a target of his choice, or looks at a panel that he has opened.
	static bool IsPlayerBusy()
	{
		const bool hasHero = TableStage::IsFightRunning() || TableStage::IsHuntRunning() || TableStage::IsTaken() ||
			TableStage::IsSceneShown();
		return hasHero || Game::play.IsLocking() || TouchEngine::IsPanelOpen();
	}

	bool IsBossNear(Vec2 at) const
	{
		constexpr double AHEAD_SECONDS = 0.5;
		return FocusAreas::CoveredBossWay(at, SizeUI(), AHEAD_SECONDS) > 0;
	}

	bool HasRoom() const
	{
		// A boss who comes there before the text has been read would have it on his cloud.
		constexpr double READING_SECONDS = 5;
		constexpr Vec2 MARGIN{100, 100};
		// Between the fight and the show.
		constexpr double CALM_SECONDS = 1.5;
		return NoticePlace::IsFree() && Time::GameTime() > lastBusyTime + CALM_SECONDS && !TablePrompt::IsAnyDue() && IsFreeOfWins() &&
			FocusAreas::CoveredBossWay(PlaceUI(), SizeUI() + MARGIN, READING_SECONDS) == 0;
	}

	double lastBusyTime = Time::NEVER;
	Ref<Node> shownNotice;
};

REFLECT(TableTextPlace, TableNoticePlace) {}
}
