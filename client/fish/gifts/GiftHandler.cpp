// Rewards and notices that reach the player in the lobby.
#include "Benefit.h"
#include "BoughtGoods.h"
#include "Config.h"
#include "EventCenter.h"
#include "GameReward.h"
#include "GiftSender.h"
#include "Gifts.h"
#include "ItemId.h"
#include "LobbyMessages.h"
#include "LobbyPopNotice.h"
#include "Logic.h"
#include "Me.h"
#include "MessageBox.h"
#include "MessageTip.h"
#include "NetCenter.h"
#include "Numbers.h"
#include "PopUpQueue.h"
#include "Texts.h"
#include "Where.h"

namespace Rivu {
namespace {
	// Leads to a table, where the player can use the coins.
	void OnSubsidyRead()
	{
		if(!Me::isInSlotsHall)
			Logic::EnterRoom(Logic::ANY_ROOM);
	}
}

HANDLE("vip_addChipTo", const MsgVipAddChipTo &msg)
{
	const Text coins = Numbers::Format(msg.toNum);
	const Text relicCoins = Numbers::Format(msg.artifactToNum);
	if(msg.artifactToNum < 1)
		LobbyPopNotice::AnnounceVipBonus(Texts::Format(Config::Str("string_xianyijiangnindejinbibuchongzhi"), {coins}));
	else
		LobbyPopNotice::AnnounceVipBonus(Texts::Format(Config::Str("string_hanshenqijiacheng"), {coins, relicCoins}));
}

GIFT("month_card") { NetSender::GetMemberReward(); }

HANDLE("game_member_daily_reward", const MsgMonthMemReward &msg)
{
	constexpr int32_t TAKEN_TODAY = 1;
	Me::MarkMonthCardGiftClaimed();
	if(msg.code)
		MessageTip::ShowText(msg.code == TAKEN_TODAY ? "string_jianglibunengchongfuliangqu" : "string_yuekaguoqi");
	else
		GameReward::ShowReward(BookRewards(msg.items), msg.artifactAddition);
}

HANDLE("user_fishExCode", const MsgCodeGift &msg)
{
	constexpr int32_t WRONG_CODE = 1;
	if(msg.code)
		MessageTip::ShowText(msg.code == WRONG_CODE ? "string_shuruduihuanmayouwu" : "string_ninyijingshiyongguozhegeduihuanmale");
	else {
		EventCenter::Trigger("evt_code_taken");
		GameReward::ShowReward(BookRewards(msg.items));
	}
}

// The subsidy for a player without coins. Tables and the slots hall show it with animations of their own.
HANDLE("fish_benefits_get", const MsgBenefitsGet &msg)
{
	if(!msg.IsMine() || Where::IsAtTable() || Me::isInSlotsHall)
		return;
	PopUpQueue::Add(PopUpQueue::REWARD, [coins = msg.chip] {
		const Text text = Texts::Format(Config::Str("string_gongxi"), {Numbers::Format(coins)});
		BoughtGoods::Show(text, "store_coin_4", coins, nullptr, &OnSubsidyRead);
	});
}

HANDLE("fish_benefits_yesterday_send", const MsgBenefitsYesterday &msg)
{
	if(msg.IsMine()) {
		PopUpQueue::Add(PopUpQueue::REWARD, [coins = msg.chip] {
			MessageBox::ShowText(Texts::Format(Config::Str("string_zuoribuchangjinyilingqu"), {Numbers::Format(coins)}));
		});
	}
}
}
