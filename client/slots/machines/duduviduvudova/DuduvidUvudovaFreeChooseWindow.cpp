/*
 * Plays the scene that follows a choice of free games. The chosen scroll burns, the others melt,
 * and the chosen one slides to x 0; a surprise choice then also rolls three number reels before
 * the window hides. Those reels fetch their texts through OnSymbolUpdate, which gives passing
 * numbers while they roll and otherwise the result that StopRolling has stored.
 */
#include "DuduvidUvudovaFreeChooseWindow.h"

#include "DuduvidUvudovaModel.h"
#include "SlotsAudio.h"
#include "Tween.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float BURNS = 1.5f, MELTS = 1.3f, MOVES = 0.35f, STANDS = 0.8f, ROLLS = 2;

	void Sound(const Text &name) { SlotsAudio::PlayMachineEffect(MachineModel::Playing().GetAudioFile(name)); }
}

void NumberRolling::OnCreate() { reel->CreateController(nullptr, {this, &NumberRolling::OnSymbolUpdate}); }
void NumberRolling::OnFrame() { reel->UpdateController(Time::FrameTime()); }

void NumberRolling::OnSymbolUpdate(SymbolInfo info)
{
	bool isPassing = info.ResultRowIndex == SymbolInfo::ROLLING && !passing.empty();
	// The passing numbers repeat in their order: with {7, 10, 12} the symbols get 7, 10, 12, then
	// 7 again.
	int number = isPassing ? passing[curIndex++ % passing.size()] : result;
	info.SymbolObj->Get<Lettering>()->text = number ? sign + to_string(number) : "?";
}

void NumberRolling::PlayRolling(vector<int> numbers)
{
	passing = std::move(numbers);
	reel->PlayRolling();
}

void NumberRolling::StopRolling(int number)
{
	// The result is stored before the reel is told to stop, because OnSymbolUpdate reads it for
	// the symbols that stay.
	result = number;
	reel->SetupResultDataOK();
	reel->StopRolling();
}

Routine DuduvidUvudovaFreeChooseWindow::ShowChoice(int choice)
{
	const DuduvidUvudovaModel &model = DuduvidUvudovaModel::Inst();
	// Choices count from 1, so choice 1 is At(0). With four scrolls the clamp turns 0 into the
	// first and 9 into the last.
	Ref<Node> chosen = choices.At(clamp(choice, 1, choices.Size()) - 1)->node;
	Sound("EFFECT_CHOICE_FIRE");
	chosen->Get<Animator>()->Play("chosen");
	co_await Seconds(BURNS);
	Sound("EFFECT_CHOICE_MELT");
	for(Ref<Button> other : choices)
		if(other->node != chosen)
			other->node->Get<Animator>()->Play("melt");
	co_await Seconds(MELTS);
	Tween::Move(chosen, {0, chosen->localPos.y, 0}, MOVES)->Ease(EaseType::CubicInOut);
	co_await Seconds(MOVES);
	if(choice == DuduvidUvudovaModel::MYSTERY) {
		Sound("EFFECT_CHOICE_ROTATE");
		TopRolling->PlayRolling({7, 10, 12});
		RightRolling->PlayRolling({3, 4, 5});
		LeftRolling->PlayRolling({2, 3, 4, 5});
		co_await Seconds(ROLLS);
		TopRolling->StopRolling(model.WildFreeNum);
		RightRolling->StopRolling(model.WildY);
		LeftRolling->StopRolling(model.WildX);
		co_await Seconds(ROLLS);
	}
	else
		co_await Seconds(STANDS);
	Hide();
}

REFLECT(NumberRolling, Component) { FIELDS(reel, sign); }
REFLECT(DuduvidUvudovaFreeChooseWindow, FreeChooser) { FIELDS(TopRolling, LeftRolling, RightRolling); }
}
