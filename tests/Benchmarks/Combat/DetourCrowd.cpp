// The same crowd on the same ground with DetourCrowd, for NavigationBenchmarks.
#include <recastnavigation/DetourCrowd.h>
#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

static dtCrowd* crowd;
static const float* goals; // Two for each agent, who walks to and fro between them.

static dtNavMesh* buildGround(float size, float radius, const float* obstacles, int obstacleCount)
{
    rcContext context(false);
    const float half = size / 2, cell = 0.15f, height = 0.2f;
    const float low[] = {-half, -1, -half}, high[] = {half, 2, half};
    const float corners[] = {-half, 0, -half, half, 0, -half, half, 0, half, -half, 0, half};
    const int triangles[] = {0, 2, 1, 0, 3, 2};
    unsigned char areas[] = {RC_WALKABLE_AREA, RC_WALKABLE_AREA};

    const int cells = int(size / cell);
    rcHeightfield* field = rcAllocHeightfield();
    rcCreateHeightfield(&context, *field, cells, cells, low, high, cell, height);
    rcRasterizeTriangles(&context, corners, 4, triangles, areas, 2, *field);
    rcCompactHeightfield* compact = rcAllocCompactHeightfield();
    rcBuildCompactHeightfield(&context, 10, 2, *field, *compact);
    for (int i = 0; i < obstacleCount; i++)
    {
        const float x = obstacles[3 * i], z = obstacles[3 * i + 1], r = obstacles[3 * i + 2];
        const float from[] = {x - r, -1, z - r}, to[] = {x + r, 2, z + r};
        rcMarkBoxArea(&context, from, to, RC_NULL_AREA, *compact);
    }
    rcErodeWalkableArea(&context, int(radius / cell + 0.99f), *compact);
    rcBuildDistanceField(&context, *compact);
    rcBuildRegions(&context, *compact, 0, 8, 20);
    rcContourSet* contours = rcAllocContourSet();
    rcBuildContours(&context, *compact, 1.3f, 80, *contours);
    rcPolyMesh* mesh = rcAllocPolyMesh();
    rcBuildPolyMesh(&context, *contours, 6, *mesh);
    for (int i = 0; i < mesh->npolys; i++)
        mesh->flags[i] = 1;

    dtNavMeshCreateParams params = {};
    params.verts = mesh->verts;
    params.vertCount = mesh->nverts;
    params.polys = mesh->polys;
    params.polyAreas = mesh->areas;
    params.polyFlags = mesh->flags;
    params.polyCount = mesh->npolys;
    params.nvp = mesh->nvp;
    params.walkableHeight = 2;
    params.walkableRadius = radius;
    params.walkableClimb = 0.4f;
    dtVcopy(params.bmin, mesh->bmin);
    dtVcopy(params.bmax, mesh->bmax);
    params.cs = cell;
    params.ch = height;
    params.buildBvTree = true;
    unsigned char* data;
    int dataSize;
    if (!dtCreateNavMeshData(&params, &data, &dataSize))
        return nullptr;
    dtNavMesh* ground = dtAllocNavMesh();
    ground->init(data, dataSize, DT_TILE_FREE_DATA);
    return ground;
}

static void walkTo(int agent, const float* goal)
{
    const float place[] = {goal[0], 0, goal[1]};
    dtPolyRef polygon;
    float nearest[3];
    crowd->getNavMeshQuery()->findNearestPoly(place, crowd->getQueryHalfExtents(), crowd->getFilter(0), &polygon, nearest);
    crowd->requestMoveTarget(agent, polygon, nearest);
}

// The goals must stay where they are.
extern "C" bool start(float size, float radius, float speed, const float* obstacles, int obstacleCount, const float* agentGoals, int agentCount)
{
    goals = agentGoals;
    dtNavMesh* ground = buildGround(size, radius, obstacles, obstacleCount);
    crowd = dtAllocCrowd();
    if (!ground || !crowd->init(agentCount, radius, ground))
        return false;

    dtCrowdAgentParams params = {};
    params.radius = radius;
    params.height = 2;
    params.maxAcceleration = 8;
    params.maxSpeed = speed;
    params.collisionQueryRange = 3;
    params.pathOptimizationRange = radius * 30;
    params.updateFlags = DT_CROWD_ANTICIPATE_TURNS | DT_CROWD_OBSTACLE_AVOIDANCE | DT_CROWD_OPTIMIZE_VIS | DT_CROWD_OPTIMIZE_TOPO;
    for (int i = 0; i < agentCount; i++)
    {
        const float place[] = {goals[4 * i], 0, goals[4 * i + 1]};
        if (crowd->addAgent(place, &params) != i)
            return false;
        walkTo(i, goals + 4 * i + 2);
    }
    return true;
}

extern "C" void step(float seconds)
{
    crowd->update(seconds, nullptr);
    for (int i = 0; i < crowd->getAgentCount(); i++)
    {
        const dtCrowdAgent* agent = crowd->getAgent(i);
        const float* first = goals + 4 * i;
        const float* second = first + 2;
        const bool toSecond = dtSqr(agent->targetPos[0] - second[0]) + dtSqr(agent->targetPos[2] - second[1]) < 1;
        const float* goal = toSecond ? second : first;
        if (dtSqr(agent->npos[0] - goal[0]) + dtSqr(agent->npos[2] - goal[1]) < 1)
            walkTo(i, toSecond ? first : second);
    }
}

extern "C" void place(int agent, float* xz)
{
    xz[0] = crowd->getAgent(agent)->npos[0];
    xz[1] = crowd->getAgent(agent)->npos[2];
}
