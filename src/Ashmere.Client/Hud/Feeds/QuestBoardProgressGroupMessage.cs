namespace Ashmere.UX;

/// <summary>What the player did for a task of his guild's board: the amount and the bars grow to where they are now.</summary>
public class QuestBoardProgressGroupMessage : MessageBase
{
    private (int From, int To, int Most) _amount;
    private (float From, float To) _group, _solo;

    /// <summary>Seconds into the growth; below 0 while the message comes in, null once all stands still.</summary>
    private float? _time;

    public required UiText Description { get; set; }
    public required UiText CompletionAmount { get; set; }
    public required UiText TaskNumber { get; set; }
    public required UiText GainNumber { get; set; }
    public required UiImage TaskIcon { get; set; }
    public required UiSlider GroupProgress { get; set; }
    public required UiSlider SoloProgress { get; set; }
    public float GainDuration { get; set; } = 1;

    /// <param name="groupProgress">From 0 to 1, with the gain.</param>
    public void SetContent(
        string description, int completionAmount, int completionAmountMax, int completionAmountGain, string taskNumber, Sprite? taskIcon, float groupProgress, float soloProgress,
        float groupProgressGain, float soloProgressGain)
    {
        _amount = (completionAmount - completionAmountGain, completionAmount, completionAmountMax);
        (_group, _solo) = ((groupProgress - groupProgressGain, groupProgress), (soloProgress - soloProgressGain, soloProgress));
        (Description.Text, TaskNumber.Text, GainNumber.Text, TaskIcon.Sprite) = (description, taskNumber, $"+{completionAmountGain}", taskIcon);
        _time = -1;
        ShowShare(0);
        ContentUpdated();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // It may just have gone.
        if (_time == null || !InitialLayoutComplete || Destroyed)
            return;
        if (_time < 0)
        {
            _time = World.Clock.Time > ShowTimestamp + TransitionInTime ? 0 : _time;
            return;
        }

        ShowShare(MathF.Min(_time.Value / GainDuration, 1));
        _time = _time < GainDuration ? _time + World.Clock.Delta : null;
    }

    private void ShowShare(float share)
    {
        GroupProgress.Value = float.Lerp(_group.From, _group.To, share);
        SoloProgress.Value = float.Lerp(_solo.From, _solo.To, share);
        CompletionAmount.Text = $"{(int)float.Lerp(_amount.From, _amount.To, share)}/{_amount.Most}";
    }
}
