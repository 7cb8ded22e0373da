/*
 * Checks how CurrencyHUD shows amounts as text or as a gauge. The constructor sets the static
 * texts and game data first, then binds a display to a player with 100 coins. Changes reach it
 * through the item model or directly through Refresh, and Run plays the time in which it counts up
 * or waits. Dispose clears the static game data again.
 */
namespace Ashmere.Client.Tests.Hud;

using Ashmere.Client.Tests.Ui;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX;

public sealed class CurrencyHudTests : IDisposable
{
    private readonly World _world = new();
    private readonly ItemModel _coins = new() { Id = "Coins", Amount = 100 };
    private readonly CurrencyHUD _hud;

    public CurrencyHudTests()
    {
        Korvane.Sdk.UX.Globalization.Localization.Instance = new EchoTexts();
        Ged.Instance = new Ged { Item = [new() { Id = "Coins" }, new() { Id = "Ammo", InitialAmountCap = 25 }], ItemAmountOverflowAllowance = [] };
        Ged.Instance.Initialize();
        var label = new UiText();
        _world.ActiveScene.Add(new UiNode("Pill") { label, new CurrencyHUD { CurrencyId = "Coins", Amount = label }.Out(out _hud) });
        _hud.Init(new PlayerModel { Inventory = [_coins] }, null!);
    }

    public void Dispose() => Ged.Instance = null;

    [Fact]
    public void A_gain_counts_up_and_a_loss_shows_at_once()
    {
        Assert.Equal("100", _hud.Amount!.Text);
        _coins.AddAmount(1000);
        _world.Frame(0.1f);
        Assert.True(_hud.IsCountingUp);
        // int.Parse accepts no thousands separator, so a count shown as "1,050" would fail here;
        // after one frame it has to be below 1,000.
        Assert.InRange(int.Parse(_hud.Amount!.Text), 101, 1099);
        Run(4);
        Assert.Equal(("1,100", false), (_hud.Amount!.Text, _hud.IsCountingUp));
        _coins.ConsumeAmount(600);
        // 1,100 less 600 is shown without a further frame, unlike a gain.
        Assert.Equal("500", _hud.Amount!.Text);
    }

    [Fact]
    public void Loot_on_its_way_is_not_counted_yet()
    {
        _hud.PauseRefreshing(2);
        _coins.AddAmount(50);
        // This ends just before the pause of two seconds does. The next four seconds cover its
        // rest and the counting.
        Run(1.9f);
        Assert.Equal("100", _hud.Amount!.Text);
        Run(4);
        Assert.Equal("150", _hud.Amount!.Text);
    }

    [Theory]
    [InlineData(20, "20/25")]
    [InlineData(30, "<mark=#D6000060>30</mark>/25")]
    public void What_is_above_the_cap_is_marked(int amount, string text)
    {
        // The cap is passed in here; 20 of 25 stays plain, and with 30 just the amount is marked,
        // not the cap.
        _hud.Refresh(amount, 25);
        Run(4);
        Assert.Equal(text, _hud.Amount!.Text);
    }

    [Fact]
    public void A_gauge_without_a_player_fills_once_the_loot_has_arrived()
    {
        // No Init is called, so this display has neither player nor label and lives on Refresh
        // alone; 20 of 100 fills 0.2.
        var gauge = new UiShape();
        _world.ActiveScene.Add(new UiNode("Experience") { gauge, new CurrencyHUD { Gauge = gauge }.Out(out var bar) });
        bar.Refresh(20, 100);
        Run(4);
        Assert.Equal(0.2f, gauge.FillAmount);
        bar.PauseRefreshing(2);
        bar.Refresh(80, 100);
        Run(1.9f);
        Assert.Equal(0.2f, gauge.FillAmount);
        Run(4);
        Assert.Equal(0.8f, gauge.FillAmount);
    }

    private void Run(float seconds)
    {
        for (; seconds > 0; seconds -= 0.05f)
            _world.Frame(0.05f);
    }
}
