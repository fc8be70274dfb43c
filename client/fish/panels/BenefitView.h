#pragma once

#include "client/models/Benefit.h"
#include "client/player/PlayerEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Appears beside the cannon of a player without coins: the time until the next free coins, and the button that takes them.
class BenefitGame : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBtnReceive();

	Ref<LabelBase> textTime, tip;
	Ref<Image> gold;

private:
	void ShowState();

	// What the panel tells.
	Benefit::BankRuptType shownState = Benefit::USEUP;
};

// Shows that panel at the table, and a fountain when free coins are paid.
class BenefitView : public Component {
public:
	void OnStart() override;
	void ShowBenefit();
	void OnCoinsChanged(const CoinsChanged &changed);
	void OnPaid(const BenefitClaimed &claimed);
	void OnNextDay();

private:
	void Hide();

	Ref<Node> benefitGame;
};
}
