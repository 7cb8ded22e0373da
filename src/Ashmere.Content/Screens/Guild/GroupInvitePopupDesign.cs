namespace Ashmere.Content.Screens;

using Ashmere.Model;
using static Ashmere.Content.Kit;

public sealed class GroupInvitePopupDesign : PopupDesign<GroupInvitePopup>
{
    private const float ButtonHeight = 128;
    private static readonly Color s_warning = Color.Hex("#FFE6B0");

    protected override GroupInvitePopup Design(UiNode canvas)
    {
        var popup = new GroupInvitePopup { SortOnTopDepth = true };
        canvas.Add(new UiNode("Page")
        {
            ViewModel(out GroupInviteViewModel vm).Out(out var controller),
            new FadeEntrance(),
            PageGround(),
            GuildPictures.Gate().Bind(() => vm.InviterPortrait, (GuildHost host, PortraitInfo portrait) => host.Show(portrait)),
            // On the blank cloth of the gate.
            GuildEmblems.Emblem(300, tagged: false).Anchor(At.Top, At.Middle, 0, -314).BindGuild(() => vm.Guild),
            new UiNode("Sheet")
            {
                SheetGround(),
                new UiColumn { Padding = new Padding(SheetMargin, 72, SheetMargin, 120) },
                new SizeFitter { Height = true },
                new UiNode("Inviter")
                {
                    new UiShape { Color = Colors.Ink, Corners = new Corners(52, 20), Border = 8, BorderColor = Colors.Bone, TakesInput = false },
                    new UiRow { Padding = new Padding(44, 0, 44, 10), Align = At.Middle },
                    new SizeFitter { Width = true },
                    Text("", Lettering.Heading with { Size = 56 }, Colors.Bone).BindValue(() => vm.InviterName),
                }.Size(0, 120).Anchor(At.UpperLeft, SheetMargin - 8, 70).Free(),
                Text("", Lettering.Subheading with { Size = 38 }, Colors.Ash).BindValue(() => vm.Title),
                new UiNode("Guild")
                {
                    new UiRow { Spacing = 20 },
                    Shrinking(Text("", Lettering.Title with { Size = 76 }).Size(0, 86)).BindValue(() => vm.GuildName).Grow(),
                    Chip("", Icons.Lock, s_warning).With(new SizeFitter { Width = true }).BindActive(() => vm.IsClosedGroup).Named("Closed").Out(out var closed),
                    Icon(Icons.Social, 52),
                    Text("", Lettering.Number with { Size = 50, Font = Fonts.Title(800) }).BindValue(() => vm.MemberCount),
                }.Size(0, 92),
                Text("", Lettering.Body with { Size = 35, LineHeight = 1.4f }, wrap: true).BindValue(() => vm.Description),
                Space(22),
                Notice(Text("", Lettering.Number).BindValue(() => vm.SwitchWarning), Icons.Flee).BindActive(() => vm.ShowsSwitchWarning),
                Notice(Text("", Lettering.Number).BindValue(() => vm.Message), Icons.Info).BindActive(() => vm.HasMessage),
                Space(28),
                new UiNode("Answers")
                {
                    new UiRow { Spacing = 20 },
                    Button("", ButtonKind.Third, large: true).BindValue(() => vm.DeclineText).BindClick("Decline").Named("Decline").Grow(0.7f),
                    Localized(Button("", large: true), "GroupInvitePopup.Join").BindClick("Join").Named("Join").Grow(1.3f).BindActive(() => vm.CanJoin),
                    new UiNode("Joining") { new UiRow { Align = At.Middle }, Waiting() }.Grow(1.3f).BindActive(() => vm.IsJoining),
                }.Size(0, ButtonHeight),
            }.Bottom(0),
        }.Fill());
        Localized(closed, "GuildInfoPopup.GuildStatus.ClosedGuild");
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(GroupInvitePopup popup)
    {
        popup.Controller.Bind(new GroupInviteViewModel(
            new GuildInviteInfo
            {
                PlayerInfoDiscovery = new PlayerInfoDiscovery { PlayerName = "Tove", NameProfanityStatus = ProfanityStatus.Clean },
                PlayerPortraitInfo = new PortraitInfo { HeroId = "HeroOttilie" },
                GuildDiscovery = Example("Lanternmoor Watch", "LAMP", "We keep the lamps between mill and moor. Come by with ammo, leave with soup.", 18, [0, 0, 5, 4]),
            },
            "Gullwing",
            _ => { }));
    }

    /// <param name="symbol">Ground, sign, and their inks.</param>
    internal static GuildDiscovery Example(string name, string tag, string description, int members, int[] symbol) => new()
    {
        Name = name, Tag = tag, Description = description, MemberCount = members, IsOpen = true, Tier = 3,
        NameProfanityStatus = ProfanityStatus.Clean, TagProfanityStatus = ProfanityStatus.Clean, DescriptionProfanityStatus = ProfanityStatus.Clean,
        SymbolIcon1Id = symbol[0], SymbolIcon2Id = symbol[1], SymbolColor1Id = symbol[2], SymbolColor2Id = symbol[3],
    };

    private static UiNode Space(float height) => new UiNode("Space").Size(0, height);

    private static UiNode Notice(UiNode text, VectorIcon icon) => new UiNode("Notice")
    {
        new UiShape { Color = s_warning, Corners = 26, TakesInput = false },
        new UiRow { Padding = new Padding(24, 0, 24, 0), Spacing = 16 },
        Icon(icon, 46),
        Shrinking(text.Size(0, 50)).Grow(),
    }.Size(0, 84);
}
