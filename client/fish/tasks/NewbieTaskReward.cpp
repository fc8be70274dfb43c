// The reward of a newcomer's task drops out of its banner.
#include "NewbieTaskModel.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"

namespace Rivu {
namespace {
	// Diamonds sound when they drop.
	const char *SoundOf(int itemId, bool isMany)
	{
		switch(itemId) {
			case CurrencyId::COINS: return "get_coins";
			case ItemId::LOCK: return isMany ? "get_item_lock_multi" : "get_item_lock_single";
			case ItemId::FREEZE: return isMany ? "get_item_ice_multi" : "get_item_ice_single";
			default: return isMany ? "get_items_multi" : "get_item_single";
		}
	}
}

HANDLE("game_new_user_task_reward", const MsgNewUserTaskReward &msg)
{
	// A refusal leaves isFinish as it is, so the reward can be tapped again.
	if(msg.code)
		return;

	// This must come before MarkPaid: the banner and GameTaskController both look for a task that
	// is still finished, and would pass over the event otherwise.
	EventCenter::Trigger("EVT_NEWBIE_TASK_REWARD_GETED");
	NewbieTaskModel::MarkPaid();

	// Measured from the screen's middle: a height of 720 puts the drop at 360 - 100 = 260.
	const Vec2 belowBanner{0, Position::SizeUI().y / 2 - 100};
	for(const Obj<MsgCommonItem> &item : ToCaughtItems(ReadAndBookRewards(msg.reward))) {
		if(item->itemId != CurrencyId::DIAMONDS)
			Audio::PlayEffect(SoundOf(item->itemId, item->itemCount > 1));
		Raise(RewardDropped{.items = {item}, .at = belowBanner});
	}
}
}
