#pragma once

#include "client/core/SkillId.h"
#include "client/net/PendingRequest.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A skill, and the item of which each use takes one.
struct SkillIds {
	SkillId::Id skillId = SkillId::NONE;
	int itemId = 0;
};

// The button of a skill, with the remaining uses, or the price in diamonds. A press sends a request, and the button stays disabled until
// the server has started the skill, and while the skill recharges. SkillButtons.h has those of the single skills.
class UI_Skill : public Component {
public:
	explicit UI_Skill(const SkillIds &ids = {}) : skillId(ids.skillId), itemID(ids.itemId) {}

	void OnEnable() override { Init(); }
	void OnFrame() override;
	void OnLateFrame() override;
	virtual void OnClick();
	void OnEventCountChange() { CheckItemCount(); }
	void OnSkillRefused(SkillId::Id refused);
	void StopCD();

	SkillId::Id skillId;
	int itemID;
	// The skill's picture.
	Ref<Image> iconImage;
	Ref<LabelBase> numText;
	// The overlay that shrinks while the skill recharges.
	Ref<Image> maskImage;
	Ref<Node> diamondIcon;

protected:
	void Init();
	// Covers the button for these seconds.
	void StartCD(float duration);
	// Starts the countdown of a skill that wings prolong, and tells the player about them.
	void StartProlongedCD(int seconds);
	// Covers the button until the weapon is fired.
	void CoverUntilFired();
	bool IsCoveredUntilFired() const { return bCD && bCD->waitsForShot; }
	// The button stays covered until the server has ended the skill.
	virtual bool IsRunning() const { return false; }

	// Shows the number of uses, else the price if the player may buy one.
	void CheckItemCount();

private:
	// The cover over the button.
	enum class Cover {
		NONE,
		// The server has yet to answer the press.
		ASKED,
		COUNTING_DOWN,
		// The countdown is over, and the server has yet to end the skill.
		AWAITS_END,
	};

	struct Countdown {
		// The length of the countdown, and what is left of it, in seconds.
		float cdTotal = 0, cdTimer = 0;
		// The weapon has yet to be fired. If it never is, the countdown frees the button.
		bool waitsForShot = false;
	};

	// What a use costs.
	enum class Payment { ITEM, DIAMONDS };

	Cover CurrentCover() const;
	void AskForAgreement();
	void AgreeToPrice();
	void UseSkillDiamond();
	// The player does not want to be asked again.
	void SetUseDiamondWarning(bool isMuted);
	void RequestSkill(Payment payment);

	int costDiamonds = 0;
	PendingRequest request;
	// Set while the skill runs or recharges.
	std::optional<Countdown> bCD;
};
}
