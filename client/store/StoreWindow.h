#pragma once

#include "GiftPack.h"
#include "StoreGoods.h"
#include "Tween.h"
#include "WindowBase.h"

namespace NS_SLOTS {
using namespace Rivu;

// A card on the shelf: how much there is, and what it was without the bonus.
class SlotsStoreItem : public GoodsCard {
public:
	Ref<Label> number, oldNumber, percentText, activityText;
	Ref<Node> percent, most, activity;
	Ref<Image> activityIcon;

protected:
	void ShowAmount(const Config::ConfigShop &row, int64_t more) override;
};
class SlotsStoreGoldItem : public SlotsStoreItem {};
class SlotsStoreDiamondItem : public SlotsStoreItem {
public:
	// What they are for.
	Ref<Label> leads;

protected:
	void ShowAmount(const Config::ConfigShop &row, int64_t more) override;
};
// Coupons.
class SlotsStoreConchItem : public SlotsStoreItem {};
class SlotsStoreGiftItem : public GiftPack {};

// Stands before each part of the shelf, and says what follows.
class SlotsStoreCuttingLine : public Component {
public:
	void SetName(const Text &words);

	// What a coupon costs stands before all that is sold for coupons.
	Ref<Label> name, rate;
	List<Ref<Node>> icons;
	// What diamonds are for.
	Ref<Node> opens;
};

// Navigation: scrolls the shelf until a part of it stands at the left edge.
class SlotsStoreNevigation : public Component {
public:
	float Nevigate(Ref<Node> item) const;
	// Fingers have to wait meanwhile.
	void NevigateMove(Ref<Node> item);
	void OnArrived();
	bool IsMoving() const { return bool(way); }

	Ref<ScrollView> scrollRect;

private:
	Obj<Tween> way;
};

enum class StoreType { Pack, Coin, Diamond, Voucher };

// The store of both games, which every button that sells something opens: four kinds of goods behind each other on one long
// shelf, with tabs that follow it.
class SlotsStore : public WindowBase {
public:
	// "gift", "chip", "diamond" or "conch"; with `isShowPenny` the pack for the first purchase comes instead, while there is one.
	static void ShowWindow(const Text &type, bool isShowPenny);
	// To the pack with crystals.
	static void ShowWindowWithScrollGift(const Text &type, bool isShowPenny, bool isScroll);
	// He has too few for what he wants: would he like to see some?
	static void AskForDiamonds();
	static void ShowDiamonds();

	void OnStart() override;
	void OnTab(int index);
	void OnScrollValueChange(Vec2);
	void OnBtnVip();
	void OnBtnHeadClick();
	void OnGoldGiftBtnClick();

	void OnChargeSuccess(Args);
	void OnGiftStore(Args);
	void OnGoldGift(Args);
	void OnUserInfo(Args) { InitVip(); }
	void OnVipChange(Args);
	void OnChangeTab(Args args);

	Ref<Image> headImg;
	Ref<Label> curVip, nextVip, vipToGo, goldNumber, additionText;
	Ref<Slider> vipSlide;
	Ref<Node> vipInfo, vipHighest, goldReady, goldLater, goldIcon, addition;
	Ref<Countdown> goldCountdown;
	List<Ref<Toggle>> tabs;
	Ref<SlotsStoreNevigation> viewNevigation;
	Ref<Node> content;

protected:
	// What was bought may have earned a draw.
	void OnHide() override;

private:
	static void Open(const Text &type, bool isScroll);
	static bool AreAllSold();
	void Init();
	void InitVip();
	void InitScrollView();
	void Fill(StoreType type);
	void ShowItem(StoreType type, Ref<Node> card, int entry);
	// What stands at the left edge now.
	StoreType Current() const;
	void Select(StoreType type);
	void Begin();
	void GoTo(StoreType type);
	void AskAgain();
	Ref<Node> Crystals() const;

	static constexpr int KINDS = 4;
	std::array<Ref<Node>, KINDS> lines, groups;
	std::array<std::vector<StoreGoods>, KINDS> shelves;
	std::optional<StoreType> wanted;
	bool wantsCrystals = false;
	// The tab changes because the shelf has moved.
	bool isFollowing = false;
	float tagBtnY = 0;
};
}
