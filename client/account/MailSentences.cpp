/*
 * Translates the system's Chinese mails by matching them against sentence patterns, whose
 * placeholders stand for numbers and names. The season's closing mail goes round the patterns, as
 * its text differs by theme.
 */
#include "MailView.h"

#include "client/models/HolidaySkinModel.h"
#include "client/tables/Config.h"
#include "client/tables/SentencePatterns.h"

namespace Rivu {
Text MailView::TranslateMail(const Text &text)
{
	// Searched for anywhere in the mail, but the key is the mail's whole text followed by the
	// competition type.
	static constexpr const char *SEASON_OVER = "最强王者活动已结束，我们已将您未兑换的珍珠转化为等额金币，请您查收";
	static const SentencePatterns sentences(
		{
			"恭喜您在昨日狩猎大白鲨活动中，伤害爆炸，获得了第{0}名，奖励{1}个激光{2}，请尽快领取！",
			"狩猎大白鲨活动圆满结束，恭喜您获得了英雄榜第{0}名，奖励{1}个激光{2}，请尽快领取！",
			"购买月会员，获得{0}天会员卡,{1}个金币",
			"购买0.99美元优惠大礼包，获得{0}颗钻石,{1}个锁定,{2}个金币",
			"购买{0}点券，获得{1}张点券",
			"您购买了有效期{0}天的{1}，已激活该翅膀技能，有效期结束后，翅膀技能将失效。",
			"购买{0}美元超值大转盘，获得{1}金币",
			"财神来敲门！{0}捕获金猪后抽中奖池大奖，瓜分了奖池{1}金币",
			"【恭喜您在鸿运当头活动中排名{0}，奖励{1}，请注意查收，祝您游戏愉快！】",
			"购买月会员，获得{0}个金币,{1}天会员卡",
			"好友馈赠：【{0}】赠与您【{1}个{2}】，请您尽快领取，此邮件只为您保留7天！",
			"您赠与【{0}】【{1}个{2}】，请提醒好友及时领取，此邮件只为您保留7天！",
			"充值获得{0}张点券",
			"送您一个兑换码：{0}，在大厅菜单中输入即可领取礼物。",
		},
		SentencePatterns::TEXTS);

	// The translation depends on the season's theme.
	if(text.find(SEASON_OVER) != Text::npos)
		return Config::Str(text + HolidaySkinModel::CompetitionType());
	return sentences.Translate(text);
}
}
