// What the fish shop's goods do when they come: the wallet has them once, and the player is told.
#include "Config.h"
#include "FishStore.h"
#include "GameReward.h"
#include "Global.h"
#include "Me.h"
#include "MessageBox.h"
#include "NetSender.h"
#include "PopUpQueue.h"
#include "Numbers.h"
#include "Popup.h"
#include "Products.h"
#include "SDKInterface.h"
#include "Where.h"

using namespace std;

namespace Rivu {
namespace {
	void Tell(const char *key, int64_t amount) { MessageBox::Tell(Texts::Format(Config::Str(key), {Numbers::Grouped(amount)})); }

	// Coupons that only lead to something else say nothing, or they would cover it.
	void Credit(const Delivery &got)
	{
		// Zero coupons means other goods, which are shown as a reward. With coupons, the message
		// comes only if StoreEx has nothing on the way for this very order.
		int64_t coupons = got.Count("conch");
		if(!coupons)
			GameReward::ShowReward(got.Paid(), got.artifactAddition);
		else if(!StoreEx::IsOnTheWay(got.prodId, got.orderId))
			Tell("string_dianquanhaoqi", coupons);
	}

	// Those who brought the player hear of what he has paid.
	void ReportToThird(const Text &prodId)
	{
		// A product missing from the table is not reported, nor is anything while Global::forVX is
		// set.
		if(Obj<Config::ProductConf> product = Config::GetProduct(prodId); product && !Global::forVX)
			SDKInterface::Inst().Report("af_purchase", "gamePurchaseSth", Texts::Number(product->price, "0.##"));
	}
	void ReportFirst() { SDKInterface::Inst().Report("first_gift_purchase", "first_gift_purchase"); }

