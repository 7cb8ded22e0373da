namespace Ashmere.UX.Popup;

/// <summary>What somebody may look forward to.</summary>
public static class LevelPreview
{
    private const int MostNames = 2;

    /// <summary>The first names of what the level opens, as its celebration will show them.</summary>
    public static string GetUnlocks(PlayerModel player, CommandPipeline pipeline, int level)
    {
        var opened = new PlayerLevelUpPopup.PlayerLevelUpViewModel(player, pipeline, level);
        return TextHelpers.Enumerate(opened.Items.Select(item => Localization.Instance.GetText($"{item.Id}.Name"))
            .Concat(opened.Features.Select(feature => feature.FeatureName)).Take(MostNames));
    }
}
