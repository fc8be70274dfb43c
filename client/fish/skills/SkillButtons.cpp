/*
 * Turns what happens at the table into cooldowns on the skill buttons. The events concern all
 * seats, so the handlers filter for the player's own before they start anything. Cooldowns begin
 * with the event, not with the click. Weapons go through two stages: the button is covered once
 * the weapon is ready, and the timed cooldown begins with the shot.
 */
#include "SkillButtons.h"

#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/MessageTip2.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/Wing.h"
#include "client/fish/table/WingTip.h"
#include "client/models/Bag.h"
#include "client/player/Me.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float SUMMON_COOLDOWN_SECONDS = 2;
	constexpr float WEAPON_COOLDOWN_SECONDS = 18;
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

void UI_Freeze::OnFreeze(const TableFrozen &frozen)
{
	if(Game::IsOwnSeat(frozen.seatId))
		StartProlongedCD(GameRules::FREEZE_SECONDS);
}

void UI_Summon::OnClick()
{
	// A frozen table gets an explanation, and the click does not reach the skill.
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

void UI_Fury::OnEnable()
{
	UI_Skill::OnEnable();
	ShowLevel();
}

void UI_Fury::OnFurySwitched(const FurySwitched &switched)
{
	if(!Game::IsOwnSeat(switched.seatId))
		return;
	// Unlike the lock button, this one follows a single effect, so its end stops the cooldown
	// without a further check.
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
	iconImage->sprite = ItemPicture::Owned(ItemId::FURY);
}

// Tells the price on first use. What the wings do is told afterwards.
void UI_Fury::ShowCostOnce()
{
	constexpr const char *TOLD_KEY = "fury_cost_told";
	constexpr float BUTTON_DISTANCE = 12, MAX_DOWN = 240, STEP = 60;
	if(Settings::GetInt(TOLD_KEY))
		return;
	Settings::SetInt(TOLD_KEY, 1);
	Ref<MessageTip2> tip = MessageTip2::Inst();
	if(!tip)
		return;
	// The price is one more than the fury level: level 0 tells 1, level 2 tells 3.
	tip->Show(Texts::Format(Config::Str("string_fury_costs"), {to_string(1 + Me::furyLevel())}), MessageTip2::skill);
	NoticeQueue::BlockWhileShown(tip->node);
	// Beside the button, so that wins keep their place over the cannon.
	const Vec2 size = tip->bg->node->size;
	// Measured between centres: a button 100 wide and a tip 300 wide give (100 + 300) / 2 + 12 =
	// 212 to the right.
	const Vec2 besideButton = Position::GetNodePositionUI(*node) + Vec2{(node->WholeSize().x + size.x) * 0.5f + BUTTON_DISTANCE, 0};
	// Or below, where no great fish swims or comes.
	vector<Vec2> places;
	// Gives five places, at 0, 60, 120, 180 and 240 below the button's height, with the one right
	// beside it first.
	for(float down = 0; down <= MAX_DOWN; down += STEP)
		places.push_back(besideButton - Vec2{0, down});
	// The space asked for is larger than the tip, twice its width and one and a half times its
	// height.
	tip->node->localPos = WinPanelPlaces::Reserve(tip->node, size * Vec2{2, 1.5f}, places);
}

void UI_Laser::OnClick()
{
	// A laser in the bag is used first, then a chest that holds one, and only without either does
	// the player get a message. The chest is found by offset: LASER1 + 2 belongs to LASERBOX1 + 2,
	// so both series of ids must keep the same order.
	if(Bag::Count(itemID) > 0)
		UI_Skill::OnClick();
	else if(int chest = itemID - ItemId::LASER1 + ItemId::LASERBOX1; Bag::Count(chest))
		NetSender::BagUseLaserBox(Config::items.Get(chest, &Config::Item::actions).At(0), chest);
	else if(Ref<MessageBox> box = MessageBox::Beside(node))
		box->Show(Config::Str("string_meiyoujiguang" + to_string(ItemId::LaserNumber(itemID))));
}

void UI_Laser::OnLaserReady(const LaserReady &laser)
{
	// The laser's kind is not compared with `itemID`, so a button reacts to any laser of the
	// player, not just its own.
	if(Game::IsOwnSeat(laser.seatId) && SkillId::IsLaser(laser.skillId))
		CoverUntilFired();
}

void UI_Laser::OnLaserFired(const LaserFired &laser)
{
	if(Game::IsOwnSeat(laser.seatId) && SkillId::IsLaser(laser.skillId))
		StartCD(WEAPON_COOLDOWN_SECONDS);
}

// The laser may also end without a shot.
void UI_Laser::OnLaserEnd(const LaserEnded &laser)
{
	// After a shot the button is on its timed cooldown, which this event must leave running.
	if(Game::IsOwnSeat(laser.seatId) && IsCoveredUntilFired())
		StopCD();
}

void UI_Nbomb::OnNbombReady(const NbombReady &bomb)
{
	if(Game::IsOwnSeat(bomb.seatId))
		CoverUntilFired();
}

void UI_Nbomb::OnNbombFired(const NbombFired &bomb)
{
	if(Game::IsOwnSeat(bomb.seatId))
		StartCD(WEAPON_COOLDOWN_SECONDS);
}

void UI_AutoFire::OnClick()
{
	Game::play.SwitchAuto(!Game::play.isSkillAuto());
	Show();
}

void UI_AutoFire::Show()
{
	// The effect and the mask are opposites, and either may be left unset.
	if(effect)
		effect->SetActive(Game::play.isSkillAuto());
	if(maskGo)
		maskGo->SetActive(!Game::play.isSkillAuto());
}

REFLECT(UI_Lock, UI_Skill)
{
	HEARS(LockSwitched, OnLockSwitched);
	HEARS(FurySwitched, OnFurySwitched);
}

REFLECT(UI_Freeze, UI_Skill)
{
	HEARS(TableFrozen, OnFreeze);
	// Needs no seat: the thaw ends the freeze for the whole table.
	HEARS(TableUnfrozen, StopCD);
}

REFLECT(UI_Summon, UI_Skill) { HEARS(FishSummoned, OnSummon); }

REFLECT(UI_Fury, UI_Skill)
{
	HEARS(FurySwitched, OnFurySwitched);
	ON_EVENT("evt_vip_info_change", SetIcon);
}

REFLECT(UI_Laser, UI_Skill)
{
	HEARS(LaserReady, OnLaserReady);
	HEARS(LaserFired, OnLaserFired);
	HEARS(LaserEnded, OnLaserEnd);
}

REFLECT(UI_Nbomb, UI_Skill)
{
	HEARS(NbombReady, OnNbombReady);
	HEARS(NbombFired, OnNbombFired);
}

REFLECT(UI_SuperNbomb, UI_Nbomb) {}

REFLECT(UI_AutoFire, Component)
{
	FIELDS(effect, maskGo);
	METHODS(OnClick);
}
}
