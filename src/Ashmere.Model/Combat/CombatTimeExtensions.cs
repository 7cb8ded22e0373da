namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Designers write seconds, fights count whole milliseconds.</summary>
public static class CombatTimeExtensions
{
    public static long ToMilliseconds(this FixedPoint seconds) => (long)(seconds * 1000);

    /// <summary>A tunable that is given in seconds.</summary>
    public static int GetMilliseconds(this Ged ged, string key) => (int)(ged.GetConfig<FixedPoint>(key) * 1000);

    /// <summary>The running command's time on the clock of the fight, which stands still in a pause.</summary>
    public static long GetTime(this CombatModel combat, ModelCommandContext context) => context.Time - combat.PauseDuration;
}
