#include "BanMistakeTouchBtn.h"

#include "client/View.h"

void BanMistakeTouchBtn::OnCreate() { onClick.Add({this, &BanMistakeTouchBtn::OnClick}); }

void BanMistakeTouchBtn::OnClick()
{
	interactable = false;
	CallIn(&BanMistakeTouchBtn::Recover, recoverTime);
}

REFLECT(BanMistakeTouchBtn, Button) { FIELDS(recoverTime); }
