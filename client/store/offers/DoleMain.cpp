#include "DoleMain.h"

#include "DoleData.h"
#include "DoleSender.h"
#include "GiftAction.h"
#include "LobbyPopGifts.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/net/CommonSender.h"
#include "client/platform/BI.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/store/CouponSale.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/requests/RequestRetry.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	using Pack = DoleUpdate::GiftInfo;

	void RequestOffer()
	{
		if(NS_SLOTS::GiftActionDeal::store_deal_tag)
			NS_SLOTS::SlotsMsgFactory::RequestDealInfo();
		else
			NetSender::DoleUpdate();
	}

	// The wheel's design depends on its highest multiplier.
	void ShowWheelDesign(Ref<Node> root, const Pack &pack)
	{
		Text face = "reel_" + to_string(pack.maxMultiple);
		if(!root->Find(face) && Asset::FindTemplate("ui_dole", face))
			Asset::LoadPrefab(root, "ui_dole", face)->name = face;
	}

	// On the small wheels of the offer the numbers fill their segments along the radius. On the great one there is room for them to
	// stand upright below the pointer.
	void SetUpright(Ref<Node> wheel)
	{
		constexpr float FONT_SIZE = 26, RADIUS = 172;
		for(Ref<Label> number : wheel->FindAll<Label>()) {
			number->fontSize = FONT_SIZE;
			number->node->localEuler = {};
			number->node->localPos.y = RADIUS;
		}
	}

	Text Percent(float multiple) { return to_string(lround(multiple * 100)) + "%"; }

	constexpr float COUNT_SECONDS = 0.8f;
}

void DoleMain::OnStart()
{
	if(DoleData::info()) {
		BI::Report(POP_SHOW_GIFT,
			{
				{"price", DoleData::info()->gift1.price},
				{"proj_product_id", DoleData::info()->gift1.prodId},
				{"pop_name", "DoleMain"},
			});
	}
	ShowPacks();
	RequestOffer();
}

void DoleMain::OnBought(Args)
{
	constexpr float CELEBRATION_SECONDS = 0.67f;
	if(!DoleData::info() || !DoleData::buyGift())
		return;
	anim->Play(DoleData::buyGift()->prodId == DoleData::info()->gift1.prodId ? "dole_left" : "dole_right");
	CallIn(&DoleMain::ShowWheel, CELEBRATION_SECONDS);
}

void DoleMain::Buy(const Text &prodId, int32_t price)
{
	CouponSale::Offer({.order = prodId, .name = "超值大转盘", .price = price, .subject = {.picture = "wheel"}},
		"string_goumaichaozhidazhuanpan");
}

void DoleMain::OnBtnBuyLeft()
{
	if(DoleData::info())
		Buy(DoleData::info()->gift1.prodId, DoleData::info()->gift1.price);
}

void DoleMain::OnBtnBuyRight()
{
	if(DoleData::info())
		Buy(DoleData::info()->gift2.prodId, DoleData::info()->gift2.price);
}

// A pack bought at the last moment still gets its wheel spin.
void DoleMain::OnTimeOver()
{
	if(!IsPending(&DoleMain::ShowWheel))
		CloseWindow();
}

void DoleMain::ShowPacks()
{
	if(!DoleData::info())
		return;

	const Pack &first = DoleData::info()->gift1, &second = DoleData::info()->gift2;
	countdown->Start(DoleData::LeftTime(), {this, &DoleMain::OnTimeOver});

	auto show = [](const Pack &pack, Ref<Label> coins, Ref<Label> maxCoins, Ref<Label> maxBonus, Ref<Label> price, Ref<Node> wheel) {
		coins->text = Numbers::Format(pack.gold);
		maxCoins->text = Texts::Format(Config::Str("string_dole_most"), {Numbers::Format(pack.gold * pack.maxMultiple)});
		maxBonus->text = "+" + Percent(float(pack.maxMultiple));
		price->text = Numbers::Format(pack.price);
		ShowWheelDesign(wheel, pack);
	};

	show(first, buyTxtLeft, extraTxtLeft, extraLeft, priceLeft, reelLeftRoot);
	show(second, buyTxtRight, extraTxtRight, extraRight, priceRight, reelRightRoot);
}

void DoleMain::ShowWheel()
{
	CloseWindow();
	Popup::Show("ui_dole", "dole_win");
}

void DoleReel::Reel(int index)
{
	constexpr float SEGMENT_DEGREES = 30;
	PlayRotate();
	SetResultAngle(float(index) * SEGMENT_DEGREES);
}

void DoleWin::OnStart()
{
	LobbyPopGifts::ClearPops();
	for(Ref<Node> part : {btnGet, effect1, effect2})
		part->SetActive(false);
	if(!DoleData::buyGift())
		return CloseWindow();

	gold->text = Numbers::Format(DoleData::buyGift()->gold);
	total->Set(DoleData::buyGift()->gold);
	extra->text = "";
	ShowWheelDesign(reelRoot, *DoleData::buyGift());
	SetUpright(reelRoot);

	DelBackKey();
	SendRequest();
	RequestRetry::StartRetrying(node, {this, &DoleWin::SendRequest}, {this, &DoleWin::CloseWindow});
}

void DoleWin::OnHide() { RequestOffer(); }

