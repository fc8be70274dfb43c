/*
 * Each click sets isPending and schedules Recover, which clears it after recoverTime, 2 seconds by
 * default.
 */
#include "BanMistakeTouchBtn.h"

#include "client/View.h"

void BanMistakeTouchBtn::OnCreate() { onClick.Add({this, &BanMistakeTouchBtn::OnClick}); }

void BanMistakeTouchBtn::OnClick()
{
	isPending = true;
	CallIn(&BanMistakeTouchBtn::Recover, recoverTime);
}

REFLECT(BanMistakeTouchBtn, Button) { FIELDS(recoverTime); }
