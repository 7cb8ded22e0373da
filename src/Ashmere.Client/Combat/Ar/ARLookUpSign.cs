namespace Ashmere.Combat;

/// <summary>Lies on the floor and asks whoever looks down at it to raise the device.</summary>
public sealed class ARLookUpSign : SceneComponent
{
    private const int LineHeight = 128;

    private FrameRoutine? _fade;

    public required PictureView Look { get; set; }

    /// <summary>The key of what it says.</summary>
    public required string TextId { get; set; }

    public float Alpha { get => Look.Color.A; set => Look.Color = Look.Color.WithAlpha(value); }

    /// <param name="delay">How many seconds it takes.</param>
    public void FadeIn(float delay, float targetAlpha)
    {
        Alpha = 0;
        Fade(delay, targetAlpha);
    }

    /// <inheritdoc cref="FadeIn"/>
    public void FadeOut(float delay) => Fade(delay, 0);

    protected override void OnCreate()
    {
        var words = Look.Picture = TextPicture.Write(Localization.Instance.GetText(TextId), Fonts.Title(800), LineHeight);
        Look.Size = new Vector2(words.Width, words.Height) * (Look.Size.Y / words.Height);
    }

    private void Fade(float seconds, float target)
    {
        _fade?.Stop();
        _fade = StartRoutine(Run());

        IEnumerator Run()
        {
            var start = Alpha;
            var begin = World.Clock.RealTime;
            for (float share = 0; share < 1;)
            {
                yield return null;
                share = MathF.Min(1, (float)(World.Clock.RealTime - begin) / seconds);
                Alpha = float.Lerp(start, target, share);
            }
        }
    }
}
