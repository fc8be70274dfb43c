#pragma once

#include "Component.h"

namespace Rivu {
// On whatever darkens the table.
class TableDimmer : public Component {
public:
	void OnEnable() override { all.push_back(this); }
	void OnDisable() override { std::erase(all, Ref<TableDimmer>(this)); }

	// From 0, by day, to 1.
	static float Depth();

private:
	static inline std::vector<Ref<TableDimmer>> all;
};

// What stands around the table shines less for as long.
class DimsWithTable : public Component {
public:
	void OnFrame() override;
};
}
