namespace Korvane.Engine;

/// <summary>
/// Something that players use. How it looks is decided by the <see cref="IControlLook"/> components on its object.
/// </summary>
public abstract class UiControl : UiComponent, IPointerPress, IPointerHover
{
    private bool _pressed, _hovered;

    /// <summary>Off: shows as disabled and doesn't answer.</summary>
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            RefreshState();
        }
    } = true;

    public ControlState State { get; private set; }

    /// <summary>Whether the control answers: its own switch and those of the groups around it.</summary>
    public bool Answers
    {
        get
        {
            if (!Interactable)
                return false;
            for (var at = Owner; at != null; at = at.Parent)
            {
                if (at.Get<UiGroup>() is not { Enabled: true } group)
                    continue;
                if (!group.Interactable)
                    return false;
                if (group.IgnoreParents)
                    break;
            }

            return true;
        }
    }

    public virtual void OnPointerDown(Pointer pointer)
    {
        _pressed = true;
        RefreshState();
    }

    public virtual void OnPointerUp(Pointer pointer)
    {
        _pressed = false;
        RefreshState();
    }

    public virtual void OnPointerEnter(Pointer pointer)
    {
        _hovered = true;
        RefreshState();
    }

    public virtual void OnPointerExit(Pointer pointer)
    {
        _hovered = false;
        RefreshState();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        State = FindState();
        ShowState(atOnce: true);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        _pressed = _hovered = false;
    }

    internal void RefreshState()
    {
        if (!AtWork || State == FindState())
            return;
        State = FindState();
        ShowState(atOnce: false);
    }

    private ControlState FindState() => !Answers ? ControlState.Disabled
        : _pressed && _hovered ? ControlState.Pressed
        : _hovered ? ControlState.Hovered
        : ControlState.Normal;

    private void ShowState(bool atOnce)
    {
        for (var i = 0; i < Owner.Components.Count; i++)
            (Owner.Components[i] as IControlLook)?.Show(State, atOnce);
    }
}

public enum ControlState
{
    Normal,

    /// <summary>Under a mouse. Fingers hover only while they press.</summary>
    Hovered,

    Pressed,
    Disabled,
}
