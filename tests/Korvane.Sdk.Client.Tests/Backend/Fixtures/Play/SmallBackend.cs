namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>
/// A backend for any game and any number of players. It executes their commands on models of its own, and hosts the
/// shared models, records and leaderboards that they have together.
/// </summary>
/// <param name="game">The game that all play.</param>
public sealed class SmallBackend(IGameEntryPoint2 game)
{
    private readonly SharedModelManager _hosted = new(new JsonSerializer(), Guid.Empty, []);
    private readonly Dictionary<Guid, long> _sequences = [];
    private readonly Dictionary<Guid, BrokerModel> _brokers = [];
    private readonly SortedDictionary<Guid, BackendPlayer> _players = [];
    private readonly SortedDictionary<string, IDiscoverable> _records = new(StringComparer.Ordinal);

    /// <summary>Shared commands wait here until the one that published them is through.</summary>
    private readonly Queue<Action> _published = [];

    /// <summary>The errors that models and commands logged.</summary>
    public List<string> Problems { get; } = [];

    public LeaderboardsModel Leaderboards { get; } = new();

    /// <summary>The player's side of the backend. It begins with the first look at it.</summary>
    public BackendPlayer GetPlayer(Guid id)
    {
        if (!_players.TryGetValue(id, out var player))
            _players.Add(id, player = new BackendPlayer(this, game, id));

        return player;
    }

    /// <summary>The host's own copy of a shared model, as typed JSON.</summary>
    public byte[] GetData(Guid id) => _hosted.GetData(id);

    public T GetModel<T>(Guid id) => _hosted.GetModel<T>(id);

    internal Guid Found(byte[] data)
    {
        var id = Guid.NewGuid();
        Found(id, data);
        return id;
    }

    internal void Found(Guid id, byte[] data)
    {
        _hosted.LoadModel(id, data);
        _sequences[id] = 0;
        if (_hosted.GetModel<SharedModel>(id) is not IDiscoverableModel model)
            return;

        var (key, record) = model.Announce(id);
        SaveRecord(key, record);
    }

    internal bool TryGet(Guid id, out byte[] data, out long sequence)
    {
        var isHosted = _hosted.IsLoaded(id);
        data = isHosted ? _hosted.GetData(id) : [];
        sequence = _sequences.GetValueOrDefault(id);
        return isHosted;
    }

    /// <summary>Executes a shared command on the host's copy and for everybody who holds one, the sender first of all.</summary>
    internal void Publish(Guid id, Guid senderId, byte[] command) => _published.Enqueue(() =>
    {
        if (!_hosted.IsLoaded(id))
            return;

        var sequence = ++_sequences[id];
        GetPlayer(senderId).ApplyOwn(id, command, sequence);
        foreach (var player in _players.Values.Where(player => player.Id != senderId))
            player.Apply(id, senderId, command, sequence);

        _hosted.ExecuteCommand(id, senderId, command, GetPlayer(senderId).CreateContext(isHost: true));
    });

    internal void PublishMessage(Guid id, Guid senderId, byte[] message) => _published.Enqueue(() =>
    {
        var sequence = GetBroker(id).Add(senderId, message);
        foreach (var player in _players.Values)
            player.Tell(id, senderId, message, sequence);
    });

    internal BrokerModel GetBroker(Guid id) =>
        _brokers.TryGetValue(id, out var broker) ? broker : _brokers[id] = new BrokerModel();

    internal void ExecutePublished()
    {
        while (_published.TryDequeue(out var execute))
            execute();
    }

    internal void SaveRecord(string id, IDiscoverable record) => _records[$"{record.GetType().Name}_{id}"] = record;

    internal IDiscoverable? FindRecord(string typeName, string id) => _records.GetValueOrDefault($"{typeName}_{id}");

    internal IEnumerable<IDiscoverable> Search(string typeName, string queryName, string[] parameters) => _records.Values
        .Where(record => record.GetType().Name == typeName && record is ISearchable found && found.Matches(queryName, parameters));
}
