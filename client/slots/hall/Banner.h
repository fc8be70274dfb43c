// Great wins of all players, told across the top of the hall and of the machines.
#pragma once

#include "Component.h"
#include "PerPlayer.h"

using namespace Engine;

class BannerItem : public Component {
public:
	// False for one that says too little.
	bool ShowBanner(const Json &message);
	// Its clip ends with it.
	void BannerAniEnd();

	Ref<Lettering> m_userName, m_coinCount;
	Ref<Image> m_gameType, m_headImage;
	// The kind of win with its amount, where there is room for both, or alone.
	Ref<Label> m_winType1, m_winType2;
	Ref<Node> m_jackpotLabel;
};

// The player's own win is told when the machine has shown it, or he has left it; there it stands over the sum until he spins
// again, or the next spin would seem to bring it.
class BannerListener : public Component {
public:
	void OnStart() override;
	void OnBanner(Args args);
	void OnShowSelf(Args);
	void OnStartSpin(Args);

	// The templates: others' wins, and the player's own over his sum.
	Text item = "banner_item", ownItem;

private:
	// The server repeats itself.
	bool IsNew(const Json &message);
	void Tell(const Json &message) const;
	static Ref<Node> Show(Ref<Node> at, const Text &item, const Json &message);

	static inline Rivu::PerPlayer<std::vector<Json>> own;
	Ref<Node> overSum;
	std::deque<int64_t> messageIds;
};
