#include "Banner.h"

#include "Me.h"
#include "Numbers.h"
#include "SlotsDataParser.h"
#include "View.h"
#include "WebPictures.h"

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
	m_winType1->node->SetActive(showCount);
	m_winType2->node->SetActive(!showCount);
	m_jackpotLabel->SetActive(!showCount);
	m_coinCount->node->Parent()->SetActive(showCount);
	for(Ref<Label> label : {m_winType1, m_winType2})
		label->text = Config::Str(Text("string_banner_") + kind);
	m_coinCount->text = Numbers::Grouped(Parser::Long(m, "chip"));
	m_userName->ShowPlain(Parser::String(m, "name"));
	WebPictures::SetHeadSprite(Parser::String(m, "purl"), m_headImage);
	node->SetActive(true);
	AnimationRunning = true;
	return true;
}

void BannerItem::BannerAniEnd()
{
	node->SetActive(false);
	AnimationRunning = false;
	EventCenter::Trigger("evt_slots_show_next_banner");
}

bool BannerListener::AddMessage(const Json &message)
{
	constexpr size_t REMEMBERED = 20;
	int64_t id = Parser::Long(message, "banner_id");
	if(ranges::find(messageIds, id) != messageIds.end())
		return false;
	messageIds.push_back(id);
	if(messageIds.size() > REMEMBERED)
		messageIds.pop_front();
	messages.push_back(message);
	return true;
}

void BannerListener::OnBanner(Args args)
{
	if(AddMessage(args.At(0).As<Json>()))
		ShowBanner();
}

void BannerListener::OnShowSelf(Args)
{
	showSelf = true;
	ShowBanner();
}

void BannerListener::ShowBanner()
{
	if(banner && banner->AnimationRunning)
		return;
	while(true) {
		auto next = ranges::find_if(messages, [&](const Json &m) { return showSelf || Parser::Long(m, "userId") != Me::userId; });
		if(next == messages.end())
			return;
		if(!banner)
			banner = Asset::LoadPrefab<BannerItem>(bannerParent, "slots_banner", "banner_item");
		if(!banner)
			return;
		Json message = *next;
		messages.erase(next);
		if(banner->ShowBanner(message))
			return;
	}
}

REFLECT(BannerItem, Component)
{
	FIELDS(m_userName, m_coinCount, m_gameType, m_headImage, m_winType1, m_winType2, m_jackpotLabel, AnimationRunning);
	METHODS(PlayAniOnce, BannerAniEnd);
}
REFLECT(BannerListener, Component)
{
	FIELDS(bannerParent);
	HEARS("banner", OnBanner);
	HEARS("evt_slots_show_rewards_state_finish", OnShowSelf);
	HEARS("evt_special_game_effect", OnHideSelf);
	HEARS("evt_slots_show_next_banner", OnNext);
}
