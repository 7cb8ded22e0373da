namespace Ashmere.UX.Popup;

using Ashmere.States;
using Korvane.Sdk.Logging;

/// <summary>Shows developers the bare error, and starts a mail about it.</summary>
public sealed class ErrorScreen : PopupBase
{
    private static readonly ILog s_log = LogManager.GetLogger<ErrorScreen>();

    public UiText TitleLabel { get; set; } = null!;

    public UiText DetailsLabel { get; set; } = null!;

    public UiText MessageLabel { get; set; } = null!;

    public string Message
    {
        get => MessageLabel.Text;
        set => MessageLabel.Text = value;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        var device = World.Use<Device>();
        TitleLabel.Text = $"Issue in {BuildConfiguration.Active.DisplayName} Android {device.AppVersion} ({device.Model})";
        DetailsLabel.Text = BuildConfiguration.Active.OfflineMode
            ? "Model: OFFLINE"
            : "Server model: " + (string.IsNullOrEmpty(GlobalState.ServerApplicationVersion) ? "Unknown" : GlobalState.ServerApplicationVersion);
    }

    public void DoReload()
    {
        PopupManager.Instance.Close(this);
        StateManager.Instance.ApplyStateTransition("reload");
    }

    public void DoEmail()
    {
        var address = $"mailto:?subject={Uri.EscapeDataString(TitleLabel.Text)}&body={Uri.EscapeDataString(Message)}%0A{Uri.EscapeDataString(DetailsLabel.Text)}";
        s_log.Info(() => $"Sending mail '{TitleLabel.Text}', address length {address.Length}");
        World.Use<Device>().Open(address);
    }
}
