/*
 * Rates one kind of mission for a map point: Evaluate picks a rule by Type, which fills in
 * MaxCount, PreferredPercentage and Score.
 */
namespace Ashmere.Model.Map;

using Ashmere.Model.Content;

/// <summary>How well a kind of mission fits a place.</summary>
public sealed class MissionTypeScore
{
    public MissionType Type;
    public double Score;
    public int MaxCount;
    public double PreferredPercentage;

    public void Evaluate(Region region, MissionPoint mission)
    {
        // Any other type matches no case and keeps its three values as they were.
        switch (Type)
        {
            case MissionType.InfestedSite:
                EvaluateInfested(region, mission);
                break;
            case MissionType.Stash:
                EvaluateStash(mission);
                break;
            case MissionType.Encounter:
                EvaluateEncounter(mission);
                break;
        }
    }

    public void EvaluateInfested(Region region, MissionPoint mission)
    {
        MaxCount = 1;
        PreferredPercentage = 1;
        // The old Score goes in as an argument, so it has to be set beforehand, and a second call
        // starts from the result of the first.
        Score = mission.GetInfestedScore(region, Score);
    }

    public void EvaluateEncounter(MissionPoint mission) => EvaluateMany(mission);

    public void EvaluateStash(MissionPoint mission) => EvaluateMany(mission);

    private void EvaluateMany(MissionPoint mission)
    {
        MaxCount = 10;
        PreferredPercentage = 0.5;
        Score = mission.GetRandomScore();
    }
}
