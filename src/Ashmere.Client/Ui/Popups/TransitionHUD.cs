namespace Ashmere.UX.Popup;

/// <summary>The curtain that hides how screens and scenes change.</summary>
public sealed class TransitionHUD : PopupBase
{
    /// <summary>The first frame may not be drawn, the second finds out which portraits are missing, the third takes them.</summary>
    private const int FirstPictures = 3;

    private UiGroup? _group;
    private float _alphaPerSecond;
    private int _extraFramesIn;
    private int _extraFramesOut;

    public UiText Title { get; set; } = null!;

    /// <summary>A picture for the next time that the curtain closes, in place of its own ground.</summary>
    public UiImage Still { get; set; } = null!;

    /// <summary>The screen is wholly covered, or nothing is about to cover it.</summary>
    public bool Ready { get; private set; } = true;

    public void Init(float initialAlpha, int extraFramesIn, int extraFramesOut, float alphaPerSecond)
    {
        _group!.Alpha = initialAlpha;
        _extraFramesIn = extraFramesIn;
        _extraFramesOut = extraFramesOut;
        _alphaPerSecond = alphaPerSecond;
        Still.Sprite = null;
        Ready = initialAlpha >= 1;
        // It may come back while it still covers what it was about to show.
        World.Use<Screen>().Covered &= Ready;
    }

    public void SetupText() => Title.Text = "";

    public override void OnClose()
    {
        Opened -= SetupText;
        base.OnClose();
        Ready = true;
    }

    public override IEnumerator TransitionIn()
    {
        _group?.TakesInput = true;
        yield return WaitFrames(_extraFramesIn);
        yield return Fade(1);
        Ready = true;
        World.Use<Screen>().Covered = true;
    }

    public override IEnumerator TransitionOut()
    {
        // The first picture of what comes takes longest, so it is drawn beneath the curtain.
        yield return WaitFrames(_extraFramesOut - 1);
        World.Use<Screen>().Covered = false;
        yield return WaitFrames(FirstPictures - 1);
        // Whoever sees something may touch it.
        _group?.TakesInput = false;
        yield return Fade(-1);
    }

    /// <summary>Without the base's step: the curtain has no texts to translate and no content to keep from the edges.</summary>
    protected override void OnCreate()
    {
        _group = Owner.GetBelow<UiGroup>(includeInactive: true);
        // It is loaded early, and must not cover anything before somebody draws it.
        _group?.Alpha = 0;
        Opened += SetupText;
    }

    protected override void OnEnable() => Ready = true;

    protected override void OnDisable() => World.Use<Screen>().Covered = false;

    private static IEnumerator WaitFrames(int extraFrames)
    {
        for (var i = 0; i <= extraFrames; i++)
            yield return null;
    }

    /// <summary>Each 30th of a second adds a step as large as the time since the beginning, so the curtain gathers speed.</summary>
    private IEnumerator Fade(int direction)
    {
        if (_group is not { } group)
            yield break;
        var start = World.Clock.RealTime;
        var from = group.Alpha;
        while (direction > 0 ? group.Alpha < 1 : group.Alpha > 0)
        {
            var steps = (float)(World.Clock.RealTime - start) * 30;
            group.Alpha = float.Clamp(from + direction * _alphaPerSecond * steps * (steps + 1) / 60, 0, 1);
            yield return null;
        }
    }
}
