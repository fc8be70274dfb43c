/*
 * Holds the state of the magic box and turns the server's three answers into events for the
 * windows. A press on the button sets a flag; the next box answer is stored, announced, and then
 * uses up the flag to request the prizes. A draw books its reward and takes the field from the
 * free ones.
 */
#include "AllMagicData.h"

#include "ActivitySender.h"
#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/tables/Items.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void AllMagicData::OnBoxOpened(const MagicSlotAnswer &msg)
{
	const magicSlotResult &result = msg.slotResult;
	// Replaces the last draw at once, so a draw that stops below shows its field without a prize.
	msgMagicSlotResult = MagicDraw{.field = result.pos};
	const int id = Config::GetItemId(result.reward.name);
	if(result.pos < 1 || !id)
		return;
	const Rewards paid = BookReward(id, result.reward.count);
	if(UseField(result.pos))
		msgMagicSlotResult.won = paid;
}

bool AllMagicData::UseField(int position)
{
	// Field and draw go together: a position that is not in canUsePos leaves slotTimes as it is.
	if(!msgMagicBoxInfo || !erase(msgMagicBoxInfo->canUsePos, position))
		return false;
	--msgMagicBoxInfo->slotTimes;
	return true;
}

LISTEN("MAGIC_CLICK_OPEN") { AllMagicData::ChangeIsClickOpenBtn(); }

// The window opens with the prizes, which are requested once the box is known.
LISTEN("MAGIC_BASE_INFO")
{
	// TakeClick clears the flag, so later box answers, such as those after a purchase, do not
	// request the prizes again.
	if(AllMagicData::TakeClick())
		NetSender::RequestMagicRewardList();
}

// A purchase may have earned a draw.
LISTEN("evt_delivered")
{
	if(AllMagicData::IsOpen())
		NetSender::RequestMagicInfo();
}

HANDLE("game_get_magicbox_info", const MsgMagicBoxInfo &msg)
{
	// Stored before the events, whose listeners read the new state.
	AllMagicData::Apply(msg);
	if(!msg.isOpen)
		EventCenter::Trigger("MAGIC_FINISH");
	EventCenter::Trigger("MAGIC_BASE_INFO");
}

HANDLE("game_get_magicbox_rewards", const MsgMagicRewardList &msg)
{
	// Prizes without a box are dropped: both are requested anew.
	if(!AllMagicData::msgMagicBoxInfo()) {
		// The box is requested first, so that answers in the same order find it stored when the
		// prizes come.
		NetSender::RequestMagicInfo();
		return NetSender::RequestMagicRewardList();
	}
	AllMagicData::Apply(msg);
	EventCenter::Trigger("MAGIC_REWARDS_LIST");
}

HANDLE("game_magicbox_slot", const MsgMagicSlotResult &msg)
{
	AllMagicData::OnBoxOpened(msg);
	EventCenter::Trigger("MAGIC_SLOT_RESULT");
}

REFLECT(AllMagicData, Shared) { STATICS(IsOpen, FreeFieldCount, PrizeCount, OpenedField, isClickOpenBtn); }
}
