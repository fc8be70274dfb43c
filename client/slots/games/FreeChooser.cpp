/*
 * Takes a single pick from a row of buttons and turns the server's answer into the next queued
 * action. Choose freezes the buttons, starts the animations and sends the request; the reply event
 * then either queues the bonus or free game and runs ShowChoice, or ends in GiveUp. The delayed
 * GiveUp call is also the sign that an answer is still awaited, so both handlers depend on it.
 */
#include "FreeChooser.h"

#include "client/View.h"
#include "client/slots/framework/MachineModel.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsMsgCenter.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace NS_SLOTS {
// The window opens over reels that the player may be tapping, and a choice cannot be undone.
void FreeChooser::OnStart()
{
	SlotsActionWindow::OnStart();
	for(Ref<Button> choice : choices)
		choice->costs = true;
}

void FreeChooser::Choose(int choice)
{
	// Nothing here clears `chosen`, so a second press finds it set and sends nothing.
	if(chosen)
		return;

	chosen = choice;
	for(Ref<Button> button : choices)
		button->interactable = false;

	// The chosen button reacts at once, however slow the connection is.
	ChosenButton()->Get<Animator>()->Play("chosen");
	light->localPos = ChosenButton()->localPos;
	anim->Play("forward");

	// Set before the request goes out, so that an answer finds the call pending however soon it
	// comes.
	CallIn(&FreeChooser::GiveUp, SlotsMsgCenter::TIMEOUT_SECONDS);
	SendRequest(choice);
}

void FreeChooser::OnEventSelectorResult(const Json &result)
{
	// An answer that comes after the timeout, or without a choice, is dropped: GiveUp has run
	// already or nothing was asked.
	if(!IsPending(&FreeChooser::GiveUp))
		return;
	Cancel(&FreeChooser::GiveUp);
	const SlotsModel &model = SlotsModel::Inst();
	// An answer without an error code still fails when the model has not entered a special game.
	if(SlotsDataParser::Int(result, "code") || !model.IsSpecialGame())
		return GiveUp();
	// Some choices lead to the bonus game.
	SlotsActionMgr::Inst().addOneAction("evt_switch_game_type", model.IsBonusGame() ? BONUS_GAME : FREE_GAME);
	Run(&FreeChooser::ShowChoice, *chosen);
}

void FreeChooser::SendRequest(int choice) { SlotsMsgFactory::SelectFreeGameType(choice); }

Routine FreeChooser::ShowChoice(int)
{
	Hide();
	co_return;
}

Routine FreeChooser::BringForward()
{
	constexpr float BURN_SECONDS = 1.5f, MELT_SECONDS = 1.3f, MOVE_SECONDS = 0.35f;
	constexpr float CHOSEN_SCALE = 1.25f;

	MachineSounds::Play("EFFECT_CHOICE_FIRE");
	co_await Seconds(BURN_SECONDS);
	MachineSounds::Play("EFFECT_CHOICE_MELT");
	MeltOthers();
	co_await Seconds(MELT_SECONDS);
	MoveToMiddle(MOVE_SECONDS);
	Tween::Scale(ChosenButton(), CHOSEN_SCALE, MOVE_SECONDS);
	co_await Seconds(MOVE_SECONDS);
}

void FreeChooser::MoveToMiddle(float seconds)
{
	// The light took over the button's localPos in Choose, so both start from the same coordinates
	// and end at zero together.
	for(Ref<Node> part : {ChosenButton(), light})
		Tween::Move(part, {}, seconds)->Ease(EaseType::CubicInOut);
}

void FreeChooser::MeltOthers()
{
	for(Ref<Button> other : choices) {
		if(other->node != ChosenButton())
			Melt(other->node);
	}
}

void FreeChooser::Melt(Ref<Node> other) { other->Get<Animator>()->Play("melt"); }

// Choices count from 1, the list from 0. Numbers out of range are clamped: of three buttons, 5
// gives the third and 0 the first. The list needs at least one button.
Ref<Node> FreeChooser::ChosenButton() const { return choices.At(max(min(chosen.value_or(1), choices.Size()), 1) - 1)->node; }

// The buttons stay disabled: the new state says what is still open.
void FreeChooser::GiveUp() { SlotsMsgCenter::FailChoice(); }

REFLECT(FreeChooser, SlotsActionWindow)
{
	FIELDS(choices, light);
	METHODS(Choose);
	ON_EVENT("evt_select_game_type_back", OnEventSelectorResult);
}
}
