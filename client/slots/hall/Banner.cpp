/*
 * Turns messages about wins into banners. Most go to the ticker's queue, but the player's own win
 * waits in ownWins while the machine is busy, until its rewards have been shown. It then stands
 * above the total win, one banner at a time. The waiting wins belong to the player and not to the
 * component, so a listener started away from the machine can still pass them to the ticker.
 */
#include "Banner.h"

#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/core/Numbers.h"
#include "client/core/PlayerName.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/slots/bar/SlotsGameUITotalWin.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/slots/messages/Slots.h"
#include "client/slots/messages/SlotsDataParser.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace NS_SLOTS {
void BannerMessage::Read(const Json &in)
{
	bannerId = SlotsDataParser::Long(in, "banner_id");
	gameId = SlotsDataParser::Int(in, "gameId");
	userId = SlotsDataParser::Long(in, "userId");
	userName = SlotsDataParser::String(in, "name");
	headUrl = SlotsDataParser::String(in, "purl");
	winType = SlotsDataParser::String(in, "win_type");
	coins = SlotsDataParser::Long(in, "chip");
	showsCoins = SlotsDataParser::Int(in, "showCount") != 0;
}

void BannerItem::ShowBanner(const BannerMessage &message)
{
	constexpr int MAX_NAME_LENGTH = 12;

	m_gameType->sprite = Asset::LoadSprite("atlas_banner", "Marquee_icon_" + to_string(message.gameId));
	// Not each template has this label, so it is checked here and in the loop below.
	if(m_winType1)
		m_winType1->node->SetActive(message.showsCoins);
	m_winType2->node->SetActive(!message.showsCoins);
	m_jackpotLabel->SetActive(!message.showsCoins);
	m_coinCount->node->Parent()->SetActive(message.showsCoins);

	for(Ref<Label> label : {m_winType1, m_winType2}) {
		if(label)
			label->text = Config::Str("string_banner_" + message.winType);
	}
	m_coinCount->text = Numbers::Format(message.coins);

	m_userName->ShowPlain(PlayerName::Cut(message.userName, MAX_NAME_LENGTH));
	WebPictures::ShowPlayer(message.userName, message.headUrl, message.userId == Me::userId(), m_headImage);
}

void BannerItem::BannerAniEnd() { Destroy(node); }

void BannerListener::OnStart()
{
	// Picks up wins that an earlier listener left waiting when the player went away from the
	// machine.
	if(!Where::IsAtMachine())
		ShowOwnWins();
}

void BannerListener::OnBanner(const Json &content)
{
	BannerMessage message;
	message.Read(content);
	// A message without a machine has nothing to show.
	if(!message.gameId || !Remember(message))
		return;
	// Shown at once, the banner would tell the result before the machine does.
	if(message.userId == Me::userId() && Where::IsAtMachine() && SlotsModel::Inst().IsBusy())
		ownWins.push_back(message);
	else
		QueueBanner(message);
}

// A banner that stayed would look as if this spin had won it.
void BannerListener::OnStartSpin()
{
	// Has to come before the destruction: the routine waits for the banner to vanish and would
	// otherwise go on to the next win. Wins it had not reached are dropped, as ownWins was emptied
	// when it started.
	Stop(&BannerListener::ShowAboveTotalWin);
	Destroy(ownBanner);
}

void BannerListener::ShowOwnWins()
{
	// Takes the wins out before showing them, so that a repeated event does not show them twice.
	const vector<BannerMessage> wins = exchange(ownWins, vector<BannerMessage>());
	if(!Where::IsAtMachine()) {
		for(const BannerMessage &message : wins)
			QueueBanner(message);
	}
	else if(!wins.empty())
		Run(&BannerListener::ShowAboveTotalWin, wins);
}

// Takes the list by value, since the routine goes on after the caller's own list is gone.
Routine BannerListener::ShowAboveTotalWin(vector<BannerMessage> wins)
{
	constexpr float HEIGHT_OVER_WIN = 10;
	for(const BannerMessage &message : wins) {
		ownBanner = Show(node, ownBannerTemplate, message);
		if(ownBanner)
			ownBanner->localPos = node->ToLocal(SlotsGameUITotalWin::Place()->WorldPos()) + Vec3{0, HEIGHT_OVER_WIN, 0};
		// BannerAniEnd destroys the node at the end of its clip, which ends the wait. If the
		// template did not load, there is nothing to wait for and the next win follows.
		co_await Until([this] { return !ownBanner; });
	}
}

bool BannerListener::Remember(const BannerMessage &message)
{
	constexpr size_t MAX_IDS = 20;
	if(ranges::find(messageIds, message.bannerId) != messageIds.end())
		return false;
	messageIds.push_back(message.bannerId);
	// The 21st id pushes out the oldest, so a repeat is noticed only among the last 20 messages.
	if(messageIds.size() > MAX_IDS)
		messageIds.pop_front();
	return true;
}

void BannerListener::QueueBanner(const BannerMessage &message) const
{
	constexpr float VALID_SECONDS = 60;
	// Holds copies and not the listener, because the queue may call it after the listener is gone;
	// Show is static for the same reason.
	auto show = [message, name = bannerTemplate](Ref<Node> parent) { return Show(parent, name, message); };
	NoticeQueue::Add(NoticePlace::TICKER, NoticeQueue::NEWS, VALID_SECONDS, show);
}

Ref<Node> BannerListener::Show(Ref<Node> parent, const Text &item, const BannerMessage &message)
{
	Ref<BannerItem> banner = Asset::LoadPrefab<BannerItem>(parent, "slots_banner", item);
	// A null result tells the caller that no banner came up.
	if(!banner)
		return nullptr;
	banner->ShowBanner(message);
	return banner->node;
}

REFLECT(BannerItem, Component)
{
	FIELDS(m_userName, m_coinCount, m_gameType, m_headImage, m_winType1, m_winType2, m_jackpotLabel);
	METHODS(BannerAniEnd);
}

REFLECT(BannerListener, Component)
{
	FIELDS(bannerTemplate, ownBannerTemplate);
	ON_EVENT("banner", OnBanner);
	ON_EVENT("evt_slots_show_rewards_state_finish", ShowOwnWins);
	ON_EVENT("evt_start_spin", OnStartSpin);
}
}
