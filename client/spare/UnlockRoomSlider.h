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
	SharedList<Ref<Node>> txtObjs;
	SharedList<Ref<Toggle>> toggleObjs;

private:
	static constexpr float SMOOTH_TIME = 0.2f;

	void OnPress() { mTargetValue.reset(); }
	void OnRelease();
	void SetValue(int openIndex);

	// Where the scrollbar slides, from 0 to 1; none while it stands or is held.
	std::optional<float> mTargetValue;
	float mMoveSpeed = 0;
};
}
