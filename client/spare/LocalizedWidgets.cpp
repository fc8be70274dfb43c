/*
 * Overwrites what the template set on a node, once, in OnStart. Most widgets ask only whether the
 * language is English and then apply the changes that their flags allow; UILocalizeStyledText
 * looks the current language up in lists instead. Nothing here reacts to a later change of
 * language.
 */
#include "LocalizedWidgets.h"

#include "client/core/Global.h"
#include "client/core/Language.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

using namespace std;

using Rivu::Global;
using Rivu::Language;

namespace AppWidgets {
void UILocalizeText::OnStart()
{
	if(!Language::IsEnglish())
		return;
	if(EnableAnchoredPosition)
		node->localPos = AnchoredPosition;
	if(EnableScale)
		node->localScale = scale;
	// A node without a label still gets its position and scale.
	Ref<LabelBase> text = node->Get<LabelBase>();
	if(text && EnableReplaceFont)
		text->font = fontName;
}

void UILocalizeImage::OnStart()
{
	// Kept as a flag instead of an early return, because the natural size applies in every
	// language.
	const bool isEnglish = Language::IsEnglish();
	if(isEnglish && EnableAnchoredPosition)
		node->localPos = AnchoredPosition;
	Ref<Image> image = node->Get<Image>();
	if(image && SetNativeSize)
		image->SetNativeSize();
	if(isEnglish && EnableScale)
		node->localScale = AnchoredScale;
}

void UILocalizeHide::OnStart()
{
	if(hide && Language::IsEnglish())
		node->SetActive(false);
}

void UILoaclizeObject::OnStart()
{
	if(!Language::IsEnglish())
		return;
	if(EnableAnchoredPosition)
		node->localPos = AnchoredPosition;
	if(EnableScale)
		node->localScale = scale;
}

void UILocalizeStyledText::OnStart()
{
	// The index of the language in the first list picks the value in the second: a language found
	// at index 2 takes the third value. When the language is not listed, or the list of values is
	// too short, the field keeps what the template set.
	auto apply = [](const SharedList<Text> &languages, const auto &values, auto &field) {
		const optional<int> i = languages.IndexOf(Global::lang());
		if(i && *i < values.Size())
			field = values.At(*i);
	};
	apply(modifyAnchoredPositionLang, modifyAnchoredPositionPos, node->localPos);
	apply(modifyScaleLang, modifyScale, node->localScale);
	if(Ref<LabelBase> text = node->Get<LabelBase>())
		apply(modifyFontSizeLang, modifyFontSize, text->fontSize);
}

REFLECT(UILocalizeText, Component) { FIELDS(EnableAnchoredPosition, AnchoredPosition, EnableScale, scale, EnableReplaceFont, fontName); }
REFLECT(UILocalizeImage, Component) { FIELDS(EnableAnchoredPosition, AnchoredPosition, SetNativeSize, EnableScale, AnchoredScale); }
REFLECT(UILocalizeHide, Component) { FIELDS(hide); }
REFLECT(UILoaclizeObject, Component) { FIELDS(EnableAnchoredPosition, AnchoredPosition, EnableScale, scale); }

REFLECT(UILocalizeStyledText, Component)
{
	FIELDS(modifyAnchoredPositionLang, modifyAnchoredPositionPos, modifyScaleLang, modifyScale, modifyFontSizeLang, modifyFontSize);
}

// Has no fields of its own: the lists and OnStart come from the base class.
REFLECT(UILocalizeMeshText, UILocalizeStyledText) {}
}
