#pragma once

#include "SlotsStoreNevigation.h"
#include "StoreShelf.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The store of both games, opened by every button that sells something: four kinds of goods side by side on one long
// shelf, with tabs that follow the scroll position.
class SlotsStore : public WindowBase {
public:
	// For scripts and tables, which call a shelf "gift", "chip", "diamond" or "conch"; any other text opens nothing. With `isShowPenny`,
	// the first purchase's pack opens instead while it is available.
	static void ShowWindow(const Text &type, bool isShowPenny);
	static void ShowWindowWithScrollGift(const Text &type, bool isShowPenny, bool atCrystals);
	// Opens the store at this shelf, without the offer for a first purchase.
	static void ShowShelf(StoreType type);
	// Opens the store at its pack with crystals, without that offer, too.
	static void ShowCrystals();

	// For a player with too few diamonds: offers to open the store.
	static void AskForDiamonds();
	static void ShowDiamonds();

	void OnStart() override;
	void OnTab(int index);
	void OnScrollValueChange(Vec2);
	void OnBtnVip();
	void OnBtnHeadClick();
	void OnGoldGiftBtnClick();

	void OnToppedUp();
	void OnGiftStore();
	void OnCoinGift();
	void InitVip();
	void OnVipChanged();
	void OnChangeTab(const Text &tab);

	Ref<Image> headImg;
	Ref<Label> curVip, nextVip, vipToGo, goldNumber, additionText;
	Ref<Slider> vipSlide;
	// What the next VIP level requires.
	Ref<Node> vipInfo;
	// The text for players with the highest VIP level.
	Ref<Node> vipHighest;
	// Shown while free coins can be claimed.
	Ref<Node> goldReady;
	// Shown with a countdown until then.
	Ref<Node> goldLater;
	// Where the free coins fly from.
	Ref<Node> goldIcon;
	// The player's bonus on all coins of the shelf.
	Ref<Node> addition;
	Ref<Countdown> goldCountdown;
	SharedList<Ref<Toggle>> tabs;
	Ref<SlotsStoreNevigation> viewNevigation;
	Ref<Node> content;

protected:
	// A purchase may have earned a draw.
	void OnHide() override;

private:
	static void Open(StoreType type, bool atCrystals = false);
	// The shelf has its goods, so it can scroll.
	bool IsFilled() const { return bool(sections[0].heading); }
	void Init();
	void InitScrollView();
	void FillSection(StoreType type);
	void FillCard(StoreType type, Ref<Node> card, int product);
	// The section at the left edge.
	StoreType TypeAtLeftEdge() const;
	void Select(StoreType type);
	void ScrollToFirstType();
	void ScrollToType(StoreType type);
	void RequestAgain();
	Ref<Node> FindCrystalPack() const;

	static constexpr int TYPE_COUNT = int(StoreType::Voucher) + 1;

	// The section of the shelf for one StoreType.
	struct Section {
		Ref<Node> heading, cards;
		// What the cards sell, except for packs: those stand in ShopGiftData.
		std::vector<StoreGoods> goods;
	};

	Section &SectionOf(StoreType type) { return sections[size_t(type)]; }
	const Section &SectionOf(StoreType type) const { return sections[size_t(type)]; }
	std::array<Section, TYPE_COUNT> sections;
	// The shelf that the window shows first.
	StoreType firstType = StoreType::Pack;
	bool beginsAtCrystals = false;
	// Set while a tab changes because of scrolling.
	bool isTabFollowing = false;
	float tagBtnY = 0;
};
}
