namespace Ashmere.RVO;

using Korvane.Sdk.Math;

/// <summary>Agents and obstacles by their numbers. A number that doesn't exist fails.</summary>
public sealed partial class Simulator
{
    public int getNumAgents() => agents_.Count;
    public FixedVec2 getAgentPosition(int agentNo) => agents_[agentNo].position_;
    public FixedVec2 getAgentVelocity(int agentNo) => agents_[agentNo].velocity_;
    public FixedVec2 getAgentPrefVelocity(int agentNo) => agents_[agentNo].prefVelocity_;
    public FixedPoint getAgentMaxSpeed(int agentNo) => agents_[agentNo].maxSpeed_;
    public FixedPoint getAgentRadius(int agentNo) => agents_[agentNo].radius_;
    public FixedPoint getAgentNeighborDist(int agentNo) => agents_[agentNo].neighborDist_;
    public int getAgentMaxNeighbors(int agentNo) => agents_[agentNo].maxNeighbors_;
    public FixedPoint getAgentTimeHorizon(int agentNo) => agents_[agentNo].timeHorizon_;
    public FixedPoint getAgentTimeHorizonObst(int agentNo) => agents_[agentNo].timeHorizonObst_;

    public void setAgentPosition(int agentNo, FixedVec2 position) => agents_[agentNo].position_ = position;
    public void setAgentVelocity(int agentNo, FixedVec2 velocity) => agents_[agentNo].velocity_ = velocity;
    public void setAgentPrefVelocity(int agentNo, FixedVec2 prefVelocity) => agents_[agentNo].prefVelocity_ = prefVelocity;
    public void setAgentMaxSpeed(int agentNo, FixedPoint maxSpeed) => agents_[agentNo].SetMaxSpeed(maxSpeed);
    public void setAgentRadius(int agentNo, FixedPoint radius) => agents_[agentNo].SetRadius(radius);
    public void setAgentNeighborDist(int agentNo, FixedPoint neighborDist) => agents_[agentNo].neighborDist_ = neighborDist;
    public void setAgentMaxNeighbors(int agentNo, int maxNeighbors) => agents_[agentNo].maxNeighbors_ = maxNeighbors;
    public void setAgentTimeHorizon(int agentNo, FixedPoint timeHorizon) => agents_[agentNo].timeHorizon_ = timeHorizon;
    public void setAgentTimeHorizonObst(int agentNo, FixedPoint timeHorizonObst) => agents_[agentNo].timeHorizonObst_ = timeHorizonObst;

    public int getAgentNumAgentNeighbors(int agentNo) => agents_[agentNo].agentNeighbors_.Count;
    public int getAgentAgentNeighbor(int agentNo, int neighborNo) => agents_[agentNo].agentNeighbors_[neighborNo].Item.id_;
    public int getAgentNumObstacleNeighbors(int agentNo) => agents_[agentNo].obstacleNeighbors_.Count;
    public int getAgentObstacleNeighbor(int agentNo, int neighborNo) => agents_[agentNo].obstacleNeighbors_[neighborNo].Item.id_;
    public IReadOnlyList<Line> getAgentOrcaLines(int agentNo) => agents_[agentNo].orcaLines_;

    public int getNumObstacleVertices() => obstacles_.Count;
    public FixedVec2 getObstacleVertex(int vertexNo) => obstacles_[vertexNo].point_;
    public int getNextObstacleVertexNo(int vertexNo) => obstacles_[vertexNo].next_.id_;
    public int getPrevObstacleVertexNo(int vertexNo) => obstacles_[vertexNo].previous_.id_;

    public FixedPoint getGlobalTime() => _globalTime;
    public void setGlobalTime(FixedPoint globalTime) => _globalTime = globalTime;
    public FixedPoint getTimeStep() => timeStep_;
    public void setTimeStep(FixedPoint timeStep) => timeStep_ = timeStep;

    /// <summary>Whether something of that radius could pass straight from one point to the other.</summary>
    public bool queryVisibility(FixedVec2 point1, FixedVec2 point2, FixedPoint radius) => kdTree_.queryVisibility(point1, point2, radius);
}