	void OpenDailyReward()
	{
		PopUpQueue::Add(PopUpQueue::REWARD, [] {
			// Checked inside the queued function, so it goes by the player's state and place when
			// the queue runs it, not when it was added.
			if(Me::monthMemCanCheckin && !Where::IsAtTable())
				Popup::Show("ui_shop", "member_reward");
		});
	}
	// The message box takes its callback as an object and a member function, so this wraps the
	// free function for it.
	struct AfterMonthCard : Shared { void Go() { OpenDailyReward(); } };
}

// Of the groups that call Credit, this one alone triggers evt_conch_charge_success and reports the
// price from here.
DELIVERED(got, "QX28T000102", "QX28T000601", "QX28T001201", "QX28T003001", "QX28T009801", "QX28T019801", "QX28T032801", "QX28T064801")
{
	NetSender::RequestStoreConfig();
	Credit(got);
	EventCenter::Trigger("evt_conch_charge_success");
	ReportToThird(got.prodId);
}

// Bought on a web page. Its answer says what those who brought the player are to hear.
DELIVERED(got, "_paypal_", "_voucher_", "_sms_", "_ewallet_", "_store_", "_card_", "_bank_")
{
	NetSender::RequestStoreConfig();
	Credit(got);
	NetSender::SendSlotsMsg("game", "get_vx_info");
}

DELIVERED(got, "QX28TEXC0006001", "QX28TEXC0012001", "QX28TEXC0030001", "QX28TEXC0098001", "QX28TEXC0198001", "QX28TEXC0328001", "QX28TEXC0648001",
	"QX28TEXD0006001", "QX28TEXD0012001", "QX28TEXD0030001", "QX28TEXD0098001", "QX28TEXD0198001", "QX28TEXD0328001", "QX28TEXD0648001")
{
	Credit(got);
	NetSender::RequestStoreConfig();
}

DELIVERED(got, "QX28_MEMBER", "QX30_MEMBER", "QX28_TEXMEMBER28", "QX28_TEXMEMBER30")
{
	constexpr int32_t A_MONTH = 30;
	EventCenter::Post("noble_gift_buy");
	// Up to 30 days left takes the first text, 31 or more the second, so Me::monthMemRemainDays
	// has to be up to date before this runs.
	Text words = Texts::Format(Config::Str(Me::monthMemRemainDays <= A_MONTH ? "string_yueka" : "string_yuekaxufei"), {Numbers::Grouped(got.chip)});
	// The daily reward hangs on this box: without an instance, neither the words nor the reward
	// window come.
	if(Ref<MessageBox> box = MessageBox::Inst())
		box->ShowWithDestroy(nullptr, words, {&Service<AfterMonthCard>(), &AfterMonthCard::Go});
}

DELIVERED(got, "QX28P000610102", "QX28TEXP000610102")
{
	// Set before the reward and the event, so whoever they reach already finds the pack bought. It
	// also makes GiftActionFirstCharge::Enable return false.
	Store::isPenny = 1;
	GameReward::ShowReward(got.Paid(), got.artifactAddition);
	EventCenter::Trigger("penny_charge_success");
	// The other id brings the same reward and event, but no reports.
	if(got.prodId == "QX28P000610102") {
		ReportToThird(got.prodId);
		ReportFirst();
	}
}

DELIVERED(got, "QX28SLOT00009")
{
	// GiftActionSlotsNewStoreGift::Enable asks for 1, so this ends the offer.
	Store::isSlotsNewStoreGift = 0;
	GameReward::ShowReward(got.Paid(), got.artifactAddition);
	EventCenter::Trigger("evt_slots_new_store_gift_success");
	ReportFirst();
}

DELIVERED(got, "QX28P000610105") { MessageBox::Tell("string_zhaocaijinbaogoumaichenggong"); }

DELIVERED(got, "QX28GIFTSTORE12101", "QX28GIFTSTORE12202", "QX28GIFTSTORE12203", "QX28GIFTSTORE12204", "QX28GIFTSTORE12205", "QX28GIFTSTORE12206",
	"QX28GIFTSTORE12207", "QX28GIFTSTORE12208", "QX28GIFTSTORE12209", "QX28TEXGIFTSTORE12101", "QX28TEXGIFTSTORE12202", "QX28TEXGIFTSTORE12203",
	"QX28TEXGIFTSTORE12204", "QX28TEXGIFTSTORE12205", "QX28TEXGIFTSTORE12206", "QX28TEXGIFTSTORE12207", "QX28TEXGIFTSTORE12208", "QX28TEXGIFTSTORE12209")
{
	GameReward::ShowReward(got.Paid(), got.artifactAddition);
	// The shelves are requested anew after the purchase rather than changed here.
	NetSender::SendFishMsg("game", "get_gift_store_shelves");
}

DELIVERED(got, "QX28GUF0198001", "QX28TEXGUF0198001")
{
	MessageBox::Tell("string_chengzhangjijingoumaiwancheng");
	NetSender::SendGameMsg("grow_up_fund_list");
	EventCenter::Trigger("evt_buy_grow_up_sucess");
}

// Shows nothing here; the id goes with the event so that listeners can tell which product came.
DELIVERED(got, "QX28SLOT00001") { EventCenter::Trigger("evt_on_productdelivery", {got.prodId}); }

DELIVERED(got, "QX28WS009810001", "QX28WS019810001", "QX28WS032810001", "QX28WS064810001", "QX28WH009810001", "QX28WH019810001", "QX28WH032810001",
	"QX28WH064810001", "QX28WO009810001", "QX28WO019810001", "QX28WO032810001", "QX28WO064810001")
{
	EventCenter::Trigger("weapon_gift_buy", {got.prodId});
}

DELIVERED(got, "QX28_GIFT_LEVEL_UP_01", "QX28_GIFT_LEVEL_UP_02", "QX28_GIFT_LEVEL_UP_03", "QX28_GIFT_LEVEL_UP_04")
{
	EventCenter::Trigger("weapon_upgrade_gift_buy", {got.prodId});
}

// Its window reads the rewards from it, by GetRewardDict.
DELIVERED(got, "QX28PG006010001", "QX28PG012010001", "QX28PG030010001", "QX28PG098010001", "QX28PG198010001", "QX28PG328010001", "QX28PG648010001")
{
	// The addition is optional. A default one takes its place when absent, so the event carries
	// its three arguments either way.
	MsgArtifactAddition more = got.artifactAddition.value_or(MsgArtifactAddition());
	EventCenter::Trigger("ZHENZHU_BANKRUPT_BUY_SUCCESS", {got.content2, more.itemId, more.ratio});
}
}
