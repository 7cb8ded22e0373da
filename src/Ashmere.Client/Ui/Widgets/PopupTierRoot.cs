namespace Ashmere.UX;

using static PopupTierPoint;

/// <summary>The steps on the way to a reward, over a bar that fills from one to the next.</summary>
public sealed class PopupTierRoot : SceneComponent
{
    /// <summary>What is left of the way after a thirtieth of a second.</summary>
    private const float Left = 0.15f;

    private int _currentTier = 1, _maxTier = 1;
    private float _animatedCurrentTier = 1;
    private bool _initialized;

    [NotCopied]
    public List<PopupTierPoint> Points { get; } = [];

    public UiSlider Progress { get; set; } = null!;
    public Transform PointContainer { get; set; } = null!;
    public PopupTierPoint PointTemplate { get; set; } = null!;

    /// <summary>How long each step takes to fill; 0 for all of them within a moment.</summary>
    public float SecondsPerTier { get; set; }

    /// <summary>The current step shows as done.</summary>
    public bool FillCurrentPoint { get; set; }

    public void InitializeTierCount(int tierCount)
    {
        (_currentTier, _maxTier, _animatedCurrentTier) = (1, tierCount, 1);
        Progress.Value = 0;
        if (Points.Count != tierCount)
            MakePoints(tierCount);
        Points.ForEach(point => point.Reset());
        _initialized = true;
    }

    /// <summary>Goes on to a higher tier; there is no way back.</summary>
    public void SetCurrentTier(int currentTier, bool immediately)
    {
        if (currentTier <= _currentTier)
            return;
        _currentTier = currentTier;
        if (!immediately)
            return;
        _animatedCurrentTier = currentTier;
        RefreshPoints(immediately: true);
    }

    public void RefreshPoints(bool immediately)
    {
        if (!_initialized)
            return;
        var shown = (int)_animatedCurrentTier;
        for (var tier = 1; tier <= Points.Count; tier++)
        {
            var state = tier <= shown && tier < _currentTier ? CompleteState.Done
                : tier == shown && tier == _currentTier ? FillCurrentPoint ? CompleteState.Done : CompleteState.Current
                : CompleteState.NotDone;
            Points[tier - 1].SetState(state, immediately);
        }
    }

    public bool IsAnimating() => _animatedCurrentTier <= _currentTier;

    protected override void OnFrame()
    {
        if (!_initialized || !IsAnimating())
            return;
        var way = SecondsPerTier > 0
            ? _currentTier - _animatedCurrentTier - World.Clock.Delta / SecondsPerTier
            : (_currentTier - _animatedCurrentTier) * MathF.Pow(Left, 30 * World.Clock.Delta);
        _animatedCurrentTier = way < 1e-6f ? _currentTier : _currentTier - way;
        Progress.Value = _maxTier <= 1 ? 0 : MathF.Min(_animatedCurrentTier - 1, _maxTier - 1) / (_maxTier - 1);
        RefreshPoints(immediately: false);
    }

    private void MakePoints(int count)
    {
        Points.ForEach(point => point.Owner.Destroy());
        Points.Clear();
        for (var i = 0; i < count; i++)
        {
            var point = World.Copy(PointTemplate, PointContainer);
            point.Owner.Active = true;
            if (point.Transform is UiRect rect)
                rect.AnchoredPosition = Vector2.Zero;
            Points.Add(point);
        }
    }
}
