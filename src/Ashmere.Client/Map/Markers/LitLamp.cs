namespace Ashmere.Map;

using Korvane.Sdk.Audio;

/// <summary>A lamp of the story that the player has lit. It stays dark until he can see it catch fire.</summary>
public sealed class LitLamp : SceneComponent
{
    private const float SecondsToShine = 0.9f;

    private float _shine = 1;

    // Parts of the template.
    public SceneObject Dark { get; set; } = null!;
    public SceneObject Burning { get; set; } = null!;

    /// <summary>On the ground around it.</summary>
    public SceneObject Shine { get; set; } = null!;
    public SceneObject Sparks { get; set; } = null!;

    /// <summary>Of the mission that was won there.</summary>
    public string PlaceId { get; private set; } = "";

    public void Init(string placeId, bool isDark)
    {
        PlaceId = placeId;
        (Dark.Active, Burning.Active) = (isDark, !isDark);
    }

    public void CatchFire()
    {
        Init(PlaceId, isDark: false);
        Sparks.Active = true;
        _shine = 0;
        AudioEventManager.Instance.PlayEvent("UI/UpgradeItem");
    }

    protected override void OnFrame()
    {
        if (_shine >= 1)
            return;
        _shine = MathF.Min(_shine + World.Clock.Delta / SecondsToShine, 1);
        Shine.Transform.LocalScale = new Vector3(MathF.Sin(_shine * MathF.PI / 2));
    }
}
