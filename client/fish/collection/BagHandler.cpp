// Messages to the player about the results of bag actions.
#include "BagDialogs.h"
#include "BagMessages.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/SkinId.h"
#include "client/fish/table/Weapon.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/MessageReading.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Config.h"
#include "client/tables/Weapons.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"
#include "client/wallet/GainLedger.h"
#include "engine/core/Format.h"
#include "engine/core/Texts.h"

using namespace std;

namespace Rivu {
namespace {
	// Codes without a text are ignored.
	void ShowReason(int code, const map<int, const char *> &reasons)
	{
		// Callers may pass a success code of 0 without a check: it stays silent unless their table
		// has a text for it.
		if(auto reason = reasons.find(code); reason != reasons.end())
			MessageBox::ShowText(reason->second);
	}
}

// Shows nothing itself; the code travels on with the event.
HANDLE("item_fish_buy", const MsgBagItemBuy &msg) { EventCenter::Trigger("bag_item_buy", {msg.code}); }

// Shows the receiver's name before the player gives something away.
HANDLE("game_verifyUserId", const Json &msg)
{
	int reason = 0;
	int64_t verifyUserId = 0;
	Text verifyUserName;
	READ(msg.At("result"), verifyUserId, verifyUserName);
	ReadReason(msg.At("result"), reason);
	// The id goes along so that BagSendItem can tell whether the answer still fits what is typed.
	Raise(ReceiverVerified{.reason = reason, .userId = verifyUserId, .name = verifyUserName});
}

HANDLE("game_present", const MsgPresent &msg)
{
	// The numbers are the server's: DONE follows -1 and is 0, and the codes from
	// TOO_MANY_FOR_GIVER run from 7 to 11.
	enum { OLD_VERSION = -1, DONE, TOO_MANY_FOR_GIVER = 7, GIVER_AT_LIMIT, TOO_MANY_FOR_RECEIVER, RECEIVER_AT_LIMIT, ACCOUNT_AT_RISK };
	static const map<int, const char *> RESULTS{
		{DONE, "string_donatesuccess"},
		{TOO_MANY_FOR_GIVER, "string_donatelaserexceedleftlimit"},
		{GIVER_AT_LIMIT, "string_donatelaserexceedupperlimit"},
		{TOO_MANY_FOR_RECEIVER, "string_receivelaserexceedleftlimit"},
		{RECEIVER_AT_LIMIT, "string_receivelaserexceedupperlimit"},
		{ACCOUNT_AT_RISK, "string_accounthacking"},
		{OLD_VERSION, "string_versiontoolow"},
	};

	auto result = RESULTS.find(msg.reason);
	// Unlike in ShowReason, an unknown code is not ignored: 3, for example, gives the general
	// failure text.
	MessageBox::ShowText(result == RESULTS.end() ? "string_donatefail" : result->second);
	// This event closes the gift dialog. After a refusal it stays open, and the player can change
	// the amount or the receiver.
	if(msg.reason == DONE)
		EventCenter::Trigger("present_call_back");
}

HANDLE("crystalResolve", const MsgCrystalResolve &msg)
{
	// Any reason other than 0 gives the same text.
	if(msg.reason)
		return MessageBox::ShowText("string_shuijingbuzu3");
	// Marked as seen because the message below already shows the amount.
	GainLedger::MarkSeen(ItemId::CRYSTAL_RAW, msg.spar);
	MessageBox::ShowText(Texts::Format(Config::Str("string_chenggongfenjiehuodeyuanjingshi"), {msg.spar}),
		{.itemId = ItemId::CRYSTAL_RAW, .count = msg.spar});
}

HANDLE("item_fish_recycle", const MsgItemFishRecycle &msg)
{
	if(!msg.code) {
		GameReward::ShowReward(GetRewardDict(msg.gain));
		// The bag is requested again, since the sold items have left it.
		NetSender::BagInfo();
	}
	enum { TOO_FEW = 1, UNKNOWN_ITEM, NOT_FOR_SALE };
	// Also reached after a success, but 0 has no entry here and nothing more is shown.
	ShowReason(msg.code,
		{
			{TOO_FEW, "string_daojushuliangbuzu"},
			{UNKNOWN_ITEM, "string_daojubucunzai"},
			{NOT_FOR_SALE, "string_feihuishoudaoju"},
		});
}

HANDLE("user_synthetic_bomb", const MsgBagCombine &msg)
{
	if(!msg.code) {
		// One success stands for one bomb. The return keeps the failure text below from following
		// it.
		GainLedger::MarkSeen(ItemId::SUPER_NBOMB, 1);
		NetSender::BagInfo();
		return MessageBox::ShowText("string_hechengchenggong", {.itemId = ItemId::SUPER_NBOMB});
	}
	MessageBox::ShowText("string_hechengchaojihedanshibai");
}

HANDLE("game_user_laser_box", const MsgUserLaserBox &msg)
{
	if(msg.code)
		return;
	// At a table no window shows the reward at once, but one does later.
	const Rewards paid = BookRewards(msg.reward);
	// The reward is booked before this test, so it counts wherever the player is. Just the window
	// and the new bag request are limited to the hall.
	if(msg.gameId != HALL_GAME)
		return;
	GameReward::ShowReward(paid);
	NetSender::BagInfo();
}

HANDLE("item_fish_exchange", const MsgBagCardUse &msg)
{
	// The two Chinese sentences are keys in the text tables.
	if(msg.userId != Me::userId() || msg.code)
		MessageTip::ShowText("兑换出错，如有疑问请联系客服");
	else
		MessageBox::ShowText("兑换申请成功发送，话费会在3个工作日内充到您填写的手机号码上，请您耐心等待，谢谢");
}

HANDLE("game_batteryItemUse", const MsgBatteryItemUse &msg)
{
	enum { DONE, OWNED = 2 };
	// Here success has a text of its own, under 0. Code 1 is in neither entry and stays silent.
	ShowReason(msg.code, {{DONE, "string_gongxininjiesuolecijuebanpaotai"}, {OWNED, "string_yiyongyoujuebanpaotai"}});
}

HANDLE("game_deal_new_battery_level_up", const MsgNewBattreryLevelUp &msg)
{
	enum { DONE, LOCKED, HIGHEST, WRONG_SETUP, TOO_FEW_CORES };
	// The message names the player it concerns; an upgrade of somebody else must not mark a weapon
	// or show a text here.
	if(msg.userId != Me::userId())
		return;

	if(!msg.code) {
		Weapon::MarkRareUpgrade(msg.rareGunId);
		MessageBox::ShowText(Config::Str("string_chenggongshengjiepaotai") + " " +
			Config::Str(Config::paotais.Get(msg.rareGunId, &Config::Paotai::weapon2_key)));
	}

	// For this code the text depends on the gun, so the gun's id serves as the key instead of the
	// code. With LOCKED and HORNET this shows the hornet's text, and the lookup below finds no
	// entry for LOCKED, so no second message follows.
	if(msg.code == LOCKED)
		ShowReason(msg.rareGunId, {{SkinId::GUARDIAN, "string_xianjiesuoshouhuzhe"}, {SkinId::HORNET, "string_xianjiesuodahuangfeng"}});
	// Success passes through here as well and finds no entry for 0.
	ShowReason(msg.code,
		{
			{HIGHEST, "string_paotaizuidaojie"},
			{WRONG_SETUP, "string_fuwuqipeizhicuowu"},
			{TOO_FEW_CORES, "string_shengjidaojushuliangbuzu"},
		});
}

HANDLE("game_use_wing_box", const MsgUseWingBox &msg)
{
	// The reward decides first, whatever the code says: if there is one, it is booked and shown.
	// Without a reward, the code chooses between the two texts below.
	if(msg.reward.Size())
		return GameReward::ShowReward(BookRewards(msg.reward));
	MessageBox::ShowText(msg.code ? "string_yijiesuogaidaoju" : "string_chenggongshiyongchibanglihe");
}
}
