namespace Ashmere.UX;

using System.Globalization;
using Ashmere.GuildQuest;

/// <summary>Counts, on the way to the guild's board, the rewards that wait there.</summary>
public sealed class EventButton : SceneComponent
{
    private GuildQuestController? _controller;
    private int _claimCount = -1;
    private float _nextUpdate;

    public SceneObject ClaimIndicator { get; set; } = null!;
    public UiText ClaimIndicatorLabel { get; set; } = null!;

    public void Init(GuildQuestController controller) => _controller = controller;

    protected override void OnFrame()
    {
        if (_controller == null || World.Clock.Time < _nextUpdate)
            return;
        _nextUpdate = (float)World.Clock.Time + 1;
        var count = _controller.ClaimableCount;
        if (count == _claimCount)
            return;
        _claimCount = count;
        ClaimIndicator.Active = count > 0;
        ClaimIndicatorLabel.Text = count.ToString(CultureInfo.InvariantCulture);
    }
}
