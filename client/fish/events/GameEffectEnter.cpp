/*
 * Announces special fish and bosses: one effect loads the prefab of its fish's resource id with a
 * warning sound, the other blinks a banner and fades it out.
 */
#include "GameEffectEnter.h"

#include "UI.h"
#include "View.h"

namespace Rivu {
void GameEffectEnter::_BossComingEffect()
{
	constexpr float LIFE = 5;
	Destroy(node, LIFE);
	Text name = "boss_coming_" + std::to_string(fishResId);
	if(!UI::EffectUpperRoot || !Asset::Find("ui_boss_coming", name))
		return;
	Destroy(Asset::LoadPrefab(UI::EffectUpperRoot, "ui_boss_coming", name), LIFE);
	Audio::PlayEffect("boss_coming_warning");
}

void GameEffectBossComing::OnStart()
{
	// Three blinks of 0.4 seconds, a pause and a fade of 0.5 each make 2.2 seconds, so the node
	// goes at 2.3.
	Actions blinks;
	for(int i = 0; i < 3; ++i) {
		blinks.push_back(GAction::FadeTo(0.2f, 0.5f));
		blinks.push_back(GAction::FadeTo(0.2f, 1));
	}
	blinks.push_back(DelayTime(0.5f));
	blinks.push_back(GAction::FadeTo(0.5f, 0));
	RunAction(img->node, Sequence(blinks));
	Destroy(node, 2.3f);
}

REFLECT(GameEffectEnter, Component) { FIELDS(fishId, fishResId); }
REFLECT(GameEffectBossComing, Component) { FIELDS(img); }
}
