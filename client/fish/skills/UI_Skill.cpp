#include "UI_Skill.h"

#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/MessageTip2.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/VipGoods.h"
#include "client/fish/table/Wing.h"
#include "client/models/Bag.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/Items.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float SUMMON_COOLDOWN_SECONDS = 2;
	constexpr float WEAPON_COOLDOWN_SECONDS = 18;
	// The button is free again after this time, even if the weapon has not been fired.
	constexpr float MAX_UNFIRED_SECONDS = 75;
}

void UI_Skill::OnFrame()
{
	constexpr float MIN_FILL = 0.04f;
	if(bCD && bCD->cdTimer <= 0 && !IsRunning())
		StopCD();

	switch(CurrentCover()) {
		case Cover::NONE: maskImage->fillAmount = 0; break;
		case Cover::ASKED: maskImage->fillAmount = 1; break;
		case Cover::COUNTING_DOWN: maskImage->fillAmount = max(bCD->cdTimer / bCD->cdTotal, MIN_FILL); break;
		case Cover::AWAITS_END: maskImage->fillAmount = MIN_FILL; break;
	}
	if(bCD)
		bCD->cdTimer -= Time::StepTime();
}

void UI_Skill::OnClick()
{
	switch(CurrentCover()) {
		case Cover::NONE: break;
		case Cover::ASKED: return;
		case Cover::COUNTING_DOWN:
		case Cover::AWAITS_END: return MessageTip2::ShowText("string_jinengzhengzailengquezhong");
	}

	if(Bag::Count(itemID) > 0)
		return RequestSkill(Payment::ITEM);
	if(!costDiamonds)
		return;

	const bool hasAgreed = Settings::GetInt(AgreedKey()) >= costDiamonds || !Me::isShowSkillUseDiamond;
	if(const char *reason = VipGoods::WhyNotSold(itemID)) {
		if(Ref<MessageBox> box = MessageBox::Beside(node))
			box->Show(Config::Str(reason));
	}
	else if(hasAgreed)
		UseSkillDiamond();
	else
		AskForAgreement();
}

void UI_Skill::OnSkillRefused(Args args)
{
	if(int refused = args.At(0).As<int>(); !refused || refused == skillId)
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
	bCD->waitsForShot = true;
}

void UI_Skill::CheckItemCount()
{
	const int64_t count = HandlerPlayerProperty::GetItemCount(itemID);
	const bool isForSale = !count && costDiamonds && diamondIcon && !VipGoods::WhyNotSold(itemID);
	if(diamondIcon)
		diamondIcon->SetActive(isForSale);
	if(Ref<Button> button = node->Get<Button>())
		button->costs = isForSale;
	numText->text = Numbers::Format(isForSale ? costDiamonds : count);
}

UI_Skill::Cover UI_Skill::CurrentCover() const
{
	if(bCD)
		return bCD->cdTimer > 0 ? Cover::COUNTING_DOWN : Cover::AWAITS_END;
	return request.IsPending() ? Cover::ASKED : Cover::NONE;
}

Text UI_Skill::AgreedKey() const { return "skill_agreed_" + to_string(itemID) + "_" + to_string(Me::userId); }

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
	Settings::SetInt(AgreedKey(), costDiamonds);
	UseSkillDiamond();
}

void UI_Skill::UseSkillDiamond()
{
	if(Me::diamond >= costDiamonds)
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
	request.Send([&] { NetSender::UseSkill(skillId, payment == Payment::DIAMONDS); });
}

void UI_Lock::OnLockSwitched(const LockSwitched &switched)
{
	if(!Game::IsOwnSeat(switched.seatId))
		return;
	if(switched.isOn)
		StartProlongedCD(GameRules::LOCK_SECONDS);
	else if(!IsRunning())
		StopCD();
}

void UI_Lock::OnFurySwitched(const FurySwitched &switched)
{
	if(!Game::IsOwnSeat(switched.seatId))
		return;
	if(switched.isOn)
		StartCD(Wing::Prolonged(GameRules::FURY_SECONDS));
	else if(!IsRunning())
		StopCD();
}

bool UI_Lock::IsRunning() const { return Game::play.IsLocking(); }

void UI_Fury::OnEnable()
{
	Init();
	ShowLevel();
}

void UI_Fury::OnFurySwitched(const FurySwitched &switched)
{
	if(!Game::IsOwnSeat(switched.seatId))
		return;
	if(!switched.isOn)
		return StopCD();
	ShowCostOnce();
	WingTip::Show(WingTip::autoLock);
	if(Wing::furyUp())
		WingTip::Show(WingTip::furyUp);
	StartProlongedCD(GameRules::FURY_SECONDS);
}

bool UI_Fury::IsRunning() const { return Game::play.isSkillFury(); }

void UI_Fury::ShowLevel()
{
	CheckItemCount();
	iconImage->sprite = Asset::LoadSprite("atlas_icon", "icon_fury" + to_string(Me::furyLevel()));
}

