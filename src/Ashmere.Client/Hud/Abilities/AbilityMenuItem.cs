namespace Ashmere.UX;

using Korvane.Sdk.Math;

/// <summary>One ability: a button at the map's edge that grows, and the panel that opens with it.</summary>
public abstract class AbilityMenuItem : SceneComponent
{
    private float _buttonMaximizedScale = 1.3f;
    private UiRect _scalingButtonRect = null!;
    private Vector2 _originalSize;

    public AbilityMenuController AbilityMenu { get; set; } = null!;

    public UiButton MenuButton { get; set; } = null!;

    public UiGroup FadingPanel { get; set; } = null!;

    /// <summary>The button's face while the panel is open.</summary>
    public UiGroup OpenFace { get; set; } = null!;

    /// <summary>What of the button grows.</summary>
    public SceneObject ScalingButton { get; set; } = null!;

    /// <summary>From 0, closed, to 1, open.</summary>
    public AnimatedFloat OpenAnimation { get; private set; } = new(0, 0, 0);

    public bool IsOpening => OpenAnimation.End > 0;

    public bool IsOpen => IsOpening && OpenAnimation.IsFinished;

    public bool IsClosing => !IsOpening;

    public bool IsClosed => IsClosing && OpenAnimation.IsFinished;

    public void Initialize(float openAnimationDuration, float buttonMaximizedScale)
    {
        _buttonMaximizedScale = buttonMaximizedScale;
        FadingPanel.Alpha = OpenFace.Alpha = 0;
        FadingPanel.TakesInput = false;
        OpenAnimation = new AnimatedFloat(0, 0, openAnimationDuration);
        _scalingButtonRect = ScalingButton.Rect();
        _originalSize = new Vector2(_scalingButtonRect.Width, _scalingButtonRect.Height);
    }

    public void Activate() => AbilityMenu.Activate(this);

    /// <summary>Whether the player has the ability now.</summary>
    public abstract bool IsVisible();

    public virtual void OnGameEvent(GameEvent gameEvent)
    {
    }

    /// <summary>Each frame while the button shows.</summary>
    public virtual void ExternalUpdate()
    {
        if (!OpenAnimation.IsFinished)
        {
            FadingPanel.Alpha = OpenFace.Alpha = OpenAnimation.GetValue();
            var size = _originalSize * (1 + (_buttonMaximizedScale - 1) * FadingPanel.Alpha);
            (_scalingButtonRect.Width, _scalingButtonRect.Height) = (size.X, size.Y);
        }

        FadingPanel.TakesInput = IsOpen;
    }

    public virtual void Open() => OpenAnimation.ResetPositions(OpenAnimation.GetValue(), 1, -1);

    public virtual void Close() => OpenAnimation.ResetPositions(OpenAnimation.GetValue(), 0, -1);

    public virtual void CloseInstantly() => OpenAnimation.ResetPositions(0, 0, -1);
}
