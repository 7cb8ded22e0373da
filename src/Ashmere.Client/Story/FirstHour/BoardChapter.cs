using Ashmere.Model.Content;

namespace Ashmere.StoryEngine;

/// <summary>What the lessons at the guild's board have in common: nothing leads away from it.</summary>
public abstract class BoardChapter : ScriptedChapter
{
    /// <summary>Only the lamplighters have a board for beginners. Without it the lessons go on.</summary>
    public static bool HasBoard => Story.GlobalState?.GuildController.IsTutorialGuild() == true;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.NavigateToChat or GameFeature.NavigateToCollection or GameFeature.NavigateToMap or GameFeature.NavigateToShop or GameFeature.NavigateToPlayerProfile
            or GameFeature.NavigateToConsumablesInventory or GameFeature.SuggestMission or GameFeature.FarhavenButtonActive or GameFeature.RallyFlagButtonActive => false,
        _ => IsUnlocked(feature),
    };
}
