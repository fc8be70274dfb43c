/*
 * Plays a named sound when the button on its node is clicked; on a node without a button it does
 * nothing more than check the name.
 */
#include "UISound.h"

#include "ZWAudio.h"
#include "engine/core/Log.h"
#include "engine/ui/Button.h"

void UISound::OnStart()
{
	if(SoundName.empty())
		Log::Warning("ButtonSound name is null or empty.");
	if(Ref<Button> button = node->Get<Button>()) {
		button->sound = "";
		button->onClick.AddOnce({this, &UISound::OnClick});
	}
}

void UISound::OnClick()
{
	if(!SoundName.empty())
		NS_SLOTS::ZWAudio::PlayEffect(SoundName, "slots_audio");
}

REFLECT(UISound, Component) { FIELDS(SoundName); }
