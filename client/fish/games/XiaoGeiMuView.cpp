#include "XiaoGeiMuView.h"

#include "Game.h"
#include "MermaidGame.h"
#include "MiniGameSender.h"
#include "NoticeQueue.h"
#include "OthersWins.h"
#include "PhantomChief.h"
#include "Popup.h"
#include "Position.h"
#include "TableEvents.h"
#include "TableShow.h"
#include "UI.h"
#include "View.h"
#include "WinPanelPlaces.h"
#include "XiaoGeiMu.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *UI_MINI_GAME = "ui_mini_game";

	// Place of the button with the player's cards, even before it appears.
	Vec2 OwnPlace(Ref<Node> layer)
	{
		if(Ref<Node> button = FindByName("mini_game_card"); button && button->IsLive()) {
			Vec3 at = layer->ToLocal(button->WorldPos());
			return {at.x, at.y};
		}
		return Position::SizeUI() * 0.5f * Vec2{1, -1} + Vec2{-130, 140};
	}
}

// The button is disabled until the show of the player's boss is over.
void XiaoGeiMuCard::OnBtnCard()
{
	Ref<Button> button = node->Get<Button>();
	bool isShowOn = bool(TableShow::ownBoss);
	button->interactable = !isShowOn;
	if(isShowOn)
		return CallIn(&XiaoGeiMuCard::OnBtnCard, 0.5f);
	XiaoGeiMu::starting.Send(&NetSender::StartXiaoGeiMu);
}

void XiaoGeiMuCard::OnGameStart(Args args)
{
	constexpr float FLIGHT = 0.5f, TURNS = 1.5f;
	int cardId = args.At(1).As<int>();
	if(args.At(0).As<int>() != Game::seatId || !UI::canvas)
		return;
	node->Get<Button>()->interactable = false;
	// Notices wait until the game opens.
	NoticeQueue::WaitForAnswer(FLIGHT + TURNS + 1);
	Vec3 middle = root->Parent()->ToLocal(UI::canvas->WorldPos());
	SetCardAnimate(cardId == XiaoGeiMu::CHIEF ? TO_CHESTS : TO_MERMAID);
	RunAction(root,
		Sequence({MoveTo(FLIGHT, middle)->Ease(EaseType::QuadOut), DelayTime(TURNS), CallFunc(this, &XiaoGeiMuCard::OnAniEnd)}));
}

// The game waits until all other windows are closed.
void XiaoGeiMuCard::OnAniEnd()
{
	if(NoticeQueue::IsWindowOpen())
		return CallIn(&XiaoGeiMuCard::OnAniEnd, 0.3f);
	node->Get<Button>()->interactable = true;
	root->localPos = {};
	SetCardAnimate(REST);
	if(XiaoGeiMu::cardId == XiaoGeiMu::MERMAID)
		EventCenter::Trigger("start_mermain_game");
	else if(XiaoGeiMu::cardId == XiaoGeiMu::CHIEF)
		EventCenter::Trigger("start_open_chest");
	EventCenter::Trigger("del_xiao_gei_mu_btn");
	if(XiaoGeiMu::cardNum > 0)
		EventCenter::Trigger("get_xiao_gei_mu_data", {true});
}

void XiaoGeiMuCardDrop::ShowCardDrop(Vec2 at, int seat)
{
	constexpr Vec2 CARD{160, 200};
	constexpr float SEEN = 2, SMALL = 0.4f, OVER = 170;
	seatId = seat;
	if(OthersWins::IsOthers(seat)) {
		node->localScale = {SMALL, SMALL, 1};
		node->Find("name")->SetActive(false);
		node->localPos = WinPanelPlaces::ReserveOverSeat(node, CARD * SMALL, Position::GetRelativeSeat(seat), OVER);
	}
	else
		node->localPos = WinPanelPlaces::PlacePassing(node, at, CARD, SEEN);
	cardAni->SetInt("cardAniType", XiaoGeiMuCard::DROP);
	CallIn(&XiaoGeiMuCardDrop::ShowCardRotate, SEEN);
}

// The card makes way for a show that begins.
void XiaoGeiMuCardDrop::OnFrame()
{
	if(!isLeaving && WinPanelPlaces::IsOver(node))
		ShowCardRotate();
}

