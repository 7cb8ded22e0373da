namespace Ashmere.RVO;

using Korvane.Sdk.Math;

/// <summary>Agents and obstacles by their numbers. A number that doesn't exist fails.</summary>
public sealed partial class Simulator
{
    public int getNumAgents() => agents_.Count;
    public FixedVec2 getAgentPosition(int agentNo) => agents_[agentNo].position_;
    public FixedVec2 getAgentVelocity(int agentNo) => agents_[agentNo].velocity_;

    public void setAgentVelocity(int agentNo, FixedVec2 velocity) => agents_[agentNo].velocity_ = velocity;
    public void setAgentPrefVelocity(int agentNo, FixedVec2 prefVelocity) => agents_[agentNo].prefVelocity_ = prefVelocity;
    public void setAgentMaxSpeed(int agentNo, FixedPoint maxSpeed) => agents_[agentNo].SetMaxSpeed(maxSpeed);
    public void setAgentRadius(int agentNo, FixedPoint radius) => agents_[agentNo].SetRadius(radius);
    public void setAgentTimeHorizonObst(int agentNo, FixedPoint timeHorizonObst) => agents_[agentNo].timeHorizonObst_ = timeHorizonObst;

    public int getNumObstacleVertices() => obstacles_.Count;
    public int getNextObstacleVertexNo(int vertexNo) => obstacles_[vertexNo].next_.id_;
    public int getPrevObstacleVertexNo(int vertexNo) => obstacles_[vertexNo].previous_.id_;

    /// <summary>Whether something of that radius could pass straight from one point to the other.</summary>
    public bool queryVisibility(FixedVec2 point1, FixedVec2 point2, FixedPoint radius) => kdTree_.queryVisibility(point1, point2, radius);
}
