// Bytes of the files that tests write.
#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Numbers as files hold them: the least byte first, or the greatest.
template <class N> Text Little(N number) { return Text(reinterpret_cast<const char *>(&number), sizeof number); }

template <class N> Text Big(N number)
{
	Text bytes = Little(number);
	std::ranges::reverse(bytes);
	return bytes;
}

inline Text Repeated(const Text &text, int times)
{
	Text all;
	for(int i = 0; i < times; ++i)
		all += text;
	return all;
}

inline const Text SQUARE = R"(<rect width="900" height="900" fill="red"/>)";

inline Text Svg(const Text &content, const Text &side = "1000")
{
	return R"(<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width=")" + side + R"(" height=")" + side +
		R"(" viewBox="0 0 1000 1000">)" + content + "</svg>";
}
}
