// The button of the cards that fish drop: each opens a small game.
#include "XiaoGeiMu.h"
#include "client/fish/collection/Achievement.h"
#include "client/fish/table/TableEvents.h"
#include "client/ui/docks/Dock.h"

namespace Rivu {
// In the place of the achievements, or behind "More" once these have it.
class DockGeiMuUIXiaoGeiMu : public Dock {
public:
	DockGeiMuUIXiaoGeiMu() : Dock("ui_mini_game", "mini_game_card", Right) {}

	void OnStart() override
	{
		pos = Achievement::isShowAchievement() ? LeftNext : Right;
		SetVisible(XiaoGeiMu::cardNum() > 0);
	}

	void OnCards(const CardsChanged &)
	{
		if(XiaoGeiMu::cardNum() > 0)
			Show();
	}

	// The card that is played, even the last one, stays until its game opens.
	void OnGone() { Hide(); }
	void OnAchievements() { pos = LeftNext; }
};

DOCK(DockGeiMuUIXiaoGeiMu, "game")
{
	HEARS(CardsChanged, OnCards);
	ON_EVENT("del_xiao_gei_mu_btn", OnGone);
	ON_EVENT("show_achievement_btn", OnAchievements);
}
}
