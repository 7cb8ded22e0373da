namespace Ashmere.Content.Assets;

public static class HelpPages
{
    /// <summary>Empty until the game data fills it: errors before that have no page of their own.</summary>
    public static HelpshiftErrorFaqAssetHolder Create() => new();
}
