namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

public sealed class TeamWeaponSelectionPopupDesign : PopupDesign<TeamWeaponSelectionPopup>
{
    internal const float SheetTop = 572;

    private const float GreyOfUnfit = 0.88f;

    private static readonly Color s_shore = Color.Hex("#E98E62"), s_hills = Color.Hex("#B0646A");

    protected override TeamWeaponSelectionPopup Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Page")
        {
            new FadeEntrance(),
            ViewModel(out TeamWeaponSelectionPopup.TeamWeaponSelectionViewModel vm).Out(out var controller),
            Sky(),
            Text("", Lettering.Display, Colors.Bone).Top(100, 42, PageMargin).BindKey(() => vm.PopupTitle),
            IconButton(Icons.Close).BindClick("Close").Anchor(At.UpperRight, At.UpperRight, -PageMargin, -44),
            new UiNode("Chosen")
            {
                new UiNode("Team") { new UiRow { Spacing = 24 } }.Out(out var team).BindList(() => vm.CurrentTeam.TeamMembers, Member),
                Shape(Colors.Bone.WithAlpha(0.5f), 2).Size(4, 250).Anchor(At.Right, -256),
                new UiNode("Weapon").Out(out var weapon).BindObject(() => vm.CurrentTeam.CurrentWeapon, Weapon!),
            }.Top(312, 206, PageMargin),
            new UiNode("Notch") { new UiShape { Color = Colors.Bone, Corners = 8, TakesInput = false } }.Size(58, 58)
                .Anchor(At.UpperLeft, At.Middle, 0, -SheetTop).Out(out var notch),
            new UiNode("Sheet")
            {
                new UiShape { Color = Colors.Bone, Corners = new Corners(36, 0) },
                Scroll(new UiNode("Cards")
                {
                    new UiColumn { Padding = new Padding(PageMargin, 36, PageMargin, 240), Spacing = 22 },
                    new UiNode("Order").Size(0, 46).BindObject(() => vm.HeroOrder, ItemCard.Order).BindActive(() => vm.IsSelectingTeam),
                    new UiNode("Order").Size(0, 46).BindObject(() => vm.WeaponOrder, ItemCard.Order).BindActive(() => vm.IsSelectingWeapon),
                    Grid().BindLongList(() => vm.HeroCollection, item => Offered(item, "SwitchTeamMember"), ItemCard.Placeholder()).BindActive(() => vm.IsSelectingTeam),
                    Grid().BindLongList(() => vm.Weapons, item => Offered(item, "SwitchWeapon"), ItemCard.Placeholder()).BindActive(() => vm.IsSelectingWeapon),
                }).Fill().Out(out ScrollView scroll),
            }.Fill(0, SheetTop, 0, 0),
            new UiNode("Foot")
            {
                Shape(Colors.Bone.WithAlpha(0), lower: Colors.Bone).Top(70, -70),
                Shape(Colors.Bone).Fill(),
                Localized(Button("", large: true), "TeamWeaponSelectionPopup.Done").BindClick("ApplyChanges").Bottom(128, 44, PageMargin),
            }.Bottom(200),
        }.Fill());
        team.Span(Vector2.Zero, Vector2.One, 0, 0, 270, 0);
        weapon.Size(223, 312).Anchor(At.Right);
        notch.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 4);
        return new TeamWeaponSelectionPopup
        {
            SortOnTopDepth = true,
            Content = controller,
            PlayerTeamInfoHolder = canvas.Add(new PlayerTeamInfoHolder { TeamContainer = team.Rect(), WeaponContainer = weapon.Rect() }),
            SelectionIndicator = notch.Rect(),
            ScrollRect = scroll,
        };
    }

    protected override void Preview(TeamWeaponSelectionPopup popup)
    {
        var game = PreviewGame.Current;
        var player = game.Player.Player;
        popup.Init(player, game.Pipeline, null, null, player.CurrentWeaponId ?? "", TeamWeaponSelectionPopup.SelectionMode.Team, null, null, null, null);
    }

    /// <summary>Above the sheet of a team.</summary>
    internal static UiNode Sky() => new UiNode("Sky")
    {
        Shape(Colors.PageTop, lower: s_shore).Top(SheetTop + 60),
        Shape(Color.Hex("#FFE7A8").WithAlpha(0.9f), 280).Size(560, 560).Anchor(At.Top, At.Top, -180, -184),
        Hills.Mirrored(() => new UiNode("Range") { Hill(-520, 260, 60), Hill(-150, 420, 96), Hill(180, 380, 100), Hill(540, 440, 74) }.Fill()),
        Shape(s_hills, lower: Colors.Ink).Fill(0, SheetTop - 2, 0, 0),
    }.Fill().Beyond();

    /// <summary>Its top stands that high above the sheet, and that far from the middle.</summary>
    private static UiNode Hill(float aside, float width, float height)
    {
        var hill = new UiNode("Hill") { Shape(s_hills).Size(width / MathF.Sqrt(2), width / MathF.Sqrt(2)).Anchor(At.Middle).Out(out var slope) }.Size(0, 0)
            .Anchor(At.Top, aside, -SheetTop);
        slope.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 4);
        hill.Transform.LocalScale = new Vector3(1, height / (width / 2), 1);
        return hill;
    }

    private static UiNode Grid() => new("Grid") { new UiGrid { CellSize = new(232, 324), Spacing = 24, RowSpacing = 40 } };

    private static UiNode Member(ItemViewModel item) => Chosen(item).BindClick("ChangeTeam");

    private static UiNode Weapon(ItemViewModel item) => Chosen(item).Fill().BindClick("ChangeWeapon");

    private static UiNode Chosen(ItemViewModel item)
    {
        var node = Framed(item);
        node.Add(Sign(Icons.Lock, Colors.Ink).BindActive(() => item.ChangeHeroIsBlocked));
        return node;
    }

    private static UiNode Offered(TeamWeaponSelectionPopup.SelectableCardViewModel item, string action)
    {
        var node = Framed(item);
        node.Add(Sign(Icons.Check, Colors.Mere).BindActive(() => item.IsSelected));
        return node.BindClick(action);
    }

    /// <summary>With a ring while its place is the one that changes.</summary>
    private static UiNode Framed(ItemViewModel item)
    {
        var node = new UiNode("Choice")
        {
            new UiButton(),
            new UiGroup(),
            Ring(item),
            Shape(Colors.Ink, new Corners(74, 18)).Fill(1),
            ItemCard.Captioned(item, strong: true).Fill().BindAlpha(() => item.SelectedCardAlpha),
            Band(Icons.Timer, "").BindFatigue(() => item.Fatigue),
            Localized(Band(Icons.Lock, ""), "Item.Lent").BindActive(() => item.IsForceEquippedInfoVisible),
            ItemCard.Signs(item),
            ItemCard.Cost(item),
            IconButton(Icons.Info, size: 58).Named("Details").BindClick("CardDetails").Anchor(At.UpperRight, At.UpperRight, 10, -62),
        }.Size(232, 324);
        return GreyIfUnfit(node, item);
    }

    /// <summary>The mission asks for rarer cards.</summary>
    internal static UiNode GreyIfUnfit(UiNode card, ItemViewModel item) =>
        card.Bind(() => item.IsRarityTooLow, (UiGroup group, bool unfit) => group.Grey = unfit ? GreyOfUnfit : 0);

    /// <summary>Around a chosen card, and behind it.</summary>
    internal static UiNode Ring(ItemViewModel item) => new UiNode("Ring")
    {
        new UiShape { Color = Colors.Ink, Corners = new Corners(80, 24), Ring = 6, RingColor = Colors.Lantern, TakesInput = false },
    }.Fill(-6).BindActive(() => item.IsCardSelected);

    /// <summary>Across a card: why it is as it is.</summary>
    internal static UiNode Band(VectorIcon icon, string text, Color? color = null) => new UiNode("Band")
    {
        new UiShape { Color = Colors.Ink.WithAlpha(0.9f), TakesInput = false },
        new UiRow { Spacing = 8, Align = At.Middle },
        Icon(icon, 32, color ?? Colors.Lantern),
        Text(text, Lettering.Number with { Size = 30 }, color ?? Colors.Lantern),
    }.Top(52, 160, 8);

    /// <summary>In the upper right corner of a card.</summary>
    internal static UiNode Sign(VectorIcon icon, Color color) => new UiNode("Sign")
    {
        new UiShape { Color = color, Corners = 18, Border = 4, BorderColor = Colors.Bone, TakesInput = false },
        Icon(icon, 40, Colors.Bone).Anchor(At.Middle),
    }.Size(66, 66).Anchor(At.UpperRight, At.UpperRight, 8, 16);
}
