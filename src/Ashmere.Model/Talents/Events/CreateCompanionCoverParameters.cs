/*
 * Lets talents replace the look and the health level of a companion's cover; both can be set.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed class CreateCompanionCoverParameters(string coverVisualId, int healthPowerLevel, Ged ged)
{
    public string CoverVisualId { get; set; } = coverVisualId;

    public int HealthPowerLevel { get; set; } = healthPowerLevel;

    public Ged Ged { get; } = ged;
}
