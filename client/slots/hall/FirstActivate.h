// The gift of seven days, which any purchase begins.
#pragma once

#include "ActivityTips.h"
#include "SlotsFirstActivateModel.h"
#include "WindowBase.h"

// A day and what it brings.
class FirstActivateItem : public Component {
public:
	void SetItemContent(const SlotsFirstActivateModel::FirstChargeRewardItem &day);

	Ref<Image> iconImg;
	Ref<Node> lockImg, redNotImg, maskImg, wings;
	Ref<Label> numText, dayTMP;
	Ref<Rivu::ActivityTipsPointer> tips;

private:
	// A thing that moves has a view of its own: its bundle and its template.
	void ShowModel(const Text &icon);
};

// The gift of seven days, which any purchase begins: in a window of its own or among the events.
class FirstActivateMain : public Component {
public:
	void OnEnable() override;
	void OnDisable() override { SlotsFirstActivateModel::isCurrentWindow = false; }
	void Init(Args);
	void OnReward(Args args);
	void OnActivateBtnClick();

	Ref<Node> activityBtn, goLater;
	Ref<Label> nextTimeTMP, activateTMP;
	List<Ref<FirstActivateItem>> content;

private:
	void CloseWindow();
	void Count();
};

class FirstActivatePanel : public Rivu::WindowBase {};

struct FirstActivateView {
	static void ShowFirstActivatePanel();
};

// At a fish table it opens by itself, once on each device, when its time has come.
struct FirstActivateManager {
	static void Check();
};
