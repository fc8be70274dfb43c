/*
 * Fills the page with one item per listed skin and keeps page and items in step through the event
 * "click_gun_item". An item's button, OnEnable and OnSkinChanged trigger it with a skin id; the
 * page then shows that skin's name, text and model, while each item updates its own marks. What
 * the equip button does follows from two facts: whether the skin on display is the current one,
 * and whether it is in the unlocked list. Equipping only sends a request; the button and the marks
 * change when OwnSkinChanged is heard.
 */
#include "ChangeGun.h"

#include "WayToGet.h"
#include "client/View.h"
#include "client/core/SkinId.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/Weapon.h"
#include "client/net/CommonSender.h"
#include "client/player/Where.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
namespace {
	Text Description(int skinId)
	{
		// Only the guardian skin has a second text, taken once its rare level is above 0.
		const bool isUpgraded = skinId == SkinId::GUARDIAN && Weapon::RareLevel(skinId) > 0;
		Text key = Config::paotais.Get(skinId, isUpgraded ? &Config::Paotai::weapon2_key : &Config::Paotai::weapon_key);
		// The key may be the word "null", which counts as empty. A backslash followed by n in the
		// text becomes a real line break.
		return key.empty() || key == "null" ? "" : Texts::Replace(Config::Str(key), "\\n", "\n");
	}
}

void ChangeGun::OnEnable()
{
	constexpr int LAST_VISIBLE_INDEX = 8;
	constexpr float SCROLL_SECONDS = 0.5f;
	Ref<Node> content = scrollGunChange->content;
	DestroyChildren(content);
	for(int id : Weapon::ShowGunList()) {
		if(Ref<GunItem> item = Asset::LoadPrefab<GunItem>(content, "ui_lobby", "gun_item"))
			item->SetItemData(id);
	}

	// Forgets the last selection, or OnClickSkin would ignore the event below when the page opens
	// again with the same skin. The items are loaded before the event because it sets their light
	// and lock, which SetItemData does not.
	gunId = 0;
	if(Weapon::ShowGunList().Size())
		EventCenter::Trigger("click_gun_item", {Weapon::gunCrgId()});
	// Index 8 stays put and index 9 scrolls. A skin that is not in the list counts as index 0.
	if(Weapon::ShowGunList().IndexOf(Weapon::gunCrgId()).value_or(0) > LAST_VISIBLE_INDEX)
		Tween::ScrollTo(scrollGunChange, {0, 0}, SCROLL_SECONDS);
}

void ChangeGun::OnClickSkin(int id)
{
	if(id == gunId)
		return;
	gunId = id;
	gunName->text = Config::Str(Config::paotais.Get(id, &Config::Paotai::name));
	gunDes->text = Description(id);
	gunDesBg->SetActive(!gunDes->text.empty());
	if(weapon)
		DestroyNow(weapon->node);
	weapon = WeaponBase::Load(battery, id);
	ShowButton();
}

void ChangeGun::OnSkinChanged()
{
	// The new skin is usually on display already, and then OnClickSkin returns early, so the
	// button is updated here.
	ShowButton();
	MessageTip::ShowText("string_zhuangbeichenggong");
	EventCenter::Trigger("click_gun_item", {Weapon::gunCrgId()});
}

void ChangeGun::OnBtnEquip()
{
	if(Where::IsAtTable() && Game::play.isSkillLaser())
		return MessageTip::ShowText("string_jigunagpaojieshuhoushiyong");
	if(Where::IsAtTable() && Game::play.isSkillDrill())
		return MessageTip::ShowText("string_zuantoupaojieshuhoushiyong");
	switch(CurrentState()) {
		case OBTAIN: return ShowWayToGet(Config::paotais.Get(gunId, &Config::Paotai::obtain), gunId);
		case EQUIP: return NetSender::ChangeWeapon(gunId);
		case EQUIPPED: return MessageTip::ShowText("string_yizhuangbei");
	}
}

ChangeGun::State ChangeGun::CurrentState() const
{
	// Tested first, so the current skin counts as equipped even if the unlocked list lacks it.
	if(gunId == Weapon::gunCrgId())
		return EQUIPPED;
	return Weapon::_unLockList().Has(gunId) ? EQUIP : OBTAIN;
}

const char *ChangeGun::ButtonTextKey() const
{
	switch(CurrentState()) {
		case OBTAIN: return "string_huoqu";
		case EQUIP: return "string_zhuangbei";
		default: return "string_yizhuangbei";
	}
}

void ChangeGun::ShowButton()
{
	btnText->text = Config::Str(ButtonTextKey());
	btn->interactable = CurrentState() != EQUIPPED;
	btnText->grey = !btn->interactable;
	btn->node->Get<Image>()->grey = !btn->interactable;
}

void GunItem::SetItemData(int newSkinId)
{
	gunId = newSkinId;
	_icon->sprite = Asset::LoadSprite("atlas_weapon", Config::paotais.Get(gunId, &Config::Paotai::weapon_icon));
	_equipment->SetActive(gunId == Weapon::gunCrgId());
}

void GunItem::OnClickSkin(int id)
{
	// The id is the clicked skin and gunId the item's own, so a click lights one item and turns
	// off the others.
	_selectLight->SetActive(id == gunId);
	_equipment->SetActive(gunId == Weapon::gunCrgId());
	_lock->SetActive(!Weapon::_unLockList().Has(gunId));
}

void GunItem::OnBtnItem() { EventCenter::Trigger("click_gun_item", {gunId}); }

REFLECT(ChangeGun, Component)
{
	FIELDS(gunName, gunDes, btnText, battery, gunDesBg, scrollGunChange, btn, gunId);
	METHODS(OnBtnEquip);
	ON_EVENT("click_gun_item", OnClickSkin);
	HEARS(OwnSkinChanged, OnSkinChanged);
}

REFLECT(GunItem, Component)
{
	FIELDS(_icon, _selectLight, _lock, _equipment);
	METHODS(OnBtnItem);
	ON_EVENT("click_gun_item", OnClickSkin);
}
}
