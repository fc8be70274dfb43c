// Great wins of all players, shown across the top of the hall and of the machines.
#pragma once

#include "client/slots/messages/Slots.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The win that a banner tells.
struct BannerMessage {
	void Read(const Json &in);

	int64_t bannerId = 0;
	int gameId = 0;
	int64_t userId = 0;
	Text userName, headUrl;
	// Names the kind of win: the text "string_banner_" + winType.
	Text winType;
	int64_t coins = 0;
	// Some jackpots are told without their amount.
	bool showsCoins = false;
};

// The banner of one win.
class BannerItem : public Component {
public:
	void ShowBanner(const BannerMessage &message);
	// Called at the end of the banner's clip.
	void BannerAniEnd();

	Ref<LabelBase> m_userName, m_coinCount;
	Ref<Image> m_gameType, m_headImage;
	// The kind of win, beside the amount.
	Ref<Label> m_winType1;
	// The kind of win alone, where the template has no room for both.
	Ref<Label> m_winType2;
	Ref<Node> m_jackpotLabel;
};

// The player's own wins show after the machine has shown them, or when the player leaves. At the machine they stand above the total win,
// one after another, until the next spin.
class BannerListener : public Component {
public:
	void OnStart() override;
	void OnBanner(const Json &content);
	void ShowOwnWins();
	void OnStartSpin();

	// The template for the wins of others.
	Text bannerTemplate = "banner_item";
	// The template for the player's own wins, above the total win.
	Text ownBannerTemplate;

private:
	Routine ShowAboveTotalWin(std::vector<BannerMessage> wins);
	// False for a message that has come before, as the server may send one twice.
	bool Remember(const BannerMessage &message);
	void QueueBanner(const BannerMessage &message) const;
	static Ref<Node> Show(Ref<Node> parent, const Text &item, const BannerMessage &message);

	// The player's wins that the machine has yet to show.
	static inline PerPlayer<std::vector<BannerMessage>> ownWins;
	// The last messages.
	static inline PerPlayer<std::deque<int64_t>> messageIds;
	Ref<Node> ownBanner;
};
}
