namespace Ashmere.Client.Services;

/// <summary>Whom a milestone concerns. The backend issues a player's ids under the same names.</summary>
[Flags]
public enum MeasuringServices
{
    /// <summary>Counts which advertisement brought the player.</summary>
    Adjust = 1,

    /// <summary>The same for another network.</summary>
    Appsflyer = 2,

    /// <summary>Counts events.</summary>
    Firebase = 4,

    /// <summary>Writes to players.</summary>
    Leanplum = 8,

    All = 15,
}
