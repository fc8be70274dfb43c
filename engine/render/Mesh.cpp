#include "Mesh.h"

using namespace std;

namespace Engine {
namespace {
	using Vertices = vector<Mesh::Vertex>;

	// The corners run clockwise, seen from the side that the normal points to.
	void AddQuad(Vertices &vertices, Vec3 corner, Vec3 right, Vec3 up, Vec3 normal)
	{
		const Mesh::Vertex a{corner, normal, {0, 1}};
		const Mesh::Vertex b{corner + up, normal, {0, 0}};
		const Mesh::Vertex c{corner + up + right, normal, {1, 0}};
		const Mesh::Vertex d{corner + right, normal, {1, 1}};
		vertices.insert(vertices.end(), {a, b, c, a, c, d});
	}

	// A surface for each side: front 1, right 2, top 3, bottom 4, left 5, back 6; opposite ones make 7.
	Obj<Mesh> Cube()
	{
		Obj<Mesh> cube = New<Mesh>();
		cube->subMeshes.resize(6);
		const float h = 0.5f;
		AddQuad(cube->subMeshes[0], {-h, -h, -h}, {1, 0, 0}, {0, 1, 0}, {0, 0, -1});
		AddQuad(cube->subMeshes[1], {h, -h, -h}, {0, 0, 1}, {0, 1, 0}, {1, 0, 0});
		AddQuad(cube->subMeshes[2], {-h, h, -h}, {1, 0, 0}, {0, 0, 1}, {0, 1, 0});
		AddQuad(cube->subMeshes[3], {-h, -h, h}, {1, 0, 0}, {0, 0, -1}, {0, -1, 0});
		AddQuad(cube->subMeshes[4], {-h, -h, h}, {0, 0, -1}, {0, 1, 0}, {-1, 0, 0});
		AddQuad(cube->subMeshes[5], {h, -h, h}, {-1, 0, 0}, {0, 1, 0}, {0, 0, 1});
		return cube;
	}

	Obj<Mesh> Plane()
	{
		Obj<Mesh> plane = New<Mesh>();
		AddQuad(plane->subMeshes.emplace_back(), {-5, 0, -5}, {10, 0, 0}, {0, 0, 10}, {0, 1, 0});
		return plane;
	}

	// Rotates a line in x and y about the y axis.
	Obj<Mesh> Lathe(const vector<Vec2> &line, int steps)
	{
		Obj<Mesh> body = New<Mesh>();
		Vertices &vertices = body->subMeshes.emplace_back();

		auto vertex = [&](size_t i, int step) {
			const float angle = 2 * numbers::pi_v<float> * float(step) / float(steps), s = sin(angle), c = cos(angle);
			const Vec2 along = line[min(i + 1, line.size() - 1)] - line[i ? i - 1 : 0];
			const Vec2 out = Vec2{along.y, -along.x}.Unit();
			return Mesh::Vertex{
				.position = {line[i].x * s, line[i].y, -line[i].x * c},
				.normal = {out.x * s, out.y, -out.x * c},
				.uv = {float(step) / float(steps), 1 - float(i) / float(line.size() - 1)},
			};
		};

		for(size_t i = 0; i + 1 < line.size(); ++i) {
			for(int k = 0; k < steps; ++k) {
				Mesh::Vertex a = vertex(i, k), b = vertex(i + 1, k), c = vertex(i + 1, k + 1), d = vertex(i, k + 1);
				vertices.insert(vertices.end(), {a, b, c, a, c, d});
			}
		}
		return body;
	}

	Obj<Mesh> Ball()
	{
		vector<Vec2> line;
		constexpr int ROWS = 12, STEPS = 20;
		for(int i = 0; i <= ROWS; ++i)
			line.push_back(Vec2{0, -0.5f}.Rotated(float(i) * 180 / ROWS));
		return Lathe(line, STEPS);
	}

	// A disc that faces the viewer, and its rim.
	Obj<Mesh> Coin()
	{
		Obj<Mesh> coin = New<Mesh>();
		coin->subMeshes.resize(2);
		constexpr int STEPS = 28;
		constexpr float RADIUS = 0.5f, HALF_THICKNESS = 0.05f;
		Vertices &sides = coin->subMeshes[0], &rim = coin->subMeshes[1];

		for(int i = 0; i < STEPS; ++i) {
			// Two neighbouring points of the rim.
			const Vec2 p = Vec2{RADIUS, 0}.Rotated(360.f * float(i) / STEPS);
			const Vec2 q = Vec2{RADIUS, 0}.Rotated(360.f * float(i + 1) / STEPS);
			for(float z : {-HALF_THICKNESS, HALF_THICKNESS}) {
				const Vec3 normal{0, 0, z < 0 ? -1.f : 1.f};
				const Mesh::Vertex middle{{0, 0, z}, normal, {0.5f, 0.5f}};
				const Mesh::Vertex a{{p.x, p.y, z}, normal, {0.5f + p.x, 0.5f - p.y}};
				const Mesh::Vertex b{{q.x, q.y, z}, normal, {0.5f + q.x, 0.5f - q.y}};
				sides.insert(sides.end(), {middle, z < 0 ? b : a, z < 0 ? a : b});
			}

			const Vec3 normalP{p.x / RADIUS, p.y / RADIUS, 0}, normalQ{q.x / RADIUS, q.y / RADIUS, 0};
			const Mesh::Vertex a{{p.x, p.y, -HALF_THICKNESS}, normalP, {0, 1}};
			const Mesh::Vertex b{{q.x, q.y, -HALF_THICKNESS}, normalQ, {0, 0}};
			const Mesh::Vertex c{{q.x, q.y, HALF_THICKNESS}, normalQ, {1, 0}};
			const Mesh::Vertex d{{p.x, p.y, HALF_THICKNESS}, normalP, {1, 1}};
			rim.insert(rim.end(), {a, b, c, a, c, d});
		}
		return coin;
	}
}

pair<Vec3, Vec3> Mesh::Bounds() const
{
	Vec3 least{1e9f, 1e9f, 1e9f}, most{-1e9f, -1e9f, -1e9f};
	for(const Vertices &surface : subMeshes) {
		for(const Vertex &vertex : surface) {
			const Vec3 p = vertex.position;
			least = {min(least.x, p.x), min(least.y, p.y), min(least.z, p.z)};
			most = {max(most.x, p.x), max(most.y, p.y), max(most.z, p.z)};
		}
	}
	return least.x > most.x ? pair<Vec3, Vec3>() : pair(least, most);
}

Obj<Mesh> Mesh::ByName(const Text &name)
{
	static const map<Text, Obj<Mesh>> &known = *new map<Text, Obj<Mesh>>{
		{"", nullptr},
		{"cube", Cube()},
		{"plane", Plane()},
		{"ball", Ball()},
		{"coin", Coin()},
	};
	auto it = known.find(name);
	if(it == known.end())
		Log::Warning("no model " + name);
	return it == known.end() ? nullptr : it->second;
}
}