void DoleWin::OnWin(Args)
{
	if(phase != AWAITS_DRAW)
		return;

	RequestRetry::StopRetrying(node);
	if(!DoleData::win() || DoleData::win()->goldTotal < 1) {
		MessageTip::ShowText("string_neibucuowu");
		return CloseWindow();
	}

	win = *DoleData::win();
	phase = FIRST_SPIN;
	GameReward::ShowAfter(node, DoleData::rewards(), win.artifactAddition);
	NS_SLOTS::SlotsAudio::PlayEffect("wheel_spin");
	ShowExtra();
	reel->Reel(win.index[0]);
}

void DoleWin::OnReelStopped()
{
	constexpr float AGAIN_SECONDS = 1, END_SECONDS = 0.5f;
	effect2->SetActive(true);
	phase = phase == FIRST_SPIN && HasSecondSpin() ? SECOND_SPIN : WON;
	ShowExtra();

	if(phase == SECOND_SPIN) {
		anim->Play("dole_win_again");
		total->Roll(llround(double(total->Amount()) * (1 + double(win.multiple[0]))), COUNT_SECONDS);
		CallIn(&DoleWin::TurnAgain, AGAIN_SECONDS);
	}
	else {
		effect1->SetActive(true);
		CallIn(&DoleWin::ReelEnd, END_SECONDS);
	}
}

void DoleWin::OnRewardSeen(Args)
{
	if(phase != COLLECTED)
		return;
	CloseWindow();
	// The offer opens again while it lasts.
	if(DoleData::IsRunning())
		NS_SLOTS::GiftActionDeal().ShowWindow(nullptr);
}

void DoleWin::SendRequest() { NetSender::DoleLottery(); }

// The bonus of each spin; spins to come show a question mark.
void DoleWin::ShowExtra()
{
	auto bonus = [&](int spin, Phase after) { return "+" + (phase >= after ? Percent(win.multiple[spin]) : "?"); };
	extra->text = bonus(0, SECOND_SPIN) + (HasSecondSpin() ? "   " + bonus(1, WON) : "");
}

void DoleWin::TurnAgain()
{
	effect2->SetActive(false);
	NS_SLOTS::SlotsAudio::PlayEffect("wheel_spin");
	reel->Reel(win.index[1]);
}

void DoleWin::ReelEnd()
{
	total->Roll(win.goldTotal, COUNT_SECONDS);
	NS_SLOTS::SlotsAudio::PlayEffect("signin_result_score_sfx");
	CallIn(&DoleWin::ShowGet, COUNT_SECONDS + 0.1f);
}

// The prize is collected automatically after a countdown.
void DoleWin::ShowGet()
{
	btnGet->SetActive(true);
	countdown->text = to_string(secondsLeft);
	CallEvery(&DoleWin::Tick, 1);
}

void DoleWin::Tick()
{
	if(--secondsLeft < 1)
		return Collect();
	countdown->text = to_string(secondsLeft);
}

void DoleWin::Collect()
{
	if(exchange(phase, COLLECTED) == COLLECTED)
		return;
	Cancel(&DoleWin::Tick);
	btnGet->SetActive(false);
	GameReward::ShowReward(DoleData::rewards(), win.artifactAddition);
}

void DoleBtn::OnBtnDole()
{
	if(NS_SLOTS::GiftActionDeal::store_deal_tag)
		LobbyPopGifts::OpenStore(ShopType::CONCH);
	else
		Popup::Show("ui_dole", "dole_main");
}

class DockDole : public Dock {
public:
	DockDole() : Dock("ui_dole", "dole_btn", LeftNext, 0) {}

	void OnStart() override
	{
		ShowWhileRunning();
		NetSender::DoleUpdate();
	}

	void OnNextDay(Args) { NetSender::DoleUpdate(); }
	void OnOffer(Args) { ShowWhileRunning(); }
	void OnEnd(Args) { Hide(); }
	int64_t SecondsLeft() const override { return DoleData::LeftTime(); }
	void OnTimeOver() override { EventCenter::Trigger("dole_end"); }

private:
	void ShowWhileRunning() { SetVisible(DoleData::IsRunning()); }
};

REFLECT(DoleMain, OfferWindow)
{
	FIELDS(anim, countdown, buyTxtLeft, buyTxtRight, extraTxtLeft, extraTxtRight, extraLeft, extraRight, priceLeft, priceRight,
		reelLeftRoot, reelRightRoot);
	METHODS(OnBtnBuyLeft, OnBtnBuyRight);
	ON_EVENT("dole_update", OnOffer);
	ON_EVENT("dole_buy", OnBought);
}

REFLECT(DoleReel, NS_SLOTS::SlotsRotateController) {}

REFLECT(DoleWin, WindowBase)
{
	FIELDS(anim, reel, reelRoot, btnGet, effect1, effect2, gold, extra, countdown, total);
	METHODS(OnReelStopped, OnBtnGet);
	ON_EVENT("dole_win", OnWin);
	ON_EVENT("lottery_reward_ani_finish", OnRewardSeen);
}

REFLECT(DoleBtn, Component) { METHODS(OnBtnDole); }

DOCK(DockDole, "lobby", "game")
{
	ON_EVENT("dole_update", OnOffer);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
	ON_EVENT("dole_end", OnEnd);
}
}
