namespace Ashmere;

using Ashmere.Audio;
using Ashmere.Client.Services;
using Ashmere.Combat;
using Ashmere.Content;
using Ashmere.Content.Screens;
using Ashmere.Map.Features;
using Ashmere.States;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;
using Korvane.Sdk.ModelFramework;

/// <summary>The whole game, in a world whose <see cref="Folders"/> are set.</summary>
public static class AshmereGame
{
    /// <summary>Gives the engine what designers made, and enters the first state.</summary>
    public static void Start(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        AssetHolder.Prepare = DesignerAssets.MakeAhead;
        world.SceneSource = SceneDesign.Find;
        LogManager.ConsoleWriter = (severity, text) => Write(world.Log, severity, text);
        DesktopActivity.Install(world);
        world.Keep(PopupDesign.SharedCamera());
        var services = new SceneObject("Services");
        services.Add<EventSystemSound>();
        services.Add<LoggingManager>();
        services.Add<ScreenKeys>();
        world.Keep(services);
        if (ClientStorageService.IsNewer(world.Use<Folders>().Persistent))
        {
            // This game would lose a part of it. So it only says so, and nothing begins that writes.
            world.Log.Warning("The save is from a newer version of the game, and stays as it is.");
            GlobalState.LoadAppPackageLocalizationData(null);
            StateManager.Instance.Obstacle = ClientStatus.SaveNewer;
            return;
        }

        DesktopScreenRecordController.RemoveFilms();
        world.Use<MapExtract>().Tidy();
        _ = StateManager.Instance;
    }

    private static void Write(EngineLog log, ConsoleSeverity severity, string text)
    {
        if (severity == ConsoleSeverity.Error)
            log.Error(text);
        else if (severity == ConsoleSeverity.Warning)
            log.Warning(text);
        else
            log.Info(text);
    }
}
