#include "SlotsFbFuncModel.h"

#include "Config.h"
#include "GameDataMessage.h"
#include "NetCenter.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "Reflect.h"
#include "Utils.h"

namespace NS_SLOTS {
void SlotsFbFuncModel::SetEvaluationInfo(const Json &result)
{
	popUpEvaluation = true;
	evaluationUrl = String(result, "url");
}

void SlotsFbFuncModel::PopUpEvaluation()
{
	if(!fiveStarState || !popUpEvaluation)
		return;
	fiveStarState = popUpEvaluation = false;
	PopUpQueue::Add(PopUpQueue::NEWS, [] { Popup::Show("slots_evaluation", "evaluation"); });
}

void SlotsFbFuncModel::ParseShareUrlsInfo(const Json &result)
{
	if(const Json *urls = JsonObj(result, "urls")) {
		en_Url = String(*urls, "en");
		cn_Url = String(*urls, "cn");
		tw_Url = String(*urls, "tw");
	}
	message = String(result, "message");
}

Text SlotsFbFuncModel::GetShareUrl()
{
	Text lang = Utils::GetLang();
	if(lang == "CN")
		return cn_Url;
	if(lang == "TW")
		return tw_Url;
	return en_Url;
}

Text SlotsFbFuncModel::GetShareMessage() { return Config::Str(message); }

void SlotsFbFuncModel::ReadFrom(const GameData &msg)
{
	if(msg.gdata.fanpageState)
		fanpageState = *msg.gdata.fanpageState;
	if(msg.gdata.five_star_praise_reward)
		fiveStarState = *msg.gdata.five_star_praise_reward != 1;
}

HANDLE("game_data", const MsgGameData &msg) { SlotsFbFuncModel::ReadFrom(msg); }

HANDLE("game_pop_tu_cao", const Json &msg)
{
	if(const Json *result = SlotsDataParser::JsonObj(msg, "result"))
		SlotsFbFuncModel::SetEvaluationInfo(*result);
}

HANDLE("get_share_info_get_urls", const Json &msg)
{
	if(const Json *result = SlotsDataParser::JsonObj(msg, "result"))
		SlotsFbFuncModel::ParseShareUrlsInfo(*result);
}

REFLECT(SlotsFbFuncModel, Shared)
{
	STATICS(fanpageState, fiveStarState, popUpEvaluation, evaluationUrl, en_Url, cn_Url, tw_Url, message, PopUpEvaluation, GetShareUrl,
		GetShareMessage);
}
}
