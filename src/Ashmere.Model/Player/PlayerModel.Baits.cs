namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed partial class PlayerModel
{
    /// <summary>Remembers that the backend lets the player start that bait.</summary>
    public void AllowStartBait(Guid sharedRegionId, string baitId)
    {
        PendingBaitStartSharedRegionId = sharedRegionId;
        PendingBaitStartBaitId = baitId;
    }

    public bool IsAllowedToStartBait(Guid sharedRegionId, string baitId) =>
        PendingBaitStartSharedRegionId == sharedRegionId && PendingBaitStartBaitId == baitId;

    /// <param name="difficultyLevel">Only for a new record.</param>
    public PlayerBaitInfo? GetBaitInfoById(
        string baitId, DifficultyLevel difficultyLevel, Guid sharedRegionId, bool addIfNotFound)
    {
        // The map asks in each frame, so nothing is allocated.
        foreach (var known in BaitInfoList)
            if (known.BaitId == baitId && known.SharedRegionId == sharedRegionId)
                return known;
        if (!addIfNotFound)
            return null;
        var info = new PlayerBaitInfo(baitId, difficultyLevel, sharedRegionId);
        BaitInfoList.Add(info);
        return info;
    }

    /// <summary>Forgets the baits that closed long ago.</summary>
    public void CleanUpBaitInfoList(long currentTime, Ged ged)
    {
        foreach (var forgotten in Aside.FindForgotten(BaitInfoList, info => info.GetBaitEndUnixTime(ged) + TimeSpan.MillisecondsPerHour, currentTime))
            BaitInfoList.Remove(forgotten);
    }

    public bool HasPlayedAnyActiveBait(long time, Ged ged) =>
        BaitInfoList.Exists(info => info.GetBaitEndUnixTime(ged) > time);
}
