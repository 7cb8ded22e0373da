using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX.Popup;
using Ashmere.UX.ViewModel;
using Ashmere.StoryEngine;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class ItemDetailsPopupDesign : PopupDesign<ItemDetailsPopup>
{
    private const float Horizon = 950, Foot = 790;

    protected override ItemDetailsPopup Design(UiNode canvas)
    {
        // A wide window goes on showing the cards beside it.
        var popup = new ItemDetailsPopup { Additive = true };
        UiNode upgrade = Localized(Button("", ButtonKind.Pay, costIcon: Icons.Coin, cost: "1", large: true), "ItemDetailsPopup.Upgrade").Does(popup.OnUpgradeClick).Named("UpgradeButton").LessonTarget(HighlightTarget.UpgradeButton);
        UiNode sheet = Sheet(24);
        sheet.Get<Standing>()!.Whole = true;
        canvas.Add(new UiNode("Details")
        {
            ViewModel(out ItemDetailsViewModel vm).Out(out var controller),
            Stage(vm, popup),
            Shelf(sheet, out ShelfBehaviour shelf),
            IconButton(Icons.Back, dark: true).Does(popup.OnPreviousClicked).Named("PreviousButton").Anchor(At.UpperLeft, PageMargin, -560),
            IconButton(Icons.Next, dark: true).Does(popup.OnNextClicked).Named("NextButton").Anchor(At.UpperRight, -PageMargin, -560),
            IconButton(Icons.Close).Does(popup.OnCloseClick).Named("CloseButton").LessonTarget(HighlightTarget.ExitButton).Anchor(At.UpperRight, -PageMargin, -190),
        }.Fill());
        Fill(sheet, vm, upgrade);
        (popup.Controller, popup.Shelf, popup.UpgradeButton) = (controller, shelf, upgrade.Get<UiButton>()!);
        return popup;
    }

    protected override void Preview(ItemDetailsPopup popup)
    {
        PreviewGame game = PreviewGame.Current;
        List<ItemModel> heroes = game.Player.FilterItemsWith(Ged.Instance, ItemType.Hero);
        popup.BindItem(heroes[^1], game.Player.Player, game.Pipeline, heroes, false, false, true, null);
    }

    /// <summary>A low sun behind the card's subject, in the inks of its rarity.</summary>
    private static UiNode Stage(ItemDetailsViewModel vm, ItemDetailsPopup popup)
    {
        UiNode subject = CardStage.Create(out SceneObject hero, out Turntable turntable, out SceneObject sparks), stone = NewLevel(vm);
        UiNode glow = UpgradeGlow.Create(sparks, stone);
        (popup.HeroPlace, popup.Turntable, popup.UpgradeEffect) = (hero, turntable, glow);
        return new UiNode("Stage")
        {
            Shape(Colors.Ink).Fill().Beyond(Yielding.Whole).Named("Sky").Bind(() => vm.Item.Rarity, (UiShape sky, ItemRarity rarity) => (sky.Color, sky.LowerColor) = (RarityColors.Of((int)rarity).Top, RarityColors.Of((int)rarity).Bottom)),
            Shape(Colors.Ink.WithAlpha(0.28f)).Bottom(Horizon).Beyond(Yielding.Whole).Named("Ground"),
            Disc(940, 0.16f), Disc(700, 1),
            glow.Anchor(At.Top, At.Middle, 0, -560),
            subject.Size(1080, 1240).Anchor(At.Bottom, At.Bottom, 0, Foot - 60).Named("Subject"),
            stone.Anchor(At.Bottom, At.Bottom, 0, Foot - 20),
        }.Fill();

        UiNode Disc(float size, float alpha) => Shape(Colors.White, size / 2).Size(size, size).Anchor(At.Top, At.Middle, 0, -560).Named("Sun")
            .Bind(() => vm.Item.Rarity, (UiShape sun, ItemRarity rarity) => sun.Color = RarityColors.Of((int)rarity).Sun.WithAlpha(alpha));
    }

    /// <summary>The milestone that comes up from behind the sheet after an upgrade.</summary>
    private static UiNode NewLevel(ItemDetailsViewModel vm)
    {
        UiNode stone = new UiNode("NewLevel")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(125, 30), Border = 10, BorderColor = Colors.Lantern, TakesInput = false },
            new PopIn(),
            Localized(Text("", Lettering.Subheading, Colors.Bone, At.Middle).Top(50, 48), "Item.Level"),
            Text("", Lettering.Result, Colors.Lantern, At.Middle).Top(150, 96).BindValue(() => vm.Item.Item.Level),
        }.Size(250, 290);
        stone.Active = false;
        return stone;
    }

    /// <summary>Words are longer than numbers, and have to stay on their plate too.</summary>
    private static UiNode Value()
    {
        UiNode value = Text("", Lettering.Title with { Size = 56 });
        value.Get<UiText>()!.MinFontSize = 30;
        value.Add(new CountingNumber());
        return value;
    }

    private static void Fill(UiNode sheet, ItemDetailsViewModel vm, UiNode upgrade)
    {
        sheet.Add(Row(20,
            Text("", Lettering.Title with { Size = 84 }).BindKey(() => vm.Item.Id, "{0}.Name"),
            Text("", Lettering.Number, Colors.Ash).BindValue(() => vm.Item.LevelRarityTypeLabel).Grow(),
            new UiNode("Class") { new UiShape { Color = Colors.Ink, Corners = new Corners(24, 14), TakesInput = false }, Icon(Icons.Pistol, 56, Colors.Bone).Anchor(At.Middle).BindImage(() => vm.Item.ClassSign) }
                .Size(84, 84).BindActive(() => vm.Item.HasClassIcon)));
        sheet.Add(Row(16).BindList(() => vm.Item.Stats, stat => new UiNode("Stat")
        {
            new UiShape { Color = Colors.Sand, Corners = new Corners(28, 14), TakesInput = false },
            new UiColumn { Padding = new Padding(20, 14, 20, 14), Spacing = 2 },
            Row(8, Icon(Icons.Power, 34, Colors.Ash).BindImage(() => stat.Icon), Text("", Lettering.Label, Colors.Ash).BindKey(() => stat.TextId)),
            Row(10, Value().Bind(() => stat.Growth, (CountingNumber number, (string? From, string To) growth) => number.Show(growth.From, growth.To)), Text("", Lettering.Number, Colors.Mere).BindValue(() => stat.UpgradedValue)),
        }.Size(0, 128).Grow()));
        sheet.Add(Row(24,
            Column(12,
                Text("", Lettering.Label, Colors.Ash).BindValue(() => vm.TalentHint),
                Row(14,
                    Row(12).LessonTarget(HighlightTarget.TalentItemButton).BindList(() => vm.Talents, talent => new UiNode("Talent")
                    {
                        new UiShape { Corners = new Corners(45, 16) },
                        new UiButton(),
                        Icon(Icons.Lock, 50, Colors.Ash).Anchor(At.Middle).BindActive(() => talent.IsUnlocked, negate: true),
                        new UiNode("Sign") { new UiImage { Color = Colors.Lantern, TakesInput = false } }.Size(54, 54).Anchor(At.Middle).BindImage(() => talent.Icon),
                    }.Size(90, 100).BindColor(() => talent.IsUnlocked, Colors.Ink, Colors.Sand).BindClick("TalentItem")),
                    SmallButton("", ButtonKind.Third).LessonTarget(HighlightTarget.UpgradeTalentButton).BindText("ItemDetailsPopup.Learn", () => vm.LevelUpCost).BindClick("LevelUp").BindInteractable(() => vm.CanAffordLevelUp).BindActive(() => vm.IsAllowedToLevelUp))).Grow().BindActive(() => vm.HasTalents),
            Column(12,
                Localized(Text("", Lettering.Label, Colors.Ash), "ItemDetailsPopup.StrongAgainst"),
                Row(12).BindList(() => vm.StrongAgainst, against => new UiNode("Rotling")
                {
                    new UiShape { Color = Colors.Slate, Corners = new Corners(48, 18), TakesInput = false },
                    Picture(null, new Corners(0, 18)).Fill().BindImage(() => against),
                }.Size(96, 96))).BindActive(() => vm.StrongAgainst.Count)));
        sheet.Add(new UiNode("Copies")
        {
            new UiShape { Color = Colors.Sand, Corners = new Corners(28, 14), TakesInput = false },
            new UiColumn { Padding = new Padding(26, 16, 26, 20), Spacing = 12 },
            Row(0, Localized(Text("", Lettering.Label), "ItemDetailsPopup.Copies").Grow(), Text("", Lettering.Number).BindValue(() => vm.Item.Amount)),
            Bar(0).Bind(() => vm.Item.UpgradeProgress, (Bar bar, float share) => bar.Share = share),
        }.BindActive(() => vm.Item.ProgressVisible));
        sheet.Add(Text("", Lettering.Body, Colors.Ash, At.Middle, wrap: true).BindActive(() => vm.ShowUpgradeUnavailableButton).BindValue(() => vm.Item.NoUpgradeText));
        upgrade.Find("Cost")!.BindValue(() => vm.Item.UpgradeCost);
        sheet.Add(upgrade.BindActive(() => vm.ShowUpgradeButton));
    }
}
