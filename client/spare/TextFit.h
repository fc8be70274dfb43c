// Texts that fit their rectangle, and letter spacing.
#pragma once

#include "engine/ui/Label.h"

// Sets the largest font size that fits. Only directions in which the text may outgrow its rectangle count.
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

// Measures texts.
struct UIHelper {
	// The text's size; the rectangle's in directions in which the text keeps to its rectangle.
	static Vec2 GetTextPreferredSize(Ref<Label> text);
};

// Adds space between letters. Lines keep their alignment.
class TextSpacing : public Component {
public:
	enum HorizontalAligmentType { Left, Center, Right };

	TextSpacing() { drawingRole = DrawingRole::DECORATES; }
	void OnMesh(std::vector<Corner> &corners) override;

	float Spacing = 0;
};
