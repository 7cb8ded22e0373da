namespace Ashmere.Tests;

using System.Diagnostics;
using System.Numerics;
using Ashmere.Combat;
using Ashmere.Map;
using Ashmere.Map.Data;

/// <summary>The whole game without a window, from its start to its end.</summary>
internal sealed class GameRun : IDisposable
{
    private const float FrameSeconds = 1 / 30f;
    private static readonly TimeProvider s_today = new Today();
    private static readonly TimeSpan s_frame = TimeSpan.FromSeconds(FrameSeconds);
    private readonly PlayerWatch _watch;
    private readonly string? _ownFolder;

    /// <param name="folder">That of a player who plays again; by default a new one, which goes with the game.</param>
    public GameRun(string? folder = null, string? packaged = null, Action<BuildConfiguration>? change = null)
    {
        folder ??= _ownFolder = Directory.CreateTempSubdirectory("ashmere").FullName;
        Korvane.Sdk.UX.Globalization.Localization.Instance = null!;
        ErrorState.ResetAutoReloads();
        MapViewState.FocusedView = new(SubsystemState.Ready);
        DeviceClock.Source = s_today;
        World = new World();
        _watch = new PlayerWatch(World);
        World.Log.Written += (text, trace, kind) =>
        {
            if (kind >= LogKind.Error)
                Problems.Add(text + trace);
            if (Environment.GetEnvironmentVariable("VERBOSE") != null)
                Console.Error.WriteLine($"{kind} {text} {trace}");
        };
        var folders = World.Use<Folders>();
        folders.Persistent = folder;
        folders.Temporary = Path.Combine(folder, "cache");
        folders.Packaged = packaged ?? Shipped;
        Directory.CreateDirectory(folders.Temporary);
        World.Use<Screen>().Size = new(720, 1280);
        AshmereGame.Start(World);
        BuildConfigurationManager.Instance.Load();
        FirstHour.Choose(isPlayed: false, isFollowed: false);
        FirstHour.SkipWarning(World);
        change?.Invoke(BuildConfiguration.Active);
    }

    public static string Shipped { get; } = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");

    /// <summary>Plays with the switches that players have, and not with those that let tests begin on the map.</summary>
    public static Action<BuildConfiguration> AsShipped { get; } = _ => BuildConfigurationManager.Instance.Load();

    public World World { get; }

    /// <summary>It waits in vain, and needs no time for that.</summary>
    public bool IsUnanswered { get; init; }

    /// <summary>All errors.</summary>
    public List<string> Problems { get; } = [];

    public static StateManager States => StateManager.Instance;

    /// <summary>Plays on until something holds. Fails when it doesn't within the seconds of the game, and a while for slow machines.</summary>
    public void Until(Func<bool> condition, float seconds = 30)
    {
        var patience = Stopwatch.StartNew();
        for (var passed = 0f; !condition(); passed += FrameSeconds)
        {
            Assert.True(passed < seconds || patience.Elapsed.TotalSeconds < 60, $"Still waiting in {States.CurrentState?.GetType().Name}.\n{string.Join('\n', Problems)}");
            Frame();
            // While it loads, files and the network answer in their own time, and on a busy machine a start would run out of patience.
            if (States.CurrentState is null or LoadingState && !IsUnanswered)
                Thread.Sleep(passed > 5 ? s_frame : TimeSpan.FromMilliseconds(1));
        }
    }

