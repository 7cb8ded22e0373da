namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>A talent that has just been learned jumps up, flares and then says what it does, as if it had been tapped.</summary>
public sealed class TalentLight : SceneComponent
{
    private const float Seconds = 0.9f, Jump = 46, Growth = 0.45f, RingGrowth = 1.8f;

    private float _time = Seconds;

    public SceneObject Sign { get; set; } = null!;
    public UiShape Flash { get; set; } = null!;
    public UiShape Ring { get; set; } = null!;

    [NotCopied]
    public bool IsNew
    {
        get;
        set
        {
            if (value && !field)
                _time = 0;
            field = value;
        }
    }

    /// <param name="talent">The button.</param>
    /// <param name="sign">All that it shows.</param>
    public static UiNode Light(UiNode talent, SceneObject sign)
    {
        var corners = new Corners(46, 16);
        talent.Add(new UiNode("Ring") { new UiShape { Color = Color.Clear, Border = 8, Corners = corners, TakesInput = false }.Out(out var ring) }.Fill());
        talent.Add(sign);
        sign.AddChild(new UiNode("Flash") { new UiShape { Color = Color.Clear, Corners = corners, TakesInput = false }.Out(out var flash) }.Fill());
        talent.Add(new TalentLight { Sign = sign, Flash = flash, Ring = ring });
        return talent;
    }

    protected override void OnFrame()
    {
        if (_time >= Seconds)
            return;
        _time = MathF.Min(_time + World.Clock.UnscaledDelta, Seconds);
        float share = _time / Seconds, arc = MathF.Sin(MathF.PI * Motion.OutQuad(share));
        Sign.Rect().AnchoredPosition = new Vector2(0, Jump * arc);
        Sign.Transform.LocalScale = new Vector3(1 + Growth * arc);
        Flash.Color = Colors.Lantern.WithAlpha(MathF.Max(0, 1 - 2 * share));
        Ring.Transform.LocalScale = new Vector3(1 + RingGrowth * Motion.OutCubic(share));
        Ring.BorderColor = Colors.Lantern.WithAlpha(1 - share);
        if (_time == Seconds)
            Get<UiButton>()!.Clicked.Tell();
    }
}
