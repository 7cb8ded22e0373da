namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>The coins for those who brought survivors to a safehouse.</summary>
public static class SafehouseThanks
{
    /// <summary>For so many survivors once the house is extended.</summary>
    public static int GetThanks(this SafehouseUpgrade level, int survivors, bool isFounder, bool isGovernor) =>
        (int)Math.Ceiling(survivors * level.MessageRewardPerRescuee * (1 + level.GetBonus(isFounder, isGovernor)));

    /// <summary>The share of those coins that comes on top.</summary>
    public static double GetBonus(this SafehouseUpgrade level, bool isFounder, bool isGovernor) =>
        (isGovernor ? (double)level.InboxGovernorBonus : 0) + (isFounder ? (double)level.InboxFounderBonus : 0);
}
