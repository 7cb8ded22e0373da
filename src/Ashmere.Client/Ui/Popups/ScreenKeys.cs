namespace Ashmere.UX.Popup;

/// <summary>The keys that move a list and lead to a field, on whatever screen is open. There nobody walks.</summary>
public sealed class ScreenKeys : SceneComponent
{
    /// <summary>In canvas units: what one press of an arrow moves, and how much of a page stays in sight.</summary>
    private const float Step = 160, Rest = 200;

    /// <summary>The share of the way that is left after a second.</summary>
    private const float Glide = 1e-6f;

    private ScrollView? _list;
    private float _way;

    protected override void OnFrame()
    {
        var input = World.Use<InputService>();
        var top = PopupManager.Instance.FindTopmostPopup();
        if (input.Focus != null || (top is Tooltip note ? note.Screen : top) is not { } screen)
        {
            _way = 0;
            return;
        }

        if (input.WentDown(Key.Tab))
            screen.Owner.GetAllBelow<TextInput>().Find(field => field.Answers && IsReached(field))?.FocusAll();
        Scroll(input, screen);
    }

    private void Scroll(InputService input, PopupBase screen)
    {
        if (Press(Key.Down, Key.Right) || Press(Key.Up, Key.Left) || Press(Key.PageDown) || Press(Key.PageUp) || Press(Key.End) || Press(Key.Home))
            _list = FindList(screen, across: input.WentDown(Key.Left) || input.WentDown(Key.Right));
        if (_list.Alive() is not { AtWork: true } list)
            return;
        float page = (list.Vertical ? list.Rect.Height : list.Rect.Width) - Rest, all = list.Content!.Height + list.Content.Width;
        _way += (Press(Key.PageDown) ? page : 0) - (Press(Key.PageUp) ? page : 0) + (Press(Key.End) ? all : 0) - (Press(Key.Home) ? all : 0);
        if (input.IsDown(Key.Down) || input.IsDown(Key.Right))
            _way = float.Max(_way, Step);
        if (input.IsDown(Key.Up) || input.IsDown(Key.Left))
            _way = float.Min(_way, -Step);
        if (float.Abs(_way) < 1)
            return;
        var now = _way * (1 - float.Pow(Glide, World.Clock.UnscaledDelta));
        list.Turn(now);
        _way -= now;

        bool Press(Key key, Key other = Key.None) => input.WentDown(key) || input.WentDown(other);
    }

    /// <summary>The largest one in that direction.</summary>
    private ScrollView? FindList(PopupBase screen, bool across) =>
        screen.Owner.GetAllBelow<ScrollView>().FindAll(list => list.Content != null && list.Vertical != across && IsReached(list))
            .MaxBy(list => list.Rect.Width * list.Rect.Height);

    private bool IsReached(UiComponent part) => World.Use<InputService>().Reach(part.Owner) != null;
}
