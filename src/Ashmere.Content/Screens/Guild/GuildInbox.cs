/*
 * Builds the inbox of the guild's page as a scrolling list with one card for each notice. Create
 * ties the list to a SocialInboxViewModel and gives the view its controller before adding it to
 * the node. Each notice becomes a Card, which holds two forms, a gift picture and a Letter, and
 * shows one of them. All buttons come from Answer, so they share one label binding and one click.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;
using static Ashmere.Content.Screens.PopupDesign;

/// <summary>The inbox of the guild's page: cards like postcards, each with its picture and one button.</summary>
internal static class GuildInbox
{
    /// <summary>
    /// Equals the 250 by 250 of the shots in GuildPictures.Card. Those cover their node from edge
    /// to edge, so a change here crops them differently.
    /// </summary>
    private const float PictureWidth = 250;

    public static UiNode Create()
    {
        var view = new SocialInboxView { Mode = UX.Popup.SocialWidget.SocialMode.Inbox };
        var node = new UiNode("Inbox")
        {
            Scroll(new UiNode("Notices")
            {
                ViewModel(out SocialInboxViewModel vm).Out(out var controller),
                new UiColumn { Padding = new Padding(PageMargin, 32, PageMargin, PageMargin), Spacing = 24 },
                Column(24).BindList(() => vm.Notices, notice => Card(notice)),
                Column(28,
                    // Without a guild it stands in the page's head already.
                    GuildPictures.Supper(380).BindActive(() => vm.HasGuild),
                    Localized(Text("", Lettering.Heading, Colors.Ash, At.Middle, wrap: true), "SocialInboxView.Nothing")).BindActive(() => vm.IsEmpty),
            }).Fill(),
        };
        view.Controller = controller;
        node.Add(view);
        return node;
    }

    /// <summary>
    /// Both forms are built for every notice, and the same IsGift flag, once negated, leaves
    /// exactly one active. In the gift's foot the left padding of 270 clears the chest, which
    /// starts at 22 and is 236 wide, so it ends at 258.
    /// </summary>
    private static UiNode Card(InboxNotice notice) => new UiNode("Card")
    {
        new UiColumn(),
        Letter(notice).BindActive(() => notice.IsGift, negate: true),
        GuildPictures.Gift(484,
            Picture(Portraits.CardArt.Chest(Color.Hex("#E0A33E"))).Size(236, 236).Anchor(At.LowerLeft, 22, 0),
            new UiNode("Foot")
            {
                new UiRow { Padding = new Padding(270, 0, 26, 0), Spacing = 20 },
                Shrinking(Text("", Lettering.Heading, Colors.Bone).Size(0, 56), 30).Grow().BindValue(() => notice.Title),
                Answer(notice, ButtonKind.Pay).Size(0, 104),
            }.Bottom(104, 26)).BindActive(() => notice.IsGift),
    };

    /// <summary>
    /// The row has no padding on the left, so the picture meets the card's edge, and its corners
    /// (60, 0, 0, 20) repeat the card's 60 and 20 there. The words take the remaining width.
    /// </summary>
    private static UiNode Letter(InboxNotice notice) => new UiNode("Notice")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(60, 20), Shadow = SmallShadow },
        new UiRow { Padding = new Padding(0, 0, 26, 0), Spacing = 32, Stretch = true },
        new UiNode("Picture")
        {
            new UiNode("Kinds")
            {
                // BindActiveChild picks the child by name, so each name here must stay that of a
                // NoticeKind member. The buttons below are chosen the same way from the same Kind:
                // Unban, for instance, shows the Door picture and a button of kind Third. A new
                // kind needs a child in both places.
                GuildPictures.Card(GuildPictures.Kind.Shut).Named(nameof(InboxNotice.NoticeKind.Shut)),
                GuildPictures.Card(GuildPictures.Kind.Door).Named(nameof(InboxNotice.NoticeKind.Unban)),
                new UiNode(nameof(InboxNotice.NoticeKind.Requests))
                {
                    new UiShape { Color = RarityColors.Of(1).Top, LowerColor = RarityColors.Of(1).Bottom, Corners = new Corners(60, 0, 0, 20) },
                    new UiNode("Face") { new UiImage { KeepProportions = true, TakesInput = false } }.Fill(10, 14, 10, 0).BindImage(() => notice.Picture),
                }.Fill(),
                GuildPictures.Card(GuildPictures.Kind.Safehouse).Named(nameof(InboxNotice.NoticeKind.Safehouse)),
                GuildPictures.Card(GuildPictures.Kind.Pot).Named(nameof(InboxNotice.NoticeKind.ToGive)),
            }.Fill().BindActiveChild(() => notice.Kind),
        }.Size(PictureWidth, 232),
        new UiNode("Words")
        {
            new UiColumn { Padding = new Padding(0, 26, 0, 24), Spacing = 8 },
            Text("", Lettering.Label, Colors.Ash).BindValue(() => notice.Category).BindActive(() => notice.HasCategory),
            Text("", Lettering.Heading with { Size = 44, LineHeight = 1.08f }, wrap: true).BindValue(() => notice.Title).BindActive(() => notice.HasTitle),
            Text("", Lettering.Body with { Size = 31 }, wrap: true).BindValue(() => notice.Body).BindActive(() => notice.HasBody),
            new UiNode("Foot")
            {
                new UiRow { Spacing = 16, Align = At.Right },
                TimerChip("").BindValue(() => notice.TimeLeft).BindActive(() => notice.HasTimeLeft),
                Spring(),
                new UiNode("Buttons")
                {
                    new UiRow(),
                    Answer(notice, ButtonKind.Third).Named(nameof(InboxNotice.NoticeKind.Shut)),
                    Answer(notice, ButtonKind.Third).Named(nameof(InboxNotice.NoticeKind.Unban)),
                    Answer(notice, ButtonKind.Main).Named(nameof(InboxNotice.NoticeKind.Requests)),
                    Take(notice).Named(nameof(InboxNotice.NoticeKind.Safehouse)),
                    Answer(notice, ButtonKind.Main).IgnoresSecondClick().Named(nameof(InboxNotice.NoticeKind.ToGive)),
                }.BindActiveChild(() => notice.Kind),
            }.Size(0, 92),
        }.Grow(),
    };

    /// <summary>Shows what it brings.</summary>
    private static UiNode Take(InboxNotice notice)
    {
        var button = Answer(notice, ButtonKind.Pay);
        // AddChild gives back the picture and not the button, so the index moves the picture to
        // the front, before the label. Without a reward it is hidden and the button looks like a
        // plain Answer.
        button.AddChild(Picture(null).Size(76, 76).BindImage(() => notice.Reward).BindActive(() => notice.HasReward)).Transform.SiblingIndex = 0;
        return button;
    }

    /// <summary>
    /// The click is bound by the name "Act", which the compiler doesn't check against its handler.
    /// The height of 92 is a default: the gift card calls Size again to get 104.
    /// </summary>
    private static UiNode Answer(InboxNotice notice, ButtonKind kind) => SmallButton("", kind).Size(0, 92).BindValue(() => notice.Button).BindClick("Act");
}
