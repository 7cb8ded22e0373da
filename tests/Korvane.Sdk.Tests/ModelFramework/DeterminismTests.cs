/*
 * Plays a long random series of commands on a live game and on a copy that is saved and reloaded
 * along the way, then compares the two. PlayCommand adds, removes and links items, changes the
 * stock, visits the shop or fails halfway. Both sides must get the same command bytes and the same
 * time, or they would differ for reasons that have nothing to do with reloading.
 */
namespace Korvane.Sdk.Tests.ModelFramework;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

public sealed class DeterminismTests
{
    /// <summary>
    /// The client keeps its models for hours while the backend loads them anew again and again.
    /// Both have to hold the same bytes, whatever the player does.
    /// </summary>
    [Fact]
    public void A_live_model_and_its_reloaded_copy_stay_the_same_over_10000_commands()
    {
        // A fixed seed makes a failing series repeatable.
        var random = new Random(20);
        var live = new TestGame();
        live.Run(new SetUpCommand { Player = new(live.Player) });
        var copy = Reload(live);

        for (var i = 0; i < 10_000; i++)
        {
            live.Platform.Time = copy.Platform.Time = i;
            var command = new PlayCommand
            {
                Player = new(live.Player),
                Kind = random.Next(8),
                Choice = random.Next(),
                Amount = new FixedPoint(random.NextDouble() * 100),
            };
            byte[] data;
            try
            {
                data = live.Run(command);
            }
            catch (InvalidOperationException)
            {
                // The failed run returned no bytes, so the command is serialized here and the copy
                // still gets to execute it.
                data = TestGame.Serializer.SerializeWithType(command);
            }

            try
            {
                copy.Models.ExecuteCommand(copy.Platform.Context, data, allowTrusted: false);
            }
            catch (Vexo.Sdk.SdkException)
            {
                Assert.Equal(PlayCommand.Failing, command.Kind);
            }

            // About one command in a hundred leads to a comparison and a reload, so roughly a
            // hundred reloads happen in all.
            if (random.Next(100) == 0)
            {
                AssertSame(live, copy);
                copy = Reload(copy);
            }
        }

        AssertSame(live, copy);
        // This guards the test itself: with hardly any items, the commands that remove or link
        // them would prove little.
        Assert.InRange(live.Player.Items.Count, 10, 1000);
    }

    private static TestGame Reload(TestGame game)
    {
        var stored = game.Save();
        var copy = new TestGame(stored[""]);
        // The shop was created as a dynamic model and is saved under its own id, so it has to be
        // loaded separately.
        copy.Models.LoadModel(stored[game.Player.Shop.RefId.ToString()]);
        return copy;
    }

    private static void AssertSame(TestGame one, TestGame other)
    {
        Assert.Equal(TestGame.Serializer.SerializeWithType(one.Player), TestGame.Serializer.SerializeWithType(other.Player));
        Assert.Equal(one.Player.Shop.Ref!.Visits, other.Player.Shop.Ref!.Visits);
        Assert.Equal(one.Models.GetAllModels().Keys, other.Models.GetAllModels().Keys);
    }

    public sealed class SetUpCommand : ModelCommand
    {
        public ModelRef<TestPlayer> Player = new();

        public override void Execute(ModelCommandContext context) =>
            Player.Ref.Shop = context.ModelService.CreateDynamicModel<TestShop>();
    }

    public sealed class PlayCommand : ModelCommand
    {
        public const int Failing = 6;

        public ModelRef<TestPlayer> Player = new();
        public int Kind;
        public int Choice;
        public FixedPoint Amount;

        public override void Execute(ModelCommandContext context)
        {
            var player = Player.Ref;
            player.LastChange = context.Time;
            switch (Kind)
            {
                case 0 or 1:
                    var created = context.ModelService.Create<TestItem>();
                    created.Power = Amount;
                    created.Next = player.Favourite;
                    player.Items.Add(created.RefId, created);
                    break;
                // The guard keeps Chosen from dividing by zero; with no items the command falls
                // through to the default case.
                case 2 or 3 when player.Items.Count > 0:
                    Remove(context, Chosen(player));
                    break;
                case 4 when player.Items.Count > 0:
                    player.Favourite = new ModelRef<TestItem>(Chosen(player));
                    break;
                case 5:
                    player.Shop.Ref!.Visits++;
                    // Multiplying by 31 before each addition makes the result depend on the order
                    // of the models, so a copy that lists them differently ends up with another
                    // LastChange.
                    foreach (var item in context.ModelService.GetAllModels().Values.OfType<TestItem>())
                        player.LastChange = unchecked((player.LastChange * 31) + item.Power.Value);
                    break;
                case Failing:
                    // The stock changes before the exception, so both sides must treat a half-done
                    // command alike.
                    player.Stock.Remove("goods" + (Choice % 50));
                    throw new InvalidOperationException("Half done");
                default:
                    player.Stock["goods" + (Choice % 50)] = Amount / new FixedPoint(3);
                    break;
            }
        }

        private TestItem Chosen(TestPlayer player) => player.Items.GetAt(Choice % player.Items.Count).Value;

        private void Remove(ModelCommandContext context, TestItem item)
        {
            Player.Ref.Items.Remove(item.RefId);
            // References to the item are cleared before it is deleted, so that neither another
            // item nor the favourite still points to it.
            foreach (var other in Player.Ref.Items.Values)
                if (other.Next.RefId == item.RefId)
                    other.Next = new ModelRef<TestItem>();
            if (Player.Ref.Favourite.RefId == item.RefId)
                Player.Ref.Favourite = new ModelRef<TestItem>();
            context.ModelService.Delete(item);
        }
    }
}
