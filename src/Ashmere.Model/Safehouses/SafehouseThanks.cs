namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>The coins for those who brought survivors to a safehouse.</summary>
public static class SafehouseThanks
{
    /// <summary>For so many survivors once the house is extended.</summary>
    public static int GetThanks(this SafehouseUpgrade level, int survivors, bool isFounder, bool isGovernor)
    {
        var bonus = (isGovernor ? (double)level.InboxGovernorBonus : 0) + (isFounder ? (double)level.InboxFounderBonus : 0);
        return (int)Math.Ceiling(survivors * level.MessageRewardPerRescuee * (1 + bonus));
    }
}
