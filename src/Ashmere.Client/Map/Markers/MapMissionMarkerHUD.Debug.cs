namespace Ashmere.Map;

using System.Globalization;
using System.Text;

/// <summary>Tells developers what a mission's sign keeps from players.</summary>
public sealed partial class MapMissionMarkerHUD
{
    /// <summary>For all signs.</summary>
    public static bool ShowDebugData { get; set; }

    /// <summary>Only in builds with the debug menu, as hidden parts take their time, too.</summary>
    public UiText? DebugText { get; set; }

    private void ShowDebugText()
    {
        if (DebugText == null)
            return;
        DebugText.Owner.Parent!.Active = ShowDebugData;
        if (ShowDebugData && Mission is { MissionPoint.IsStoryline: false, MissionSubtype: { } subtype })
            DebugText.Text = WriteDebugText(subtype);
    }

    private string WriteDebugText(MissionSubtype subtype)
    {
        var map = StoryManager.Instance.MapController!;
        var (point, now) = (Mission.MissionPoint, map.Pipeline.Time);
        var text = new StringBuilder(Line($"Subtype: {subtype.Id} timer: {WriteTime(point.NextModelUpdateScheduled)} (#{point.SubtypeCycle})\n"));
        if (subtype.StaticDifficulty > 0)
            text.Append(Line($"StaticDifficulty: {subtype.StaticDifficulty}"));
        text.Append(Line($"{point.PoiType}\nGoogleScore: {point.Score}\n"));
        text.Append(Line($"{InCycle(-1)}<-{InCycle(0)}->{InCycle(1)}"));
        text.Append(Line(
            $"\nLevel:{Mission.MissionLevel}\nDifficulty:{Mission.DifficultyLevel}\nPowerLevelDelta:{subtype.PowerLevelDelta}\nDynamic Rarity:{subtype.DynamicRarity}"));
        if (Mission.MissionModel is { } visited)
            text.Append(Line($"\nExpiring: {WriteTime(visited.ExpireTimeUtcUnixMs)}"));
        return text.ToString();

        string InCycle(int added) => MissionModelHelpers.GetSubtype(now, Ged.Instance, point.DerivedType, point.Id, added, map.Player.Level).Id;

        string WriteTime(long end)
        {
            var left = TimeSpan.FromMilliseconds(end - now);
            return $"{left.Hours}h {left.Minutes}m {left.Seconds}s";
        }

        static string Line(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
    }
}
