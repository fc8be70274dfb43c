/*
 * Sends the player's choice of free games and plays its result before the window hides. The random
 * choice rolls two numbers and stops them on values from the models, so the server's reply has to
 * be in there by then. The other choices just pause for a moment.
 */
#include "ZavovizivavTransToFree.h"

#include "ZavovizivavModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/messages/SlotsMsgFactory.h"

namespace NS_SLOTS {
void ZavovizivavTransToFree::SendRequest(int choice) { SlotsMsgFactory::ChooseFreeGameType(choice); }

Routine ZavovizivavTransToFree::ShowChoice(int choice)
{
	constexpr float CHOICE_PAUSE_SECONDS = 0.8f;
	co_await BringForward();
	if(choice == ZavovizivavModel::RANDOM)
		co_await PlayRandomChooseEffect();
	else
		co_await Seconds(CHOICE_PAUSE_SECONDS);
	Hide();
}

// Reveals the number of rows first, then the number of games.
Routine ZavovizivavTransToFree::PlayRandomChooseEffect()
{
	constexpr float ROLL_SECONDS = 1.6f, RESULT_SECONDS = 1.4f;
	const ZavovizivavModel &model = ZavovizivavModel::Inst();
	MachineSounds::Play("EFFECT_MYSTERY_PICK");
	Img_ways->PlayRolling({3, 4, 5});
	Img_res->PlayRolling({5, 10, 15, 20});
	co_await Seconds(ROLL_SECONDS);
	// The rows stop after 1.6 seconds and the games 0.8 seconds later.
	Img_ways->StopRolling(model.freeViewCount());
	co_await Seconds(ROLL_SECONDS / 2);
	Img_res->StopRolling(SlotsModel::Inst().GetFreeGame().fg_count_total);
	// The picture has to be active before the turn that reveals it. Its name is the row count, so
	// "end" needs a child for each of 3, 4 and 5.
	mysteryRows->node->Find("end/" + std::to_string(model.freeViewCount()))->SetActive(true);
	mysteryRows->Play("turn");
	co_await Seconds(RESULT_SECONDS);
}

REFLECT(ZavovizivavTransToFree, FreeChooser) { FIELDS(Img_res, Img_ways, mysteryRows); }
}
