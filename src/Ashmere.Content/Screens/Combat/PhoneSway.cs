namespace Ashmere.Content.Screens;

/// <summary>Leads the phone from side to side, as the player is to lead his.</summary>
public sealed class PhoneSway : UiComponent
{
    private const float Reach = 130, Tilt = 7, Seconds = 3.2f;

    private double _start;

    protected override void OnEnable()
    {
        base.OnEnable();
        _start = World.Clock.RealTime;
    }

    protected override void OnFrame()
    {
        var way = MathF.Sin((float)(World.Clock.RealTime - _start) * MathF.Tau / Seconds);
        Rect.AnchoredPosition = Rect.AnchoredPosition with { X = way * Reach };
        Transform.LocalRotation = Angles.ToRotation(new Vector3(0, 0, -way * Tilt));
    }
}
