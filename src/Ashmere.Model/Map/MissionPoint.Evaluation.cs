namespace Ashmere.Model.Map;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Newtonsoft.Json;
using RandomModel = Ashmere.Model.RandomModel;

// For tools that choose which of a region's places get which kind of mission.
public sealed partial class MissionPoint
{
    [JsonIgnore]
    public bool MissionTypeAssigned;

    [JsonIgnore]
    public double TypeEvaluationScore;

    /// <param name="region">The region of the point.</param>
    /// <param name="missionType">The kind to be given.</param>
    /// <param name="usedPoints">The points that already have a kind.</param>
    public void Evaluate(
        Region region, MissionType missionType, IReadOnlyDictionary<MissionType, List<MissionPoint>> usedPoints)
    {
        switch (missionType)
        {
            case MissionType.InfestedSite:
                EvaluateInfested(region);
                break;
            case MissionType.Stash:
                EvaluateStash(usedPoints);
                break;
            case MissionType.Encounter:
                EvaluateEncounter(usedPoints);
                break;
        }
    }

    /// <summary>Infested sites lie in the middle of a region, best in a park.</summary>
    public void EvaluateInfested(Region region) => TypeEvaluationScore = GetInfestedScore(region, TypeEvaluationScore);

    public void EvaluateEncounter(IReadOnlyDictionary<MissionType, List<MissionPoint>> usedPoints) =>
        EvaluateDistance(usedPoints[MissionType.Encounter]);

    public void EvaluateStash(IReadOnlyDictionary<MissionType, List<MissionPoint>> usedPoints) =>
        EvaluateDistance(usedPoints[MissionType.Stash]);

    internal double GetInfestedScore(Region region, double score)
    {
        if (region.Center.DistanceTo(Position) < 150)
            score = 500;
        return score + (PoiType == "park" ? 500 : 0) + Score * 500;
    }

    /// <summary>Up to 50, always the same for a point.</summary>
    internal float GetRandomScore() => new RandomModel(Id.GetFnv1aHashCode()).Next(0, 100) / 100f * 50f;

    /// <summary>Missions of a kind keep away from each other.</summary>
    private void EvaluateDistance(List<MissionPoint> others) =>
        TypeEvaluationScore =
            others.Select(other => other.Position.DistanceTo(Position)).DefaultIfEmpty().Min() + GetRandomScore();
}
