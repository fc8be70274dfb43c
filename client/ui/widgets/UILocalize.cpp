/*
 * Puts the player's language into labels and pictures on the same node, and does nothing where
 * that node has none. Text is looked up at each enabling, a picture is chosen once at the start.
 */
#include "UILocalize.h"

#include "client/core/Language.h"
#include "client/tables/Config.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

using Rivu::Language;
namespace Config = Rivu::Config;

namespace AppWidgets {
void UILocalizeKey::OnEnable()
{
	if(Ref<LabelBase> text = node->Get<LabelBase>())
		text->text = Config::Str(key);
}

void UILocalizePicture::OnStart()
{
	Ref<Image> image = node->Get<Image>();
	// In English the picture of the template stays, so the two fields serve Chinese only.
	if(image && !Language::IsEnglish())
		image->sprite = Language::IsTraditional() ? traditional : simplified;
}

REFLECT(UILocalizeKey, Component) { FIELDS(key); }
REFLECT(UILocalizePicture, Component) { FIELDS(simplified, traditional); }
}
