// The magic box window: thirty prizes, and a light that runs over the remaining ones and stops at the server's choice.
#pragma once

#include "FlipCard.h"
#include "client/fish/collection/ArtifactModels.h"
#include "client/messages/MagicBoxMessages.h"
#include "client/ui/tips/ActivityTips.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// A field of the box, with its prize.
class MagicItem : public Component {
public:
	void InitMagicItem(const magicRewardItem &prize, bool isWon);
	void MarkWon(bool isWon);
	// Shows the running light on this field.
	void ShowEffectFunc();
	// Shows that this field has won.
	void ShowSplashFunc(bool isFirst);

	Ref<Image> img_item;
	Ref<Label> m_countText;
	// The ground of a prize that has been won, and the tick on it.
	Ref<Node> mask, tick;
	Ref<Animator> objEffect;
	Ref<ActivityTipsPointer> _pointer;
	Ref<FlipCard> card;
	Ref<LuckyCardParticle> sparks;
	// Only on the two large fields: a relic that rotates until it is won.
	Ref<ArtifactItem> artifact;
};

// The window with all fields.
class ActivityMagicBox : public WindowBase {
public:
	void OnStart() override { InitMaigc(); }
	void InitMaigc();
	void GetMagicSlotResultSuccess();
	void OnBtnSlot();
	void OnBtnRuleOpen();

	// The fields of the box, in the server's order.
	SharedList<Ref<MagicItem>> items;
	// The button for a draw, with its text.
	Ref<Image> slotBtn;
	Ref<Label> slotText;
	// The plate with the number of draws that are left.
	Ref<Node> img_time;
	Ref<Label> drawsLeft;
	// Tells when or how the player earns the next draw.
	Ref<Label> txt_frame;
	// Takes all touches while the light runs.
	Ref<Node> slotAnim_mask;
	// Lies across the fields when all prizes are won.
	Ref<Node> over;

private:
	void ShowRemainTime();
	void ShowPrizes(const MagicBoxInfo &info);
	void InitSlotBtn(const MagicBoxInfo &info);
	void InitFrameText();
	// The light runs over free fields, and flashes where it stops.
	Routine RunLight(int wonField);
	// A free field, but not `lastSplashId`, where the light is; 0 without one.
	int GetRandomID(int lastSplashId) const;
	// Fields are numbered from 1 on.
	bool HasField(int number) const { return number > 0 && number <= items.Size(); }
	Ref<MagicItem> Field(int number) const { return items.At(number - 1); }
	void ShowSlotResultFunc(int wonField);

	bool isLightRunning = false;
};
}
