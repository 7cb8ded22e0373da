namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public static partial class UpdateQuestProgressHelper
{
    /// <summary>Tells all quests of the player and the guild what happened.</summary>
    public static void ExecuteUpdates(
        UpdateQuestProgressData data, ModelRef<PlayerModel> player, ModelCommandContext context)
    {
        // Empty until a player can have quests.
    }
}
