#include "Achievement.h"
#include "Dock.h"
#include "XiaoGeiMu.h"

namespace Rivu {
// A card that a fish has dropped: it opens a small game.
class DockGeiMuUIXiaoGeiMu : public Dock {
public:
	DockGeiMuUIXiaoGeiMu() : Dock("ui_mini_game", "mini_game_card", Right, 9) {}
	void OnStart() override
	{
		pos = Achievement::isShowAchievement ? RightNext : Right;
		SetVisible(XiaoGeiMu::cardNum > 0);
	}
	// True when a card has just flown in; else the server has told of all.
	void OnCards(Args args)
	{
		if((args.At(0).As<bool>() || XiaoGeiMu::cardDic.contains(XiaoGeiMu::roomId)) && XiaoGeiMu::cardNum > 0)
			Show();
	}
	void OnGone(Args) { Hide(); }
	void OnAchievements(Args) { pos = RightNext; }
};

DOCK(DockGeiMuUIXiaoGeiMu, "game")
{
	HEARS("get_xiao_gei_mu_data", OnCards);
	HEARS("del_xiao_gei_mu_btn", OnGone);
	HEARS("show_achievement_btn", OnAchievements);
}
}
