/*
 * Runs the store window: opens it at a shelf, fills its header and sections, and keeps the tabs in
 * step with the scroll position. The ways to open the store itself end in Open, which either
 * creates the window or sends an open one to the wanted shelf by an event. OnStart asks the server
 * for fresh data, builds the sections from what is known already, and scrolls once the layout is
 * done. Later events refill the same sections in place. Tabs scroll the view and scrolling selects
 * tabs, so `isTabFollowing` keeps the two from chasing each other.
 */
#include "SlotsStore.h"

#include "ShopGiftData.h"
#include "SlotsStoreCuttingLine.h"
#include "StoreCards.h"
#include "StoreSender.h"
#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/models/GameNotify.h"
#include "client/platform/BI.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/tables/Readable.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr const char *BUNDLE = "slots_hall_store";
	// Compared as a whole with the `desc` of a pack, so it has to match the server's text to the
	// letter.
	constexpr const char *CRYSTAL_PACK = "锻造水晶";

	void ReportVisit() { SDKInterface::Inst().Report("store-open", "store-open"); }

	int PackCount() { return int(ShopGiftData::ShelfPacks().size()); }

	// The cards stand in two rows, row by row, while packs fill the columns from the left.
	struct PackOrder {
		// With 5 packs there are 3 columns: cards 0, 1 and 2 show packs 0, 2 and 4, and cards 3
		// and 4 below them show packs 1 and 3.
		int PackAt(int card) const { return card < columns ? 2 * card : 2 * (card - columns) + 1; }
		// The inverse of PackAt: of 5 packs, pack 3 is on card 3 + 3 / 2 = 4.
		int CardOf(int pack) const { return pack % 2 ? columns + pack / 2 : pack / 2; }

		// Rounded up, so that an odd last pack gets a column of its own. It is counted when the
		// object is made, so make a new one whenever the packs may have changed.
		const int columns = (PackCount() + 1) / 2;
	};
}

// Unlike ShowWindowWithScrollGift, this reports a visit, though not when the first purchase's pack
// opens instead.
void SlotsStore::ShowWindow(const Text &type, bool isShowPenny)
{
	if(isShowPenny && Rivu::Store::OffersFirstPack()) {
		Popup::Show(BUNDLE, "FirstCharge");
		return;
	}
	if(optional<StoreType> shelf = ShelfPart::Find(type))
		Open(*shelf);
	ReportVisit();
}

void SlotsStore::ShowWindowWithScrollGift(const Text &type, bool isShowPenny, bool atCrystals)
{
	if(isShowPenny && Rivu::Store::OffersFirstPack())
		Popup::Show(BUNDLE, "FirstCharge");
	else if(optional<StoreType> shelf = ShelfPart::Find(type))
		Open(*shelf, atCrystals);
}

void SlotsStore::ShowShelf(StoreType type)
{
	Open(type);
	ReportVisit();
}

void SlotsStore::ShowCrystals()
{
	constexpr bool AT_CRYSTALS = true;
	Open(StoreType::Pack, AT_CRYSTALS);
}

void SlotsStore::AskForDiamonds()
{
	MessageBox::AskAbout({.itemId = CurrencyId::DIAMONDS}, Config::Str("string_shop_for_diamonds"), "string_qianwangshangcheng",
		&SlotsStore::ShowDiamonds);
}

void SlotsStore::ShowDiamonds() { ShowShelf(StoreType::Diamond); }

void SlotsStore::OnStart()
{
	NetSender::RequestStoreConfig();
	NetSender::RequestCoinBonus();
	// The height of a tab at rest. It has to be taken before Select raises one of them.
	tagBtnY = tabs.At(0)->node->localPos.y;
	Init();
	InitVip();
	InitScrollView();
	// The headings have no final positions until the layout has run, so scrolling has to wait for
	// it.
	AfterLayout(&SlotsStore::ScrollToFirstType);
}

void SlotsStore::OnTab(int index)
{
	// Does nothing when Select has switched the tab itself, when the tab was switched off, or when
	// there are no sections to scroll to yet.
	if(isTabFollowing || !tabs.At(index)->IsOn() || !IsFilled())
		return;
	ScrollToType(StoreType(index));
}

void SlotsStore::OnScrollValueChange(Vec2)
{
	// While the view glides to a section by itself, the tabs of the sections that it passes must
	// not light up.
	if(!viewNevigation->IsMoving() && IsFilled())
		Select(TypeAtLeftEdge());
}

void SlotsStore::OnBtnVip()
{
	CloseWindow();
	if(Where::IsInSlotsGame())
		Popup::Show("slots_vip", "Vip");
	else
		Popup::Show("ui_lobby", "vip");
}

void SlotsStore::OnBtnHeadClick() { Popup::Show("slots_userinfo", "user_info"); }

void SlotsStore::OnGoldGiftBtnClick() { NetSender::ClaimFreeStoreCoins(); }

void SlotsStore::OnToppedUp()
{
	// A purchase can change the VIP level, the free coins and what is still for sale, so
	// everything is drawn anew.
	Init();
	InitVip();
	for(int i = 0; i < TYPE_COUNT; ++i)
		FillSection(StoreType(i));
	NetSender::RequestCoinBonus();
}

