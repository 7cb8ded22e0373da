namespace Ashmere.UX;

using System.Globalization;
using Korvane.Sdk.UX.Globalization;

/// <summary>One tab of the shop.</summary>
public sealed class ShopTabButton : SceneComponent
{
    private CommandPipeline? _pipeline;
    private long _eventHookEndDate;
    private long _eventShopEndDate;

    public required UiText Label { get; set; }
    public required SceneObject NotificationBadge { get; set; }
    public required UiText NotificationAmount { get; set; }
    public required UiButton ActionButton { get; set; }
    public required UiText TimerText { get; set; }
    public required SceneObject Timer { get; set; }

    /// <param name="pipeline">Knows the time.</param>
    /// <param name="buttonLabel">The id of the tab.</param>
    /// <param name="notificationAmount">How much there is in it; 0 for no badge.</param>
    /// <param name="eventHookEndDate">From then on the time that is left shows.</param>
    /// <param name="eventShopEndDate">When the tab goes; 0 for never.</param>
    /// <param name="onActionCallback">Gets the id of the tab.</param>
    public void Init(CommandPipeline pipeline, string buttonLabel, int notificationAmount, long eventHookEndDate, long eventShopEndDate, Action<string> onActionCallback)
    {
        Owner.Name = buttonLabel;
        Label.Text = Localization.Instance.GetText($"Event.{buttonLabel}.Title");
        (_pipeline, _eventHookEndDate, _eventShopEndDate) = (pipeline, eventHookEndDate, eventShopEndDate);
        ActionButton.Clicked.Clear();
        ActionButton.Clicked.Listen(() => onActionCallback(buttonLabel));
        UpdateNotificationAmount(notificationAmount);
        ShowTimer();
    }

    public void UpdateNotificationAmount(int amount)
    {
        NotificationAmount.Text = amount.ToString(CultureInfo.InvariantCulture);
        NotificationBadge.Active = amount > 0;
    }

    protected override void OnFrame() => ShowTimer();

    private void ShowTimer()
    {
        Timer.Active = _pipeline != null && _eventShopEndDate != 0 && _eventHookEndDate < _pipeline.Time;
        if (Timer.Active)
            TimerText.Text = DateTimeHelpers.LocalizeTime(_eventShopEndDate - _pipeline!.Time);
    }
}
