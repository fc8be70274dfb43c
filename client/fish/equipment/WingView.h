// The page of the equipment on which the player puts on his wings.
#pragma once

#include "PerPlayer.h"
#include "WeaponBase.h"

namespace Rivu {
class WingView : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	void OnEvtClickWingItem(Args args);
	void OnEvtWingDress(Args args);
	void OnWingConfig(Args) { FillList(); }
	void OnBtnEquip();
	// Wings that beat. None when nobody has drawn them.
	static Ref<Node> Load(Ref<Node> root, const Text &bundle, const Text &name, float scale);

	Ref<Lettering> wingName, wingDes, lebTimeText, btnText;
	// Tells what has been done, and floats away.
	Ref<Lettering> wearTip;
	Ref<Node> battery, wingRoot, desBg;
	Ref<ScrollView> scrollGunChange;
	// The one that is shown.
	int wingId = 0;
	// Whoever leads here has spoken of these; 0 for those that he wears.
	static inline PerPlayer<int> wanted = 0;

private:
	void FillList();
	void ShowTime();
	void ShowModel(const Text &name, float scale);
	void FloatTip(const Text &words);

	Ref<WeaponBase> weapon;
	Ref<Node> wing;
	// The key of what the button says.
	Text btnTextStr;
};

class WingItem : public Component {
public:
	void SetItemData(int itemId);
	void OnEvtClickWingItem(Args args);
	void OnBtnItem();

	Ref<Image> _icon;
	Ref<Node> _selectLight, _lock, _equipment;
	int _itemId = 0;
};
}
