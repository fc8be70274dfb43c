#include "FreeChooser.h"

#include "MachineModel.h"
#include "SlotsActionMgr.h"
#include "SlotsAudio.h"
#include "SlotsGameView.h"
#include "SlotsMsgFactory.h"
#include "Tween.h"
#include "View.h"

namespace NS_SLOTS {
namespace {
	constexpr float BURNS = 1.5f, MELTS = 1.3f, MOVES = 0.35f;
}

// It comes over reels that he may be tapping, and there is no second one.
void FreeChooser::OnStart()
{
	SlotsActionWindow::OnStart();
	for(Ref<Button> choice : choices)
		choice->costs = true;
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
	// However slow the line is, the player sees what he has taken.
	ChosenCard()->Get<Animator>()->Play("chosen");
	light->localPos = ChosenCard()->localPos;
	anim->Play("forward");
	SlotsAudio::PlayEffect("ui_click");
	CallIn(&FreeChooser::GiveUp, TIMEOUT);
	Ask(choice);
}

// The choices stay shut: what is open then comes with the table.
void FreeChooser::GiveUp() { SlotsGameView::ChoiceFailed(); }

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

Ref<Node> FreeChooser::ChosenCard() const { return choices.At(std::clamp(chosen, 1, choices.Size()) - 1)->node; }

void FreeChooser::MeltOthers()
{
	for(Ref<Button> other : choices)
		if(other->node != ChosenCard())
			Melt(other->node);
}

void FreeChooser::Melt(Ref<Node> other) { other->Get<Animator>()->Play("melt"); }

Routine FreeChooser::BringForward()
{
	constexpr float LARGE = 1.25f;
	MachineSound("EFFECT_CHOICE_FIRE");
	co_await Seconds(BURNS);
	MachineSound("EFFECT_CHOICE_MELT");
	MeltOthers();
	co_await Seconds(MELTS);
	ToMiddle(MOVES);
	Tween::Scale(ChosenCard(), LARGE, MOVES);
	co_await Seconds(MOVES);
}

void FreeChooser::ToMiddle(float seconds)
{
	for(Ref<Node> part : {ChosenCard(), light})
		Tween::MoveX(part, 0, seconds)->Ease(EaseType::CubicInOut);
}

REFLECT(FreeChooser, SlotsActionWindow)
{
	FIELDS(choices, light);
	METHODS(Choose);
	HEARS("evt_select_game_type_back", OnEventSelectorResult);
}
}
