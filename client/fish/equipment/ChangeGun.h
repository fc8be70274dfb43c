// The equipment page for cannon skins.
#pragma once

#include "WeaponBase.h"

namespace Rivu {
class ChangeGun : public Component {
public:
	void OnEnable() override;
	void OnClickGunItem(Args args);
	void OnWeaponChanged(Args);
	void OnBtnEquip();

	Ref<LabelBase> gunName, gunDes, btnText;
	Ref<Node> battery, gunDesBg;
	Ref<ScrollView> scrollGunChange;
	Ref<Button> btn;
	// The skin on display.
	int gunId = 0;

private:
	enum State { OBTAIN, EQUIP, EQUIPPED };
	State CurrentState() const;
	void ShowButton();

	Ref<WeaponBase> weapon;
};

class GunItem : public Component {
public:
	void SetItemData(int gun_Id);
	void OnClickGunItem(Args args);
	void OnBtnItem();

	Ref<Image> _icon;
	Ref<Node> _selectLight, _lock, _equipment;
	int gunId = 0;
};
}
