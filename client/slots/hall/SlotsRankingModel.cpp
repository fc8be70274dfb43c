/*
 * Turns the ranking reply into named lists and keeps them per player until the date changes. A new
 * reply replaces all lists together and then triggers evt_ranking_get_data, on which the lists can
 * be read. The lookup itself does not check the day, so callers ask HasValidData first.
 */
#include "SlotsRankingModel.h"

#include "client/core/EventCenter.h"
#include "client/messages/GameDataMessage.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	const char *NameOf(ERankingType type)
	{
		switch(type) {
			case ERankingType::user_level: return "user_level";
			case ERankingType::laser_num: return "laser_num";
			// Serves user_chip as well as numbers outside the enum, which Count can pass in by its
			// cast.
			default: return "user_chip";
		}
	}
}

void SlotsRankingModel::Apply(const GameData &msg)
{
	// A message without this field leaves the setting unchanged.
	if(msg.gdata.slots_rank_control)
		RankingSystemOpen = *msg.gdata.slots_rank_control > 0;
}

void SlotsRankingModel::PraseRankingInfo(const Json &result)
{
	vector<RankingWrapper> lists;
	for(const Json &tab : GetRequired<Json>(result, "tabs").Items())
		lists.push_back({.RankName = String(tab, "name"), .UserInfos = ParseUserInfo(JArrayObj(tab, "rankDatas"))});
	// Stored before the event, because listeners read the lists at once.
	lastAnswer = Answer{std::move(lists), DateTime::Now().Date()};
	EventCenter::Trigger("evt_ranking_get_data");
}

bool SlotsRankingModel::HasValidData() { return !lastAnswer._rankingWrappers.empty() && lastAnswer._requestDay == DateTime::Now().Date(); }

// Throws KeyError if the reply had no tab of that name. The reference lasts only until the next
// reply replaces the lists.
const vector<RankingUserInfo> &SlotsRankingModel::GetRankingUserInfos(ERankingType type)
{
	const Text name = NameOf(type);
	auto tab = ranges::find(lastAnswer._rankingWrappers, name, &RankingWrapper::RankName);
	if(tab == lastAnswer._rankingWrappers.end())
		throw KeyError("Not found RankingType " + name);
	return tab->UserInfos;
}

vector<RankingUserInfo> SlotsRankingModel::ParseUserInfo(const Json &rows)
{
	vector<RankingUserInfo> infos;
	for(const Json &row : rows.Items()) {
		// The rank comes from the position: the first row finds infos empty and gets 0 + 1 = 1.
		// The rows must therefore arrive with the best player first.
		infos.push_back({
			.Rank = int(infos.size() + 1),
			.UserID = Long(row, "userId"),
			.Name = String(row, "name"),
			.Level = Int(row, "user_level"),
			.VIP = Int(row, "vip_level"),
			.Value = Long(row, "rankValue"),
			.HeadURL = String(row, "headUrl"),
		});
	}
	return infos;
}

REFLECT(SlotsRankingModel, Shared) { STATICS(RankingSystemOpen, HasValidData, Count); }
}
