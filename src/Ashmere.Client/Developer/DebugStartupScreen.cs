/*
 * Shows a plain screen of buttons and records what the developer picks, without connecting by
 * itself. Create builds it only where the debug menu is enabled, and OnCreate lays out a main
 * column and a confirmation column, of which Ask shows one at a time. A choice goes through
 * Connect, which stores the cheats and raises ReadyToConnectToServer. The cheats touch the active
 * build only when ApplyAllPendingCheats runs, which then raises ReadyToContinueGame.
 */
namespace Ashmere.Client.Services;

using Ashmere.States;

/// <summary>
/// Lets developers choose, before the game connects, where to and with how much of the tutorial. Plain on purpose: it
/// stands before any of the game's own screens.
/// </summary>
public sealed class DebugStartupScreen : SceneComponent
{
    private static readonly Color s_continue = Color.Hex("#4FAF6B");
    private static readonly Color s_skip = Color.Hex("#3FA9B5");
    private static readonly Color s_reset = Color.Hex("#D9B23A");

    /// <summary>
    /// Null both before a choice and after a plain "Continue", and then nothing is changed on the
    /// build.
    /// </summary>
    private Action<BuildConfiguration>? _pendingCheats;
    private SceneObject _main = null!;
    private SceneObject _confirmation = null!;
    private UiText _server = null!;
    private TextInput _version = null!;

    /// <summary>
    /// Raised by Connect and by Reset, and not lowered again in this class.
    /// </summary>
    public bool ReadyToConnectToServer { get; private set; }

    public bool ReadyToContinueGame { get; private set; }

    private static BuildConfiguration Build => BuildConfiguration.Active;

    /// <summary>Null in builds without the debug menu.</summary>
    public static DebugStartupScreen? Create(GlobalState globalState)
    {
        if (!Build.IsDebugMenuEnabled)
            return null;

        var owner = new SceneObject(nameof(DebugStartupScreen));
        World.Current.Keep(owner);
        return owner.Add<DebugStartupScreen>();
    }

    public void Hide() => Owner.Active = false;

    public void Close() => Owner.Destroy();

    public void ApplyAllPendingCheats()
    {
        // Runs before the flag is raised, so whoever waits for ReadyToContinueGame finds the build
        // already changed.
        _pendingCheats?.Invoke(Build);
        ReadyToContinueGame = true;
    }

    protected override void OnCreate()
    {
        // Out hands back the lines that are filled in later, and VersionField sets _version along
        // the way. The click handlers may name _confirmation before it exists, since they run only
        // on a click.
        _main = Column(
            Line("").Out(out var title),
            Line("").Out(out var info),
            Line("Select continue to start normally,\n or select one of the cheats.\nIf you select a cheat, it will set the 2 skip tutorial\n"
                + "flags from active BuildConfig. Change server\nversion by clicking the set button,\ncheats will be applied later..."),
            Button("Continue", s_continue, () => Connect(null)),
            Button("Skip Tutorial", s_skip, () => Connect(build => build.DisableContextualTutorial = build.DisableTutorialIntro = build.DisableFreeRoamTutorials = true)),
            Button("Skip Tutorial NOT Contextuals", s_skip, () => Connect(build =>
            {
                // Each cheat writes only the flags it names. This one sets the contextual and
                // free-roam tutorials back to enabled and leaves DisableTutorialUntilLocation as
                // it was.
                build.DisableContextualTutorial = build.DisableFreeRoamTutorials = false;
                build.DisableTutorialIntro = true;
            })),
            Button("Skip Until Location permission", s_skip, () => Connect(build =>
            {
                build.DisableTutorialUntilLocation = true;
                build.DisableFreeRoamTutorials = false;
            })),
            Line("").Out(out var server),
            VersionField(),
            Button("Set", s_continue, SetVersion),
            Button("Reset Player Data And Restart", s_reset, () => Ask(true)));
        _confirmation = Column(
            Line("WARNING!\nThis will clear player data and restart the game.\nProceed anyways?"),
            Button("No", s_continue, () => Ask(false)),
            Button("Yes", s_reset, Reset));
        _server = server.Get<UiText>()!;
        // The header gets its two labels before it joins the scene, because its Refresh writes to
        // both.
        _main.Add(new DebugMenuHeader { Title = title.Get<UiText>()!, Info = info.Get<UiText>()! });
        Owner.AddChild(new UiNode("Canvas") { new Canvas { Mode = CanvasMode.Overlay, SortingOrder = 1000 }, _main, _confirmation });
        // Both columns start out active, so this hides the confirmation.
        Ask(false);
        ShowServer();
    }

    private static UiNode Column(params UiNode[] lines)
    {
        var column = new UiNode("Column") { new UiShape { Color = Color.Hex("#14211F") }, new UiColumn { Padding = 60, Spacing = 24 } }.Fill();
        foreach (var line in lines)
            column.Add(line);

        return column;
    }

    private static UiNode Line(string text) => new("Line") { new UiText { Text = text, FontSize = 34, Wrap = true, Color = Color.White } };

    private static UiNode Button(string text, Color color, Action action)
    {
        var button = new UiButton();
        button.Clicked.Listen(action);
        // The label takes no input, which leaves taps on the text to the button beneath it.
        return new UiNode(text)
        {
            new UiShape { Color = color, Corners = 12 },
            button,
            new UiNode("Label") { new UiText { Text = text, FontSize = 40, Align = At.Middle, TakesInput = false } }.Fill(),
        }.Size(0, 110);
    }

    private UiNode VersionField()
    {
        var label = new UiText { FontSize = 40, Tags = false };
        // The field and the node below share one label, so what is typed appears there. It starts
        // with the version in use.
        _version = new TextInput { Label = label, Text = Build.RuntimeServerVersion };
        return new UiNode("Version") { new UiShape { Color = Color.White, Corners = 12 }, new UiNode("Label") { label }.Fill(20), _version }.Size(0, 90);
    }

    private void Connect(Action<BuildConfiguration>? cheats)
    {
        // A later choice replaces an earlier one, as only one set of cheats is kept.
        _pendingCheats = cheats;
        ReadyToConnectToServer = true;
    }

    private void SetVersion()
    {
        Build.ServerVersion = _version.Text;
        // The line reads RuntimeServerVersion back from the build instead of repeating the typed
        // text.
        ShowServer();
    }

    private void ShowServer() => _server.Text = $"Connect to server:[{Build.RuntimeServerVersion}]";

    private void Ask(bool confirmation)
    {
        _main.Active = !confirmation;
        _confirmation.Active = confirmation;
    }

    private void Reset()
    {
        var build = Build;
        // The flags live on the active build, not with the player data that is about to be
        // cleared, so they are lowered here, before the restart is requested.
        build.DisableContextualTutorial = build.DisableTutorialIntro = build.MuteNextLevelupGifting = build.DisableTutorialUntilLocation =
            build.DisableFreeRoamTutorials = false;
        DebugReset.ClearPlayerDataAndRestart();
        ReadyToConnectToServer = true;
    }
}
