#include "MeshRenderer.h"

#include "Painter.h"
#include "Sprites.h"

using namespace std;

namespace Engine {
Rect MeshRenderer::Bounds() const
{
	Obj<Mesh> body = Mesh::ByName(mesh);
	if(!body)
		return {};
	auto [a, b] = body->Bounds();
	Transform place = node->World();
	Rect all{1e9f, 1e9f, -1e9f, -1e9f};
	for(float x : {a.x, b.x})
		for(float y : {a.y, b.y})
			for(float z : {a.z, b.z}) {
				Vec3 p = place * Vec3{x, y, z};
				all = {min(all.left, p.x), min(all.bottom, p.y), max(all.right, p.x), max(all.top, p.y)};
			}
	return all;
}

// Draws the faces that point to the viewer, from the farthest to the nearest.
void MeshRenderer::OnDraw(Painter &painter)
{
	Obj<Mesh> body = Mesh::ByName(mesh);
	if(!body || color.a <= 0)
		return;
	struct Face {
		float depth;
		int surface;
		Corner corners[3];
	};
	vector<Face> faces;
	Painter::State before = painter.Current();
	Transform place = before.place;
	// Depth counts in the scene's units, all else in pixels.
	float flat = painter.View().x.Length() > 0 ? painter.View().x.Length() : 1;
	constexpr Vec3 LIGHT_DIRECTION{-0.28f, 0.57f, -0.77f};
	for(int s = 0; s < int(body->subMeshes.size()); ++s) {
		if(before.subMesh >= 0 && before.subMesh != s)
			continue;
		const auto &points = body->subMeshes[size_t(s)];
		for(size_t i = 0; i + 2 < points.size(); i += 3) {
			Face face{0, s, {}};
			for(size_t k = 0; k < 3; ++k) {
				const Mesh::Point &p = points[i + k];
				Vec3 at = place * p.at, normal = place.ApplyBasis(p.normal);
				normal.z *= flat;
				// The unlit side still gets half of the light.
				float length = normal.Length(),
					  lit = length > 0
					? 0.5f + 0.5f * (normal.x * LIGHT_DIRECTION.x + normal.y * LIGHT_DIRECTION.y + normal.z * LIGHT_DIRECTION.z) / length
					: 1;
				float light = 1 - shade * (1 - lit);
				face.depth += at.z;
				face.corners[k] = {at.x, at.y, p.uv.x, p.uv.y, color * Colour{light, light, light, 1}};
			}
			const Corner *c = face.corners;
			if((c[1].x - c[0].x) * (c[2].y - c[0].y) < (c[2].x - c[0].x) * (c[1].y - c[0].y))
				faces.push_back(face);
		}
	}
	ranges::sort(faces, greater(), &Face::depth);
	int surface = -1;
	const Region *region = nullptr;
	for(const Face &face : faces) {
		if(exchange(surface, face.surface) != face.surface) {
			painter.Current() = before;
			Begin(painter, surface);
			const Sprite *picture = Sprites::Find(sprites.Size() ? sprites.At(min(surface, sprites.Size() - 1)) : "white");
			region = picture ? &picture->RegionFor(Bounds().Width() * flat) : nullptr;
		}
		if(region)
			painter.Add(*region, painter.Current(), {}, face.corners, 3);
	}

	// Smooths the outline: edges without a neighbouring face fade out over one pixel.
	auto side = [](const Corner &a, const Corner &b) {
		return array{lround(a.x * 16), lround(a.y * 16), lround(b.x * 16), lround(b.y * 16)};
	};
	set<array<long, 4>> sides;
	for(const Face &face : faces)
		for(int k = 0; k < 3; ++k)
			sides.insert(side(face.corners[k], face.corners[(k + 1) % 3]));
	for(const Face &face : faces)
		for(int k = 0; region && k < 3; ++k) {
			Corner a = face.corners[k], b = face.corners[(k + 1) % 3];
			if(sides.contains(side(b, a)))
				continue;
			Vec2 out = Vec2{a.y - b.y, b.x - a.x}.Unit();
			Corner rim[] = {a, {a.x + out.x, a.y + out.y, a.u, a.v, a.colour}, {b.x + out.x, b.y + out.y, b.u, b.v, b.colour}, b};
			rim[1].colour.a = rim[2].colour.a = 0;
			painter.Add(*region, painter.Current(), {}, rim, 4);
		}
	painter.Current() = before;
}

REFLECT(MeshRenderer, Renderer) { FIELDS(mesh, sprites, shade); }
REFLECT(SkinnedRenderer, MeshRenderer) {}
}
