/*
 * Shows the list of wings, puts the selected ones on display, and lets the player obtain, put on
 * or take off. Selection travels by the "click_wing_item" event: FillList and a tapped WingItem
 * both trigger it, WingView answers by filling the page, and each WingItem by updating its marks.
 * Changing wings is a request to the server; the page follows when WingsChanged arrives.
 */
#include "WingView.h"

#include "WayToGet.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/fish/table/Weapon.h"
#include "client/fish/table/Wing.h"
#include "client/net/CommonSender.h"
#include "client/player/Me.h"
#include "client/tables/Weapons.h"
#include "engine/anim/Skeleton.h"
#include "engine/core/DateTime.h"

using namespace std;

namespace Rivu {
namespace {
	// Wings up to this id expire.
	constexpr int LAST_TEMPORARY = ItemId::WING_FIRE;

	// Tests the spans from longest to shortest, so each later branch can rely on the earlier ones
	// having failed. Hours and minutes are cut off, not rounded: 5400 seconds show as 1 hour.
	Text TimeLeftText(int wingId, int64_t seconds)
	{
		constexpr int64_t MINUTE_SECONDS = 60;
		// Half of a permanent time still counts as permanent.
		if(wingId > LAST_TEMPORARY || seconds / DateTime::HOUR_SECONDS > GameRules::PERMANENT_HOURS / 2)
			return Config::Str("永久");
		if(seconds < MINUTE_SECONDS)
			return Config::Str("string_youxiaoqishengyu1fen");

		// Rounds, so that three days do not show as two right away.
		if(seconds >= DateTime::DAY_SECONDS) {
			// For example, 250000 seconds are 2.9 days: (250000 + 43200) / 86400 gives 3.
			return Texts::Format(Config::Str("string_youxiaoqishengyuXtian"),
				{(seconds + DateTime::DAY_SECONDS / 2) / DateTime::DAY_SECONDS});
		}
		if(seconds >= DateTime::HOUR_SECONDS)
			return Texts::Format(Config::Str("string_youxiaoqishengyuXxiaoshi"), {seconds / DateTime::HOUR_SECONDS});
		return Texts::Format(Config::Str("string_youxiaoqishengyuXfen"), {seconds / MINUTE_SECONDS});
	}
}

void WingView::OnEnable()
{
	// Takes the wish and resets it to 0, so that the next opening shows the equipped wings again.
	FillList(exchange(wingIdToShow.Mutable(), 0));
	weapon = WeaponBase::LoadOrBasic(battery, Weapon::gunCrgId());
	if(weapon)
		weapon->TakeOffWings();
}

void WingView::OnDisable()
{
	// OnEnable loads a new cannon each time, so the old one has to go here or they would pile up.
	if(weapon)
		Destroy(weapon->node);
}

void WingView::OnClickWingItem(int id)
{
	wingId = id;
	Obj<Config::ConfigWing> row = Config::GetConfigWing(wingId);
	wingName->text = row ? Config::Str(row->name) : "";

	// The table may hold the word "null" as well as an empty text for wings without an effect.
	const bool hasEffect = row && row->skillDescribe != "null" && !row->skillDescribe.empty();
	desBg->SetActive(hasEffect);
	if(hasEffect)
		wingDes->text = Texts::Replace(Config::Str(row->skillDescribe), "|", " · ");

	ShowTime();
	ShowModel(ItemId::ServerText(wingId), row ? row->ui_scale : 1);
	btnText->text = Config::Str(ButtonTextKey());
}

void WingView::OnWingDress(const WingsChanged &changed)
{
	// The event also reports changes by other players.
	if(changed.userId != Me::userId())
		return;
	FloatTip(Config::Str(changed.wingId ? "string_yizhuangbei" : "string_yixiezai"));
	// Rebuilds the list with the same wings on display, which also renews the equipped marks and
	// the button's text.
	FillList(wingId);
}

void WingView::OnBtnEquip()
{
	switch(ButtonAction()) {
		case OBTAIN: return ShowWayToGet(Config::configWingsDic.Get(wingId, &Config::ConfigWing::obtain), wingId);
		case PUT_ON: return NetSender::SendDressWingMsg(ItemId::ToServer(wingId));
		// Empty wings in the request mean taking off the present ones.
		case TAKE_OFF: return NetSender::SendDressWingMsg({});
	}
}

Ref<Node> WingView::Load(Ref<Node> root, const Text &bundle, const Text &name, float scale)
{
	Ref<Node> wings = Asset::FindTemplate(bundle, name) ? Asset::LoadPrefab(root, bundle, name) : nullptr;
	if(!wings)
		return nullptr;
	for(Ref<Skeleton> skeleton : wings->FindAll<Skeleton>())
		skeleton->PlayNext("standby", Skeleton::LOOP);
	wings->localScale = {scale, scale, scale};
	return wings;
}

WingView::Action WingView::ButtonAction() const
{
	// Comes before the comparison, so wings that have expired lead to OBTAIN even if they are
	// still noted as dressed.
	if(!Wing::InEffect(wingId))
		return OBTAIN;
	return wingId == Wing::dressedWingId() ? TAKE_OFF : PUT_ON;
}

const char *WingView::ButtonTextKey() const
{
	switch(ButtonAction()) {
		case OBTAIN: return "string_huoqu";
		case PUT_ON: return "string_zhuangbei";
		default: return "string_xiezai";
	}
}

void WingView::FillList(int shownWingId)
{
	Ref<Node> content = scrollGunChange->content;
	DestroyChildren(content);
	const vector<WingInfo> listedWings = Wing::ListedWings();
	for(const WingInfo &listed : listedWings) {
		if(Ref<WingItem> item = Asset::LoadPrefab<WingItem>(content, "ui_lobby", "wing_item"))
			item->SetItemData(listed.wingId);
	}

	if(!shownWingId)
		shownWingId = Wing::dressedWingId();
	// With no wish, no dressed wings and an empty list this stays 0, and the event below goes out
	// with 0.
	if(!shownWingId && !listedWings.empty())
		shownWingId = listedWings.front().wingId;
	// Must come after the items are loaded: SetItemData switches the selection light off, and this
	// event lights the right one.
	EventCenter::Trigger("click_wing_item", {shownWingId});
}

void WingView::ShowTime()
{
	// The time takes the end of the plate, the words the middle of the rest.
	constexpr float TIME_WIDTH = 104;
	const int64_t secondsLeft = Wing::GetLeftTime(wingId);
	lebTimeText->node->SetActive(secondsLeft > 0);
	// With a time shown, the words move 52 to the left, half of its width; without one they return
	// to the centre.
	wingDes->node->localPos.x = secondsLeft > 0 ? -TIME_WIDTH / 2 : 0;
	lebTimeText->text = TimeLeftText(wingId, secondsLeft);
}

void WingView::ShowModel(const Text &name, float scale)
{
	if(wing)
		DestroyNow(wing);
	wing = Load(wingRoot, "ui_wing", name, scale);
	if(!wing)
		return;
	// Not all wings have this clip, so its length is checked before it is played.
	if(Ref<Animator> animator = wing->FindFirst<Animator>(); animator && animator->ClipLength("Show2") > 0)
		animator->Play("Show2");
}

void WingView::FloatTip(const Text &text)
{
	constexpr float FADE_SECONDS = 0.1f, RISE_SECONDS = 0.5f;
	constexpr Vec2 TIP_START{-68, 0}, RISE_OFFSET{0, 50};
	wearTip->text = text;
	// A second change within the 0.7 seconds of the sequence would otherwise have two sequences
	// moving and fading the same label.
	StopAllActions(wearTip->node);
	wearTip->node->localPos = TIP_START;
	wearTip->node->SetActive(true);
	RunAction(wearTip->node, Sequence({FadeTo(FADE_SECONDS, 1), MoveBy(RISE_SECONDS, RISE_OFFSET), FadeTo(FADE_SECONDS, 0)}));
}

void WingItem::SetItemData(int itemId)
{
	_itemId = itemId;
	_icon->sprite = Asset::LoadSprite("atlas_wing", Config::configWingsDic.Get(itemId, &Config::ConfigWing::wingPicture));
	const bool isOwned = Wing::InEffect(itemId);
	_lock->SetActive(!isOwned);
	// The dressed wings can have expired, so the mark needs both conditions.
	_equipment->SetActive(isOwned && itemId == Wing::dressedWingId());
	_selectLight->SetActive(false);
}

void WingItem::OnClickWingItem(int id)
{
	_selectLight->SetActive(id == _itemId);
	_equipment->SetActive(_itemId == Wing::dressedWingId());
}

void WingItem::OnBtnItem() { EventCenter::Trigger("click_wing_item", {_itemId}); }

REFLECT(WingView, Component)
{
	FIELDS(wingName, wingDes, lebTimeText, btnText, wearTip, battery, wingRoot, desBg, scrollGunChange, wingId);
	METHODS(OnBtnEquip);
	STATICS(wingIdToShow);
	ON_EVENT("click_wing_item", OnClickWingItem);
	HEARS(WingsChanged, OnWingDress);
	ON_EVENT("evt_wing_config", OnWingConfig);
}

REFLECT(WingItem, Component)
{
	FIELDS(_icon, _selectLight, _lock, _equipment);
	METHODS(OnBtnItem);
	ON_EVENT("click_wing_item", OnClickWingItem);
}
}