// Tells the price on first use. What the wings do is told afterwards.
void UI_Fury::ShowCostOnce()
{
	constexpr const char *TOLD_KEY = "fury_cost_told";
	constexpr float BUTTON_DISTANCE = 12;
	if(Settings::GetInt(TOLD_KEY))
		return;
	Settings::SetInt(TOLD_KEY, 1);
	Ref<MessageTip2> tip = MessageTip2::Inst();
	if(!tip)
		return;
	tip->Show(Texts::Format(Config::Str("string_fury_costs"), {to_string(1 + Me::furyLevel())}), MessageTip2::skill);
	NoticeQueue::BlockWhileShown(tip->node);
	// Beside the button, so that wins keep their place over the cannon.
	const Vec2 size = tip->bg->node->size;
	const Vec2 besideButton = Position::GetNodePositionUI(*node) + Vec2{(node->WholeSize().x + size.x) * 0.5f + BUTTON_DISTANCE, 0};
	tip->node->localPos = WinPanelPlaces::Reserve(tip->node, size, {besideButton});
}

void UI_Freeze::OnFreeze(const TableFrozen &frozen)
{
	if(Game::IsOwnSeat(frozen.seatId))
		StartProlongedCD(GameRules::FREEZE_SECONDS);
}

void UI_Summon::OnClick()
{
	if(Game::clock.IsFrozen())
		MessageTip2::ShowText("string_qingbingdongjieshuzaishiyongba");
	else
		UI_Skill::OnClick();
}

void UI_Summon::OnSummon(const FishSummoned &summon)
{
	if(Game::IsOwnSeat(summon.seatId))
		StartCD(SUMMON_COOLDOWN_SECONDS);
}

void UI_Laser::OnClick()
{
	if(Bag::Count(itemID) > 0)
		UI_Skill::OnClick();
	else if(int chest = itemID - ItemId::LASER1 + ItemId::LASERBOX1; Bag::Count(chest))
		NetSender::BagUseLaserBox(Config::items.Get(chest, &Config::Item::actions).At(0), chest);
	else if(Ref<MessageBox> box = MessageBox::Beside(node))
		box->Show(Config::Str("string_meiyoujiguang" + to_string(ItemId::LaserNumber(itemID))));
}

void UI_Laser::OnLaserBegin(const LaserReady &laser)
{
	if(Game::IsOwnSeat(laser.seatId) && SkillId::IsLaser(laser.skillId))
		CoverUntilFired();
}

void UI_Laser::OnLaserFire(const LaserFired &laser)
{
	if(Game::IsOwnSeat(laser.seatId) && SkillId::IsLaser(laser.skillId))
		StartCD(WEAPON_COOLDOWN_SECONDS);
}

// The laser may also end without a shot.
void UI_Laser::OnLaserEnd(const LaserEnded &laser)
{
	if(Game::IsOwnSeat(laser.seatId) && IsCoveredUntilFired())
		StopCD();
}

void UI_Nbomb::OnNbombBegin(const NbombReady &bomb)
{
	if(Game::IsOwnSeat(bomb.seatId))
		CoverUntilFired();
}

void UI_Nbomb::OnNbombFire(const NbombFired &bomb)
{
	if(Game::IsOwnSeat(bomb.seatId))
		StartCD(WEAPON_COOLDOWN_SECONDS);
}

void UI_AutoFire::OnClick()
{
	Game::play.SwitchAuto(!Game::play.isSkillAuto);
	Show();
}

void UI_AutoFire::Show()
{
	if(effect)
		effect->SetActive(Game::play.isSkillAuto);
	if(maskGo)
		maskGo->SetActive(!Game::play.isSkillAuto);
}

REFLECT(UI_Skill, Component)
{
	FIELDS(skillId, itemID, iconImage, numText, maskImage, diamondIcon);
	METHODS(OnClick);
	ON_EVENT("item_info_chg", OnEventCountChange);
	ON_EVENT("skill_refused", OnSkillRefused);
}

REFLECT(UI_Lock, UI_Skill)
{
	HEARS(LockSwitched, OnLockSwitched);
	HEARS(FurySwitched, OnFurySwitched);
}

REFLECT(UI_Freeze, UI_Skill)
{
	HEARS(TableFrozen, OnFreeze);
	HEARS(TableUnfrozen, OnUnfreeze);
}

REFLECT(UI_Summon, UI_Skill) { HEARS(FishSummoned, OnSummon); }

REFLECT(UI_Fury, UI_Skill)
{
	HEARS(FurySwitched, OnFurySwitched);
	ON_EVENT("evt_vip_info_change", SetIcon);
}

REFLECT(UI_Laser, UI_Skill)
{
	HEARS(LaserReady, OnLaserBegin);
	HEARS(LaserFired, OnLaserFire);
	HEARS(LaserEnded, OnLaserEnd);
}

REFLECT(UI_Nbomb, UI_Skill)
{
	HEARS(NbombReady, OnNbombBegin);
	HEARS(NbombFired, OnNbombFire);
}

REFLECT(UI_SuperNbomb, UI_Nbomb) {}

REFLECT(UI_AutoFire, Component)
{
	FIELDS(effect, maskGo);
	METHODS(OnClick);
}
}
