/*
 * Sends the player's choice of free games and shows what it brought before the window hides. A
 * plain choice just stands for a moment, while the random one rolls two numbers that stop on
 * values already held by the models.
 */
#include "ZavovizivavTransToFree.h"

#include "SlotsMsgFactory.h"
#include "View.h"
#include "ZavovizivavModel.h"

namespace NS_SLOTS {
namespace {
	constexpr float STANDS = 0.8f, ROLLS = 1.6f, READS = 1.4f;
}

void ZavovizivavTransToFree::Ask(int choice) { SlotsMsgFactory::ChooseFreeGameType(choice); }

Routine ZavovizivavTransToFree::ShowChoice(int choice)
{
	co_await BringForward();
	if(choice == ZavovizivavModel::RANDOM)
		co_await PlayRandomChooseEffect();
	else
		co_await Seconds(STANDS);
	Hide();
}

// First how high the reels are, then how many games.
Routine ZavovizivavTransToFree::PlayRandomChooseEffect()
{
	// The lists are what the numbers roll through; the results come from the models. With the
	// pauses below this takes 1.6 + 0.8 + 1.4 = 3.8 seconds.
	const ZavovizivavModel &model = ZavovizivavModel::Inst();
	MachineSound("EFFECT_MYSTERY_PICK");
	Img_ways->PlayRolling({3, 4, 5});
	Img_res->PlayRolling({5, 10, 15, 20});
	co_await Seconds(ROLLS);
	Img_ways->StopRolling(model.freeViewCount);
	co_await Seconds(ROLLS / 2);
	Img_res->StopRolling(SlotsModel::Inst().fg_count_total);
	co_await Seconds(READS);
}

REFLECT(ZavovizivavTransToFree, FreeChooser) { FIELDS(Img_res, Img_ways); }
}
