/*
 * Checks the counter of rescued survivors: its text, its colour, its visibility and its tooltip.
 * The first test puts an amount into the inventory and reads the finished view model, for which
 * the static texts and game data must be set beforehand. The second plays frames, because the
 * tooltip closes by the time of the world.
 */
namespace Ashmere.Client.Tests.Hud;

using Ashmere.Client.Tests.Ui;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX;

public sealed class SurvivorCounterTests
{
    private readonly World _world = new();

    [Theory]
    [InlineData(0, false, "0/3", "Default")]
    [InlineData(1, true, "1/3", "Default")]
    [InlineData(3, true, "3/3", "Full")]
    public void Tells_how_many_follow_and_what_to_do_with_them(int count, bool shows, string text, string words)
    {
        Korvane.Sdk.UX.Globalization.Localization.Instance = new EchoTexts();
        Ged.Instance = new Ged { Item = [new() { Id = CurrencyHelpers.Rescuee, InitialAmountCap = 3 }], ItemAmountOverflowAllowance = [] };
        Ged.Instance.Initialize();
        var player = new PlayerModel { Inventory = [new() { Id = CurrencyHelpers.Rescuee, Amount = count }] };
        var counter = new SurvivorCounterViewModel(player, Color.Black, Color.White);
        Assert.Equal((shows, text, $"SurvivorCounter.{words}Label"), (counter.ShowCounter, counter.SurvivorCount, counter.TooltipLabel));
        // Words and colour change when the cap is reached, at 3 of 3: the first colour given to
        // the constructor is for a full counter, the second for the rest.
        Assert.Equal(words == "Full" ? Color.Black : Color.White, counter.TitleBGColor);
    }

    [Fact]
    public void The_tooltip_stays_four_seconds()
    {
        var counter = new SurvivorCounterViewModel(new PlayerModel(), default, default);
        Assert.False(counter.ShouldShowTooltip);
        counter.ShowTooltip();
        Run(3.9f);
        Assert.True(counter.ShouldShowTooltip);
        Run(0.2f);
        Assert.False(counter.ShouldShowTooltip);
        counter.ShowTooltip();
        // A forced hide works at once, long before the four seconds are over.
        counter.HideTooltip(force: true);
        Assert.False(counter.ShouldShowTooltip);
    }

    private void Run(float seconds)
    {
        // The 0.01 taken off keeps rounding from adding a frame: 3.9 seconds give 78 frames and
        // 0.2 give 4, so the tooltip is checked at 3.9 and 4.1 seconds.
        for (var end = seconds - 0.01f; end > 0; end -= 0.05f)
            _world.Frame(0.05f);
    }
}