void SlotsStore::OnGiftStore() { FillSection(StoreType::Pack); }

// The balance counts the coins when they arrive.
void SlotsStore::OnCoinGift()
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	SlotsEffectGoldFly::ToWallet(goldIcon, Rivu::Store::PaidFreeCoins(), FLIGHT_SECONDS, SlotsEffectGoldFly::SHORT_TRAIL);
	Init();
}

void SlotsStore::OnVipChanged() { NetSender::RequestStoreConfig(); }

void SlotsStore::OnChangeTab(const Text &tab)
{
	if(optional<StoreType> type = ShelfPart::Find(tab); type && IsFilled())
		ScrollToType(*type);
}

void SlotsStore::OnHide() { EventCenter::Trigger("MAGIC_UI_REFRESH"); }

void SlotsStore::Open(StoreType type, bool atCrystals)
{
	// An open store scrolls to the wanted section.
	if(Popup::IsOpen("SlotsStore"))
		return EventCenter::Trigger("shop_change_tab", {ShelfPart::Of(type).shelf});
	if(Ref<Node> view = Popup::Show(BUNDLE, "SlotsStore")) {
		// Set right after the window is made, because ScrollToFirstType reads both values once the
		// layout is done.
		view->Get<SlotsStore>()->firstType = type;
		view->Get<SlotsStore>()->beginsAtCrystals = atCrystals;
		BI::Report(ShelfPart::Of(type).report);
	}
}

// Fills the header: the player's picture and the free coins.
void SlotsStore::Init()
{
	WebPictures::SetHeadSprite(Me::headUrl(), headImg);
	const optional<GoldGift> &gift = Rivu::Store::goldGift();
	const bool isReady = Rivu::Store::HasFreeCoins();

	goldReady->SetActive(isReady);
	// Before the server has told of any gift, neither of the two nodes is shown.
	goldLater->SetActive(gift && !isReady);
	goldNumber->text = gift ? Numbers::Format(gift->num) : "";
	// When the time is up, RequestAgain asks the server for the store again, which tells whether
	// the coins are ready.
	goldCountdown->Start(gift && !isReady ? int64_t(gift->time) : 0, {this, &SlotsStore::RequestAgain});

	const auto &coins = Rivu::Store::shelves().chipShopLists;
	// The first coin product speaks for the whole shelf. A share of 0.15 is shown as "+15%", and 0
	// hides the bonus.
	const float share = coins.empty() ? 0 : coins[0].addition;
	addition->SetActive(share > 0);
	additionText->text = "+" + Texts::Number(double(share) * 100, "0.#") + "%";
}

void SlotsStore::InitVip()
{
	vipInfo->SetActive(!Me::vip().IsHighest());
	vipHighest->SetActive(Me::vip().IsHighest());
	curVip->text = Readable::Vip(Me::vip().level);
	nextVip->text = Readable::Vip(Me::vip().level + 1);
	vipToGo->text = Texts::Format(Config::Str("string_vip_to_go"), {Numbers::Format(Me::vip().PointsToNext())});
	vipSlide->SetValue(Me::vip().NextFraction());
}

void SlotsStore::InitScrollView()
{
	// Heading and cards are added in the order of StoreType, and TypeAtLeftEdge relies on that
	// order from left to right.
	for(int i = 0; i < TYPE_COUNT; ++i) {
		Ref<SlotsStoreCuttingLine> line = Asset::LoadPrefab<SlotsStoreCuttingLine>(content, BUNDLE, "SlotsStoreCuttingLine");
		line->SetName(StoreType(i));
		// The first heading also makes IsFilled true, and from then on tabs and scrolling have an
		// effect.
		SectionOf(StoreType(i)).heading = line->node;
		SectionOf(StoreType(i)).cards = Asset::LoadPrefab(content, BUNDLE, "SlotsStoreGroup");
		FillSection(StoreType(i));
	}
}

// Packs fill the columns from the left, two cards each, as their shelf is longer than the window. All else can be seen at once, and is
// read row by row. Keeps existing cards and the scroll position.
void SlotsStore::FillSection(StoreType type)
{
	Section &section = SectionOf(type);
	section.goods = ShelfPart::GoodsOf(type);
	const Ref<Node> cards = section.cards;
	const int count = type == StoreType::Pack ? PackCount() : int(section.goods.size());

	// The card has to go at once: if it were still a child at the next check, this loop would
	// remove too many or not end.
	while(cards->ChildCount() > count)
		DestroyNow(cards->Child(cards->ChildCount() - 1));
	while(cards->ChildCount() < count) {
		// Gives up when the prefab cannot be loaded, as the number of children would never reach
		// `count`.
		if(!Asset::LoadPrefab(cards, BUNDLE, ShelfPart::Of(type).card))
			return;
	}

	for(int i = 0; i < count; ++i)
		FillCard(type, cards->Child(i), type == StoreType::Pack ? PackOrder().PackAt(i) : i);
	// An empty section has no first card to take the cell size from.
	if(!count)
		return;
	Ref<Grid> grid = cards->Get<Grid>();
	grid->cellSize = cards->Child(0)->WholeSize();
	grid->widensLastLine = type != StoreType::Pack;
}

