// Free coins for who has run out of them, in the hall and at the machines.
#pragma once

#include "Component.h"

namespace NS_SLOTS {
using namespace Rivu;

// Waits out the time, then offers them.
class SlotsBenefitWidget : public Component {
public:
	void OnStart() override;
	void Tick();

	// What is pressed, and what tells the time instead.
	Ref<Node> gold, go_count_down;
	Ref<Lettering> text_time_count, text_tips;

protected:
	void Claim();
};

class SlotsBenefitHall : public SlotsBenefitWidget {
public:
	void OnBtnGetBenefit() { Claim(); }
};

// Whoever does not want to wait is led to the shop.
class SlotsBenefitGame : public SlotsBenefitWidget {
public:
	void OnBtnReceive();
};

// Where the widget stands, in the hall below the purse: it comes when there are coins to be had, and goes when he has some again.
class SlotsBenefitHallView : public Component {
public:
	void OnStart() override { OnShowAlms({}); }
	void OnShowAlms(Args);
	void OnGold(Args args);
	void OnPaid(Args args);

protected:
	virtual bool IsShown() const;
	virtual const char *Template() const { return "slots_hall_benefit"; }

private:
	Ref<Node> widget;
};

class SlotsBenefitGameView : public SlotsBenefitHallView {
public:
	// The reels stand, and what is left pays no spin.
	void OnStatus(Args);
	void OnNextDay(Args);

protected:
	// There he is told, too, that today's are all taken.
	bool IsShown() const override;
	const char *Template() const override { return "slots_game_benefit"; }
};
}
