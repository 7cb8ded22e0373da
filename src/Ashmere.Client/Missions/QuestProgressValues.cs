namespace Ashmere.UX.Popup;

internal static class QuestProgressValues
{
    /// <summary>The way of a counted progress on the bar below it. Only the number tells the view model when it is there.</summary>
    public static MviAnimatedProgressBarWithDelta.AnimationValues OnBar(this MviProgressValueAnimator.AnimationValues progress) =>
        new() { StartValue = progress.StartValue, EndValue = progress.TargetValue, MaxValue = progress.MaxValue };
}
