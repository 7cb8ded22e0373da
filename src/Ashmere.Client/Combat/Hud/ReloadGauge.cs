namespace Ashmere.UX;

/// <summary>Closes around the button while the weapon is loaded. The word beside it comes back whenever the player aims.</summary>
public sealed class ReloadGauge : SceneComponent
{
    private float _textTimer;

    public float TextDisplayTimeSec { get; set; } = 1;
    public float TextFadeTimeSec { get; set; } = 0.25f;
    public UiGraphic ProgressGauge { get; set; } = null!;
    public UiGroup ReloadingText { get; set; } = null!;

    public void StartReload()
    {
        SetProgress(0);
        _textTimer = 0;
        ReloadingText.Alpha = 0;
    }

    public void SetProgress(float progress) => ProgressGauge.FillAmount = progress;

    public void RemindReloadText() => _textTimer = 0;

    protected override void OnFrame()
    {
        _textTimer += World.Clock.Delta;
        ReloadingText.Alpha = TableInterpolator.InterpolateLinearf(TableInterpolator.fadeOut, _textTimer, TextDisplayTimeSec, TextDisplayTimeSec + TextFadeTimeSec);
    }
}
