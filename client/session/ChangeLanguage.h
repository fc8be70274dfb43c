// The choice of a language, and the parts of scenes that have pictures and texts for each language.
#pragma once

#include "client/ui/WindowBase.h"

namespace NS_SLOTS {
// The choice of a language: on the first start, and later from the login and the settings. A new choice unloads all content
// and returns to the login.
class ChangeLanguage : public WindowBase {
public:
	void OnStart() override;
	void OnBtnCN() { Choose("CN"); }
	void OnBtnTW() { Choose("TW"); }
	void OnBtnEN() { Choose("EN"); }
	void OnBtnHide() { Destroy(node); }

	Ref<Image> title, btnCN, btnTW, btnEN;
	Ref<Node> btnClose;

private:
	void Choose(const Text &lang);
	void GotoLogin();
	void ReloadContent();

	bool firstInstall = false;
};

// Translates the login's texts and pictures.
class SlotsLoginUITranslate : public Component {
public:
	void OnStart() override;

	Ref<Image> acceptImage, agrementImage, privacyImage, btnFb_androidImage, btnLater_androidImage, btnAuto_androidImage;
	Ref<Label> privacy_tip_title, privacy_tip_content, privacy_tip_agrement, privacy_tip_privacy, privacy_tip_and, privacy_tip_agree_tip,
		privacy_tip_disagree, privacy_tip_agree;
};

// Translates the background of the slots hall's scenes.
class SlotsSceneBgTranslate : public Component {
public:
	void OnStart() override;
};
}
