using Ashmere.Model.Content;
using Ashmere.States;

namespace Ashmere.StoryEngine;

/// <summary>What the lessons at the guild's board have in common: nothing leads away from it.</summary>
public abstract class BoardChapter : ScriptedChapter
{
    /// <summary>Without the board's screen the lessons go on without it.</summary>
    protected static bool HasBoard => StateManager.Instance.LeadsFromMap("quests");

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.NavigateToChat or GameFeature.NavigateToCollection or GameFeature.NavigateToMap or GameFeature.NavigateToShop or GameFeature.NavigateToPlayerProfile
            or GameFeature.NavigateToConsumablesInventory or GameFeature.SuggestMission or GameFeature.FarhavenButtonActive or GameFeature.RallyFlagButtonActive => false,
        _ => IsUnlocked(feature),
    };
}
