namespace Ashmere.Combat;

using Korvane.Sdk.UX.Globalization;
using ObjectPool;

/// <summary>A word that rises from a hit.</summary>
public sealed class CombatNotificationView : PoolableBehaviour
{
    private const float LifespanInSeconds = 3, StartSpeed = 2.5f, MovementTime = 0.25f, CompanionScale = 0.5f;

    /// <summary>As long as it takes to read: who shoots fast has many of them in the air.</summary>
    private const float SecondsToRead = 1, FadeSeconds = 0.25f;

    /// <summary>So far from the eye, words rise by whole metres; nearer by less, so that they rise as far on the screen.</summary>
    private const float MetresToRiseWhole = 13;

    /// <summary>Between the words and the edge of the picture: they lean, pop in and have an outline.</summary>
    private const float Margin = 44;

    /// <summary>Words that begin closer to each other than this, in canvas units, would lie over one another.</summary>
    private static readonly Vector2 Crowded = new(216, 115);

    private Canvas? _canvas;
    private Vector3 _place, _origin;
    private Color _defaultMain, _defaultMultiplier;
    private float _xSpeed, _speed, _speedVelocity, _left, _toRead, _size;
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
        var headline = isIneffectiveShot ? "Ineffective" : isHeadshot ? "Headshot" : "";
        var effect = isIneffectiveShot || damageMultiplier == 0 ? "" : damageMultiplier > 0 ? "Strong" : "Weak";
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

    /// <summary>What still hangs where the next words will be is gone at once.</summary>
    public void MakeRoomFor(Vector3 place, Canvas canvas)
    {
        var eye = canvas.Camera!;
        var aside = Vector3.Abs(eye.WorldToViewport(place) - eye.WorldToViewport(_origin)) * new Vector3(canvas.WindowSize, 1);
        if (aside.X < Crowded.X && aside.Y < Crowded.Y)
            OverrideDestroyTime(0);
    }

    public override void Resurrect(bool newInstance)
    {
        if (newInstance)
            (_defaultMain, _defaultMultiplier) = (MainText.Color, MultiplierText.Color);
        else
            (MainText.Color, MultiplierText.Color) = (_defaultMain, _defaultMultiplier);
        (_xSpeed, _speed, _speedVelocity, _left, _toRead, _size) = (Chance.Range(-1f, 1f), StartSpeed, 0, LifespanInSeconds, SecondsToRead, 1);
        // Others that begin in the same frame have to know it.
        _place = _origin = Transform.Position;
        _isLive = true;
    }

    public override void Restart() => _canvas = Owner.GetAbove<Canvas>();

    public override void Recycle() => _isLive = false;

    protected override void OnFrame()
    {
        var delta = World.Clock.Delta;
        _left -= delta;
        if (_left <= 0)
        {
            PoolManager.RecycleInstance(Owner);
            return;
        }

        _toRead -= delta;
        Look.Alpha = Math.Clamp(MathF.Min(_left, _toRead) / FadeSeconds, 0, 1);
        _speed = Smooth.Damp(_speed, 0, ref _speedVelocity, MovementTime, delta);
        if (_canvas == null)
            return;
        var distance = MathF.Max(_canvas.Camera!.WorldToViewport(_place).Z, 0);
        _place += (Transform.Right * _xSpeed + Transform.Up) * (_speed * delta * distance / MetresToRiseWhole);
        FloatingPlace.Put(Transform, _canvas, KeepInPicture(_canvas), _size);
    }

    private Vector3 KeepInPicture(Canvas canvas)
    {
        // The words stand a bit beside their place.
        var half = MathF.Max(MainText.Rect.PreferredSize.X, MultiplierText.Rect.PreferredSize.X) / 2 + Margin;
        var aside = MainText.Rect.Parent is UiRect words ? words.AnchoredPosition.X : 0;
        return FloatingPlace.KeepInPicture(canvas, _place, half - aside, half + aside, _size);
    }
}
