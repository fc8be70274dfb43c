// Great wins of all players, told across the top of the hall and of the machines.
#pragma once

#include "Component.h"

using namespace Engine;

class BannerItem : public Component {
public:
	// False for one that says too little.
	bool ShowBanner(const Json &message);
	// Its clip begins and ends with these.
	void PlayAniOnce() { AnimationRunning = true; }
	void BannerAniEnd();

	Ref<Lettering> m_userName, m_coinCount;
	Ref<Image> m_gameType, m_headImage;
	// The kind of win with its amount, or alone.
	Ref<Label> m_winType1, m_winType2;
	Ref<Node> m_jackpotLabel;
	bool AnimationRunning = false;
};

// One comes after the other. The player's own waits until he has seen his win himself.
class BannerListener : public Component {
public:
	void OnBanner(Args args);
	void OnShowSelf(Args);
	void OnHideSelf(Args) { showSelf = false; }
	void OnNext(Args) { ShowBanner(); }

	Ref<Node> bannerParent;

private:
	bool AddMessage(const Json &message);
	void ShowBanner();

	std::deque<Json> messages;
	std::deque<int64_t> messageIds;
	bool showSelf = true;
	Ref<BannerItem> banner;
};
