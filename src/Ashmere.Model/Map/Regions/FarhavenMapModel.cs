namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>How often the item that offers finished missions anew may be used.</summary>
public sealed class FarhavenMapModel
{
    public static readonly string ItemID = "FarhavenMap";

    public int ResetCount;
    public long UseCooldownExpirationTime;
    public bool HasFreeUse;

    /// <summary>The player's own day on which the uses were last filled up, counted from 1970; 0 for never.</summary>
    public long ReportedRefillDay;

    public void GiveFreeUse(Ged ged, long now)
    {
        HasFreeUse = true;
        UseCooldownExpirationTime = now;
    }

    public void ApplyToResetCount(Ged ged, int count, long now)
    {
        if (count != 0)
            UseCooldownExpirationTime = count > 0 ? now : now + GetDelay(ged);
        ResetCount += count;
    }

    public bool IsReadyToUse(Ged ged, long now, PlayerModel player, long reportedLocalDay) =>
        HasFreeUse
        || IsFullReset(ged, now, player, reportedLocalDay)
        || (UseCooldownExpirationTime < now && ResetCount > 0);

    /// <summary>Whether the next use fills the uses up for a new day first.</summary>
    public bool IsFullReset(Ged ged, long now, PlayerModel player, long reportedLocalDay) =>
        GetLevel(player) != 0 && GetLevel(player) >= ResetCount && IsDayChanged(now, reportedLocalDay);

    public int GetLevel(PlayerModel player) => player.GetFarhavenMapCount();

    /// <summary>A day is only believed when it can be today somewhere on earth.</summary>
    public bool IsDayChanged(long now, long reportedLocalDay) =>
        Math.Abs(now - reportedLocalDay * TimeSpan.MillisecondsPerDay) <= 2 * TimeSpan.MillisecondsPerDay
        && ReportedRefillDay < reportedLocalDay;

    public int GetResetCount(Ged ged, long now, PlayerModel player, long reportedLocalDay) =>
        IsFullReset(ged, now, player, reportedLocalDay) ? Math.Max(GetLevel(player), ResetCount) : ResetCount;

    public void UseFarhavenMap(Ged ged, long now, PlayerModel player, long reportedLocalDay)
    {
        if (!IsReadyToUse(ged, now, player, reportedLocalDay))
            return;

        if (HasFreeUse)
        {
            HasFreeUse = false;
            UseCooldownExpirationTime = now + GetDelay(ged);
        }
        else
        {
            if (IsFullReset(ged, now, player, reportedLocalDay))
            {
                ApplyToResetCount(ged, Math.Max(1, GetLevel(player)), now);
                ReportedRefillDay = reportedLocalDay;
            }
            ApplyToResetCount(ged, -1, now);
        }

        if (ReportedRefillDay == 0)
            ReportedRefillDay = reportedLocalDay;
    }

    private static long GetDelay(Ged ged) => ged.GetConfig<long>("FarhavenMap.ResetDelay") * 60000;
}
