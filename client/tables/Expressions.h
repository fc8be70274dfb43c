#pragma once

#include "Table.h"

namespace Rivu::Config {
// A face that players send each other at a table.
struct ConfigExperssion : Shared {
	int expression_id = 0;
	int expression_type = 0;
	// The charm that the receiver gets.
	int increase_othercharm = 0;
	// The charm that the sender gets.
	int increase_owncharm = 0;
	// The price.
	int expression_cost = 0;
	Text expression_icon;
	Text expression_text;

	void Read(const RowReader &in)
	{
		in.ReadKey(expression_id);
		COLUMNS(in, expression_type, increase_othercharm, increase_owncharm, expression_cost, expression_icon, expression_text);
	}
};

inline Table experssion{"ct_experssion", &ConfigExperssion::expression_id};
inline Obj<ConfigExperssion> GetExperssionById(int id) { return experssion.Get(id); }
}
