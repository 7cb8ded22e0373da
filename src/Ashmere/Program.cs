using Ashmere;
using Ashmere.Combat;
using Ashmere.Content;
using Ashmere.Map;
using Ashmere.Map.Features;
using Ashmere.States;
using Korvane.Engine;
using Korvane.Engine.Host;
using Korvane.Sdk.ModelFramework;

TerminalLog.FindTerminal();
if (args.Any(word => word is "--help" or "-h"))
{
    Console.WriteLine(LaunchOptions.Help);
    return 0;
}

// Windows also starts what lies in a zip, but takes it out alone.
var packaged = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");
if (!Directory.Exists(packaged))
{
    TerminalLog.Refuse("Ashmere needs the other files of its folder. Unpack all of them, and start Ashmere there.");
    return 1;
}

LaunchOptions options;
try
{
    options = LaunchOptions.Parse(args);
}
catch (FormatException mistake)
{
    TerminalLog.Refuse(mistake.Message);
    Console.Error.WriteLine(LaunchOptions.Help);
    return 2;
}

DeveloperScene? scene = null;
if (options.Scene != null && (scene = DeveloperScene.Find(options.Scene)) == null)
{
    TerminalLog.Refuse($"There is no scene {options.Scene}. There are: {string.Join(", ", DeveloperScene.All.Select(s => s.Name))}.");
    return 2;
}

var data = options.Data ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Ashmere");
// What a newer game has saved stays as it is. This one only says so.
var isNewer = scene == null && ClientStorageService.IsNewer(data);
// A scene plays nobody's game, so it may stand beside one.
if (scene == null)
{
    var reason = isNewer ? null : DataFolder.Take(data);
    TerminalLog.Keep(data);
    if (reason != null)
    {
        TerminalLog.Refuse(reason);
        return 1;
    }
}

if (GameWindow.Obstacle is { } obstacle)
{
    TerminalLog.Refuse(obstacle);
    return 1;
}

var world = new World();
var report = new ConsoleReport(world.Log);
var folders = world.Use<Folders>();
folders.Persistent = scene == null ? data : Path.Combine(data, "scenes");
folders.Temporary = Path.Combine(data, "cache");
folders.Packaged = packaged;
if (!isNewer)
    SafeFile.MakeFolder(folders.Temporary);
if (options.Data == null)
{
    folders.Pictures = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify);
    folders.Videos = Environment.GetFolderPath(Environment.SpecialFolder.MyVideos, Environment.SpecialFolderOption.DoNotVerify);
}

folders.Patience = TimeSpan.FromSeconds(4);
try
{
    world.Use<Preferences>();
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException)
{
    // Without them all options would begin anew, and be written over.
    TerminalLog.Refuse($"Ashmere can't read your settings. {error.Message} Nothing is lost: try again once no other program holds them.");
    return 1;
}

if (scene == null)
    HeadStart.Begin(folders.Packaged);
if (options.Map != null && (scene != null || !isNewer))
{
    // At the start there is no map yet that could stay in the meantime.
    world.Use<MapExtract>().File = options.Map;
    if (scene == null)
        world.Use<MapExtract>().Choose(options.Map);
}

(var width, var height) = options.Size ?? (720, 1280);
using var window = new GameWindow(world, new WindowSettings
{
    Title = "Ashmere",
    Icon = Path.Combine(AppContext.BaseDirectory, "icon.png"),
    Width = width,
    Height = height,
    Widens = options.Size == null && !options.Judges,
    Refuse = TerminalLog.Refuse,
});
world.Use<OpeningLink>().Address = options.Link;
window.FollowsFocus = !options.Judges;
using var recorder = world.Use<SoundOutput>().Recorder = options.Record == null ? null : new SoundRecorder(options.Record);
if (options.SimulatesFloor)
    EditorARController.Install(world);
if (scene != null)
    scene.Open(world);
else
    AshmereGame.Start(world);
if (scene == null && !OtherBuilds.Choose(options))
{
    TerminalLog.Refuse("There is no such build of the game here.");
    return 2;
}

// Once the build is chosen: developers' markers can do more.
if (scene == null)
    DesignerAssets.MakeAhead(nameof(MapAssetHolder));
// Also after a restart in the middle of the script.
if (options.Judges && scene == null)
    FirstHour.ChooseFor(world, options.Script);

var director = new Director(world, window, report, options, scene);
window.Run();
return director.Failed || (options.Judges && report.Errors.Count > 0) ? 1 : 0;
