// The gift of seven days, which any purchase begins.
#pragma once

#include "SlotsFirstActivateModel.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/ui/tips/ActivityTips.h"
#include "client/ui/windows/WindowBase.h"

// One day and its gift.
class FirstActivateItem : public Component {
public:
	void SetItemContent(const SlotsFirstActivateModel::FirstChargeRewardItem &day);

	Ref<Image> iconImg;
	// For a gift that is closed, ready or claimed.
	Ref<Node> lockImg, redNotImg, maskImg;
	// The place for the model of given wings.
	Ref<Node> wings;
	Ref<Label> numText, dayTMP;
	Ref<Rivu::ActivityTipsPointer> tips;

private:
	// Some gifts have an animated model; `icon` then names its bundle and template.
	void ShowModel(const Text &icon);
};

// The page of the gift, in a window of its own or in the Events window.
class FirstActivateMain : public Component {
public:
	void OnEnable() override;
	void OnDisable() override { SlotsFirstActivateModel::SetPageOpen(false); }
	void ShowDays();
	void OnReward(const Rivu::Rewards &rewards);
	void OnActivateBtnClick();

	Ref<Node> activityBtn, goLater;
	Ref<Label> nextTimeTMP, activateTMP;
	SharedList<Ref<FirstActivateItem>> content;

private:
	void CloseWindow();
	void ShowSecondsLeft();
};

// The window around the page.
class FirstActivatePanel : public Rivu::WindowBase {};
