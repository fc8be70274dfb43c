// The buttons that lead to the season. At a table it uses the slot that all activities share.
#include "Competitionbtn.h"
#include "Competitioncmd.h"
#include "Competitiondata.h"
#include "client/ui/docks/Dock.h"

namespace Rivu {
// The button of the season, in the lobby and at machines.
class DockSeason : public Dock {
public:
	using Dock::Dock;
	using Kind = DockSeason;

	void OnStart() override
	{
		Competitioncmd::getBaseInfo();
		SetVisible(Competitiondata::isCanShowByGameLogic());
	}

	void OnChange()
	{
		const bool wasVisible = visible;
		SetVisible(Competitiondata::isCanShowByGameLogic());
		if(visible && !wasVisible)
			Competitioncmd::getRankInfo();
	}

	// After a reconnect, earlier requests are lost.
	void OnLogin() { Competitioncmd::getBaseInfo(); }
	int64_t SecondsLeft() const override { return Competitiondata::season().leftSeconds; }
};

class DockCompetitionFishHall : public DockSeason {
public:
	DockCompetitionFishHall() : DockSeason("ui_dock", "btnCompetition_lobby", Left, -1) {}
};

class DockCompetitionSlots : public DockSeason {
public:
	DockCompetitionSlots() : DockSeason("ui_dock", "btnCompetition_slot", Right, 11) {}

	void OnStart() override
	{
		DockSeason::OnStart();
		Competitioncmd::getLastRankPop();
	}
};

// A button that opens the season's ranking, in the slots' top bar and elsewhere. Visible while a season runs.
class SeasonButton : public Component {
public:
	void OnStart() override
	{
		Competitioncmd::getBaseInfo();
		ShowWhileOpen();
	}

	void ShowWhileOpen() { button->SetActive(Competitiondata::status() == Competitiondata::STATUS_OPEN); }
	void OnLogin() { Competitioncmd::getBaseInfo(); }
	void OnBtn() { Competitionbtn::OpenRanking(); }

	Ref<Node> button;
};

REFLECT(DockSeason, Dock)
{
	ON_EVENT("competition_get_base_info", OnChange);
	ON_EVENT("ZHENZHU_ACTIVITY_OVER", OnChange);
	ON_EVENT("evt_slots_level_up", OnChange);
	ON_EVENT("login_finish", OnLogin);
}

REFLECT(SeasonButton, Component)
{
	FIELDS(button);
	METHODS(OnBtn);
	ON_EVENT("competition_get_base_info", ShowWhileOpen);
	ON_EVENT("ZHENZHU_ACTIVITY_OVER", ShowWhileOpen);
	ON_EVENT("login_finish", OnLogin);
}

DOCK(DockCompetitionFishHall, "lobby") {}
DOCK(DockCompetitionSlots, "slots_game") {}
}