void XiaoGeiMuCardDrop::ShowCardRotate()
{
	if(exchange(isLeaving, true))
		return;
	bool isOwn = seatId == Game::seatId;
	XiaoGeiMu::cardNum += isOwn;
	cardAni->SetInt("cardAniType", XiaoGeiMuCard::FLY);
	Vec2 target = isOwn ? OwnPlace(node->Parent()) : Position::GetBatteryPositionUI(Position::GetRelativeSeat(seatId));
	float scale = isOwn ? 0.7f : 0.15f, flight = WinPanelPlaces::IsOver(node) ? 0.6f : 1;
	RunAction(node,
		Sequence({Spawn({MoveTo(flight, target)->Ease(EaseType::QuadIn), ScaleTo(flight, scale, scale, 1)}),
			CallFunc(this, &XiaoGeiMuCardDrop::Land), GAction::RemoveSelf()}));
}

void XiaoGeiMuCardDrop::Land()
{
	if(seatId == Game::seatId)
		EventCenter::Trigger("get_xiao_gei_mu_data", {true});
}

void MiniGameLogo::OnStart()
{
	// The logo stands between cannon and purse.
	constexpr float ASIDE = 121, FROM_EDGE = 44;
	int place = Position::GetRelativeSeat(seatId);
	Vec2 seat = Position::GetSeatPositionUI(place);
	node->localPos = seat + Position::Inward(place) * FROM_EDGE + Vec2{seat.x < 0 ? -ASIDE : ASIDE, 0};
}

void MiniGameLogo::OnOver(Args args)
{
	if(args.At(1).As<int>() == seatId)
		Destroy(node);
}

void XiaoGeiMuView::Drop(Vec2 at, int seatId)
{
	if(Ref<XiaoGeiMuCardDrop> card = Asset::LoadPrefab<XiaoGeiMuCardDrop>(node, UI_MINI_GAME, "minigame_card"))
		card->ShowCardDrop(at, seatId);
}

// Only a card from a boss's show waits for the end of the show.
void XiaoGeiMuView::OnDropCard(Args args)
{
	auto card = ReadArgs<CardDropped>(args);
	if(card.isRecovery)
		return Drop(card.at, card.seatId);
	dstSeatId = card.seatId;
	fishId = card.fishId;
}

void XiaoGeiMuView::OnBossEnd(Args args)
{
	// Above the animals that cheer.
	constexpr Vec2 RIGHT{330, 150};
	if(int boss = args.At(0).As<int>(); boss && boss == fishId && dstSeatId)
		Drop(RIGHT, dstSeatId);
}

void XiaoGeiMuView::OnGameStart(Args args)
{
	int seatId = args.At(0).As<int>();
	if(seatId == Game::seatId)
		return;
	// Below the seats, the logo covers no window of the player.
	Ref<Node> layer = FindByTag("EffectRoot");
	if(Ref<MiniGameLogo> logo = layer ? Asset::LoadPrefab<MiniGameLogo>(layer, UI_MINI_GAME, "minigame_logo") : nullptr)
		logo->seatId = seatId;
}

void XiaoGeiMuView::OnMermaidGame(Args)
{
	Audio::PlayEffect("mermaid_effect");
	mermaidGame = Popup::Show<MermaidGame>(UI_MINI_GAME, "mermaid");
}

void XiaoGeiMuView::OnOpenChest(Args)
{
	Audio::PlayEffect("phantom_chief_effect");
	Popup::Show(UI_MINI_GAME, "phantom_chief");
}

REFLECT(XiaoGeiMuCard, Component)
{
	FIELDS(cardAni, root);
	METHODS(OnBtnCard);
	ON_EVENT("start_xiao_gei_mu", OnGameStart);
}

REFLECT(XiaoGeiMuCardDrop, Component) { FIELDS(cardAni); }

REFLECT(MiniGameLogo, Component)
{
	ON_EVENT("xiao_gei_mu_end", OnOver);
	ON_EVENT("player_leave", OnOver);
}

REFLECT(XiaoGeiMuView, Component)
{
	ON_EVENT("drop_mini_card", OnDropCard);
	ON_EVENT("boss_end", OnBossEnd);
	ON_EVENT("start_xiao_gei_mu", OnGameStart);
	ON_EVENT("start_mermain_game", OnMermaidGame);
	ON_EVENT("start_open_chest", OnOpenChest);
}
}
