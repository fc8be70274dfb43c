// Widgets that adapt to the player's language when they appear. Their templates set what changes.
#pragma once

#include "engine/scene/Component.h"

namespace AppWidgets {
// Changes position, size and font in English.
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

// Sets the picture's natural size; in English, also its position and scale.
class UILocalizeImage : public Component {
public:
	void OnStart() override;

	bool EnableAnchoredPosition = false;
	Vec3 AnchoredPosition;
	bool SetNativeSize = false;
	bool EnableScale = false;
	Vec3 AnchoredScale{1, 1, 1};
};

// Hidden in English, if `hide` is set.
class UILocalizeHide : public Component {
public:
	void OnStart() override;

	bool hide = false;
};

// Changes position and scale in English.
class UILoaclizeObject : public Component {
public:
	void OnStart() override;

	bool EnableAnchoredPosition = false;
	Vec3 AnchoredPosition;
	bool EnableScale = false;
	Vec3 scale{1, 1, 1};
};

// Each list of languages belongs to the list of values after it, entry by entry.
class UILocalizeStyledText : public Component {
public:
	void OnStart() override;

	SharedList<Text> modifyAnchoredPositionLang;
	SharedList<Vec3> modifyAnchoredPositionPos;
	SharedList<Text> modifyScaleLang;
	SharedList<Vec3> modifyScale;
	SharedList<Text> modifyFontSizeLang;
	SharedList<float> modifyFontSize;
};

// The name in newer templates.
class UILocalizeMeshText : public UILocalizeStyledText {};
}
