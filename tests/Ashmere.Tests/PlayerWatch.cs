namespace Ashmere.Tests;

using System.Text;
using Korvane.Sdk.Serializers;

/// <summary>
/// Notices when something else than a command changes the player. The backend would never hear of it, and from then on
/// refuse what the player does.
/// </summary>
internal sealed class PlayerWatch(World world)
{
    private readonly JsonSerializer _serializer = new();
    private CommandPipeline? _pipeline;
    private bool _commanded;

    public void Frame(float seconds)
    {
        var before = Save(out var player);
        _commanded = false;
        world.Frame(seconds);
        var after = Save(out var playerNow);
        if (player == null || player != playerNow || _commanded || before.AsSpan().SequenceEqual(after))
            return;

        var place = Enumerable.Range(0, int.Min(before.Length, after.Length)).FirstOrDefault(i => before[i] != after[i]);
        Assert.Fail($"The player changed without a command, from …{Around(before, place)}… to …{Around(after, place)}…");
    }

    private static string Around(byte[] state, int place) =>
        Encoding.UTF8.GetString(state.AsSpan()[int.Max(0, place - 80)..int.Min(state.Length, place + 40)]);

    private byte[] Save(out PlayerModel? player)
    {
        var session = GrownPlayer.Session;
        if (session?.Pipeline is { } pipeline && pipeline != _pipeline)
        {
            _pipeline = pipeline;
            pipeline.OnCommandExecuted += _ => _commanded = true;
            // The backend counts those by itself.
            pipeline.OnSharedCommandExecuted += (_, _) => _commanded = true;
        }

        player = session?.Player;
        return player == null ? [] : _serializer.Serialize(player);
    }
}
