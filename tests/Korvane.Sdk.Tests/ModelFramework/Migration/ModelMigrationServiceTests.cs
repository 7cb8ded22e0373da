/*
 * Checks how versioned model data is carried to its newest version. Each nested model declares its
 * migrations as nested steps, and the service finds them once the model is given to WithModel. A
 * plain step appends its own class name to the payload, so the payload afterwards tells which
 * steps ran and in which order. The failing cases check the exact message and that the envelope
 * stays untouched, and the last test runs a real change of data through loading and saving a game.
 */
namespace Korvane.Sdk.Tests.ModelFramework.Migration;

using System.Text;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.ModelFramework.Migration;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

public sealed class ModelMigrationServiceTests
{
    private readonly TestPlatform _platform = new();
    private readonly ModelMigrationService _service;

    public ModelMigrationServiceTests() =>
        _service = new ModelMigrationService(
            new ModelMigrationContext(TestGame.Serializer, _platform.Create<ILoggingService>()));

    /// <summary>
    /// From 0.0.0 the path is First to 2.0.0, then Second to 3.0.0. "2.0" counts as 2.0.0 and
    /// enters at Second. A version with nothing to run keeps its text, suffix included.
    /// </summary>
    [Theory]
    [InlineData("0.0.0", "3.0.0", "First,Second")]
    [InlineData("2.0", "3.0.0", "Second")]
    [InlineData("3.0.0-beta", "3.0.0-beta", "")]
    public void Data_runs_through_every_step_from_its_version_on(string from, string to, string steps)
    {
        var envelope = new ModelEnvelope { ModelType = typeof(Chained), ModelVersion = from };

        // Chained is not registered yet, so nothing may happen; the same envelope is then used
        // with the model registered.
        Assert.False(_service.MigrateIfNeeded(envelope));
        Assert.Equal(steps != "", _service.WithModel<Chained>().MigrateIfNeeded(envelope));

        Assert.Equal(to, envelope.ModelVersion);
        Assert.Equal(steps, Encoding.UTF8.GetString(envelope.Payload).TrimStart(','));
    }

    /// <summary>
    /// Version 1.5.0 lies between two known versions but starts no step, and 4.0.0 lies beyond the
    /// last one. Broken, Circular and Ambiguous fail because of how their steps are declared. The
    /// {0} in a message becomes the full name of the model type.
    /// </summary>
    [Theory]
    [InlineData(typeof(Chained), "4.0.0", "Trying to migrate ModelEnvelope ({0} version 4.0.0) yet newest known version is 3.0.0")]
    [
        InlineData(
            typeof(Chained), "1.5.0",
            "Incoming data has type {0} and version 1.5.0 which is outside defined migration path. Known data versions for the type are: 0.0.0, 2.0.0, 3.0.0")
    ]
    [InlineData(typeof(Chained), "x", "Model migration service received invalid version 'x'")]
    [InlineData(typeof(Broken), "1.0.0", "The current model version is 4.0.0 but there are migrations only up to 2.0.0.")]
    [InlineData(typeof(Circular), "1.0.0", "Migration {0}+Step defines version 1.0.0 as both source and target")]
    [InlineData(typeof(Ambiguous), "1.0.0", "Multiple migrations define migration from 1.0.0")]
    public void A_failed_migration_leaves_the_data_as_it_was(Type type, string version, string message)
    {
        var envelope = new ModelEnvelope { ModelType = type, ModelVersion = version };

        var error = Assert.Throws<InvalidOperationException>(() => _service.WithModel(type).MigrateIfNeeded(envelope));

        Assert.Equal(string.Format(message, type.FullName), error.Message);
        Assert.Equal(version, envelope.ModelVersion);
        Assert.Empty(envelope.Payload);
    }

    [Fact]
    public void Loading_old_data_migrates_it_and_gives_it_back_in_the_new_version()
    {
        // Packed with a type name but no envelope, so the data counts as version 0.0.0 and the
        // Coins step applies.
        var old = new JsonSerializer().Pack(typeof(OldPlayer), """{"RunningRefId":1,"RefId":1,"Coins":5}"""u8.ToArray());

        var game = new TestGame(old, _service.WithModel<OldPlayer>());

        Assert.Equal(5, Assert.IsType<OldPlayer>(game.Models.Primary).Money);
        var stored = ModelEnvelope.Load(game.Created, null);
        Assert.Equal((typeof(OldPlayer), "1.0.0"), (stored.ModelType, stored.ModelVersion));
        // No command has run before this save, yet it must hold the migrated player.
        Assert.Equal("1.0.0", ModelEnvelope.Load(game.Save()[""], null).ModelVersion);
    }

    public abstract class Step<T>(string from, string to) : IModelMigration<T>
    {
        public Version[] MigratesFrom => [Version.Parse(from)];

        public Version MigratesTo => Version.Parse(to);

        /// <summary>
        /// Starts each name with a comma, so two steps give ",First,Second"; the test trims the
        /// leading one.
        /// </summary>
        public virtual byte[] Migrate(byte[] data, IModelMigrationContext context) =>
            [.. data, .. Encoding.UTF8.GetBytes("," + GetType().Name)];
    }

    public sealed class Chained : Model
    {
        /// <summary>
        /// Declared ahead of First, so a service that followed the order of declaration instead of
        /// the versions would fail the test.
        /// </summary>
        public sealed class Second() : Step<Chained>("2.0.0", "3.0.0");

        public sealed class First() : Step<Chained>("0.0.0", "2.0.0");
    }

    /// <summary>
    /// Nothing leads from 2.0.0 to 3.0.0, so the path ends before the newest version.
    /// </summary>
    public sealed class Broken : Model
    {
        public sealed class First() : Step<Broken>("1.0.0", "2.0.0");

        public sealed class Last() : Step<Broken>("3.0.0", "4.0.0");
    }

    public sealed class Circular : Model
    {
        public sealed class Step() : Step<Circular>("1.0.0", "1.0.0");
    }

    public sealed class Ambiguous : Model
    {
        public sealed class One() : Step<Ambiguous>("1.0.0", "2.0.0");

        public sealed class Other() : Step<Ambiguous>("1.0.0", "3.0.0");
    }

    public sealed class OldPlayer : PrimaryModel
    {
        public int Money;

        public sealed class CoinsBecomeMoney() : Step<OldPlayer>("0.0.0", "1.0.0")
        {
            public override byte[] Migrate(byte[] data, IModelMigrationContext context)
            {
                // The data still carries its type name in front; it is taken off before the text
                // is changed and put back by Pack, so that the result can be deserialized by type.
                var json = Encoding.UTF8.GetString(context.Serializer.ExtractPayload(data)).Replace("Coins", "Money");
                return new JsonSerializer().Pack(typeof(OldPlayer), Encoding.UTF8.GetBytes(json));
            }
        }
    }
}