    /// <summary>What two of three frames allocate at most.</summary>
    public long BytesOfUsualFrame()
    {
        var frames = new long[90];
        for (var i = 0; i < frames.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            // The game's runs look at the player in each frame, too.
            World.Frame(1 / 60f);
            frames[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }

        Array.Sort(frames);
        return frames[frames.Length * 2 / 3];
    }

    public void Run(float seconds)
    {
        for (; seconds > 0; seconds -= FrameSeconds)
            Frame();
    }

    public T Popup<T>(float seconds = 30) where T : PopupBase
    {
        Until(() => PopupManager.Instance.GetFromCache<T>() is { State: PopupBase.PopupState.Open }, seconds);
        return PopupManager.Instance.GetFromCache<T>()!;
    }

    /// <summary>Turns all cards of a chest, and goes on.</summary>
    public void TakeReward()
    {
        var reward = Popup<RewardPopup>();
        reward.OnRevealAllClick();
        Until(() => reward.CloseButton.Owner.Active);
        reward.OnCloseClick();
    }

    /// <summary>Presses the button that bears these words.</summary>
    public void Tap(string words)
    {
        var button = World.Survivors.Roots.SelectMany(root => root.GetAllBelow<UiText>()).FirstOrDefault(text => text.Text == words)?.Owner.GetAbove<UiButton>();
        Assert.True(button != null, $"There is no button '{words}'.");
        button.Clicked.Tell();
    }

    /// <summary>Clicks on what has come to rest, as fast as a finger can.</summary>
    public void Click(SceneObject what, int times = 1)
    {
        Run(1);
        Click(World.Use<InputService>().Reach(what)!.Value, times);
    }

    public void Click(Vector2 place, int times = 1)
    {
        var input = World.Use<InputService>();
        for (var i = 0; i < times; i++)
        {
            input.Press(0, place);
            Run(0.06f);
            input.Release(0, place);
            Run(0.06f);
        }
    }

    public void Press(Key key)
    {
        World.Use<InputService>().KeyDown(key);
        Run(0.1f);
        World.Use<InputService>().KeyUp(key);
        Run(1);
    }

    /// <summary>From the first window to the map, over the terms if they are new.</summary>
    public void EnterMap()
    {
        Until(() => IsOnMap || PopupManager.Instance.GetFromCache<AcceptTermsPopup>() is { State: PopupBase.PopupState.Open });
        if (!IsOnMap)
            Tap("Accept");
        Until(() => IsOnMap);
    }

    /// <summary>Onto the map with a player who has come that far.</summary>
    public void EnterMap(int level)
    {
        var growing = World.Routines.Start(null, GrownPlayer.Grow(level));
        // Two starts and the game data in between.
        Until(() => growing.Done, seconds: 120);
        EnterMap();
    }

    /// <summary>The menu beside the player, who has just come as far as that.</summary>
    public ContextMenu ShowContextMenu()
    {
        States.GlobalState!.Player!.Checkpoints.Checkpoints[Checkpoint.PlayerLevel(6)] = 1;
        var menu = World.Find<ContextMenu>()!;
        menu.Minimize();
        return menu;
    }

    /// <summary>The player has a floor of his own. Nobody draws it here, so there is nothing to film.</summary>
    public void LayOutFloor()
    {
        EditorARController.Install(World);
        World.Use<AugmentedReality>().Recorder = () => EditorFakeScreenRecordController.Instance;
    }

    /// <summary>The nearest one that can be played, once it is there.</summary>
    public MapMarker FindMarker(MapMarkerType type)
    {
        var markers = World.Find<MapMarkerManager>()!;
        MapMarker? marker = null;
        Until(() => (marker = markers.NearbyMarkers.Where(one => one.MarkerType == type && one.IsInteractable() && !one.IsLocked()).MinBy(one => one.DistanceFromPlayer)) != null);
        return marker!;
    }

    public void GoTo(MapMarker marker)
    {
        World.Use<DesktopPlace>().Place = marker.GeoPosition.AddMeters(0, -30);
        Until(() => marker.IsInRange);
        Run(2);
    }

    public static bool IsOnMap => States.CurrentState is MapViewState && MapState.MasterMapState;

    public void Dispose()
    {
        World.Quit();
        DeviceClock.Source = TimeProvider.System;
        if (_ownFolder != null)
            Delete(_ownFolder);
    }

    /// <summary>Removes the folder of a finished game, whose last writers may take a moment longer.</summary>
    public static void Delete(string folder) => Assert.True(SpinWait.SpinUntil(() =>
    {
        try
        {
            Directory.Delete(folder, recursive: true);
            return true;
        }
        catch (IOException)
        {
            return !Directory.Exists(folder);
        }
    }, TimeSpan.FromSeconds(10)));

    private void Frame()
    {
        _watch.Frame(FrameSeconds);
        // Other threads find the places for missions: a game that ran ahead of them would give up.
        if (RegionProvider.LoadingRequests > 0)
            Thread.Sleep(s_frame);
    }

    /// <summary>Every game begins on the same day, so that no test fails because it is another one.</summary>
    private sealed class Today : TimeProvider
    {
        private readonly TimeSpan _fromNow = new DateTimeOffset(2027, 1, 4, 14, 30, 0, TimeSpan.Zero) - DateTimeOffset.UtcNow;

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + _fromNow;
    }
}
