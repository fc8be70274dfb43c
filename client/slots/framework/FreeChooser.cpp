#include "FreeChooser.h"

#include "SlotsActionMgr.h"
#include "SlotsAudio.h"
#include "SlotsModel.h"
#include "SlotsMsgCenter.h"
#include "SlotsMsgFactory.h"
#include "View.h"

namespace NS_SLOTS {
namespace {
	constexpr float PATIENCE = 15;
}

void FreeChooser::Ask(int choice) { SlotsMsgFactory::SelectFreeGameType(choice); }

void FreeChooser::SetOpen(bool on)
{
	for(Ref<Button> choice : choices)
		choice->interactable = on;
}

void FreeChooser::Choose(int choice)
{
	if(chosen)
		return;
	chosen = choice;
	SetOpen(false);
	SlotsAudio::PlayEffect("ui_click");
	CallIn(&FreeChooser::GiveUp, PATIENCE);
	Ask(choice);
}

// The server may have dealt, and only its answer was lost.
void FreeChooser::GiveUp()
{
	chosen = 0;
	SetOpen(true);
	SlotsMsgCenter::ChoiceFailed();
}

// The queue hears here which game follows: some machines let him choose that, too.
void FreeChooser::OnEventSelectorResult(Args args)
{
	if(!IsPending(&FreeChooser::GiveUp))
		return;
	Cancel(&FreeChooser::GiveUp);
	const SlotsModel &model = SlotsModel::Inst();
	if(SlotsDataParser::Int(args.At(0).As<Json>(), "code") || !model.IsSpecialGame())
		return GiveUp();
	SlotsActionMgr::Inst().addOneAction("evt_switch_game_type", model.IsBonusGame() ? BONUS_GAME : FREE_GAME);
	Run(&FreeChooser::ShowChoice, chosen);
}

Routine FreeChooser::ShowChoice(int)
{
	Hide();
	co_return;
}

REFLECT(FreeChooser, SlotsActionWindow)
{
	FIELDS(choices);
	METHODS(Choose);
	HEARS("evt_select_game_type_back", OnEventSelectorResult);
}
}
