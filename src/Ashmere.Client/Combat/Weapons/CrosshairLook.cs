namespace Ashmere.Combat;

/// <summary>What a crosshair is drawn with. A shot tears it open, and a drawn bow narrows it.</summary>
public sealed class CrosshairLook : SceneComponent
{
    private const float WidestAtFire = 1, Rest = 0.68f, OpenedByRecoil = 0.46f, OpenedByBow = 0.4f, SecondsToClose = 0.22f;

    private float _sinceFire = SecondsToClose;

    public SceneObject Ring { get; set; } = null!;
    public UiGroup Group { get; set; } = null!;

    /// <summary>How unsteady the weapon is.</summary>
    public float RecoilAmount { get; set; }

    /// <summary>From 0 to 1; above 0 only for bows.</summary>
    public float? ChargeAmount { get; set; }

    public float Opacity { set => Group.Alpha = MathF.Min(value, 1); }

    public void Fire()
    {
        (_sinceFire, ChargeAmount) = (0, null);
        OnFrame();
    }

    protected override void OnFrame()
    {
        var torn = 1 - MathF.Min(_sinceFire / SecondsToClose, 1);
        var size = Rest + OpenedByRecoil * RecoilAmount + OpenedByBow * (1 - ChargeAmount ?? 0);
        Ring.Transform.LocalScale = new(MathF.Max(size, float.Lerp(Rest, WidestAtFire, torn * torn)));
        _sinceFire += World.Clock.Delta;
    }
}
