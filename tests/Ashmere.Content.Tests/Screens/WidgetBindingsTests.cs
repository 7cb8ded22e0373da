namespace Ashmere.Content.Tests.Screens;

using Ashmere.Client.Services;
using Ashmere.Content.Screens;
using Ashmere.Model;
using Ashmere.UX;
using Korvane.Sdk.Core;
using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;

public sealed class WidgetBindingsTests
{
    private readonly World _world = new();

    [Fact]
    public void The_games_widgets_are_bound_by_what_they_show()
    {
        AssetHolder.Resources = DesignerAssets.Make;
        Member vm = null!;
        var emblem = GuildEmblems.Create().Template!.Owner.Copy();
        var page = new UiNode("Page")
        {
            Icon(Icons.Help).BindIcon(() => vm.Art).Out(out UiImage icon),
            Text("", Lettering.Number).BindCount(() => vm.Experience, wait: 0).Out(out UiText experience),
            emblem.BindGuild(() => vm.Guild),
        };
        var controller = page.Add(new MviController());
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), page });
        controller.Bind(new Member());
        for (var i = 0; i < 10; i++)
            _world.Frame(0.1f);

        Assert.Same(Icons.Bike, icon.Sprite!.Icon);
        Assert.Equal("12", experience.Text);
        Assert.Equal("ASH", emblem.GetBelow<GuildSymbol>()!.Tag!.Text);
        Assert.Equal(Colors.Slate, emblem.GetBelow<GuildSymbol>()!.Symbol1.Color);
    }

    private sealed class Member : ViewModelBase
    {
        public SpriteData Art { get; } = new() { Name = "Bike", Icon = Icons.Bike };
        public MviValueAnimator.AnimationValues Experience { get; } = new() { EndValue = 12 };
        public GuildDiscovery Guild { get; } = new() { Tag = "ASH", TagProfanityStatus = ProfanityStatus.Clean, SymbolColor1Id = 1 };
    }
}
