#pragma once

#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// A day in the calendar.
class SignInDay : public Component {
public:
	// `dayIndex`: from 0 on. `isWanted`: the player looks for the item of that day.
	void ShowDay(int dayIndex, bool isWanted);

	Ref<Image> icon;
	// `day` is its number, `vip` the level from which the reward is doubled.
	Ref<LabelBase> count, day, vip;
	Ref<Node> special, today, ribbon, wanted, mask, check;
};

// The monthly sign-in calendar.
class SignIn : public WindowBase {
public:
	void OnStart() override;
	void InitSignData();
	void OnNextDay();
	void OnBtnDay(int index);
	void OnBtnSign() { SignToday(); }
	void OnBtnVip();

	Ref<ScrollView> days;
	SharedList<Ref<Node>> buttons;
	Ref<LabelBase> signDay;
	Ref<Node> btnSign;
	// The text that replaces the button until tomorrow.
	Ref<Node> later;

private:
	void SignToday();
	// Finds the next day with the item that the player wants.
	void MarkWantedDay();

	// The day whose item the player looks for.
	std::optional<int> wantedDay;
};
}
