/*
 * Keeps the state behind the game's outward links: the question about a rating, the texts for
 * sharing and the gift of the fans' page. Server messages fill it. The question goes from
 * NOT_WANTED to WANTED on the server's request and to OVER once it is raised or a rating is
 * already known. Scripts read the state through the names registered at the end.
 */
#include "SlotsFbFuncModel.h"

#include "client/core/EventCenter.h"
#include "client/core/Language.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "client/tables/Config.h"
#include "engine/reflect/Reflect.h"

namespace NS_SLOTS {
void SlotsFbFuncModel::Apply(const GameData &msg)
{
	// A message without this field keeps the value known so far.
	if(msg.gdata.fanpageState)
		fanpageState = *msg.gdata.fanpageState;
	if(msg.gdata.five_star_praise_reward == 1)
		StopAsking();
}

void SlotsFbFuncModel::SetEvaluationInfo(const EvaluationRequest &request)
{
	evaluation.url = request.url;
	// OVER is final here: a later request renews the address but does not bring the question back.
	if(evaluation.question == Evaluation::NOT_WANTED)
		evaluation.question = Evaluation::WANTED;
}

void SlotsFbFuncModel::PopUpEvaluation()
{
	if(evaluation.question != Evaluation::WANTED)
		return;
	// Closed before the event is raised, so a listener that gets here again cannot raise it twice.
	StopAsking();
	EventCenter::Trigger("evt_opinion_wanted");
}

Text SlotsFbFuncModel::GetShareUrl()
{
	// Players with neither English nor Traditional Chinese get the cn address.
	if(Language::IsEnglish())
		return share.urls.en;
	return Language::IsTraditional() ? share.urls.tw : share.urls.cn;
}

Text SlotsFbFuncModel::GetShareMessage() { return Config::Str(share.message); }

HANDLE("game_data", const MsgGameData &msg) { SlotsFbFuncModel::Apply(msg); }

HANDLE("game_pop_tu_cao", const MsgEvaluationRequest &msg) { SlotsFbFuncModel::SetEvaluationInfo(msg); }

HANDLE("get_share_info_get_urls", const MsgShareUrls &msg) { SlotsFbFuncModel::ParseShareUrlsInfo(msg); }

REFLECT(SlotsFbFuncModel, Shared)
{
	STATICS(fanpageState, PopUpEvaluation, GetShareUrl, GetShareMessage);
	STATIC_VALUES(fiveStarState, popUpEvaluation);
	// Scripts know these nested fields by flat names.
	STATIC_AS(evaluationUrl, evaluation, url);
	STATIC_AS(en_Url, share, urls.en);
	STATIC_AS(cn_Url, share, urls.cn);
	STATIC_AS(tw_Url, share, urls.tw);
	STATICS_OF(share, message);
}
}
