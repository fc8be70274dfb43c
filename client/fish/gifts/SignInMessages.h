// The monthly calendar, which pays for each day on which the player signs in.
#pragma once

#include "client/messages/paid/PaidMessage.h"

namespace Rivu {
// The month's calendar, with one value for each day.
struct SignInUpdate {
	struct Item {
		Text kindId;
		void Read(const Json &in) { READ(in, kindId); }
	};

	// Whether today is signed.
	bool isCheckined = false;
	// The number of signed days.
	int days = 0;
	// For each day: 1 for a special one.
	std::vector<int> especial;
	// For each day: how many of its item the player gets.
	std::vector<int> count;
	std::vector<Item> items;
	// The VIP level from which on a day pays double: {"3": 1}.
	Json doubles;

	void Read(const Json &in)
	{
		READ(in, isCheckined, days);
		READ_REQUIRED(in, especial, count, items, doubles);
	}
};
using MsgSiginUpdate = Result<SignInUpdate>;

struct SigninCheckin : PaidMessage {
	void Read(const Json &in) { ReadPaid(in, "rwd"); }
};
using MsgSigninCheckin = Result<SigninCheckin>;
}
