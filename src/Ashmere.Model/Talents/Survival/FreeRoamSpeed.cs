namespace Ashmere.Model;

using Korvane.Sdk.Math;

/// <summary>The map asks for it.</summary>
public sealed class FreeRoamSpeed : PerkTalent
{
    /// <summary>What is added to the speed, as a part of it.</summary>
    public FixedPoint GetKilometersPerHourSpeedMultiplier() => GetPayload();

    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        // Nothing happens that it would change.
    }
}
