/*
 * Times a model command on its way through ModelManager against plain JSON serialisation of the
 * same command object. SetUp gives the manager an identity and a primary model, then builds one
 * command that both benchmarks use again on each call. Execute_and_serialise also needs an
 * execution context, which ClockOnly supplies with a fixed sequence and time. Both methods return
 * bytes, so the text encoding counts on the JSON side too.
 */
namespace Benchmarks.ModelFramework;

using System.Text;
using BenchmarkDotNet.Attributes;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Newtonsoft.Json;
using Vexo.Sdk;
using JsonSerializer = Korvane.Sdk.Serializers.JsonSerializer;

/// <summary>A player command, executed and serialised, against the JSON library alone on the same command.</summary>
[Config(typeof(ComparisonConfig))]
public class CommandBenchmarks
{
    private static readonly JsonSerializerSettings s_sameJson = new() { ContractResolver = new ModelContractResolver() };

    private readonly ModelManager _models = new(
        new JsonSerializer(),
        () => new PrimaryModel(),
        new ContentManager([], null),
        new ModelAnalyticsManager { Enabled = false },
        null);

    private readonly ICommandExecutionContext2 _context = new ClockOnly();
    private UpgradeCommand _command = null!;

    [GlobalSetup]
    public void SetUp()
    {
        // The order matters: the command's Player is made from _models.Primary, so the primary
        // model has to be loaded first.
        _models.SetPublicId(Guid.NewGuid());
        _models.LoadPrimaryModel<IPrimaryModel>(null);
        // The initialiser of Rewards sets entries in the dictionary that the field already holds,
        // so that field must not start as null.
        _command = new UpgradeCommand
        {
            Player = new(_models.Primary),
            CardId = "Weapon.Rifle.Marksman",
            Amount = 3,
            Price = new FixedPoint(12.5),
            Rewards = { ["Coins"] = 250, ["Gems"] = 5 },
        };
    }

    [BenchmarkCategory("command"), Benchmark(Baseline = true)]
    public byte[] Json_library() => Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(_command, s_sameJson));

    [BenchmarkCategory("command"), Benchmark]
    public byte[] Execute_and_serialise() => _models.ExecuteCommand(_context, _command);

    /// <summary>
    /// Declares fields and no method, so it adds no game logic of its own to the measured time. The
    /// fields mix a model reference, a string, an integer, a fixed-point number and a dictionary,
    /// to give the serialisers different kinds of value.
    /// </summary>
    public sealed class UpgradeCommand : ModelCommand
    {
        public ModelRef<IPrimaryModel>? Player;
        public string? CardId;
        public int Amount;
        public FixedPoint Price;
        public Dictionary<string, int> Rewards = [];
    }

    /// <summary>This command asks nothing of the platform but the time.</summary>
    private sealed class ClockOnly : ICommandExecutionContext2
    {
        public long Sequence => 1;
        public long Time => 1;
        /// <summary>
        /// The services from here on are null behind a null-forgiving operator. A command that
        /// calls a member on one of them fails with a NullReferenceException, so a benchmark for
        /// such a command needs a context that supplies it.
        /// </summary>
        public IIapService IapService => null!;
        public IAnalyticService AnalyticService => null!;
        public IBrokerService BrokerService => null!;
        public IContentService ContentService => null!;
        public ILoggingService LoggingService => null!;
        public IDiscoveryService DiscoveryService => null!;
        public IInboxService InboxService => null!;
        public IWalletService WalletService => null!;
        public ISupportService SupportService => null!;
        public ISharedModelService SharedModelService => null!;
        public ICommunicationService CommunicationService => null!;
        public ILeaderboardService LeaderboardService => null!;
        public ISegmentationService SegmentationService => null!;
        public IModerationService ModerationService => null!;
    }
}
