namespace Ashmere.Content.Screens;

using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

public sealed class PlayerProfilePopupDesign : PopupDesign<PlayerProfilePopup>
{
    private const float CardWidth = 180;

    protected override PlayerProfilePopup Design(UiNode canvas)
    {
        var popup = new PlayerProfilePopup();
        var page = new UiNode("Page") { new FadeEntrance(), PageGround(PageView.Create()), ViewModel(out PlayerProfileViewModel vm).Out(out var controller) }.Fill();
        page.Add(ProfilePage.Head(0, popup.OnCloseClick, null, popup.OnAchievementsClick, popup.OnSettingsClick, out var title, out var tabs));
        title.Get<Korvane.Sdk.UX.Globalization.UITextLocalizer>()!.Destroy();
        title.BindValue(() => vm.Title);
        tabs.BindActive(() => vm.IsMyPlayer);
        page.Add(new UiNode("Sheet")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(44, 0) },
            new UiMask(),
            Scroll(new UiNode("Content")
            {
                new UiColumn { Padding = new Padding(PageMargin, 36, PageMargin, 56), Spacing = 36 },
                Person(popup, vm),
                Text("", Lettering.Small, Colors.Ash, At.Middle, wrap: true).BindValue(() => vm.WhyNot).BindActive(() => vm.ShowsWhyNot),
                new UiNode("Cards")
                {
                    new UiRow { Spacing = 14, Align = At.UpperLeft },
                    Column(
                        18, Localized(Text("", Lettering.Subheading), "PlayerProfile.Favourites"),
                        Row(14, Cards().BindList(() => vm.FavoriteHeroes, Card), Cards().BindList(() => vm.FavoriteWeapons, Card)))
                        .BindActive(() => vm.HasFavoriteHeroesAndWeapons),
                    Shape(Colors.Line, 2).Size(4, 320).BindActive(() => vm.HasFavoriteHeroesAndWeapons),
                    Column(18,
                        Row(10,
                            Localized(Text("", Lettering.Subheading).Grow(), "PlayerProfile.Team"),
                            Icon(Icons.Power, 34, Colors.LanternFoot), Text("", Lettering.Heading with { Size = 40 }).BindValue(() => vm.PowerLevel),
                            Row(6, Icon(Icons.Cup, 34, Colors.LanternFoot), Text("", Lettering.Heading with { Size = 40 }).BindValue(() => vm.CurrentPvpTrophies))
                                .BindActive(() => vm.ShowPvpInfo)),
                        Cards().BindList(() => vm.TeamMembers, Card)).Grow().BindActive(() => vm.HasPvpTeam),
                }.BindActive(() => vm.HasCards),
                Column(18,
                    Localized(Text("", Lettering.Subheading), "PlayerProfile.Numbers"),
                    new UiNode("Numbers") { new UiGrid { Columns = 2, CellSize = new(492, 132), Spacing = 16 } }.BindList(() => vm.Stats, Number)).BindActive(() => vm.HasStats),
                new UiNode("Waiting") { new UiRow { Align = At.Middle }, Waiting() }.Size(0, 120).BindActive(() => vm.IsLoading),
                Localized(Text("", Lettering.Body with { Size = 34 }, Colors.Ash, At.Middle, wrap: true), "PlayerProfile.NotFound").BindActive(() => vm.IsNotFound),
            }).Fill(),
        }.Fill(0, ProfilePage.SheetTop, 0, 0));
        page.Add(AvatarPanel.Create(out var panel));
        canvas.Add(page);
        (popup.Content, popup.EditAvatarPanel) = (controller, panel);
        return popup;
    }

    protected override void Preview(PlayerProfilePopup popup)
    {
        if (PreviewGame.Current.PlayerInfo is { } infos)
            popup.Init(infos.Pipeline.PublicId, infos, PreviewGame.Current.Guilds, isReadonly: false);
    }

    private static UiNode Person(PlayerProfilePopup popup, PlayerProfileViewModel vm)
    {
        var person = new UiNode("Person")
        {
            new UiMask(),
            DuskHills.Sky(420, 90),
        }.Size(0, 420);
        foreach (var disc in DuskHills.Sun(176, 226, 212))
            person.Add(disc);
        // It takes the colour that the player chose.
        person.Add(Shape(Colors.Lantern, 176).Size(352, 352).Anchor(At.UpperLeft, At.Middle, 226, -212).BindColor(() => vm.DiscColor));
        foreach (var hill in (ReadOnlySpan<UiNode>)[
            DuskHills.Hill(DuskHills.Far, 430, 460, 140), DuskHills.Hill(DuskHills.Far, 900, 520, 150), DuskHills.Hill(DuskHills.Near, 130, 480, 76),
            DuskHills.Hill(DuskHills.Near, 640, 640, 84)
        ])
            person.Add(hill);
        person.Add(Picture(null).Size(470, 517).Anchor(At.LowerLeft, -6, -56).BindImage(() => vm.Figure));
        person.Add(Shrinking(Text("", Lettering.Display with { Size = 88 }, Colors.Bone).Size(400, 96).Anchor(At.UpperLeft, 462, -44), 36).BindValue(() => vm.Name));
        person.Add(new UiNode("Level")
        {
            new UiShape { Color = Colors.Lantern, Corners = 14, TakesInput = false },
            Text("", Lettering.Heading with { Size = 46 }, align: At.Middle).Fill().BindValue(() => vm.Level),
        }.Size(64, 54).Anchor(At.UpperLeft, 462, -150));
        person.Add(BarOnDark(0, Colors.Lantern, 26).Size(426, 26).Anchor(At.UpperLeft, 544, -164).Bind(() => vm.XpShare, (Bar bar, float share) => bar.Share = share));
        person.Add(Row(12,
            Text("", Lettering.Subheading with { Size = 32 }, Colors.Lantern).BindValue(() => vm.NextLevel),
            Shrinking(Text("", Lettering.Subheading with { Size = 32 }, Colors.Bone), 18).Grow().BindValue(() => vm.NextUnlocks)).Size(510, 36).Anchor(At.UpperLeft, 462, -210));
        person.Add(new UiNode("GuildButton")
        {
            new UiShape { Color = Colors.Plate, Corners = new Corners(34, 18), Footing = 6, FootingColor = Colors.Ink },
            new UiButton { Clicked = { popup.OnGuildClick } },
            new UiRow { Padding = new Padding(20, 0, 24, 6), Spacing = 18 },
            GuildEmblems.Emblem(76, tagged: false).BindGuild(() => vm.Guild),
            Shrinking(Text("", Lettering.Subheading, Colors.Bone), 24).Grow().BindValue(() => vm.GuildName),
            Icon(Icons.Next, 36, Colors.Bone),
        }.Size(510, 112).Anchor(At.UpperLeft, 462, -252).BindActive(() => vm.HasGuild));
        person.Add(IconButton(Icons.Edit, dark: true).Named("EditFaceButton").Does(popup.OnAvatarEditClick).Anchor(At.LowerLeft, 24, 24).BindActive(() => vm.IsMyPlayer));
        person.Add(IconButton(Icons.Edit, dark: true).Named("EditNameButton").Anchor(At.UpperRight, -28, -44).BindClick("OnEditNameClicked").BindActive(() => vm.CanEditOwnName));
        return person;
    }

    private static UiNode Cards() => new UiNode("CardRow") { new UiRow { Spacing = 14 } };

    private static UiNode Card(LeanItemViewModel item)
    {
        var card = ItemCard.Plain(item);
        var name = (UiNode)card.Find("Name")!;
        name.Get<UiText>()!.Align = At.Middle;
        name.Fill(8, 0, 8, 0);
        card.Transform.LocalScale = new(CardWidth / 232);
        return new UiNode("Card") { card.Anchor(At.Middle) }.Size(CardWidth, 324 * CardWidth / 232);
    }

    private static UiNode Number(PlayerProfileViewModel.StatsViewModel number) => new UiNode("Number")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(36, 16), TakesInput = false },
        new UiRow { Padding = new Padding(20, 0, 16, 0), Spacing = 20 },
        new UiNode("Sign")
        {
            new UiShape { Color = Colors.Sand, Corners = new Corners(40, 12), TakesInput = false },
            Icon(Icons.Check, 46).Anchor(At.Middle).BindImage(() => number.Icon)
        }.Size(80, 90),
        Column(0,
            Text("", Lettering.Title with { Size = 52 }).BindValue(() => number.Data),
            Shrinking(Text("", Lettering.Number with { Size = 30 }, Colors.Ash), 20).BindValue(() => number.StatName)).Grow(),
    }.BindActive(() => number.HasBegun);
}
