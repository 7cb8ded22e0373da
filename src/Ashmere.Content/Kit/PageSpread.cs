namespace Ashmere.Content;

/// <summary>Gives the parts of a tabbed page their places, in one column or across a wide window.</summary>
public sealed class PageSpread : SceneComponent
{
    private const float TitleTop = 196, TitleHeight = 80, TabsTop = 312, TabsHeight = 96;

    // In a wide window. The tabs make room for a docked page, but don't get narrower than in one column.
    private const float TitleWidth = 800, TabsWidth = 1240, LeastTabsWidth = 1000, LineTop = 216, Gap = 24;

    private (float TabsWidth, bool Tabbed)? _spread;

    public UiNode Title { get; set; } = null!;
    public UiNode Tabs { get; set; } = null!;
    public UiNode Sheet { get; set; } = null!;

    /// <summary>Whether the title shows only where it costs no room. The sheet has that of tabs that aren't needed, too.</summary>
    public bool NeedsNoTitle { get; set; }

    protected override void OnEnable() => Spread();

    protected override void OnFrame() => Spread();

    private void Spread()
    {
        (var tabsWidth, var tabbed) = (GetRoomBesideTitle(), Tabs.Active);
        if (_spread == (tabsWidth, tabbed))
            return;
        _spread = (tabsWidth, tabbed);
        var wide = tabsWidth > 0;
        if (wide)
        {
            Title.Size(TitleWidth, TitleHeight).Anchor(At.UpperLeft, Kit.PageMargin, -LineTop);
            Tabs.Size(tabsWidth, TabsHeight).Anchor(At.UpperRight, -Kit.PageMargin, -LineTop);
            Sheet.Fill(0, LineTop + TabsHeight, 0, 0);
        }
        else
        {
            var tabsTop = NeedsNoTitle ? TitleTop : TabsTop;
            Title.Top(TitleHeight, TitleTop, Kit.PageMargin);
            Tabs.Top(TabsHeight, tabsTop, Kit.PageMargin);
            Sheet.Fill(0, tabsTop + (tabbed ? TabsHeight : 0), 0, 0);
        }

        Title.Active = wide || !NeedsNoTitle;
    }

    /// <summary>How wide the tabs are in one line with the title, or 0 where they lie below it.</summary>
    private float GetRoomBesideTitle()
    {
        var room = World.Use<WindowRoom>();
        var width = Tabs.Active ? MathF.Min(TabsWidth, room.PageWidth - 2 * Kit.PageMargin - TitleWidth - Gap) : TabsWidth;
        return room.IsWide && width >= LeastTabsWidth ? width : 0;
    }
}
