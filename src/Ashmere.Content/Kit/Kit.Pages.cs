namespace Ashmere.Content;

public static partial class Kit
{
    /// <summary>
    /// A page with a title line, tabs and the sheet that they belong to. Where a window has room for two columns, the tabs
    /// join the title, and the sheet fills all that docked screens leave.
    /// </summary>
    /// <param name="title">What the page is about.</param>
    /// <param name="tabs">Those of the page.</param>
    /// <param name="sheet">Lies below the tabs.</param>
    /// <param name="needsNoTitle">Whether the tabs say enough where there is no room beside them.</param>
    public static UiNode TabbedPage(UiNode title, UiNode tabs, UiNode sheet, bool needsNoTitle = false)
    {
        var page = Page(title, tabs, sheet);
        page.Add(new WindowFitter { Yields = Yielding.AtTop, OnlyWide = true });
        page.Add(new PageSpread { Title = title, Tabs = tabs, Sheet = sheet, NeedsNoTitle = needsNoTitle });
        return page;
    }
}
