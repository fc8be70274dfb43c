#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The button of the piggy bank in the fish lobby and at a fish table. Every shot adds coins to the piggy bank.
class FishPiggyBankBtn : public Component {
public:
	void OnStart() override;
	void OnFire();
	void OnBtnClick();

	Ref<ParticleSystem> particle1, particle2;
	Ref<Image> iconImg;

private:
	void Show(const char *panel, const char *icon);

	// The template of the window that a tap opens.
	Text panelName;
};
}
