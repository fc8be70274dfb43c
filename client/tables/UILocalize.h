// Widgets that fit themselves to the player's language, once, when they start. What they do is set in their templates.
#pragma once

#include "Component.h"

namespace AppWidgets {
// A text that stands in the template: the words of a key, in the player's language.
class UILocalizeKey : public Component {
public:
	void OnEnable() override;

	Text key;
};

// In English: another place, another size, another font.
class UILocalizeText : public Component {
public:
	void OnStart() override;

	bool EnableAnchoredPosition = false;
	Vec3 AnchoredPosition;
	bool EnableScale = false;
	Vec3 scale{1, 1, 1};
	bool EnableReplaceFont = false;
	Text fontName;
};

// Chinese pictures only take their natural size, all others may also move.
class UILocalizeImage : public Component {
public:
	void OnStart() override;

	bool EnableAnchoredPosition = false;
	Vec3 AnchoredPosition;
	bool SetNativeSize = false;
	bool EnableScale = false;
	Vec3 AnchoredScale{1, 1, 1};
};

// A picture with words in it: what it shows in Chinese.
class UILocalizePicture : public Component {
public:
	void OnStart() override;

	Text simplified, traditional;
};

// Not for English eyes.
class UILocalizeHide : public Component {
public:
	void OnStart() override;

	bool hide = false;
};

// Anything, in all languages but Chinese.
class UILoaclizeObject : public Component {
public:
	void OnStart() override;

	bool EnableAnchoredPosition = false;
	Vec3 AnchoredPosition;
	bool EnableScale = false;
	Vec3 scale{1, 1, 1};
};

// A list of languages, and what each of them wants: entry by entry.
class UILocalizeStyledText : public Component {
public:
	void OnStart() override;

	List<Text> modifyAnchoredPositionLang;
	List<Vec3> modifyAnchoredPositionPos;
	List<Text> modifyScaleLang;
	List<Vec3> modifyScale;
	List<Text> modifyFontSizeLang;
	List<float> modifyFontSize;
};
}
