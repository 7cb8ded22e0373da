/*
 * Draws one level of the tree from DebugMenuManager and moves through it. Initialize must run
 * first: it hides the templates, binds the default provider and starts the routine that listens
 * for the gesture. Opening rebuilds the tree and shows its root; from then on ShowMenu replaces
 * all rows whenever the level changes, and _menu remembers which level is on screen. CloseMenu
 * uses it to decide between going up and closing.
 */
namespace Korvane.Sdk.DebugMenu;

/// <summary>
/// Shows the commands of everything that lives just now, one submenu at a time. Three fingers open it and lead back out of
/// it, and so does a key.
/// </summary>
public sealed class DebugMenuPopup : SceneComponent
{
    private const int MaxParameters = 4;
    private const int Fingers = 3;
    private const Key OpeningKey = Key.F1;

    /// <summary>
    /// Exactly the copies made for the level on screen; ShowMenu destroys them before it makes new
    /// ones.
    /// </summary>
    private readonly List<SceneObject> _rows = [];
    private DebugMenuItem _menu = new();
    private FrameRoutine? _listener;
    /// <summary>
    /// Whether the gesture was held in the last frame, so that holding it on counts once.
    /// </summary>
    private bool _isGestureHeld;

    public SceneObject MainMenuHeader { get; set; } = null!;

    /// <summary>Names the submenu.</summary>
    public SceneObject SubMenuHeader { get; set; } = null!;

    public SceneObject MenuItemTemplate { get; set; } = null!;

    public SceneObject ButtonTemplate { get; set; } = null!;

    public DebugMenuInput InputTemplate { get; set; } = null!;

    public SceneObject LabelTemplate { get; set; } = null!;

    public SceneObject ContentRoot { get; set; } = null!;

    public SceneObject CloseButton { get; set; } = null!;

    public SceneObject BackButton { get; set; } = null!;

    public bool IsOpen { get; private set; }

    public void Initialize()
    {
        SubMenuHeader.Active = MenuItemTemplate.Active = ButtonTemplate.Active = InputTemplate.Owner.Active = LabelTemplate.Active = false;
        DebugMenuManager.Instance.BindProvider(this, new DefaultDebugMenuItemProvider());
        SetVisible(false);
        // The routine runs without end, so it is started only if there is none yet.
        _listener ??= StartRoutine(ListenToFingers());
    }

    public void ToggleMenu()
    {
        if (IsOpen)
            CloseMenu();
        else
            OpenMenu();
    }

    /// <summary>Always at its root, with what is on offer at that moment.</summary>
    public void OpenMenu()
    {
        if (IsOpen)
            return;

        // Must come before Root is read, since refreshing puts a new root in its place.
        DebugMenuManager.Instance.RefreshItems();
        ShowMenu(DebugMenuManager.Instance.Root);
        IsOpen = true;
        SetVisible(true);
    }

    /// <summary>Leads out of a submenu first.</summary>
    public void CloseMenu()
    {
        // Goes one level up per call: two submenus deep, it takes three calls until the menu is
        // closed.
        if (_menu.Parent != null)
        {
            ShowMenu(_menu.Parent);
            return;
        }

        IsOpen = false;
        SetVisible(false);
    }

    private IEnumerator ListenToFingers()
    {
        var input = World.Use<InputService>();
        while (true)
        {
            // Exactly three pointers count, so a fourth finger ends the gesture, and lifting it
            // again starts a new one.
            var isHeld = input.IsDown(OpeningKey) || input.WentDown(OpeningKey) || input.Pointers.Count(pointer => pointer.IsDown) == Fingers;
            if (isHeld && !_isGestureHeld)
                ToggleMenu();
            _isGestureHeld = isHeld;
            yield return null;
        }
    }

    /// <summary>
    /// Switches only the drawing and the input of the canvases; the objects and their rows stay as
    /// they are.
    /// </summary>
    private void SetVisible(bool visible)
    {
        foreach (var canvas in Owner.GetAllBelow<Canvas>(includeInactive: true))
            canvas.Draws = canvas.TakesInput = visible;
    }

    private void ShowMenu(DebugMenuItem menu)
    {
        _rows.ForEach(row => row.Destroy());
        _rows.Clear();
        _menu = menu;
        MainMenuHeader.Active = CloseButton.Active = menu.Parent == null;
        SubMenuHeader.Active = BackButton.Active = menu.Parent != null;
        SetText(SubMenuHeader, menu.Title);
        foreach (var item in menu.MenuItems)
        {
            // Made here and not in AddRow, so that the copies made before an exception are known
            // and can be destroyed.
            var row = new List<SceneObject>();
            try
            {
                AddRow(item, row);
            }
            catch (Exception error)
            {
                // Whoever wrote this command learns it, and all others keep theirs.
                World.Log.Error(error, this);
                row.ForEach(begun => begun.Destroy());
                row.Clear();
            }

            _rows.AddRange(row);
        }
    }

    /// <param name="row">Gets what was made, also when the rest fails.</param>
    private void AddRow(DebugMenuItem item, List<SceneObject> row)
    {
        // Asked first, because an item with others below it is shown as a submenu even if it has a
        // method too.
        if (item.MenuItems.Count > 0)
        {
            AddButton(MenuItemTemplate, ">> " + item.Title, () => ShowMenu(item));
            return;
        }

        var method = item.Method!;
        // Such a command gets a line in the log and no row; four parameters still fit.
        if (method.Parameters.Length > MaxParameters)
        {
            World.Log.Error($"{method.Name} in {method.DeclaringType.Name} has unsupported singature!");
        }
        else if (method.Parameters.Length > 0)
        {
            var input = Add(InputTemplate.Owner).Get<DebugMenuInput>()!;
            // After a command that closes the menu, CloseMenu leads one level up from a submenu
            // and closes only at the root.
            input.Show(item, CloseMenu);
        }
        else if (item.IsLabel)
        {
            // Evaluated once, while the row is made; the text is renewed when the level is shown
            // again. An exception in the method costs only this row.
            SetText(Add(LabelTemplate), item.Evaluate([]));
        }
        else
        {
            AddButton(ButtonTemplate, item.Title, () =>
            {
                method.Invoke(item.Instance, []);
                if (!item.CloseMenu)
                    return;
                // At the root the menu closes. In a submenu it stays open and goes back to the
                // root, however deep the command was.
                if (_menu.Parent == null)
                    CloseMenu();
                else
                    ShowMenu(DebugMenuManager.Instance.Root);
            });
        }

        SceneObject Add(SceneObject template)
        {
            var made = World.Copy(template, ContentRoot.Transform);
            // Noted at once, before anything else can fail, so that ShowMenu can remove the copy
            // after an exception.
            row.Add(made);
            made.Active = true;
            return made;
        }

        void AddButton(SceneObject template, string text, Action action)
        {
            var button = Add(template);
            SetText(button, text);
            button.GetBelow<UiButton>()!.Clicked.Listen(action);
        }
    }

    /// <summary>
    /// Looks at inactive parts too, because ShowMenu also writes the submenu's header while it is
    /// hidden at the root.
    /// </summary>
    private static void SetText(SceneObject row, string text) => row.GetBelow<UiText>(includeInactive: true)!.Text = text;
}
