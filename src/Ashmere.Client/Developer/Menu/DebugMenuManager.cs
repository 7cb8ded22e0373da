/*
 * Collects the entries of all bound providers and turns their slash-separated paths into a tree of
 * submenus and commands. Binding changes only the list of providers; the tree stays as it was
 * until RefreshItems builds a new one from nothing, which DebugMenuPopup asks for when it opens.
 */
namespace Korvane.Sdk.DebugMenu;

/// <summary>Knows who offers commands, and makes a menu of them.</summary>
public sealed class DebugMenuManager : Singleton<DebugMenuManager>
{
    private const char PathDelimiter = '/';

    private readonly List<(object? Owner, IDebugMenuItemProvider Provider)> _providers = [];

    /// <summary>As of the last <see cref="RefreshItems"/>.</summary>
    public DebugMenuItem Root { get; private set; } = new();

    /// <summary>Until <see cref="UnbindProvider"/> is called with the same owner.</summary>
    public void BindProvider(object? owner, IDebugMenuItemProvider provider) => _providers.Add((owner, provider));

    /// <summary>
    /// Compares by identity, so an owner that equals another one doesn't remove its providers, and
    /// all providers of this owner go at once.
    /// </summary>
    public void UnbindProvider(object owner) => _providers.RemoveAll(bound => ReferenceEquals(bound.Owner, owner));

    public void RefreshItems()
    {
        Root = new DebugMenuItem();
        foreach (var entry in _providers.Where(bound => bound.Owner != null).SelectMany(bound => bound.Provider.GetEntries()))
            Add(entry);
        Sort(Root);
    }

    /// <summary>
    /// "Fight/Team/Start" finds or makes Fight in the root and Team in Fight, then adds Start as a
    /// command there. A path without a slash puts the command straight into the root.
    /// </summary>
    private void Add(DebugMenuEntry entry)
    {
        var menu = Root;
        var path = entry.Path.Split(PathDelimiter);
        foreach (var title in path[..^1])
        {
            var submenu = menu.MenuItems.Find(item => item.Title == title);
            if (submenu == null)
                menu.MenuItems.Add(submenu = new DebugMenuItem { Parent = menu, Title = title, Priority = entry.Order });
            menu = submenu;
        }

        menu.MenuItems.Add(new DebugMenuItem
        {
            Parent = menu,
            Title = path[^1],
            Priority = entry.Order,
            Method = entry.Method,
            Instance = entry.Instance,
            CloseMenu = entry.AutoCloseMenu,
            IsLabel = entry.IsLabel,
            ContentProviderInfo = entry.ContentProviderInfo,
        });
    }

    /// <summary>A submenu stands where its first command would.</summary>
    private static void Sort(DebugMenuItem menu)
    {
        // Submenus are sorted before the menu that holds them, because their first item gives them
        // their priority. With commands of 30 and 10 a submenu gets 10 and stands before a command
        // of 20.
        foreach (var submenu in menu.MenuItems.Where(item => item.MenuItems.Count > 0))
        {
            Sort(submenu);
            submenu.Priority = submenu.MenuItems[0].Priority;
        }

        // OrderBy is stable, so items of equal priority stay in the order in which the providers
        // gave them.
        DebugMenuItem[] sorted = [.. menu.MenuItems.OrderBy(item => item.Priority)];
        menu.MenuItems.Clear();
        menu.MenuItems.AddRange(sorted);
    }
}
