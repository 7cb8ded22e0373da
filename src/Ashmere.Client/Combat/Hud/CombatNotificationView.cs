using Korvane.Engine;
using ObjectPool;

namespace Ashmere.Combat;

/// <summary>A word that rises from a hit.</summary>
public sealed class CombatNotificationView : PoolableBehaviour
{
    private const float Lifespan = 3;

    private float _end;

    public UiText? MainText { get; set; }
    public UiText? MultiplierText { get; set; }

    private float Now => (float)World.Clock.Time;

    public void UpdateText(bool isHeadshot, bool missed, float damageMultiplier, bool playerShot, bool isIneffectiveShot)
    {
        string main = missed ? "Missed" : isIneffectiveShot ? "Ineffective" : isHeadshot ? "Headshot" : "";
        string multiplier = missed || isIneffectiveShot ? "" : damageMultiplier > 0 ? "Strong" : damageMultiplier < 0 ? "Weak" : "";
        (main, multiplier) = main == "" ? (multiplier, "") : (main, multiplier);
        UpdateText(Text(main), Text(multiplier));

        static string Text(string key) => key == "" ? "" : Korvane.Sdk.UX.Globalization.Localization.Instance.GetText($"CombatNotificationView.{key}");
    }

    public void UpdateText(string mainText, string multiplierText)
    {
        MainText?.Text = mainText;
        MultiplierText?.Text = multiplierText;
    }

    public void SetWeakSkin() => MainText?.Color = MultiplierText!.Color = new Color(0.8f, 0.8f, 0.76f);

    public void SetStrongSkin() => MainText?.Color = MultiplierText!.Color = Color.Hex("#FFC552");

    public void OverrideDestroyTime(float secondsFromNow)
    {
        if (Owner.ActiveInHierarchy)
            _end = MathF.Min(_end, Now + secondsFromNow);
    }

    public override void Restart() => _end = Now + Lifespan;

    protected override void OnFrame()
    {
        if (Now < _end)
            return;
        _end = float.MaxValue;
        PoolManager.RecycleInstance(Owner);
    }
}
