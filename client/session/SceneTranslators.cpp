/*
 * Fills the login and the slots background with pictures and texts for the current language, once,
 * when their components start. Picture names are put together from the language in lower case and
 * a fixed ending, and texts are looked up in Config by key. A reference that is not set is
 * skipped, so a scene may leave out some of the elements.
 */
#include "SceneTranslators.h"

#include "client/View.h"
#include "client/platform/Utils.h"

using namespace std;

namespace NS_SLOTS {
void ShowSprite(Ref<Image> image, const Text &atlas, const Text &name)
{
	if(!image)
		return;
	if(Text sprite = Asset::LoadSprite(atlas, name); !sprite.empty())
		image->sprite = sprite;
}

void SlotsLoginUITranslate::OnStart()
{
	Text lang = Texts::Lower(Utils::GetLang());
	// If GetLang gives "EN", privacyImage asks for "en_login_btn_privacy". The later and auto
	// buttons share one picture.
	const pair<Ref<Image>, const char *> images[] = {
		{acceptImage, "_login_text_read"},
		{agrementImage, "_login_btn_user"},
		{privacyImage, "_login_btn_privacy"},
		{btnFb_androidImage, "_btn_facebook_login"},
		{btnLater_androidImage, "_btn_later_login"},
		{btnAuto_androidImage, "_btn_later_login"},
	};
	for(const auto &[image, name] : images)
		ShowSprite(image, "atlas_uhd_slot_login_translate", lang + name);

	const pair<Ref<Label>, const char *> texts[] = {
		{privacy_tip_title, "title"},
		{privacy_tip_content, "content"},
		{privacy_tip_agrement, "agrement"},
		{privacy_tip_privacy, "privacy"},
		{privacy_tip_and, "and"},
		{privacy_tip_agree_tip, "agreetip"},
		{privacy_tip_disagree, "disagree"},
		{privacy_tip_agree, "agree"},
	};
	for(const auto &[text, name] : texts) {
		// The language is not part of the key: the title's is "string_privacytiptitle".
		if(text)
			text->text = Config::Str(Text("string_privacytip") + name);
	}
}

void SlotsSceneBgTranslate::OnStart()
{
	ShowSprite(node->Get<Image>(), "atlas_uhd_slot_scene_bg", Texts::Lower(Utils::GetLang()) + "_eff_1_sp_qvd");
}

REFLECT(SlotsSceneBgTranslate, Component) {}

REFLECT(SlotsLoginUITranslate, Component)
{
	FIELDS(acceptImage, agrementImage, privacyImage, btnFb_androidImage, btnLater_androidImage, btnAuto_androidImage, privacy_tip_title,
		privacy_tip_content, privacy_tip_agrement, privacy_tip_privacy, privacy_tip_and, privacy_tip_agree_tip, privacy_tip_disagree,
		privacy_tip_agree);
}
}
