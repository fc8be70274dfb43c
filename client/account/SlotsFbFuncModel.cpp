#include "SlotsFbFuncModel.h"

#include "ActivityMessages.h"
#include "Config.h"
#include "GameDataMessage.h"
#include "GameReward.h"
#include "Language.h"
#include "MessageTip.h"
#include "NetCenter.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "Reflect.h"

namespace NS_SLOTS {
void SlotsFbFuncModel::Apply(const GameData &msg)
{
	if(msg.gdata.fanpageState)
		fanpageState = *msg.gdata.fanpageState;
	if(msg.gdata.five_star_praise_reward)
		fiveStarState = *msg.gdata.five_star_praise_reward != 1;
}

void SlotsFbFuncModel::SetEvaluationInfo(const EvaluationRequest &request)
{
	popUpEvaluation = true;
	evaluationUrl = request.url;
}

void SlotsFbFuncModel::PopUpEvaluation()
{
	if(!fiveStarState || !popUpEvaluation)
		return;
	fiveStarState = popUpEvaluation = false;
	PopUpQueue::Add(PopUpQueue::NEWS, [] { Popup::Show("slots_evaluation", "evaluation"); });
}

void SlotsFbFuncModel::ParseShareUrlsInfo(const ShareUrls &share)
{
	en_Url = share.urls.en;
	cn_Url = share.urls.cn;
	tw_Url = share.urls.tw;
	message = share.message;
}

Text SlotsFbFuncModel::GetShareUrl()
{
	if(Language::IsEnglish())
		return en_Url;
	return Language::IsTraditional() ? tw_Url : cn_Url;
}

Text SlotsFbFuncModel::GetShareMessage() { return Config::Str(message); }

HANDLE("game_data", const MsgGameData &msg) { SlotsFbFuncModel::Apply(msg); }

HANDLE("game_pop_tu_cao", const MsgEvaluationRequest &msg) { SlotsFbFuncModel::SetEvaluationInfo(msg); }
HANDLE("get_share_info_get_urls", const MsgShareUrls &msg) { SlotsFbFuncModel::ParseShareUrlsInfo(msg); }

HANDLE("get_share_info_share_complete_reward", const MsgGetShareReward &msg)
{
	constexpr int32_t RECEIVED = -3, NOT_OPEN = -1;
	if(msg.code == RECEIVED)
		MessageTip::ShowText("string_share_received");
	else if(msg.code == NOT_OPEN)
		MessageTip::ShowText("string_fail_notopen");
	else if(msg.code == 0)
		GameReward::ShowReward(BookRewards(msg.giftItems));
}

REFLECT(SlotsFbFuncModel, Shared)
{
	STATICS(fanpageState, fiveStarState, popUpEvaluation, evaluationUrl, en_Url, cn_Url, tw_Url, message, PopUpEvaluation, GetShareUrl,
		GetShareMessage);
}
}
