// Texts that fit themselves to their rectangle, and letters that stand apart.
#pragma once

#include "Label.h"

// The largest size in which the text fits. Only directions in which it may grow beyond its rectangle count.
class BitmapFontScaling : public Component {
public:
	void ResetFontSize();
	void OnCreate() override;
	void OnStart() override { ResetFontSize(); }
	void OnFrame() override;

	int MinSize = 10, MaxSize = 60;

private:
	Ref<Label> _text;
	Text _cacheTxt;
};

struct UIHelper {
	// Its rectangle's size in the directions in which the text keeps to that.
	static Vec2 GetTextPreferredSize(Ref<Label> text);
};

// More room between letters. Lines keep the side on which they begin.
class TextSpacing : public Component {
public:
	enum HorizontalAligmentType { Left, Center, Right };

	TextSpacing() { decorates = true; }
	void OnMesh(std::vector<Corner> &corners) override;

	float Spacing = 0;
};
