using System.Numerics;
using Korvane.Engine;
using Korvane.Sdk.UX.Globalization;
using ObjectPool;

namespace Ashmere.Combat;

/// <summary>A word that rises from a hit.</summary>
public sealed class CombatNotificationView : PoolableBehaviour
{
    private const float LifespanInSeconds = 3, StartSpeed = 2.5f, MovementTime = 0.25f, FadeSeconds = 0.2f, CompanionScale = 0.5f;

    private Canvas? _canvas;
    private Vector3 _place;
    private Color _defaultMain, _defaultMultiplier;
    private float _xSpeed, _speed, _speedVelocity, _left, _size;
    private bool _isLive;

    public required UiGroup Look { get; set; }
    public required UiText MainText { get; set; }
    public required UiText MultiplierText { get; set; }
    public Color StrongMain { get; set; }
    public Color StrongMultiplier { get; set; }
    public Color WeakMain { get; set; }
    public Color WeakMultiplier { get; set; }

    public void UpdateText(bool isHeadshot, bool missed, float damageMultiplier, bool playerShot, bool isIneffectiveShot)
    {
        string headline = isIneffectiveShot ? "Ineffective" : isHeadshot ? "Headshot" : "";
        string effect = isIneffectiveShot || damageMultiplier == 0 ? "" : damageMultiplier > 0 ? "Strong" : "Weak";
        if (isIneffectiveShot)
            MainText.Color = WeakMain;
        else if (effect == "Strong")
            SetStrongSkin();
        else if (effect == "Weak")
            SetWeakSkin();

        if (missed)
            UpdateText(Say("Missed"), "");
        else if (headline == "")
            UpdateText(Say(effect), "");
        else
            UpdateText(Say(headline), Say(effect));
        if (!playerShot)
            _size *= CompanionScale;

        static string Say(string key) => key == "" ? "" : Localization.Instance.GetText($"CombatNotificationView.{key}");
    }

    public void UpdateText(string mainText, string multiplierText)
    {
        MainText.Text = mainText;
        MultiplierText.Text = multiplierText;
    }

    public void SetWeakSkin() => (MainText.Color, MultiplierText.Color) = (WeakMain, WeakMultiplier);

    public void SetStrongSkin() => (MainText.Color, MultiplierText.Color) = (StrongMain, StrongMultiplier);

    public void SetWeakMultiplierSkin() => (MainText.Color, MultiplierText.Color) = (StrongMain, WeakMultiplier);

    /// <summary>Makes room for the next one.</summary>
    public void OverrideDestroyTime(float secondsFromNow)
    {
        if (_isLive)
            _left = MathF.Min(_left, secondsFromNow);
    }

    public override void Resurrect(bool newInstance)
    {
        if (newInstance)
            (_defaultMain, _defaultMultiplier) = (MainText.Color, MultiplierText.Color);
        else
            (MainText.Color, MultiplierText.Color) = (_defaultMain, _defaultMultiplier);
        (_xSpeed, _speed, _speedVelocity, _left, _size) = (Chance.Range(-1f, 1f), StartSpeed, 0, LifespanInSeconds, 1);
        _isLive = true;
    }

    public override void Restart()
    {
        _canvas = Owner.GetAbove<Canvas>();
        _place = Transform.Position;
    }

    public override void Recycle() => _isLive = false;

    protected override void OnFrame()
    {
        float delta = World.Clock.Delta;
        _left -= delta;
        if (_left <= 0)
        {
            PoolManager.RecycleInstance(Owner);
            return;
        }

        // Quick shots bring word after word: the old one makes way while the new one comes.
        Look.Alpha = MathF.Min(1, _left / FadeSeconds);
        _speed = Smooth.Damp(_speed, 0, ref _speedVelocity, MovementTime, delta);
        _place += (Transform.Right * _xSpeed + Transform.Up) * (_speed * delta);
        if (_canvas != null)
            FloatingPlace.Put(Transform, _canvas, _place, _size);
    }
}
