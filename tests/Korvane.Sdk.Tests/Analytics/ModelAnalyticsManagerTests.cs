/*
 * Checks the analytics events that commands leave on the test platform. Each Run executes one
 * command, and Last then reads the newest event. Properties holds data about the command itself,
 * while Treemap holds the records of models, grouped by type name. A model appears with full
 * values at first and with differences afterwards, so the order of runs within a test matters.
 */
namespace Korvane.Sdk.Tests.Analytics;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Tests.ModelFramework;
using Vexo.Sdk;

public sealed class ModelAnalyticsManagerTests
{
    private readonly TestGame _game = new();

    /// <summary>
    /// Looked up afresh on each use. It needs at least one sent event, and after an untracked run
    /// it would still show the one before.
    /// </summary>
    private AnalyticsEvent Last => _game.Platform.Events[^1];

    [Fact]
    public void A_model_is_reported_whole_first_and_then_by_its_changes()
    {
        TestItem item = null!;
        _game.Platform.Time = 77;
        _game.Run(context => item = context.ModelService.Create<TestItem>());
        Assert.Equal("model_event", Last.EventType);
        Assert.Equal(new() { ["command_type"] = "ActionCommand", ["command_time"] = "77" }, Last.Properties);
        Assert.Equal(new() { ["power"] = "0" }, Assert.Single(Last.Treemap!["TestItem"]));

        // The model is known by now, so the difference is sent: 3 - 0, under the name with
        // "_delta".
        _game.Run(_ => item.Power = new FixedPoint(3));
        Assert.Equal(new() { ["power_delta"] = "3" }, Assert.Single(Last.Treemap!["TestItem"]));

        // A change made in the deleting command is still reported: 4 - 3 gives 1.
        _game.Run(context =>
        {
            item.Power = new FixedPoint(4);
            context.ModelService.Delete(item);
        });
        Assert.Equal(new() { ["power_delta"] = "1" }, Assert.Single(Last.Treemap!["TestItem"]));

        // The deleted item is no longer followed. The treemap is then empty, not null.
        _game.Run(_ => item.Power = new FixedPoint(5));
        Assert.Empty(Last.Treemap!);
    }

    [Fact]
    public void What_an_untracked_command_recorded_joins_the_next_event()
    {
        // Without tracking no event is sent, but the recorded field and the failure message wait
        // for the next tracked command.
        Assert.ThrowsAny<Exception>(() => _game.Run(context =>
        {
            context.AnalyticsManager.TrackAnalytics = false;
            context.AnalyticsManager.Analytics.RecordField("a", 0.5f);
            throw new InvalidOperationException("Broken");
        }));
        Assert.Empty(_game.Platform.Events);

        _game.Run(_ => { });
        Assert.Equal(("0.5", "Broken"), (Last.Properties!["a"], Last.Properties["command_failed_message"]));
    }

    [Fact]
    public void A_scope_marks_the_events_from_its_start_to_its_end()
    {
        _game.Run(context => context.AnalyticsManager.Scope.StartScope(9));
        Assert.Equal("9", Last.Properties!["scope_id"]);
        // The event of the command that ends the scope still bears its id. The id belongs to the
        // event's properties, not to the model records.
        _game.Run(context =>
        {
            context.ModelService.Create<TestItem>();
            context.AnalyticsManager.Scope.EndScope();
        });
        Assert.Equal("9", Last.Properties!["scope_id"]);
        Assert.DoesNotContain("scope_id", Assert.Single(Last.Treemap!["TestItem"]).Keys);
        _game.Run(_ => { });
        Assert.DoesNotContain("scope_id", Last.Properties!.Keys);
    }

    [Fact]
    public void A_command_that_omits_models_may_register_none()
    {
        // An omitting command sends no treemap at all, in contrast to the empty one sent when
        // nothing changed.
        _game.Run(new OmittingCommand());
        Assert.Null(Last.Treemap);
        // Creating a model registers it for analytics, and that is what throws here.
        var error = Assert.Throws<InvalidOperationException>(() => _game.Run(new OmittingCommand { Creates = true }));
        Assert.Equal(
            "Registering analyzables is not allowed from commands marked with IOmitModelAnalyticsCommand",
            error.Message);
    }

    [Fact]
    public void A_view_that_fails_is_dropped_and_the_event_sent()
    {
        _game.Run(context =>
        {
            context.ModelService.Create<TestItem>();
            context.AnalyticsManager.RegisterAnalyzable(new BrokenModel(), null);
        });

        Assert.Equal(["TestItem"], Last.Treemap!.Keys);
        // A second command shows that the broken view is gone: if it were collected again, there
        // would be a second warning.
        _game.Run(_ => { });
        Assert.Single(
            _game.Platform.Calls,
            call => call.StartsWith(
                "LoggingService.Warn(Error in collecting model snapshots of command ActionCommand, message: "));
    }

    public sealed class OmittingCommand : ModelCommand, IOmitModelAnalyticsCommand
    {
        public bool Creates;

        public override void Execute(ModelCommandContext context)
        {
            if (Creates)
                context.ModelService.Create<TestItem>();
        }
    }

    private sealed class BrokenModel : IAnalyzable
    {
        public IEmitsRecords GetAnalyticsView() => new View(this);

        public void DeleteAnalyticsView()
        {
        }

        private sealed class View(BrokenModel model) : Analyzable<BrokenModel>(model)
        {
            protected override BrokenModel GetCopy(BrokenModel actual) => actual;

            /// <summary>
            /// The null value makes this snapshot fail, which the test relies on.
            /// </summary>
            protected override void RecordSnapshot() => recordable.RecordChange<string>("text", "old", null!);

            protected override void RecordChange()
            {
            }

            protected override bool HasObject(BrokenModel other) => ReferenceEquals(actual, other);

            protected override int HashCode() => 0;
        }
    }
}
