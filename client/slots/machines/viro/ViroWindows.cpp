/*
 * Runs the choice between the games and fills in the windows that tell what was won. The sums are
 * rebuilt from the models when a window starts, after the base class has done its own start.
 */
#include "ViroWindows.h"

#include "Numbers.h"
#include "SlotsAudio.h"
#include "View.h"
#include "ViroModel.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float CHOSEN = 1.1f, CHANGES = 0.4f;
	constexpr int MINI = 101;

	void Sound(const Text &name) { SlotsAudio::PlayMachineEffect(MachineModel::Playing().GetAudioFile(name)); }
	// With 88 parts to the bet, a bet of 8800 makes each part 100 coins, so 68 reads as 68 x 100.
	Text Product(int number) { return Numbers::Grouped(number) + " x " + Numbers::Grouped(ViroModel::CoinsFor(1)); }
}

Routine ViroFreeGameSlector::ShowChoice(int choice)
{
	Sound("EFFECT_CHOICE");
	// Choices count from 1 and the list from 0, so choice 2 lights the entry at index 1.
	for(int i = 0; i < choices.Size(); ++i)
		choices.At(i)->node->Get<Animator>()->Play(i + 1 == choice ? "chosen" : "melt");
	co_await Seconds(CHOSEN);
	// The game moves on while this window still stands, and the window hides 0.4 s later.
	GoOn();
	co_await Seconds(CHANGES);
	Sound("EFFECT_CURTAIN_OPENS");
	Hide();
}

void ViroFreeGameWin::OnStart()
{
	SlotsActionWindow::OnStart();
	int number = ViroModel::Inst().fg_total_score;
	// The total includes the purses, so their coins are taken off to leave what the reels won. A
	// total of 10000 at bet 8800 with 68 collected reads as 3200 + 68 x 100.
	single_multiple->text = Numbers::Grouped(SlotsModel::Inst().win_chip - ViroModel::CoinsFor(number)) + " + " + Product(number);
}

void ViroBonusGameWin::OnStart()
{
	SlotsActionWindow::OnStart();
	single_multiple->text = Product(SlotsModel::Inst().totalMultiple);
}

void ViroFortuneGameWin::OnStart()
{
	SlotsActionWindow::OnStart();
	// Item 101 shows the first plate and 103 the third; a number outside the list shows none.
	for(int i = 0; i < plates.Size(); ++i)
		plates.At(i)->SetActive(i == SlotsModel::Inst().fortuneItem - MINI);
}

REFLECT(ViroFreeGameSlector, FreeChooser) {}
REFLECT(ViroMubu, SlotsActionWindow) {}
REFLECT(ViroFreeGameWin, SlotsActionWindow) { FIELDS(single_multiple); }
REFLECT(ViroBonusGameWin, SlotsActionWindow) { FIELDS(single_multiple); }
REFLECT(ViroFortuneGame, FortuneGame) {}
REFLECT(ViroFortuneGameSymbol, FortuneSymbol) {}
REFLECT(ViroFortuneGameWin, SlotsActionWindow) { FIELDS(plates); }
}
