namespace Ashmere.Model;

using Ashmere.Model.Content;

public static class PerkHelpers
{
    public static int GetPower(string perkId, int level, Ged ged)
    {
        var perk = ged.Find<Perk>(perkId) ?? throw new Exception($"Perk not found for id {perkId}");
        return perk.Stat.First(stat => stat.Level == level).Power;
    }
}
