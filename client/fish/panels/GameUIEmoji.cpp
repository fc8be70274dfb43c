/*
 * Runs the table chat: a panel to pick an emoji or type a line, and the bubbles that show what
 * each seat has sent. The player's own input is only sent off; a bubble appears when a table_chat
 * event comes in. Both kinds of message go through ShowBubble, which keeps one bubble for each
 * seat, and then through PlaceOverSeat. What OnClick reserves and registers for the panel, Close
 * has to give back.
 */
#include "GameUIEmoji.h"

#include "client/View.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/MessageTip2.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableSender.h"
#include "client/ui/windows/BackKey.h"
#include "client/ui/windows/Popup.h"
#include "engine/scene/Template.h"

using namespace std;

namespace Rivu {
namespace {
	// The player's own bubble stands above the notices over the cannon, or beside a win.
	Vec2 PlaceOverSeat(Ref<Node> bubble, int seatId, Vec2 size)
	{
		constexpr float HEIGHT_OVER_SEAT = 200, OWN_HEIGHT = 230;
		constexpr float SEARCH_STEP = 15;
		constexpr float MAX_DISTANCE = 120;
		constexpr float WIN_WIDTH = 230;
		const Position::RelativeSeat relativeSeat = Position::GetRelativeSeat(seatId);
		if(!Game::IsOwnSeat(seatId))
			return Position::GetPositionOverSeatUI(relativeSeat, HEIGHT_OVER_SEAT, size.x);
		// Nine heights are tried, from 230 to 350 in steps of 15, then one place beside the
		// lowest.
		vector<Vec2> places;
		for(float up = 0; up <= MAX_DISTANCE; up += SEARCH_STEP)
			places.push_back(Position::GetPositionOverSeatUI(relativeSeat, OWN_HEIGHT + up, size.x));
		const float inward = places[0].x < 0 ? 1.f : -1.f;
		// Toward the middle of the screen: an emoji 100 wide moves by (230 + 100) / 2 = 165.
		places.push_back(places[0] + Vec2{inward * (WIN_WIDTH + size.x) * 0.5f, 0});
		return WinPanelPlaces::Reserve(bubble, size, places);
	}
}

void GameUIEmoji::OnStart()
{
	for(Ref<Node> part : {panel, emoji, text})
		part->SetActive(false);
	listener = TouchEngine::AddPanel({
		.node = node,
		.isOpen = [this] { return panel->IsActive(); },
		.close = {this, &GameUIEmoji::Close},
	});
}

void GameUIEmoji::OnDestroy()
{
	TouchEngine::Remove(exchange(listener, nullptr));
	// The bubbles hang below EffectRoot and not below this node, so they would outlive it. Seats
	// without a bubble are skipped.
	for(Ref<Node> bubble : emojiInst) {
		if(bubble)
			Destroy(bubble);
	}
}

void GameUIEmoji::OnClick()
{
	constexpr float GROW_SECONDS = 0.1f, SETTLE_SECONDS = 0.05f;
	if(panel->IsActive())
		return Close();

	panel->SetActive(true);
	// A tip over the seat would stand right below the panel.
	for(Ref<MessageTip2> tip : Popup::Root()->FindAll<MessageTip2>())
		Destroy(tip->node);

	// Wins over the seat step aside.
	WinPanelPlaces::Reserve(panel, panel->size, {Position::GetNodePositionUI(*panel)});
	WinPanelPlaces::MoveAside();

	BackKey::RegisterBackKey({this, &GameUIEmoji::Close});
	panel->localScale = {0, 0, 1};
	// Ends a growth still running from a quick close and reopening, which would go on changing the
	// scale.
	StopAllActions(panel);
	RunAction(panel, Sequence({ScaleTo(GROW_SECONDS, 1.1f), ScaleTo(SETTLE_SECONDS, 1)}));
}

void GameUIEmoji::SelectEmoji(int id)
{
	// While the pause of the last emoji lasts, nothing is sent, and the panel stays open for
	// another try.
	if(!emojiPause.Begin(cdTime))
		return MessageTip2::ShowText("string_fayantaipinfanle");
	NetSender::SendEmoji(to_string(id));
	Close();
}

void GameUIEmoji::OnClickSend()
{
	if(chatContent->GetText().empty())
		return;
	NetSender::SendChatMsg(chatContent->GetText());
	chatContent->SetText("");
	Close();
}

void GameUIEmoji::OnTableChat(const Obj<MsgTableChat> &chat)
{
	// An emoji travels as its number in the text of the message. A face whose text is no number is
	// dropped.
	if(!chat->isFace)
		ShowText(chat->seatId, chat->msg);
	else if(const optional<int> id = Texts::ParseInt32(chat->msg))
		ShowEmoji(chat->seatId, *id);
}

void GameUIEmoji::OnPlayerLeave(const PlayerLeft &player)
{
	// Seats count from 1, the array from 0. A seat outside the table makes at() throw instead of
	// reading past the end.
	if(Ref<Node> bubble = emojiInst.at(player.seatId - 1))
		Destroy(bubble);
}

void GameUIEmoji::Close()
{
	panel->SetActive(false);
	WinPanelPlaces::Release(panel);
	BackKey::DelBackKey({this, &GameUIEmoji::Close});
}

void GameUIEmoji::ShowEmoji(int seatId, int id)
{
	constexpr Vec2 EMOJI_SIZE{100, 100};
	// There is no bubble when the scene has no EffectRoot or nobody sits at that seat.
	if(Ref<Node> bubble = ShowBubble(seatId, emoji)) {
		bubble->localPos = PlaceOverSeat(bubble, seatId, EMOJI_SIZE);
		bubble->FindFirst<Animator>()->Play("chat_emoji_" + to_string(id));
	}
}

// Long texts wrap. The limit keeps them from covering the table.
void GameUIEmoji::ShowText(int seatId, const Text &message)
{
	constexpr int MAX_LETTERS = 100;
	constexpr Vec2 TEXT_MARGIN{50, 24}, MIN_SIZE{169, 92};
	Ref<Node> bubble = ShowBubble(seatId, text);
	if(!bubble)
		return;

	Text line = Texts::Sub(message, 0, min(Texts::Length(message), MAX_LETTERS));
	// Line breaks and other control characters become spaces. The cast matters: where char is
	// signed, the bytes of letters beyond ASCII are negative and would be replaced, too.
	ranges::replace_if(line, [](char c) { return uint8_t(c) < ' '; }, ' ');
	Ref<LabelBase> label = bubble->FindFirst<LabelBase>();
	label->ShowPlain(line);
	// The label only ever gets narrower than it is in the original. Its width is set before the
	// height is asked for, since the height of a wrapped text depends on it.
	label->node->size.x = min(label->PreferredWidth() + 1, label->node->size.x);
	label->node->size.y = label->PreferredHeight();

	const Vec2 needed = label->node->size + TEXT_MARGIN;
	// A label of 40 by 30 needs 90 by 54, and gets the least size of 169 by 92; larger ones grow
	// with their text.
	bubble->size = {max(needed.x, MIN_SIZE.x), max(needed.y, MIN_SIZE.y)};
	bubble->localPos = PlaceOverSeat(bubble, seatId, bubble->size);
}

Ref<Node> GameUIEmoji::ShowBubble(int seatId, Ref<Node> original)
{
	constexpr float SHOWN_SECONDS = 5;
	Ref<Node> root = FindByTag("EffectRoot");
	if(!root || !Game::players.Get(seatId))
		return nullptr;
	// A reference into the array, so that the new copy below takes the seat's slot.
	Ref<Node> &bubble = emojiInst.at(seatId - 1);
	if(bubble)
		Destroy(bubble);
	bubble = Instantiate(original, root);
	bubble->SetActive(true);
	Destroy(bubble, SHOWN_SECONDS);
	return bubble;
}

REFLECT(GameUIEmoji, Component)
{
	FIELDS(panel, emoji, text, chatContent);
	METHODS(OnClick, SelectEmoji, OnClickSend);
	ON_EVENT("table_chat", OnTableChat);
	HEARS(PlayerLeft, OnPlayerLeave);
}
}
