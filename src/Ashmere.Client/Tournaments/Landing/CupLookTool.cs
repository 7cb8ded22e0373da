namespace Ashmere.UX;

using Korvane.Sdk.DebugMenu;
using Korvane.Sdk.Logging;

/// <summary>
/// Lets designers tune the look of the cup on the screen. They copy its line, change a number and paste it, until it is right
/// for the cup's row in the game data.
/// </summary>
public sealed class CupLookTool : SceneComponent
{
    private static readonly ILog s_log = LogManager.GetLogger<CupLookTool>();

    public required TournamentLandingPageEnvironmentController Cup { get; set; }

    private IClipboard Clipboard => World.Use<InputService>().Clipboard;

    [DebugMenuInput(610, "Cup/Copy Look")]
    public void CopyLook() => Clipboard.Text = Cup.Settings!.ToCSV();

    [DebugMenuInput(611, "Cup/Paste Look")]
    public void PasteLook()
    {
        if (TournamentLandingPageEnvironmentSettings.TryParse(Clipboard.Text, Cup.Settings!, out var settings))
            Cup.SetTournamentEnvironment(settings);
        else
            s_log.Warn(() => "The clipboard holds no look of a cup");
    }

    protected override void OnEnable() => DebugMenuHelper.Offer(this);

    protected override void OnDisable() => DebugMenuHelper.Withdraw(this);
}
