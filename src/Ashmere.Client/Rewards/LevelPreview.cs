namespace Ashmere.UX.Popup;

/// <summary>What somebody may look forward to.</summary>
public static class LevelPreview
{
    private const int MostNames = 2;

    /// <summary>The first names of what the level opens, as its celebration will show them.</summary>
    public static string GetUnlocks(PlayerModel player, CommandPipeline pipeline, int level)
    {
        var opened = new PlayerLevelUpPopup.PlayerLevelUpViewModel(player, pipeline, level);
        var names = TextHelpers.Enumerate(opened.Items.Select(item => Localization.Instance.GetText($"{item.Id}.Name"))
            .Concat(opened.Features.Select(feature => feature.FeatureName)).Take(MostNames));
        // Cards have names that would read as part of the sentence.
        return names.Length == 0 ? "" : Localization.Instance.GetText("PlayerLevelUp.AlsoNew", names);
    }
}
