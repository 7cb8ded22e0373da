namespace Ashmere.UX;

/// <summary>One choice out of many. All of them are copies of the first toggle below.</summary>
public sealed class TogglePicker : SceneComponent
{
    private readonly List<UiToggle> _toggles = [];
    private UiToggleGroup _toggleGroup = null!;
    private UiToggle? _toggleTemplate;

    /// <summary>Hears the index of the choice.</summary>
    public event Action<int>? OnTogglePicked;

    public int Count => _toggles.Count;

    /// <summary>-1 before there is a choice.</summary>
    public int SelectedIndex => _toggles.FindIndex(toggle => toggle.IsOn);

    public UiToggle? Selected => Count == 0 ? null : _toggles[SelectedIndex];

    public void Initialize()
    {
        if (_toggleTemplate != null)
            return;
        _toggleGroup = Owner.GetOrAdd<UiToggleGroup>();
        _toggleGroup.MayBeEmpty = false;
        _toggleTemplate = Owner.GetBelow<UiToggle>(includeInactive: true)!;
        _toggleTemplate.Enabled = true;
        _toggleTemplate.Owner.Active = false;
    }

    /// <summary>The first one is picked at once.</summary>
    public UiToggle Add()
    {
        Initialize();
        var index = Count;
        var toggle = World.Copy(_toggleTemplate!.Owner, _toggleTemplate.Transform.Parent).Get<UiToggle>()!;
        toggle.Group = _toggleGroup;
        toggle.Owner.Active = true;
        toggle.Changed.Listen(isOn =>
        {
            if (isOn)
                OnTogglePicked?.Invoke(index);
        });
        _toggles.Add(toggle);
        if (index == 0)
            toggle.IsOn = true;
        return toggle;
    }

    public UiToggle GetAt(int index) => _toggles[index];

    public void Select(int index) => _toggles[index].IsOn = true;

    public void Select(UiToggle toggle) => Select(_toggles.IndexOf(toggle));
}
