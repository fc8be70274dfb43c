/*
 * Shows a count with a caption and an optional background, all blank or hidden at 0. Init writes
 * the current state to the view, so it has to run again after a change of count.
 */
#include "GameEffectCounter.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
void GameEffectCounter::Init()
{
	text->text = count ? to_string(count) : "";
	captionText->text = count ? caption : "";
	if(background)
		background->SetActive(count);
}

void GameEffectCounter::NumberAdd()
{
	++count;
	Init();
}

void GameEffectCounter::AddEffect()
{
	node->localScale = node->localScale * 1.5f;
	// The counter shrinks back over a second: 1.5 times 0.666 is 0.999 of its former size.
	RunAction(node, ScaleBy(1, 0.666f));
}

void GameEffectCounter::AppareEffect(const Text &newCaption)
{
	// Only stored here: Init writes it, once the count is above 0.
	caption = newCaption;
	node->localScale = {0, 0, 1};
	RunAction(node, ScaleTo(0.5f, 1));
}

void GameEffectCounter::DisappareEffect(float delayTime) { RunAction(node, Sequence({DelayTime(delayTime), BlendTo(1, 0), RemoveSelf()})); }

REFLECT(GameEffectCounter, Component) { FIELDS(text, captionText, background, count); }
}
