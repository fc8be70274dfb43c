// Free coins for players who have run out, in the hall and at the machines.
#pragma once

#include "client/models/Benefit.h"
#include "client/player/PlayerEvents.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Shows the countdown, then offers the coins.
class SlotsBenefitWidget : public Component {
public:
	void OnStart() override;

	// The coins to press.
	Ref<Node> gold;
	Ref<Node> go_count_down;
	Ref<LabelBase> text_time_count, text_tips;

protected:
	void Claim();

private:
	void Tick();
};

// The widget in the hall.
class SlotsBenefitHall : public SlotsBenefitWidget {
public:
	void OnBtnGetBenefit() { Claim(); }
};

// Leads players who do not want to wait to the store.
class SlotsBenefitGame : public SlotsBenefitWidget {
public:
	void OnBtnReceive();
};

// The place of the widget, in the hall below the wallet. It shows while the player has run out of coins.
class SlotsBenefitHallView : public Component {
public:
	void OnStart() override { ShowWidget(); }
	void ShowWidget();
	void OnCoinsChanged(const CoinsChanged &changed);
	void OnPaid(const BenefitClaimed &claimed);

protected:
	virtual bool IsShown() const;
	virtual const char *TemplateName() const { return "slots_hall_benefit"; }

private:
	Ref<Node> widget;
};

// The place of the widget at a machine.
class SlotsBenefitGameView : public SlotsBenefitHallView {
public:
	// Requests free coins when the player cannot pay for another spin.
	void OnStatusChanged();
	void OnNextDay();

protected:
	// Machines also tell that the coins of the day are all claimed.
	bool IsShown() const override;
	const char *TemplateName() const override { return "slots_game_benefit"; }
};
}
