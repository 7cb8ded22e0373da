namespace Korvane.Engine;

/// <summary>Is on or off. In a group only one is on.</summary>
public sealed class UiToggle : UiControl, IPointerClick
{
    /// <summary>Hears of every change, also of one made by code.</summary>
    public ValueListeners<bool> Changed { get; set; } = new();

    /// <summary>Shows while the toggle is on.</summary>
    public SceneObject? Mark { get; set; }

    public UiToggleGroup? Group
    {
        get;
        set
        {
            field.Alive()?.Quit(this);
            field = value;
            value?.Join(this);
        }
    }

    public bool IsOn
    {
        get;
        set
        {
            if (field == value || (!value && Group.Alive() is { } group && !group.MayTurnOff(this)))
                return;
            field = value;
            ShowMark();
            if (value)
                Group.Alive()?.TurnOthersOff(this);
            if (Owner is { IsTemplate: false })
                Changed.Tell(value);
        }
    }

    public void OnPointerClick(Pointer pointer)
    {
        if (Answers)
            IsOn = !IsOn;
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        ShowMark();
    }

    protected internal override void OnDestroy() => Group.Alive()?.Quit(this);

    private void ShowMark()
    {
        if (Mark.Alive() is { } mark)
            mark.Active = IsOn;
    }
}
