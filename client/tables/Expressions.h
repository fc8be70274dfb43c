#pragma once

#include "Table.h"

namespace Rivu::Config {
// A face that players send each other at a table.
struct ConfigExperssion : Shared {
	int32_t expression_id = 0;
	int32_t expression_type = 0;
	// The charm that the receiver gets.
	int32_t increase_othercharm = 0;
	// The charm that the sender gets.
	int32_t increase_owncharm = 0;
	// The price.
	int32_t expression_cost = 0;
	Text expression_icon;
	Text expression_text;

	void Read(const RowReader &in)
	{
		in.ReadKey(expression_id);
		COLUMNS(in, expression_type, increase_othercharm, increase_owncharm, expression_cost, expression_icon, expression_text);
	}
};

inline Table experssion{"ct_experssion", &ConfigExperssion::expression_id};
inline Obj<ConfigExperssion> GetExperssionById(int32_t id) { return experssion.Get(id); }
}
