namespace Ashmere;

using Ashmere.Content.Environments;
using Ashmere.Content.Sounds;
using Ashmere.Model;
using Ashmere.UX;
using Korvane.Sdk.Serializers;

/// <summary>
/// Practises on other threads, while the window opens, what the start is about to do: everything takes its time only once.
/// Whatever fails here fails again where it is told.
/// </summary>
internal static class HeadStart
{
    public static void Begin(string packagedFolder)
    {
        Task.Run(Shore.Build);
        Task.Run(SoundAssets.Events);
        Task.Run(Game.ReadGameDataAhead(content => File.ReadAllBytes(Path.Combine(packagedFolder, content))));
        Task.Run(SaveAndLoadPlayer);
        // The news are searched for addresses.
        Task.Run(() => TextHelpers.Linkify("news", default, needProtocol: false));
    }

    private static void SaveAndLoadPlayer()
    {
        var serializer = new JsonSerializer();
        serializer.DeserializeAndCapture(serializer.SerializeWithType(new PlayerModel()));
    }
}
