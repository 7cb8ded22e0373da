namespace Ashmere.Content.Screens;

using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

public sealed class TeamEditPopupDesign : PopupDesign<TeamEditPopup>
{
    private const float SheetTop = TeamWeaponSelectionPopupDesign.SheetTop;

    protected override TeamEditPopup Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Content")
        {
            ViewModel(out TeamEditPopup.TeamEditPopupViewModel vm).Out(out var controller),
            new UiNode("Page")
            {
                new FadeEntrance(),
                TeamWeaponSelectionPopupDesign.Sky(),
                Text("", Lettering.Display, Colors.Bone).Top(100, 42, PageMargin).BindValue(() => vm.TeamName),
                Row(24).BindList(() => vm.TeamMembers, Place).Top(324, 200, PageMargin),
                new UiNode("Power")
                {
                    new UiHitArea(), new UiColumn { Align = At.Middle }, Icon(Icons.Power, 72, Colors.Lantern),
                    TextOverWorld("", Lettering.Title with { Size = 62 }, align: At.Middle).BindValue(() => vm.PowerLevel)
                }
                    .Size(232, 180).Anchor(At.UpperRight, -PageMargin, -270).BindClick("Power"),
                new UiNode("Sheet")
                {
                    new UiShape { Color = Colors.Bone, Corners = new Corners(36, 0) },
                    Scroll(new UiNode("Cards")
                    {
                        new UiColumn { Padding = new Padding(PageMargin, 52, PageMargin, 240) },
                        new UiNode("Grid") { new UiGrid { CellSize = new(232, 324), Spacing = 24, RowSpacing = 40 } }
                            .BindLongList(() => vm.HeroCollection, Hero, Shape(Colors.Sand, new Corners(74, 18)).Size(232, 324)),
                    }).Fill().Out(out ScrollView scroll),
                }.Fill(0, SheetTop, 0, 0),
                new UiNode("Foot")
                {
                    Shape(Colors.Bone.WithAlpha(0), lower: Colors.Bone).Top(70, -70),
                    Shape(Colors.Bone).Fill(),
                    Localized(Button("", large: true), "TeamWeaponSelectionPopup.Done").BindClick("Close").Bottom(128, 44, PageMargin).BindActive(() => vm.HasValidTeam),
                    Localized(Button("", ButtonKind.Third, large: true), "TeamWeaponSelectionPopup.Done").BindClick("ShowMissingMembersTooltip")
                        .Bottom(128, 44, PageMargin).BindActive(() => vm.HasValidTeam, negate: true),
                    new UiNode("Incomplete")
                    {
                        new UiShape { Color = Colors.Ink, Corners = 22, TakesInput = false },
                        Localized(Text("", Lettering.Body, Colors.Bone, At.Middle).Fill(), "TeamEditPopup.Incomplete"),
                    }.Bottom(76, 192, 160).Out(out var incomplete),
                }.Bottom(200),
            }.Fill(),
        }.Fill());
        incomplete.Active = false;
        return new TeamEditPopup { SortOnTopDepth = true, PopupMviController = controller, CollectionScroll = scroll, IncompleteTeamTooltip = incomplete };
    }

    protected override void Preview(TeamEditPopup popup) => popup.Init(PreviewGame.Current.Player, PreviewGame.Current.Pipeline);

    private static UiNode Place(TeamEditPopup.TeamMemberViewModel item) => new UiNode("Place")
    {
        new UiNode("Empty")
        {
            new UiShape { Color = Colors.Ink.WithAlpha(0.35f), Corners = new Corners(74, 18), Border = 4, BorderColor = Colors.Bone.WithAlpha(0.5f), TakesInput = false },
            Icon(Icons.Plus, 80, Colors.Bone).Anchor(At.Middle),
        }.Fill().BindActive(() => item.HasTeamMember, negate: true),
        Card(item).Fill().BindClick("TeamMemberClicked").BindActive(() => item.HasTeamMember),
        IconButton(Icons.Info, size: 62).BindClick("CardDetails").Anchor(At.UpperRight, 8, 16).BindActive(() => item.HasTeamMember),
    }.Size(232, 324);

    private static UiNode Hero(TeamEditPopup.TeamEditCollectionItemViewModel item)
    {
        var card = Card(item);
        card.Add(TeamWeaponSelectionPopupDesign.Sign(Icons.Check, Colors.Mere).BindActive(() => item.IsSelected));
        return card.BindClick("Select");
    }

    private static UiNode Card(LeanItemViewModel item) => ItemCard.CenterName(ItemCard.Plain(item)).With(new UiButton());
}
