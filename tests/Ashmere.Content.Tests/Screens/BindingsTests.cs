namespace Ashmere.Content.Tests.Screens;

using Ashmere.Content.Screens;
using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;

public sealed class BindingsTests
{
    private readonly World _world = new();
    private readonly Trip _trip = new();

    /// <summary>Only names members.</summary>
    private readonly Trip _vm = null!;

    [Fact]
    public void A_written_tree_shows_its_view_model_and_follows_it()
    {
        var vm = _vm;
        var screen = new UiNode("Page")
        {
            Text("", Lettering.Title).BindValue(() => vm.Title).Out(out UiText title),
            // Bindings on a container leave those inside in reach.
            Row(8, Text("", Lettering.Body).BindValue(() => vm.Leader!.Name).Out(out UiText leader)).BindActive(() => vm.Started).Out(out UiRow row),
            Column(8).BindList(() => vm.Members, member => Button("").BindValue(() => member.Name).BindClick("Greet")).Out(out UiColumn members),
            new UiNode("Deputy").BindObject(() => vm.Deputy, deputy => Text("", Lettering.Body).BindValue(() => deputy.Name)).Out(out UiText deputy),
            Card().Bind(() => vm.Members[1].Power, (CardFace card, int power) => card.Power = $"{power}").Out(out CardFace second),
        };
        Open(screen);

        Assert.Equal(("To the mill", "Maren", "Osric"), (title.Text, leader.Text, deputy.Text));
        Assert.Equal((false, "12"), (row.Owner.Active, second.Power));
        Assert.Equal(["Maren", "Osric"], Names());

        (_trip.Title, _trip.Started, _trip.Deputy) = ("Home", true, _trip.Members[0]);
        _trip.Members.Add(new Member("Imre", 3));
        _trip.MarkDirty();
        _world.Frame(0.1f);
        Assert.Equal(("Home", "Maren", true), (title.Text, deputy.Text, row.Owner.Active));
        Assert.Equal(["Maren", "Osric", "Imre"], Names());

        members.Transform.Children[2].Owner.Get<UiButton>()!.Click();
        Assert.Equal("Greet Osric", _trip.Heard);

        IEnumerable<string> Names() => members.Transform.Children.Skip(1).Select(m => m.Owner.GetBelow<UiText>()!.Text);
    }

    [Fact]
    public void Only_members_that_are_in_reach_can_be_bound()
    {
        var vm = _vm;
        Func<object?> anything = () => vm.Title;
        Assert.Throws<ArgumentException>(() => Text("", Lettering.Body).BindValue(() => vm.Title.ToUpperInvariant()));
        Assert.Throws<ArgumentException>(() => Text("", Lettering.Body).BindValue(anything));
        Assert.Throws<ArgumentException>(() => Column().BindList(() => vm.Members, member => Text("", Lettering.Body).BindValue(() => vm.Title)));
        Assert.Throws<InvalidOperationException>(() => Row().BindValue(() => vm.Title));
    }

    private void Open(UiNode screen)
    {
        var controller = screen.Add(new MviController());
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), screen });
        controller.Bind(_trip);
        _world.Frame(0.1f);
    }

    private sealed class Trip : ViewModelBase
    {
        public Trip()
        {
            Members = [new Member("Maren", 20), new Member("Osric", 12)];
            (Leader, Deputy) = (Members[0], Members[1]);
        }

        public string Title { get; set; } = "To the mill";
        public bool Started { get; set; }
        public List<Member> Members { get; }
        public Member? Leader { get; }
        public Member Deputy { get; set; }
        public string Heard { get; private set; } = "";

        public override void Event(string action, object? item, MviBindingBase? sender) => Heard = $"{action} {((Member)item!).Name}";
    }

    private sealed record Member(string Name, int Power);
}
