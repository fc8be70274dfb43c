/*
 * Plays out the choice of free games and then hides the window. An ordinary choice only waits a
 * moment. The mystery choice swaps the question marks for three rolling numbers, which stop on the
 * values that the model holds in chosenGames.
 */
#include "DuduvidUvudovaFreeChooseWindow.h"

#include "DuduvidUvudovaModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineEffects.h"
#include "client/slots/framework/MachineSounds.h"

namespace NS_SLOTS {
Routine DuduvidUvudovaFreeChooseWindow::ShowChoice(int choice)
{
	constexpr float CHOICE_PAUSE_SECONDS = 0.8f, ROLL_SECONDS = 2;
	const DuduvidUvudovaModel &model = DuduvidUvudovaModel::Inst();
	co_await BringForward();

	if(choice == DuduvidUvudovaModel::MYSTERY) {
		questionMarks->SetActive(false);
		surprise->SetActive(true);
		surprise->Parent()->Find("text")->Get<LabelBase>()->text = Config::Str("string_slots_free_spins");
		MachineSounds::Play("EFFECT_CHOICE_ROTATE");
		// These lists are only the numbers that roll past; they do not decide the result.
		games->PlayRolling({7, 10, 12});
		secondMultiplier->PlayRolling({3, 4, 5});
		firstMultiplier->PlayRolling({2, 3, 4, 5});
		co_await Seconds(ROLL_SECONDS);

		// The model is read only now, after two seconds of rolling, so the chosen games must have
		// been parsed by this time.
		games->StopRolling(model.chosenGames().WildFreeNum);
		secondMultiplier->StopRolling(model.chosenGames().WildY);
		firstMultiplier->StopRolling(model.chosenGames().WildX);
		// The second wait leaves time to read the numbers before the window hides.
		co_await Seconds(ROLL_SECONDS);
	}
	else
		co_await Seconds(CHOICE_PAUSE_SECONDS);

	Hide();
}

// The scroll burns from its edges.
void DuduvidUvudovaFreeChooseWindow::Melt(Ref<Node> other)
{
	FreeChooser::Melt(other);
	other->Get<Dissolve>()->Play();
	MachineEffects::Burst("DissolveBurnEffect", other, other->WorldPos());
}

REFLECT(DuduvidUvudovaFreeChooseWindow, FreeChooser) { FIELDS(questionMarks, surprise, games, firstMultiplier, secondMultiplier); }
}
