/*
 * Starts an animation state on the node and turns the callbacks of its clips into global events.
 * Which event reports the end depends on the state played last; the other callbacks raise fixed
 * names.
 */
#include "LuckyCardAnim.h"

#include "client/View.h"

namespace Rivu {
void LuckyCardAnim::playAnimator(const Text &state)
{
	// The name is kept even without an animator. Playing "open" makes the end raise
	// "open_play_over".
	if(Ref<Animator> cardAnimator = node->Get<Animator>())
		cardAnimator->Play(state);
	animationOverName = state + "_play_over";
}

void LuckyCardAnim::onAnimationPlayOver()
{
	// Empty until a state has been played through playAnimator.
	if(!animationOverName.empty())
		EventCenter::Trigger(animationOverName);
}

void LuckyCardAnim::playOverStateOne() { EventCenter::Trigger("animation_play_stateone_over"); }
void LuckyCardAnim::playOverStateTwo() { EventCenter::Trigger("animation_play_stateTwo_over"); }
void LuckyCardAnim::playOverStateThree() { EventCenter::Trigger("animation_play_stateThree_over"); }
void LuckyCardAnim::flipToFaceOver() { EventCenter::Trigger("lucky_card_flip_to_face"); }
// Passes the index, so that listeners can tell which card was turned.
void LuckyCardAnim::flipToBackOver() { EventCenter::Trigger("lucky_card_flip_to_back", {cardIndex}); }

REFLECT(LuckyCardAnim, Component)
{
	FIELDS(cardIndex);
	METHODS(playAnimator, onAnimationPlayOver, playOverStateOne, playOverStateTwo, playOverStateThree, flipToFaceOver, flipToBackOver);
}
}
