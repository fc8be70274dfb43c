/*
 * Shows the month card for sale or renewal, and a second window that collects its daily reward.
 * Both read the membership from Me when they start and do not follow later changes. The extra
 * percentage from artifacts comes afterwards, by an event.
 */
#include "MemberMonth.h"

#include "BI.h"
#include "CouponSale.h"
#include "Me.h"
#include "NetSender.h"
#include "View.h"

namespace Rivu {
namespace {
	// The price and the product are shared by the report and the offer, which have to name the
	// same ones.
	constexpr int needFee = 300;
	constexpr const char *memberStr = "QX28_TEXMEMBER30";
}

void MemberMonth::OnStart()
{
	BI::ReportBi(POP_SHOW_GIFT, {"price", needFee, "proj_product_id", memberStr, "pop_name", "MemberMonth"});
	// For a player without the card, the text of the layout stays.
	if(Me::isMonthMember)
		textDes->text = Texts::Format(Config::Str("string_guizuyuekashengyu1"), {Me::monthMemRemainDays});
	btnText->text = Config::Str(Me::isMonthMember ? "string_xufei" : "string_mashanggoumai");
	if(ani)
		ani->SetBool("isMember", Me::isMonthMember);
	NetSender::SendFishMsg("game", "get_privilege_add_ratio_info");
}

void MemberMonth::OnBtnBuy() { CouponSale::Offer(memberStr, "30", "天月卡", needFee, "string_goumaiyuekalibao"); }

void MemberMonth::OnBuyGoldAddition(Args args)
{
	int32_t ratio = args.At(0).As<int32_t>();
	// A ratio below 1 leaves the node as it was; 5 shows it with "5%".
	if(ratio < 1)
		return;
	artifactAddition->SetActive(true);
	artifactAddition->First<Lettering>()->text = std::to_string(ratio) + "%";
}

void MemberMonthReward::OnStart() { textDes->text = Texts::Format(Config::Str("string_guizuyuekashengyu3"), {Me::monthMemRemainDays}); }

void MemberMonthReward::OnBtnReceive()
{
	// The window closes without waiting for the answer, so the outcome has to be told elsewhere.
	NetSender::GetMemberReward();
	CloseWindow();
}

REFLECT(MemberMonth, WindowBase)
{
	FIELDS(artifactAddition, btnText, textDes, ani);
	METHODS(OnBtnBuy);
	HEARS("noble_gift_buy", OnNobleGiftBuy);
	HEARS("buy_gold_addition", OnBuyGoldAddition);
}
REFLECT(MemberMonthReward, WindowBase)
{
	FIELDS(textDes);
	METHODS(OnBtnReceive);
}
}
