/*
 * Covers the tier progress bar and the reward card of a chest. The constructor builds a row of
 * five points from an inactive template, each with three children of which one shows its state.
 * The progress tests move the current tier, pass time with Frames in steps of 0.01 seconds and
 * read the row through Shown. The chest test needs no frames: it turns a Gacha into card content
 * and reads the labels, which echo text keys followed by their arguments.
 */
namespace Ashmere.Client.Tests.Ui.Widgets;

using Ashmere.Client.Services;
using Ashmere.Model.Content;
using Ashmere.UX;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

public sealed class TierTests
{
    private readonly World _world = new();
    private readonly PopupTierRoot _root;

    public TierTests()
    {
        Localization.Instance = new EchoTexts();
        SceneObject done = new("Done"), current = new("Current"), open = new("NotDone"), point = new("Point") { Active = false };
        point.AddChild(done);
        point.AddChild(current);
        point.AddChild(open);
        var template = point.Add(new PopupTierPoint { Done = done, Current = current, NotDone = open });
        var row = _world.ActiveScene.Add(new UiNode("row") { new UiSlider() });
        _root = row.Add(new PopupTierRoot { Progress = row.Get<UiSlider>()!, PointContainer = row.Transform, PointTemplate = template });
        _root.InitializeTierCount(5);
    }

    [Fact]
    public void Tiers_are_reached_at_once()
    {
        _root.SetCurrentTier(3, immediately: true);
        Assert.Equal("Done Done Current NotDone NotDone", Shown());
        Frames(1);
        // Five points span four gaps, so tier 3 fills (3 - 1) / (5 - 1) = 0.5 of the bar.
        Assert.Equal(0.5f, _root.Progress.Value);
        Assert.All(_root.Points, point => Assert.Equal(1, point.Transform.LocalScale.X));
        // Going down to tier 2 is ignored: the third point stays reached, and FillCurrentPoint
        // turns it from Current to Done.
        _root.SetCurrentTier(2, immediately: true);
        _root.FillCurrentPoint = true;
        Frames(1);
        Assert.Equal("Done Done Done NotDone NotDone", Shown());
        // A tier beyond the last marks all five as done. Only initializing the count again takes
        // progress back.
        _root.SetCurrentTier(9, immediately: true);
        Assert.Equal("Done Done Done Done Done", Shown());
        _root.InitializeTierCount(5);
        Assert.Equal("NotDone NotDone NotDone NotDone NotDone", Shown());
    }

    [Fact]
    public void Or_one_after_the_other_with_a_bounce()
    {
        _root.SetCurrentTier(3, immediately: false);
        Frames(1);
        // After a single frame just the first point has changed.
        Assert.StartsWith("Done NotDone NotDone", Shown(), StringComparison.Ordinal);
        Frames(60);
        Assert.Equal("Done Done Current NotDone NotDone", Shown());
        // The row has arrived at tier 3 while the first point is still enlarged from its bounce;
        // the scale must later return to exactly 1.
        Assert.True(_root.Points[0].Transform.LocalScale.X > 1);
        Frames(120);
        Assert.Equal(1, _root.Points[0].Transform.LocalScale.X);
    }

    [Fact]
    public void A_chest_tells_what_is_certain_in_it()
    {
        Sprite token = new(new VectorIcon("token"));
        // The instance is dropped here, yet the icon is found later, so creating the definitions
        // is enough to register them.
        _ = new SpriteDefinitions { UserDefinedSprites = [new() { Name = "GenericEventToken", SmallIcon = token }] };
        TierRewardInfo.RarityIndicator epic = Indicator(ItemRarity.Epic), rare = Indicator(ItemRarity.Rare);
        TierRewardInfo info = new()
        {
            ProductIcon = new(), ProductDescription = new(), AmountText = new(), RarityIndicators = [epic, rare],
            TokenObject = new() { Active = false }, TokenIcon = new(), TokenDescription = new(), TokenAmountText = new(),
            WildcardsObject = new(), WildcardsText = new(),
        };
        Item season = new() { Id = "Summer", Type = ItemType.ExpiringEventToken };
        // Both drops are the same item, so they share one line with 3 + 4 = 7. Its icon goes by
        // the type of the item, not by the id "Summer". Two epics are guaranteed and no rare, so
        // only the epic indicator shows.
        Gacha chest = new() { Tags = "Reed", Amount = 12, GuaranteedEpic = 2, DropItem = [new() { Item = season, Amount = 3 }, new() { Item = season, Amount = 4 }] };
        info.SetContent(TierRewardInfo.BuildCardContentForGacha(chest), TierRewardInfo.BuildDropItemContentForGacha(chest), "", null);
        Assert.Equal(("Reed.Description", "GenericAmount|12"), (info.ProductDescription.Text, info.AmountText.Text));
        Assert.Equal((true, false), (epic.IndicatorObject.Active, rare.IndicatorObject.Active));
        Assert.Equal("Shop.RarityAmount.Epic|2", epic.Text.Text);
        Assert.Equal((true, "GenericAmount|7", token), (info.TokenObject.Active, info.TokenAmountText.Text, info.TokenIcon.Sprite));
        Assert.False(info.WildcardsObject.Active);

        static TierRewardInfo.RarityIndicator Indicator(ItemRarity rarity) => new() { Rarity = rarity, IndicatorObject = new(), Text = new() };
    }

    /// <summary>
    /// Names the active child of each point in order. Assert.Single also fails a point that shows
    /// two states at once, or none.
    /// </summary>
    private string Shown() => string.Join(' ', _root.Points.Select(point => Assert.Single(point.Transform.Children, child => child.Owner.Active).Owner.Name));

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.Frame(0.01f);
    }
}