// `product` is an index into the goods, not the place of the card; for packs the two differ, and
// PackOrder translates.
void SlotsStore::FillCard(StoreType type, Ref<Node> card, int product)
{
	if(type == StoreType::Pack)
		card->Get<SlotsStoreGiftItem>()->SetData(ShopGiftData::ShelfPacks()[size_t(product)]);
	else
		card->Get<SlotsStoreItem>()->SetItemData(SectionOf(type).goods[product]);
}

// Finds the last section whose heading is at the scroll position or left of it, and the first
// section if there is none. The tolerance helps a view that stops just short: with a heading at
// 0.4 and the position at 0.399, 0.401 is compared and the section counts as reached.
StoreType SlotsStore::TypeAtLeftEdge() const
{
	constexpr float TOLERANCE = 0.002f;
	const float position = viewNevigation->scrollRect->Position().x + TOLERANCE;
	int current = 0;
	for(int i = 1; i < TYPE_COUNT; ++i) {
		if(viewNevigation->Nevigate(SectionOf(StoreType(i)).heading) <= position)
			current = i;
	}
	return StoreType(current);
}

void SlotsStore::Select(StoreType type)
{
	constexpr float TAB_OFFSET = 5;
	// SetOn may call OnTab, which would start a scroll of its own; the flag makes it return at
	// once.
	isTabFollowing = true;
	tabs.At(int(type))->SetOn(true);
	isTabFollowing = false;
	// Counts from the height at rest and not from the present one, so repeated calls do not push a
	// tab higher and higher.
	for(int i = 0; i < tabs.Size(); ++i)
		tabs.At(i)->node->localPos.y = tagBtnY + (i == int(type) ? TAB_OFFSET : 0);
}

void SlotsStore::ScrollToFirstType()
{
	// Added to the place of the heading and capped at 1: a heading at 0.25 starts the slide from
	// 0.55, one at 0.9 from 1.
	constexpr float SLIDE_DISTANCE = 0.3f;

	// Free packs come first, except for a player who needs coupons.
	const bool isForFree = GameNotify::GetNotify("gift_store") && firstType != StoreType::Voucher;
	StoreType first = isForFree ? StoreType::Pack : firstType;
	// Also true for an empty shelf, so a player never starts at packs when there are none to buy.
	if(first == StoreType::Pack && ranges::all_of(ShopGiftData::ShelfPacks(), &ShopGiftData::Package::IsUnavailable))
		first = StoreType::Coin;

	// The positions below are measured from the layout, so it has to be up to date first.
	RebuildLayout(content);
	// Without room behind it, the last heading could not reach the left edge.
	viewNevigation->LeaveRoomAfter(SectionOf(StoreType(TYPE_COUNT - 1)).heading);
	// The shelf slides in from the right.
	viewNevigation->scrollRect->SetPosition({min(viewNevigation->Nevigate(SectionOf(first).heading) + SLIDE_DISTANCE, 1.f), 0});
	ScrollToType(first);

	// Comes after ScrollToType, so its move is the last one asked for. Without such a pack the
	// view stays with the section chosen above.
	if(!beginsAtCrystals)
		return;
	if(Ref<Node> crystals = FindCrystalPack())
		viewNevigation->NevigateMove(crystals);
}

void SlotsStore::ScrollToType(StoreType type)
{
	Select(type);
	viewNevigation->NevigateMove(SectionOf(type).heading);
}

void SlotsStore::RequestAgain() { NetSender::RequestStoreConfig(); }

Ref<Node> SlotsStore::FindCrystalPack() const
{
	const span<const ShopGiftData::Package> packs = ShopGiftData::ShelfPacks();
	auto crystals = ranges::find(packs, CRYSTAL_PACK, &ShopGiftData::Package::desc);
	if(crystals == packs.end())
		return nullptr;
	// The index counts packs, while the children of the section are cards, so it is converted
	// before the card is picked.
	return SectionOf(StoreType::Pack).cards->Child(PackOrder().CardOf(int(crystals - packs.begin())));
}

REFLECT(SlotsStore, WindowBase)
{
	FIELDS(headImg, curVip, nextVip, vipToGo, goldNumber, additionText, vipSlide, vipInfo, vipHighest, goldReady, goldLater, goldIcon,
		addition, goldCountdown, tabs, viewNevigation, content);
	METHODS(OnTab, OnScrollValueChange, OnBtnVip, OnBtnHeadClick, OnGoldGiftBtnClick);
	ON_EVENT("shop_charge_success", OnToppedUp);
	ON_EVENT("get_gift_store", OnGiftStore);
	ON_EVENT("evt_store_gold_gift_get", OnCoinGift);
	ON_EVENT("user_info", InitVip);
	ON_EVENT("evt_vip_info_change", OnVipChanged);
	// Open sends the shelf's own name with this event, and OnChangeTab turns it back into a
	// StoreType.
	ON_EVENT("shop_change_tab", OnChangeTab);
}
}
