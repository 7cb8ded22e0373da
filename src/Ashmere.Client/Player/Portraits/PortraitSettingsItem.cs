namespace Ashmere.UX;

/// <summary>One face or one colour to choose. Without a face it is a colour.</summary>
public sealed class PortraitSettingsItem : SceneComponent
{
    private Action<PortraitSettingsItem>? _selectItem;

    public SceneObject? Selected { get; set; }
    public SceneObject? Locked { get; set; }
    public SceneObject? Portrait { get; set; }
    public UiImage? PortraitIconImage { get; set; }
    public UiGraphic? Background { get; set; }

    /// <summary>Burns around what is special.</summary>
    public SceneObject? FlamingEdge { get; set; }

    public string ID { get; private set; } = "";
    public Sprite? PortraitIcon { get; private set; }
    public Color BGColor { get; private set; }
    public bool IsPortrait { get; private set; }
    public bool IsLocked { get; private set; }
    public bool IsSelected { get; private set; }

    public void Init(Action<PortraitSettingsItem>? selectItem, Sprite? portraitIcon, Color bgColor, string id, bool enableVFX = false)
    {
        (_selectItem, PortraitIcon, BGColor, ID, IsPortrait) = (selectItem, portraitIcon, bgColor, id, portraitIcon != null);
        Locked?.Active = false;
        Background?.Color = bgColor;
        if (portraitIcon != null)
            PortraitIconImage?.Sprite = portraitIcon;
        Portrait?.Active = IsPortrait;
        FlamingEdge?.Active = enableVFX && IsPortrait;
        SetSelected(false);
    }

    public void SetLocked(bool locked)
    {
        IsLocked = locked;
        Locked?.Active = locked;
    }

    public void SetSelected(bool selected)
    {
        IsSelected = selected;
        Selected?.Active = selected;
    }

    public void OnClick()
    {
        if (!IsLocked)
            _selectItem?.Invoke(this);
    }

    public void OnToggleChanged(bool isOn)
    {
        if (isOn)
            OnClick();
    }
}
