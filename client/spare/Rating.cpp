/*
 * Leads the player from a rating question to praise or to a feedback form, and reports the popup
 * and the choice made there to analytics. Submitting the form sets a flag before it sends the
 * answer; the handler of the server's reply then calls ShowThanks, which needs that flag.
 */
#include "Rating.h"

#include "RatingSender.h"
#include "client/View.h"
#include "client/net/NetCenter.h"
#include "client/platform/BI.h"
#include "client/platform/SDKInterface.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
void Rating::ShowThanks()
{
	// Reads and clears the flag in one step, so a second reply shows nothing. OnBtnRating does not
	// set it.
	if(!exchange(showMessageBox.Mutable(), false))
		return;
	if(Ref<MessageBox> box = MessageBox::Inst())
		box->Show(Config::Str("感谢您的反馈!"));
}

void Rating::PopupMain()
{
	Popup::Show("ui_rating", "rating_main");
	Destroy(node);
}

// TakeSource also resets the source to None, so each one is reported once.
void RatingMain::OnStart() { BI::Report(RATING_POPUP, {{"proj_source", int(Rating::TakeSource())}}); }

void RatingMain::OnBtnRating()
{
	SDKInterface::Inst().RatePraise();
	NetSender::SendPraise();
	BI::Report(RATING_PRAISE);
	CloseWindow();
}

void RatingMain::OnBtnSuggest()
{
	Popup::Show("ui_rating", "rating_suggest");
	BI::Report(RATING_SUGGEST);
	CloseWindow();
}

void RatingSuggest::OnStart()
{
	suggest->onChanged.Add({this, &RatingSuggest::OnInput});
	// Fills the counter before the first key press: an empty field shows 0/50.
	OnInput(suggest->GetText());
}

void RatingSuggest::OnInput(Text content)
{
	constexpr int MAX_LETTERS = 50;
	if(Texts::Length(content) > MAX_LETTERS)
		suggest->SetText(Texts::Sub(content, 0, MAX_LETTERS));
	// Reads the field again after the cut, so 53 letters show as 50/50.
	count->text = Texts::Format("{0}/{1}", {Texts::Length(suggest->GetText()), MAX_LETTERS});
}

void RatingSuggest::OnBtnSubmit()
{
	vector<int> reasons;
	// The position in toggles is the number sent, so reordering the list changes what the server
	// receives.
	for(int i = 0; i < toggles.Size(); ++i) {
		if(toggles.At(i)->IsOn())
			reasons.push_back(i);
	}
	Rating::ThankWithAnswer();
	NetSender::SendCriticism(reasons, suggest->GetText());
	CloseWindow();
}

HANDLE("game_five_star_praise", const Json &msg)
{
	if(msg.At("result").At("code").ToText() == "0")
		Rating::ShowThanks();
}

REFLECT(Rating, WindowBase)
{
	METHODS(PopupMain);
	STATICS(showMessageBox, source);
}

REFLECT(RatingMain, WindowBase) { METHODS(OnBtnRating, OnBtnSuggest); }

REFLECT(RatingSuggest, WindowBase)
{
	FIELDS(toggles, suggest, count);
	METHODS(OnBtnSubmit);
}
}
