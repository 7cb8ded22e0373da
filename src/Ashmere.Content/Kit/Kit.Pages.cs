using Korvane.Engine;

namespace Ashmere.Content;

public static partial class Kit
{
    /// <summary>
    /// A page with a title line, tabs and the sheet that they belong to. Where a window has room for two columns, the tabs
    /// join the title, and the sheet fills all that docked screens leave.
    /// </summary>
    public static UiNode TabbedPage(UiNode title, UiNode tabs, UiNode sheet)
    {
        UiNode page = Page(title, tabs, sheet);
        page.Add(new WindowFitter { Yields = Yielding.AtTop, OnlyWide = true });
        page.Add(new PageSpread { Title = title, Tabs = tabs, Sheet = sheet });
        return page;
    }
}
