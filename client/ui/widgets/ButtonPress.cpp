/*
 * Ends the wait for a long press before it calls the listeners. A release that arrives here calls
 * onLongPressUp even if onLongPress was never called.
 */
#include "ButtonPress.h"

#include "client/View.h"

void ButtonPress::OnPointerUp(const Pointer &)
{
	CancelPress();
	onLongPressUp.Call();
}

void ButtonPress::OnPointerExit(const Pointer &)
{
	CancelPress();
	onLongPressCancel.Call();
}

REFLECT(ButtonPress, Component) { FIELDS(holdTime, onLongPress, onLongPressCancel, onLongPressUp); }
