// The parts of scenes that have pictures and texts for each language.
#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Shows the picture of that name. Without one the image stays as it is.
void ShowSprite(Ref<Image> image, const Text &atlas, const Text &name);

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
