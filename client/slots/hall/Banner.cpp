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
using Parser = NS_SLOTS::SlotsDataParser;

bool BannerItem::ShowBanner(const Json &m)
{
	if(!Parser::Int(m, "gameId"))
		return false;
	bool showCount = Parser::Int(m, "showCount") != 0;
	Text machine = Parser::Int(m, "gameId") == 0 ? "" : to_string(Parser::Int(m, "gameId")), kind = Parser::String(m, "win_type");
	m_gameType->sprite = Asset::LoadSprite("atlas_banner", "Marquee_icon_" + machine);
	if(m_winType1)
		m_winType1->node->SetActive(showCount);
	m_winType2->node->SetActive(!showCount);
	m_jackpotLabel->SetActive(!showCount);
	m_coinCount->node->Parent()->SetActive(showCount);
	for(Ref<Label> label : {m_winType1, m_winType2})
		if(label)
			label->text = Config::Str(Text("string_banner_") + kind);
	m_coinCount->text = Numbers::Format(Parser::Long(m, "chip"));
	m_userName->ShowPlain(Readable::CheckUserNameLengthLimit(Parser::String(m, "name"), 12));
	WebPictures::ShowPlayer(Parser::String(m, "name"), Parser::String(m, "purl"), m_headImage);
	return true;
}

void BannerItem::BannerAniEnd() { Destroy(node); }

bool BannerListener::IsNew(const Json &message)
{
	constexpr size_t MAX_IDS = 20;
	int64_t id = Parser::Long(message, "banner_id");
	if(ranges::find(messageIds, id) != messageIds.end())
		return false;
	messageIds.push_back(id);
	if(messageIds.size() > MAX_IDS)
		messageIds.pop_front();
	return true;
}

void BannerListener::OnStart()
{
	if(!Where::IsAtMachine())
		ShowOwnWins({});
}

void BannerListener::OnBanner(Args args)
{
	Json message = args.At(0).As<Json>();
	if(!IsNew(message))
		return;
	if(Parser::Long(message, "userId") == Me::userId && Where::IsAtMachine() && NS_SLOTS::Slots::IsBusy())
		ownWins.push_back(message);
	else
		QueueBanner(message);
}

void BannerListener::ShowOwnWins(Args)
{
	vector<Json> seen = exchange(ownWins, vector<Json>());
	if(!Where::IsAtMachine())
		for(const Json &message : seen)
			QueueBanner(message);
	else if(!seen.empty())
		ownBanner = Show(node, ownBannerTemplate, seen.back());
	if(ownBanner)
		ownBanner->localPos = node->ToLocal(NS_SLOTS::SlotsGameUITotalWin::totalWinPos) + Vec3{0, 10, 0};
}

void BannerListener::OnStartSpin(Args)
{
	if(ownBanner)
		Destroy(ownBanner);
}

Ref<Node> BannerListener::Show(Ref<Node> at, const Text &item, const Json &message)
{
	Ref<BannerItem> banner = Asset::LoadPrefab<BannerItem>(at, "slots_banner", item);
	if(!banner || banner->ShowBanner(message))
		return banner ? banner->node : nullptr;
	Destroy(banner->node);
	return nullptr;
}

void BannerListener::QueueBanner(const Json &message) const
{
	constexpr float VALID_SECONDS = 60;
	NoticeQueue::Add("ticker", NoticeQueue::NEWS, VALID_SECONDS,
		[message, name = bannerTemplate](Ref<Node> at) { return Show(at, name, message); });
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
