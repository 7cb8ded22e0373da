namespace Ashmere.Client.Services;

/// <summary>How many missions of one type the map shows at the player's speed.</summary>
public sealed class MissionTypeAndPlacement(MissionType missionType, MissionPlacement missionPlacement)
{
    public MissionType MissionType { get; } = missionType;

    /// <summary>From 0 to 1.</summary>
    public float ShowPercentage { get; private set; } = 1;

    public void Update(float speedKmPerHour)
    {
        var range = missionPlacement.ThrottleMax - missionPlacement.ThrottleMin;
        ShowPercentage = 1 - float.Clamp(((int)speedKmPerHour - missionPlacement.ThrottleMin) / (float)range, 0, 1);
    }
}
