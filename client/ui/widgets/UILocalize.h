// Texts and pictures in the player's language.
#pragma once

#include "engine/scene/Component.h"

namespace AppWidgets {
// Shows the text of a key, in the player's language.
class UILocalizeKey : public Component {
public:
	void OnEnable() override;

	Text key;
};

// A picture that contains words: its Chinese versions.
class UILocalizePicture : public Component {
public:
	void OnStart() override;

	Text simplified, traditional;
};
}
