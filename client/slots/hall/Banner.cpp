#include "Banner.h"

#include "Me.h"
#include "NoticeQueue.h"
#include "Numbers.h"
#include "Readable.h"
#include "Slots.h"
#include "SlotsDataParser.h"
#include "SlotsGameUITotalWin.h"
#include "View.h"
#include "WebPictures.h"
#include "Where.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotsDataParser;

bool BannerItem::ShowBanner(const Json &message)
{
	constexpr int MAX_NAME_LENGTH = 12;
	const int gameId = SlotsDataParser::Int(message, "gameId");
	if(!gameId)
		return false;

	const bool showCount = SlotsDataParser::Int(message, "showCount") != 0;
	m_gameType->sprite = Asset::LoadSprite("atlas_banner", "Marquee_icon_" + to_string(gameId));
	if(m_winType1)
		m_winType1->node->SetActive(showCount);
	m_winType2->node->SetActive(!showCount);
	m_jackpotLabel->SetActive(!showCount);
	m_coinCount->node->Parent()->SetActive(showCount);

	for(Ref<Label> label : {m_winType1, m_winType2}) {
		if(label)
			label->text = Config::Str("string_banner_" + SlotsDataParser::String(message, "win_type"));
	}
	m_coinCount->text = Numbers::Format(SlotsDataParser::Long(message, "chip"));

	const Text name = SlotsDataParser::String(message, "name");
	m_userName->ShowPlain(Readable::CutName(name, MAX_NAME_LENGTH));
	WebPictures::ShowPlayer(name, SlotsDataParser::String(message, "purl"), m_headImage);
	return true;
}

void BannerItem::BannerAniEnd() { Destroy(node); }

void BannerListener::OnStart()
{
	if(!Where::IsAtMachine())
		ShowOwnWins();
}

void BannerListener::OnBanner(Args args)
{
	Json message = args.At(0).As<Json>();
	if(!Remember(message))
		return;
	if(SlotsDataParser::Long(message, "userId") == Me::userId && Where::IsAtMachine() && NS_SLOTS::Slots::IsBusy())
		ownWins.push_back(message);
	else
		QueueBanner(message);
}

void BannerListener::OnStartSpin(Args)
{
	if(ownBanner)
		Destroy(ownBanner);
}

void BannerListener::ShowOwnWins()
{
	constexpr float HEIGHT_OVER_WIN = 10;
	vector<Json> wins = exchange(ownWins, vector<Json>());
	if(!Where::IsAtMachine()) {
		for(const Json &message : wins)
			QueueBanner(message);
	}
	else if(!wins.empty())
		ownBanner = Show(node, ownBannerTemplate, wins.back());
	if(ownBanner)
		ownBanner->localPos = node->ToLocal(NS_SLOTS::SlotsGameUITotalWin::totalWinPos) + Vec3{0, HEIGHT_OVER_WIN, 0};
}

bool BannerListener::Remember(const Json &message)
{
	constexpr size_t MAX_IDS = 20;
	int64_t id = SlotsDataParser::Long(message, "banner_id");
	if(ranges::find(messageIds, id) != messageIds.end())
		return false;
	messageIds.push_back(id);
	if(messageIds.size() > MAX_IDS)
		messageIds.pop_front();
	return true;
}

void BannerListener::QueueBanner(const Json &message) const
{
	constexpr float VALID_SECONDS = 60;
	auto show = [message, name = bannerTemplate](Ref<Node> parent) { return Show(parent, name, message); };
	NoticeQueue::Add(NoticePlace::TICKER, NoticeQueue::NEWS, VALID_SECONDS, show);
}

Ref<Node> BannerListener::Show(Ref<Node> parent, const Text &item, const Json &message)
{
	Ref<BannerItem> banner = Asset::LoadPrefab<BannerItem>(parent, "slots_banner", item);
	if(!banner)
		return nullptr;
	if(banner->ShowBanner(message))
		return banner->node;
	Destroy(banner->node);
	return nullptr;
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
	ON_EVENT("evt_slots_show_rewards_state_finish", OnWinShown);
	ON_EVENT("evt_start_spin", OnStartSpin);
}
