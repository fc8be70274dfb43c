/*
 * Directs a camera into a pooled target of its own pixel size while enabled. The widget gets the
 * texture anew in each frame, and OnDisable detaches the camera and the widget before the target
 * is returned.
 */
#include "SpineRenderTexture.h"

#include "engine/ui/Image.h"

namespace Rivu {
void SpineRenderTexture::OnEnable()
{
	m_Camera = node->Get<Camera>();
	if(!m_Camera)
		return;
	constexpr int DEPTH_BITS = 24;
	const Vec2 size = m_Camera->Pixels();
	m_RT = RenderTargetPool::Acquire(int(size.x), int(size.y), DEPTH_BITS, RenderTarget::LINEAR);
	m_Camera->target = m_RT;
}

void SpineRenderTexture::OnFrame()
{
	if(rawImage)
		rawImage->texture = m_RT;
}

void SpineRenderTexture::OnDisable()
{
	if(m_Camera)
		m_Camera->target = nullptr;
	// The widget must not show a target that is back in the pool.
	if(rawImage)
		rawImage->texture = nullptr;
	RenderTargetPool::Release(m_RT);
}

REFLECT(SpineRenderTexture, Component) { FIELDS(rawImage); }
}
