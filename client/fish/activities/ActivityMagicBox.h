// The window of the magic box: thirty prizes, and a light that runs over what is left until it stops on the one that the
// server has chosen.
#pragma once

#include "ActivityMessages.h"
#include "ActivityTips.h"
#include "ArtifactModels.h"
#include "FlipCard.h"
#include "WindowBase.h"

namespace Rivu {
class MagicItem : public Component {
public:
	void InitMagicItem(const magicRewardItem &prize, bool isWon);
	// The light runs over it,
	void ShowEffectFunc();
	// or has stopped here.
	void ShowSplashFunc(bool isFirst);

	Ref<Image> img_item;
	Ref<Label> m_countText;
	// Over what has been won.
	Ref<Node> mask;
	Ref<Animator> objEffect;
	Ref<ActivityTipsPointer> _pointer;
	Ref<FlipCard> card;
	Ref<LuckyCardParticle> sparks;
	// The two large ones have room for a relic, which turns until it is won.
	Ref<ArtifactItem> artifact;
};

class ActivityMagicBox : public WindowBase {
public:
	void OnStart() override { InitMaigc({}); }
	void InitMaigc(Args);
	void GetMagicSlotResultSuccess(Args);
	void ShowRemainTime();
	void Splash();
	void OnBtnSlot();
	void OnBtnRuleOpen();

	// The first place first.
	List<Ref<MagicItem>> items;
	Ref<Image> slotBtn;
	Ref<Label> slotText, txt_time, txt_frame;
	Ref<Node> img_time, slotAnim_mask;

private:
	void InitSlotBtn();
	void InitFrameText();
	int GetRandomID();
	void ShowSlotResultFunc();

	// Of the light that runs over the places: how often it has moved on (0 while it rests), and where it stands.
	int splashTime = 0, lastSplashId = -1;
	int wonPos = 0;
};
}
