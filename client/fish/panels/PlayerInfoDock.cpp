/*
 * Shows buttons over the seats of other players, opens a player's profile from them, and sends
 * what is thrown at that player. panelSeat joins the steps: OnBtn sets it, OnBtnDrop takes the
 * target from it, the touch listener reads it as the open state, and Close clears it together with
 * the reserved place and the back key. Table events keep the buttons up to date and play the
 * flight of a throw between two cannons. Seat ids belong to the table and relative seats to the
 * screen, so they are converted wherever the two meet.
 */
#include "PlayerInfoDock.h"

#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/core/Numbers.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/MessageTip2.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableSender.h"
#include "client/player/Me.h"
#include "client/tables/Expressions.h"
#include "client/tables/Readable.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/BackKey.h"

using namespace std;

namespace Rivu {
void PlayerInfoPanel::Set(const PlayerInfo &player)
{
	WebPictures::ShowPlayer(player.name, player.purl, player.IsMe(), head);
	vip->text = Readable::Vip(player.vipLv());
	name->ShowPlain(player.name);
	level->text = to_string(player.level());
	weapon->text = Numbers::Format(player.maxWeapon().multiple);
	uid->text = "ID " + to_string(player.userId);
}

void PlayerInfoDock::OnStart()
{
	for(Ref<Node> button : btns)
		button->SetActive(false);
	// Seat ids start at 1. This catches the players who are already seated; later ones come
	// through player_enter.
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId)
		ShowButtonOf(seatId);
	listener = TouchEngine::AddPanel({
		.node = node,
		.isOpen = [this] { return panelSeat.has_value(); },
		.close = {this, &PlayerInfoDock::Close},
	});
	// Brings the panel into its closed state, however the template has left it.
	Close();
}

void PlayerInfoDock::OnDestroy()
{
	TouchEngine::Remove(exchange(listener, nullptr));
	// The panel may still be open here, and the back key must not call a destroyed dock.
	BackKey::DelBackKey({this, &PlayerInfoDock::Close});
}

void PlayerInfoDock::OnPlayerLeave(const PlayerLeft &player)
{
	const Position::RelativeSeat relativeSeat = Position::GetRelativeSeat(player.seatId);
	btns.At(Position::IndexOf(relativeSeat))->SetActive(false);
	// An empty panelSeat equals no seat, so nothing happens while the panel is closed.
	if(panelSeat == relativeSeat)
		Close();
}

void PlayerInfoDock::OnEmoteThrown(const EmoteThrown &thrown)
{
	constexpr float FLIGHT_SECONDS = 0.5f, SHOWN_SECONDS = 1.2f;
	auto cannonOf = [](int seatId) { return Position::GetCannonPositionUI(Position::GetRelativeSeat(seatId)); };
	if(Ref<Node> expression = Asset::LoadPrefab(node, "ui_game", "expression_" + to_string(thrown.expressionId))) {
		expression->localPos = cannonOf(thrown.fromSeat);
		// The node removes itself after 1.7 seconds: 0.5 in flight and 1.2 at the target.
		RunAction(expression, Sequence({MoveTo(FLIGHT_SECONDS, cannonOf(thrown.toSeat)), DelayTime(SHOWN_SECONDS), RemoveSelf()}));
	}
}

void PlayerInfoDock::OnBtn(int seatOnScreen)
{
	constexpr float FROM_RIGHT_EDGE = 454, HEIGHT_OVER_SEAT = 234;
	constexpr float SEARCH_STEP = 10, MAX_DISTANCE = 250;
	const Position::RelativeSeat relativeSeat{seatOnScreen};
	const PlayerInfo *player = Game::players.Get(Position::GetSeatIdByRelativeSeat(relativeSeat));
	// The seat may be empty by now, and the player's own profile doesn't open here.
	if(!player || player->IsMe())
		return;

	panelSeat = relativeSeat;

	// Keeps the panel clear of the upgrade button at the right edge, and of the news at the top.
	Vec2 home = Position::GetSeatPositionUI(relativeSeat) + Position::Inward(relativeSeat) * HEIGHT_OVER_SEAT;
	// x counts from the middle of the screen, so the right edge is at half the width. At a width
	// of 1280, home.x is at most 640 - 454 = 186.
	home.x = min(home.x, Position::SizeUI().x / 2 - FROM_RIGHT_EDGE);

	vector<Vec2> places;
	// Offers 26 places, from 0 to 250 inward in steps of 10, with the wanted one first.
	for(float distance = 0; distance <= MAX_DISTANCE; distance += SEARCH_STEP)
		places.push_back(home + Position::Inward(relativeSeat) * distance);
	// The place stays reserved until Close releases it.
	panel->node->localPos = WinPanelPlaces::Reserve(panel->node, panel->node->WholeSize(), places);

	panel->node->SetActive(true);
	NoticeQueue::BlockWhileShown(panel->node);
	BackKey::RegisterBackKey({this, &PlayerInfoDock::Close});
	panel->Set(*player);
}

void PlayerInfoDock::OnBtnDrop(int expressionId)
{
	if(!panelSeat)
		return;
	// Coins equal to the cost are enough. With too few, only a message appears, and the panel
	// closes in both cases.
	if(Me::gold() >= Config::experssion.Get(expressionId, &Config::ConfigExperssion::expression_cost))
		NetSender::SendInteractive(expressionId, Position::GetSeatIdByRelativeSeat(*panelSeat));
	else
		MessageTip2::ShowText("string_jinbibuzu");
	Close();
}

// The player's own seat has no button.
void PlayerInfoDock::ShowButtonOf(int seatId)
{
	// An empty seat keeps its button as it is: OnStart and OnPlayerLeave have hidden it.
	if(const PlayerInfo *player = Game::players.Get(seatId))
		btns.At(Position::IndexOf(Position::GetRelativeSeat(seatId)))->SetActive(!player->IsMe());
}

void PlayerInfoDock::Close()
{
	panelSeat.reset();
	panel->node->SetActive(false);
	WinPanelPlaces::Release(panel->node);
	BackKey::DelBackKey({this, &PlayerInfoDock::Close});
}

REFLECT(PlayerInfoPanel, Component) { FIELDS(head, vip, name, level, weapon, uid); }

REFLECT(PlayerInfoDock, Component)
{
	FIELDS(btns, panel);
	METHODS(OnBtn, OnBtnDrop);
	ON_EVENT("player_enter", ShowButtonOf);
	HEARS(PlayerLeft, OnPlayerLeave);
	HEARS(EmoteThrown, OnEmoteThrown);
}
}
