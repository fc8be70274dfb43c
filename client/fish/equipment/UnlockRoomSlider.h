#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Two pages side by side. On release it snaps to the nearer one.
class UnlockRoomSlider : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnButtonClick(int value);

	Ref<Scrollbar> m_Scrollbar;
	List<Ref<Node>> txtObjs;
	List<Ref<Toggle>> toggleObjs;

private:
	static constexpr float SMOOTH_TIME = 0.2f;

	void OnPress() { mNeedMove = false; }
	void OnRelease();
	void SetValue(int openIndex);

	// Where the scrollbar slides, from 0 to 1, and how fast it does.
	float mTargetValue = 0, mMoveSpeed = 0;
	// Whether it is on its way.
	bool mNeedMove = false;
};
}
