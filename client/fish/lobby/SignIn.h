#pragma once

#include "WindowBase.h"

namespace Rivu {
// The monthly sign-in calendar.
class SignIn : public WindowBase {
public:
	void OnStart() override;
	void OnRefreshSignin(Args) { InitSignData(); }
	void OnNextDay(Args);
	void OnBtnDay(int index);
	void OnBtnSign() { SignToday(); }
	void OnBtnVip();

	Ref<ScrollView> days;
	List<Ref<Node>> buttons;
	Ref<LabelBase> signDay;
	Ref<Node> btnSign;
	// The text that replaces the button until tomorrow.
	Ref<Node> later;

private:
	void SignToday();
	void InitSignData();
	void ShowDay(Ref<Node> button, int index);
	// Finds the next day with the item that the player wants.
	void MarkWantedDay();

	// The day whose item the player looks for.
	std::optional<int> wantedDay;
};
}
