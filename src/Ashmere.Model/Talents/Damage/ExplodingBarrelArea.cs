namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed class ExplodingBarrelArea : PerkTalent
{
    private const string ExplodingBarrelAreaPerkName = "PerkExplodingBarrelArea";

    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnExplodingBarrelRadius.Subscribe(this, blast => blast.AddExplosionRadius(
            GetBarrelPower(ExplodingBarrelAreaPerkName, blast.MissionLevel, blast.Ged)));

    /// <summary>Barrels grow with the mission, not with the player's perk. Beyond the last level they grow no more.</summary>
    internal static int GetBarrelPower(string perkName, int missionLevel, Ged ged)
    {
        var stats = ged.Find<Perk>(perkName)?.Stat ?? [];
        return (stats.Find(stat => stat.Level == missionLevel) ?? stats.MaxBy(stat => stat.Level))?.Power ?? 0;
    }
}
