#include "SlotsFbFuncModel.h"

#include "client/core/Language.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Config.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "engine/reflect/Reflect.h"

namespace NS_SLOTS {
void SlotsFbFuncModel::Apply(const GameData &msg)
{
	if(msg.gdata.fanpageState)
		fanpageState = *msg.gdata.fanpageState;
	if(msg.gdata.five_star_praise_reward == 1)
		StopAsking();
}

void SlotsFbFuncModel::SetEvaluationInfo(const EvaluationRequest &request)
{
	evaluation.url = request.url;
	if(evaluation.question == Evaluation::NOT_WANTED)
		evaluation.question = Evaluation::WANTED;
}

void SlotsFbFuncModel::PopUpEvaluation()
{
	if(evaluation.question != Evaluation::WANTED)
		return;
	StopAsking();
	PopUpQueue::Add(PopUpQueue::NEWS, [] { Popup::Show("slots_evaluation", "evaluation"); });
}

Text SlotsFbFuncModel::GetShareUrl()
{
	if(Language::IsEnglish())
		return share.urls.en;
	return Language::IsTraditional() ? share.urls.tw : share.urls.cn;
}

Text SlotsFbFuncModel::GetShareMessage() { return Config::Str(share.message); }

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
	STATICS(fanpageState, fiveStarState, popUpEvaluation, PopUpEvaluation, GetShareUrl, GetShareMessage);
	AddStatic("evaluationUrl", &Writable(SlotsFbFuncModel::evaluation).url);
	ShareUrls &share = Writable(SlotsFbFuncModel::share);
	AddStatic("en_Url", &share.urls.en);
	AddStatic("cn_Url", &share.urls.cn);
	AddStatic("tw_Url", &share.urls.tw);
	AddStatic("message", &share.message);
}
}
