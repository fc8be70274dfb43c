// The equipment page for cannon skins.
#pragma once

#include "WeaponBase.h"

namespace Rivu {
// The page with the list of skins, and the selected one on display.
class ChangeGun : public Component {
public:
	void OnEnable() override;
	void OnClickSkin(int id);
	void OnSkinChanged();
	void OnBtnEquip();

	Ref<LabelBase> gunName, gunDes, btnText;
	Ref<Node> battery, gunDesBg;
	Ref<ScrollView> scrollGunChange;
	Ref<Button> btn;
	// The skin on display.
	int gunId = 0;

private:
	// The button's action for the skin on display.
	enum State { OBTAIN, EQUIP, EQUIPPED };
	State CurrentState() const;
	const char *ButtonTextKey() const;
	void ShowButton();

	Ref<WeaponBase> weapon;
};

// A skin in the list.
class GunItem : public Component {
public:
	void SetItemData(int newSkinId);
	void OnClickSkin(int id);
	void OnBtnItem();

	Ref<Image> _icon;
	Ref<Node> _selectLight, _lock, _equipment;
	int gunId = 0;
};
}
