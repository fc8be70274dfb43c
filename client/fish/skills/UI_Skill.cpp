/*
 * Takes a skill's button from the press to the end of its countdown. A press pays with an owned
 * item or, once the price is agreed, with diamonds, and both ways end in RequestSkill. The pending
 * request then covers the button until a refusal clears it or StartCD puts a countdown in its
 * place. OnFrame draws the cover, and calls StopCD when the time is over and IsRunning no longer
 * holds the button.
 */
#include "UI_Skill.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/panels/PlayerTips.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/MessageTip2.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/Wing.h"
#include "client/fish/table/WingTip.h"
#include "client/models/Bag.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/player/PlayerSetting.h"
#include "client/store/VipGoods.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/Items.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"

using namespace std;

namespace Rivu {
namespace {
	// The button is free again after this time, even if the weapon has not been fired.
	constexpr float MAX_UNFIRED_SECONDS = 75;
	// The price that the player has confirmed, so that no question comes in the middle of a fight.
	PlayerSetting AgreedPrice(int itemId) { return {"skill_agreed_" + to_string(itemId) + "_"}; }
}

void UI_Skill::OnFrame()
{
	// Keeps a strip visible for as long as the button is covered: with 0.5 of 30 seconds left, the
	// share would be about 0.017, and 0.04 is drawn.
	constexpr float MIN_FILL = 0.04f;
	if(bCD && bCD->cdTimer <= 0 && !IsRunning())
		StopCD();

	switch(CurrentCover()) {
		case Cover::NONE: maskImage->fillAmount = 0; break;
		case Cover::ASKED: maskImage->fillAmount = 1; break;
		case Cover::COUNTING_DOWN: maskImage->fillAmount = max(bCD->cdTimer / bCD->cdTotal, MIN_FILL); break;
		case Cover::AWAITS_END: maskImage->fillAmount = MIN_FILL; break;
	}
	// May fall below 0 while IsRunning holds the button; CurrentCover then gives AWAITS_END.
	if(bCD)
		bCD->cdTimer -= Time::StepTime();
}

// A hint to press the button stands beside it: above those in the row of the cannons.
void UI_Skill::OnLateFrame()
{
	constexpr Vec2 GAP{16, 10};
	constexpr int STEPS_UP = 3;
	constexpr float ROW_HEIGHT = 85;
	const Ref<Node> hint = PlayerTips::HintAbout(itemID);
	if(!hint)
		return;
	// The distance between the two centres at which button and hint just clear each other, plus
	// the gap. A button 80 wide and a hint 200 wide give 140 + 16 = 156.
	const Vec2 at = Position::GetNodePositionUI(*node), away = (node->WholeSize() + hint->WholeSize()) * 0.5f + GAP;
	// Heights count from the middle of the screen. If it is 720 high, the row reaches up to 85 -
	// 360 = -275, and a button above that gets its hint at the side that faces the middle.
	const bool isInColumn = at.y > ROW_HEIGHT - Position::SizeUI().y / 2;
	vector<Vec2> places{at + (isInColumn ? Vec2{copysign(away.x, -at.x), 0} : Vec2{0, away.y})};
	// Above what the player has just won there.
	for(int i = 0; i < STEPS_UP && !isInColumn; ++i)
		places.push_back(places.back() + Vec2{0, hint->WholeSize().y});
	// The usual place of hints is reserved for the hint itself.
	const Vec2 place = WinPanelPlaces::Reserve(hint->Find("text"), hint->WholeSize(), places);
	// The reserved place is in UI coordinates, but localPos counts from the parent.
	hint->localPos = place - Position::GetNodePositionUI(*hint->Parent());
	hint->Find(at.x < 0 ? "left" : "right")->SetActive(isInColumn);
}

void UI_Skill::OnClick()
{
	// A second tap before the server's answer is dropped silently, so it sends no second request.
	switch(CurrentCover()) {
		case Cover::NONE: break;
		case Cover::ASKED: return;
		case Cover::COUNTING_DOWN:
		case Cover::AWAITS_END: return MessageTip2::ShowText("string_jinengzhengzailengquezhong");
	}

	// Owned items are used up first; diamonds come into question only when none is left.
	if(Bag::Count(itemID) > 0)
		return RequestSkill(Payment::ITEM);
	if(!costDiamonds)
		return;

	// An agreement to 20 also covers a later price of 15, but at 25 the question comes again.
	const bool hasAgreed = AgreedPrice(itemID).GetInt() >= costDiamonds || !Me::isShowSkillUseDiamond();
	// Tested before the agreement, so that a price agreed earlier does not buy an item that is not
	// sold now.
	if(const char *reason = VipGoods::WhyNotSold(itemID)) {
		if(Ref<MessageBox> box = MessageBox::Beside(node))
			box->Show(Config::Str(reason));
	}
	else if(hasAgreed)
		UseSkillDiamond();
	else
		AskForAgreement();
}

void UI_Skill::OnSkillRefused(SkillId::Id refused)
{
	// A refusal that names no skill frees the button as well. A countdown that already runs is
	// left alone.
	if(!refused || refused == skillId)
		request.Clear();
}

void UI_Skill::Init()
{
	costDiamonds = Config::items.Get(itemID, &Config::Item::price);
	CheckItemCount();
	// A button that comes back is free at once, unless the skill still runs.
	if(bCD)
		bCD->cdTimer = 0;
}

void UI_Skill::StartCD(float duration)
{
	request.Clear();
	// Replaces a running countdown as a whole, including waitsForShot, which is false again.
	bCD = Countdown{.cdTotal = duration, .cdTimer = duration};
	CheckItemCount();
}

void UI_Skill::StopCD()
{
	request.Clear();
	bCD.reset();
	CheckItemCount();
}

void UI_Skill::StartProlongedCD(int seconds)
{
	StartCD(Wing::Prolonged(seconds));
	if(Wing::prolong())
		WingTip::Show(WingTip::proLong);
}

void UI_Skill::CoverUntilFired()
{
	StartCD(MAX_UNFIRED_SECONDS);
	// Has to follow StartCD, which would reset it.
	bCD->waitsForShot = true;
}

void UI_Skill::CheckItemCount()
{
	const int64_t count = HandlerPlayerProperty::GetItemCount(itemID);
	// With none owned and a price of 20, the label shows 20. Without a price, an icon or a sale,
	// it shows the count, 0.
	const bool isForSale = !count && costDiamonds && diamondIcon && !VipGoods::WhyNotSold(itemID);
	if(diamondIcon)
		diamondIcon->SetActive(isForSale);
	if(Ref<Button> button = node->Get<Button>())
		button->costs = isForSale;
	numText->text = Numbers::Format(isForSale ? costDiamonds : count);
}

UI_Skill::Cover UI_Skill::CurrentCover() const
{
	// A countdown takes precedence over a request.
	if(bCD)
		return bCD->cdTimer > 0 ? Cover::COUNTING_DOWN : Cover::AWAITS_END;
	return request.IsPending() ? Cover::ASKED : Cover::NONE;
}

void UI_Skill::AskForAgreement()
{
	const Text description = Config::Str(Config::items.Get(itemID, &Config::Item::itemDesc));
	const Text price = Texts::Format(Config::Str("string_zuanshigoumai"), {Numbers::Format(costDiamonds)});
	if(Ref<MessageBox> box = MessageBox::Beside(node)) {
		box->ShowWithChangeBtnText({this, &UI_Skill::AgreeToPrice}, nullptr, {this, &UI_Skill::SetUseDiamondWarning},
			description + "\n" + price, Config::Str("string_shiyong"));
	}
}

void UI_Skill::AgreeToPrice()
{
	// Saved before the payment, so the agreement holds even if the player has to visit the store
	// first.
	AgreedPrice(itemID).SetInt(costDiamonds);
	UseSkillDiamond();
}

void UI_Skill::UseSkillDiamond()
{
	// With too few diamonds nothing is requested, and the player has to press again after the
	// store.
	if(Me::diamond() >= costDiamonds)
		return RequestSkill(Payment::DIAMONDS);
	LobbyPopGifts::OpenStore(ShopType::DIAMOND);
	BI::Report(POP_SHOP_USE_DIAMOND);
}

void UI_Skill::SetUseDiamondWarning(bool isMuted)
{
	if(isMuted)
		Me::MuteSkillPrices();
}

void UI_Skill::RequestSkill(Payment payment)
{
	// The server only learns the way of payment; neither items nor diamonds are deducted here.
	request.Send([&] { NetSender::UseSkill(skillId, payment == Payment::DIAMONDS); });
}

REFLECT(UI_Skill, Component)
{
	FIELDS(skillId, itemID, iconImage, numText, maskImage, diamondIcon);
	METHODS(OnClick);
	ON_EVENT("item_info_chg", OnEventCountChange);
	ON_EVENT("evt_skill_refused", OnSkillRefused);
}
}
