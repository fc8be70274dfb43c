/*
 * Fills two localized texts with numbers as they appear: the free games' wilds from the model, and
 * a spin count from the rules. The remaining windows add nothing to their base classes.
 */
#include "RezivivEdodWindows.h"

#include "RezivivEdodModel.h"
#include "client/View.h"
#include "client/core/MachineRules.h"

namespace NS_FORTUNE_WILD {
void RezivivEdodTransToFreeGame::OnStart()
{
	SlotsActionWindow::OnStart();
	wild_count->text = Texts::Format(Config::Str("string_rezivivedod_with_frames"), {RezivivEdodModel::Inst().frames().free_wild_cnt});
}

void RezivivEdodFramesText::OnEnable()
{
	// Replaces the base class's OnEnable without calling it, so the text is set here alone.
	node->Get<LabelBase>()->text = Texts::Format(Config::Str(key), {LionGoldRules::WILD_FRAME_SPINS});
}

REFLECT(RezivivEdodTransToFreeGame, SlotsActionWindow) { FIELDS(wild_count); }
REFLECT(RezivivEdodSpineTrans, SlotsActionWindow) {}
REFLECT(RezivivEdodFreeGameAdd, SlotsActionWindow) {}
REFLECT(RezivivEdodFreeGameWin, SlotsActionWindow) {}
REFLECT(RezivivEdodWinJackpot, JackpotWindow) {}
REFLECT(RezivivEdodRule, GameRule) {}
REFLECT(RezivivEdodFramesText, AppWidgets::UILocalizeKey) {}
}
