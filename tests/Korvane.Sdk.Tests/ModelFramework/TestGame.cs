/*
 * Sets up the model framework with a minimal game for the other tests. The constructor builds a
 * ModelManager and loads the player, either from stored bytes or new. Run then executes commands
 * on the recording platform, and Save collects the result in memory, from where it can be given to
 * another TestGame to play a reload. The commands declared here cover the kinds that the manager
 * treats differently: ordinary, read-only, trusted and support commands.
 */
namespace Korvane.Sdk.Tests.ModelFramework;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.ModelFramework.Migration;
using Korvane.Sdk.Serializers;

/// <summary>A very small game: a player owns items that may point to each other, and a shop stored apart.</summary>
public sealed class TestGame
{
    public TestGame(byte[]? primary = null, IModelMigrationService? migrations = null)
    {
        Models = new ModelManager(
            Serializer, () => new TestPlayer(), new ContentManager([], null), new ModelAnalyticsManager(), migrations);
        Models.SetPublicId(Guid.NewGuid());
        // With null data the factory's player is used. The returned bytes are what a caller would
        // have to store: a new or migrated player, or null if the data was loaded unchanged.
        Created = Models.LoadPrimaryModel<IPrimaryModel>(primary);
    }

    public static JsonSerializer Serializer { get; } = new();

    public TestPlatform Platform { get; } = new();

    public ModelManager Models { get; }

    public byte[]? Created { get; }

    public TestPlayer Player => (TestPlayer)Models.Primary;

    public byte[] Run(IModelCommand command) => Models.ExecuteCommand(Platform.Context, command);

    public byte[] Run(Action<ModelCommandContext> action) => Run(new ActionCommand { Action = action });

    /// <summary>Saves, and returns what was stored by id; the primary model's id is empty.</summary>
    public Dictionary<string, byte[]> Save()
    {
        // A new store for each save, since a MemoryStore refuses an id it already holds.
        var store = new MemoryStore(Platform);
        Models.SaveModels(store);
        return store.Stored;
    }
}

public sealed class TestPlayer : PrimaryModel
{
    public OrderedDictionary<long, TestItem> Items = [];
    public OrderedDictionary<string, FixedPoint> Stock = [];
    public ModelRef<TestItem> Favourite = new();
    public DynamicModelRef<TestShop> Shop = new();
    public long LastChange;
}

public sealed class TestItem : Model, IAnalyzable
{
    public ModelRef<TestItem> Next = new();
    public FixedPoint Power;
    public List<int> Marks = [];

    /// <summary>
    /// Keeps this test flag out of saved data; it only shows that the manager asked for the view's
    /// deletion.
    /// </summary>
    [Newtonsoft.Json.JsonIgnore]
    public bool ViewDeleted;

    public IEmitsRecords GetAnalyticsView() => new View(this);

    public void DeleteAnalyticsView() => ViewDeleted = true;

    private sealed class View(TestItem item) : Analyzable<TestItem, FixedPoint>(item)
    {
        protected override FixedPoint GetCopy(TestItem actual) => actual.Power;

        protected override void RecordSnapshot() => recordable.RecordField("power", (int)actual.Power);

        /// <summary>
        /// Reports the step from the copied power to the current one, both as whole numbers, while
        /// a snapshot reports the current one alone.
        /// </summary>
        protected override void RecordChange() => recordable.RecordDelta("power", (int)copy, (int)actual.Power);

        /// <summary>
        /// Compares by instance, so a reloaded item with the same ref id does not count as the same
        /// object.
        /// </summary>
        protected override bool HasObject(TestItem other) => ReferenceEquals(actual, other);

        protected override int HashCode() => actual.RefId.GetHashCode();
    }
}

public sealed class TestShop : Model
{
    public int Visits;
}

public sealed class ActionCommand : ModelCommand
{
    internal Action<ModelCommandContext>? Action { get; init; }

    public override void Execute(ModelCommandContext context) => Action!(context);
}

/// <summary>
/// Does nothing when executed; the interface tells the manager that no model needs saving
/// afterwards.
/// </summary>
public sealed class LookCommand : ModelCommand, IReadOnlyModelCommand;

public sealed class GrantCommand : TrustedCommand
{
    public ModelRef<TestPlayer> Player = new();
    public int Amount;

    /// <summary>
    /// Adds to the old value, so a command that ran twice would show. Ref must have been attached
    /// before.
    /// </summary>
    public override void Execute(ModelCommandContext context) => Player.Ref.LastChange += Amount;
}

public sealed class GrantSupportCommand : SupportCommand
{
    public ModelRef<TestPlayer>? Player;
    public int Amount;

    /// <summary>
    /// Support data carries only the amount, so the player is filled in from the manager. This has
    /// to happen before Execute, which relies on Player being set.
    /// </summary>
    public override void SetModelRefs(ModelManager modelManager) =>
        Player = new ModelRef<TestPlayer>((TestPlayer)modelManager.Primary);

    public override void Execute(ModelCommandContext context) => Player!.Ref.LastChange += Amount;
}
