namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>What the player's three pages have in common: a title, their tabs, and a way out.</summary>
internal static class ProfilePage
{
    public const float SheetTop = 270;

    private static readonly string[] s_names = ["PlayerProfile.Title", "PlayerAchievements.Title", "PlayerSettings.Title"];

    /// <param name="chosen">The page that shows: 0 the profile, 1 the achievements, 2 the settings.</param>
    /// <param name="close">Leaves the pages.</param>
    /// <param name="profile">Opens that page. Nothing for the one that shows.</param>
    /// <param name="achievements">The same.</param>
    /// <param name="settings">The same.</param>
    /// <param name="title">Names the page.</param>
    /// <param name="tabs">Can hide.</param>
    public static UiNode Head(int chosen, Action close, Action? profile, Action? achievements, Action? settings, out UiNode title, out UiNode tabs)
    {
        Action?[] ways = [profile, achievements, settings];
        tabs = new UiNode("Tabs") { new UiRow { Spacing = 8, Align = At.LowerLeft } }.Top(96, SheetTop - 96, PageMargin);
        for (var i = 0; i < ways.Length; i++)
        {
            var isChosen = i == chosen;
            var tab = new UiNode(s_names[i][..^6] + "Tab")
            {
                new UiShape { Color = isChosen ? Colors.Bone : Colors.Slate, Corners = new Corners(26, 0) },
                Localized(Shrinking(Text("", Lettering.Number, isChosen ? Colors.Ink : Colors.Mist, At.Middle), 24).Fill(10, 0, 10, 0), s_names[i]),
            }.Size(0, isChosen ? 96 : 80).Grow();
            if (ways[i] is { } way)
                tab.Add(new UiButton { Clicked = { way } });
            tabs.Add(tab);
        }

        return new UiNode("Head")
        {
            Localized(Shrinking(Text("", Lettering.Display, Colors.Bone), 52).Size(800, 100).Anchor(At.UpperLeft, PageMargin, -44), s_names[chosen]).Out(out title),
            IconButton(Icons.Close).Named("CloseButton").Does(close).Anchor(At.UpperRight, -PageMargin, -44),
            tabs,
        }.Top(SheetTop);
    }

    private static T Localized<T>(T node, string textId) where T : SceneObject => PopupDesign.Localized(node, textId);
}
