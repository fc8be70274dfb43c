#include "MeshRenderer.h"

#include "engine/render/Painter.h"
#include "engine/render/Sprites.h"

using namespace std;

namespace Engine {
namespace {
	struct Face {
		int surface;
		Corner corners[3];
	};

	bool IsTowardsViewer(const Face &face)
	{
		const Corner *c = face.corners;
		return (c[1].x - c[0].x) * (c[2].y - c[0].y) < (c[2].x - c[0].x) * (c[1].y - c[0].y);
	}

	// The faces that point to the viewer, at their places on the screen. `colorOf` lights a corner by its normal.
	template <class F> vector<Face> VisibleFaces(const Mesh &body, const Painter::State &state, F colorOf)
	{
		vector<Face> faces;
		for(int surface = 0; surface < ssize(body.surfaces); ++surface) {
			if(state.surface.value_or(surface) != surface)
				continue;

			const vector<Mesh::Vertex> &vertices = body.surfaces[surface];
			for(size_t i = 0; i + 2 < vertices.size(); i += 3) {
				Face face{surface, {}};
				for(size_t k = 0; k < 3; ++k) {
					const Mesh::Vertex &vertex = vertices[i + k];
					const Vec3 at = state.place * vertex.position;
					face.corners[k] = {at.x, at.y, vertex.uv.x, vertex.uv.y, colorOf(state.place.ApplyBasis(vertex.normal))};
				}
				if(IsTowardsViewer(face))
					faces.push_back(face);
			}
		}
		return faces;
	}

	// How much of a surface's height the viewer sees: 1 from the front, hardly anything from the side.
	map<int, float> VisibleSharesOf(const vector<Face> &faces, float width)
	{
		map<int, float> shares;
		for(const Face &face : faces) {
			const Corner *c = face.corners;
			const float twiceArea = (c[2].x - c[0].x) * (c[1].y - c[0].y) - (c[1].x - c[0].x) * (c[2].y - c[0].y);
			shares[face.surface] += twiceArea * 0.5f / max(width * width, 1.f);
		}
		return shares;
	}

	// A side that has shrunk to a line shows only the colour of its ground, without pips or pictures.
	constexpr float MIN_SHARE_FOR_PICTURE = 0.11f;

	void ShowGroundOnly(Face &face)
	{
		constexpr Vec2 GROUND_POINT{0.5f, 0.09f};
		for(Corner &corner : face.corners) {
			corner.u = GROUND_POINT.x;
			corner.v = GROUND_POINT.y;
		}
	}

	// Smooths the outline: edges without a neighbouring face fade out over one pixel.
	void DrawRim(Painter &painter, const map<int, Region> &regions, const vector<Face> &faces)
	{
		using Edge = array<long, 4>;
		auto edgeOf = [](const Corner &a, const Corner &b) {
			return Edge{lround(a.x * 16), lround(a.y * 16), lround(b.x * 16), lround(b.y * 16)};
		};

		set<Edge> edges;
		for(const Face &face : faces) {
			for(int k = 0; k < 3; ++k)
				edges.insert(edgeOf(face.corners[k], face.corners[(k + 1) % 3]));
		}

		for(const Face &face : faces) {
			const auto region = regions.find(face.surface);
			if(region == regions.end())
				continue;
			for(int k = 0; k < 3; ++k) {
				const Corner a = face.corners[k], b = face.corners[(k + 1) % 3];
				if(edges.contains(edgeOf(b, a)))
					continue;

				const Vec2 out = Vec2{a.y - b.y, b.x - a.x}.Unit();
				Corner rim[] = {a, a, b, b};
				for(Corner *outer : {&rim[1], &rim[2]}) {
					outer->x += out.x;
					outer->y += out.y;
					outer->color.a = 0;
				}
				painter.Add(region->second, painter.Current(), {}, rim, 4);
			}
		}
	}
}

// Draws the faces that point to the viewer. No body covers itself, so their order does not matter.
void MeshRenderer::OnDraw(Painter &painter)
{
	constexpr float SHARPNESS = 2;
	Obj<Mesh> body = Mesh::ByName(mesh);
	if(!body || color.a <= 0)
		return;

	const Painter::SavedState saved(painter);
	const Painter::State &before = saved.state;
	// Depth counts in the scene's units, all else in pixels.
	const float pixelsPerDepth = painter.View().x.Length() > 0 ? painter.View().x.Length() : 1;

	vector<Face> faces = VisibleFaces(*body, before, [&](Vec3 normal) {
		normal.z *= pixelsPerDepth;
		const float light = LightOn(normal);
		return color * Color{light, light, light, 1};
	});

	// A picture that is seen from the side has to be as small as it looks, or its pips flicker.
	const float widthInPixels = Bounds().Width() * pixelsPerDepth;
	const map<int, float> shares = VisibleSharesOf(faces, widthInPixels);
	for(Face &face : faces) {
		if(shares.at(face.surface) < MIN_SHARE_FOR_PICTURE)
			ShowGroundOnly(face);
	}

	// Copies, as a sprite moves its regions when it gets another size.
	map<int, Region> regions;
	optional<int> drawnSurface;
	const Region *region = nullptr;

	for(const Face &face : faces) {
		if(drawnSurface != face.surface) {
			drawnSurface = face.surface;
			painter.Current() = before;
			ApplyLook(painter, face.surface);
			const Sprite *picture = Sprites::Find(sprites.Size() ? sprites.At(min(face.surface, sprites.Size() - 1)) : "white");
			region = picture ? &picture->RegionFor(widthInPixels * min(1.f, shares.at(face.surface) * SHARPNESS)) : nullptr;
			if(region)
				regions.emplace(face.surface, *region);
		}
		if(region)
			painter.Add(*region, painter.Current(), {}, face.corners, 3);
	}

	DrawRim(painter, regions, faces);
}

Rect MeshRenderer::Bounds() const
{
	Obj<Mesh> body = Mesh::ByName(mesh);
	if(!body)
		return {};

	auto [a, b] = body->Bounds();
	Transform place = node->World();
	Rect all = Rect::Nothing();

	for(float x : {a.x, b.x}) {
		for(float y : {a.y, b.y}) {
			for(float z : {a.z, b.z}) {
				const Vec3 corner = place * Vec3{x, y, z};
				all.Include(corner.x, corner.y);
			}
		}
	}
	return all;
}

// The unlit side still gets half of the light.
float MeshRenderer::LightOn(Vec3 normal) const
{
	constexpr Vec3 LIGHT_DIRECTION{-0.28f, 0.57f, -0.77f};
	const float length = normal.Length();
	return length > 0 ? 1 - shade * (0.5f - 0.5f * normal.Dot(LIGHT_DIRECTION) / length) : 1;
}

REFLECT(MeshRenderer, Renderer) { FIELDS(mesh, sprites, shade); }
REFLECT(SkinnedRenderer, MeshRenderer) {}
}
