/*
 * Fills the parents of a machine's scene with their prefabs when the canvas is created: top frame,
 * side buttons, bottom bar and touch effect.
 */
#include "SlotsGameUI.h"

#include "client/View.h"

using namespace Rivu;

namespace NS_SLOTS {
void SlotsGameUI::OnCreate()
{
	Asset::LoadPrefab(top, "slots_hall_ui", "slots_top_frame");
	Asset::LoadPrefab(sides, "slots_hall_ui", "dock_slotsgame");
	Asset::LoadPrefab(bottom, "slots_common_game_ui", "UIBottomFrame");
	Asset::LoadPrefab(effect, "slots_effect_touch", "ui_touch_effect");
}

REFLECT(SlotsGameUI, Component) { FIELDS(sides, top, bottom, effect); }
}
