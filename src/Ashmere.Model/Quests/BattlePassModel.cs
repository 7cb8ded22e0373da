namespace Ashmere.Model;

/// <summary>The player's battle passes by the item that counts their progress.</summary>
public sealed class BattlePassModel
{
    public OrderedDictionary<string, BattlePassProgressModel> BattlePassProgressItemIdToBattlePassProgressMap = [];

    /// <summary>Those of other seasons.</summary>
    public Aside<BattlePassProgressModel> Others = new();
}
