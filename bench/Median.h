#pragma once

// The value below which `percent` of all values lie; 0 when there are none.
inline double Percentile(std::vector<double> values, size_t percent)
{
	if(values.empty())
		return 0;
	const size_t index = values.size() * percent / 100;
	std::ranges::nth_element(values, values.begin() + long(index));
	return values[index];
}

inline double Median(std::vector<double> values) { return Percentile(std::move(values), 50); }
