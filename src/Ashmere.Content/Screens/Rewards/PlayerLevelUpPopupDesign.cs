namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using Ashmere.Test;
using static Ashmere.Content.Kit;

public sealed class PlayerLevelUpPopupDesign : PopupDesign<PlayerLevelUpPopup>
{
    private static readonly Color s_air = Color.Hex("#E2A77B"), s_water = Color.Hex("#4C9C99"), s_grass = Color.Hex("#7F8A6A"), s_dark = Color.Hex("#172623");

    private static readonly LightPalette s_sky = Daylight.Dusk.Light with
    {
        SkyTop = Color.Hex("#C47A70"),
        SkyUpper = Color.Hex("#E08A64"),
        SkyLower = Color.Hex("#F6A468"),
        Fog = s_air,
    };

    protected override UISoundType Sound => UISoundType.LevelUp;

    protected override PlayerLevelUpPopup Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Scene")
        {
            new FadeEntrance(),
            new UiHitArea(),
            Shape(s_sky.SkyTop).Fill(),
            new UiNode("Sky") { new LakeSky { Light = s_sky, Horizon = 0.667f, Width = 4, Sun = new(0, 0.927f), SunRadius = 0.192f } }.Size(1080, 1920).Anchor(At.Top),
            Shape(s_air, lower: s_water).Top(280, 638),
            Shape(s_grass).Fill(0, 912, 0, 0),
            // When the hero's arm is up.
            new UiNode("Sparks")
            {
                new Flurry
                {
                    Colors = [Colors.Lantern, Colors.Bone, Colors.Ember], Count = 60, MinSpeed = 700, MaxSpeed = 1700, Drag = 1.6f, Gravity = 500, MinSize = 12, MaxSize = 38,
                    Seconds = 1.7f, Delay = 0.25f,
                },
            }.Anchor(At.Top, 0, -330),
            LevelUpStage.Create(out var hero, out var onlookers),
            new UiNode("Confetti")
            {
                new GachaConfettiController(),
                new UiNode("Falling")
                {
                    new Flurry
                    {
                        Colors = [Colors.Lantern, Colors.Bone, Colors.Ember, Colors.Shallows], Count = 40, Heading = 180, Spread = 9, MinSpeed = 150, MaxSpeed = 340, Drag = 0.05f,
                        MinSize = 10, MaxSize = 22, Seconds = 5.5f, Loops = true, Room = new(560, 80),
                    },
                }.Anchor(At.Middle).Hidden(),
            }.Anchor(At.Top, 0, 20),
            Shape(s_dark.WithAlpha(0), lower: s_dark).Top(290, 1110),
            Shape(s_dark).Fill(0, 1398, 0, 0),
        }.Fill().Beyond());
        canvas.Add(new UiNode("News")
        {
            new FadeEntrance(),
            ViewModel(out PlayerLevelUpPopup.PlayerLevelUpViewModel vm).Out(out var controller),
            Column(0,
                Localized(Text("", Lettering.Title with { Size = 60 }, Colors.Bone, At.Middle), "PlayerLevelUp.Level"),
                new UiNode("Number")
                {
                    new PopIn(),
                    Text("", Lettering.Result with { Size = 256, LineHeight = 0.84f }, Colors.Lantern, At.Middle).Fill().BindValue(() => vm.PlayerLevel)
                }.Size(0, 215)).Top(280, 112, 340),
            // The feed copies them once they are filled.
            new UiNode("Pages")
            {
                Page(Localized(PageTitle(), "PlayerLevelUp.Cards"), 24, out var items, out var cardPage),
                Page(PageTitle().BindKey(() => vm.FeaturesTitleId), 23, out var features, out var featurePage),
            }.Hidden(),
            new UiNode("Feed")
            {
                new LevelUpFeed { CardUnlockSkin = cardPage, FeatureUnlockSkin = featurePage, MessageTransitionIn = TransitionStyle.None }.Out(out var feed),
            }.Bottom(500, 212, 40),
            ChestBanner.Of(vm).Bottom(190, 280, 40).BindActive(() => vm.HasOnlyReward),
        }.Fill());
        features.BindList(() => vm.Features, feature => FeatureWindow.Of(feature).Rising());
        var alsoNew = Column(4,
            Shrinking(Text("", Lettering.Heading, Colors.Lantern, At.Middle)).BindValue(() => vm.OpenFeatures),
            Shrinking(Text("", Lettering.Body with { Size = 36 }, Colors.Bone, At.Middle)).BindValue(() => vm.FeatureUse)
                .BindActive(() => vm.FeatureUse)).BindActive(() => vm.Features.Count);
        cardPage.Owner.AddChild(alsoNew);
        alsoNew.Transform.SetAsFirstSibling();
        // Only one of them is there, so whoever leaves needs one name.
        canvas.Add(Localized(GoOn(UIElements.PlayerLevelUpPopup.Action.Ok), "PlayerLevelUp.Ok").Out(out UiButton ok));
        canvas.Add(GoOn(UIElements.PlayerLevelUpPopup.Action.Claim).Out(out UiButton claim));
        var popup = new PlayerLevelUpPopup
        {
            SortOnTopDepth = true,
            Controller = controller,
            LevelUpFeed = feed,
            AvatarRoot = hero,
            Onlookers = onlookers,
            OkButton = ok,
            ClaimRewardButton = claim,
            ClaimRewardButtonCaption = claim.Owner.GetBelow<UiText>()!,
        };
        items.BindList(() => vm.Items, item => ItemCard.Captioned(item).Rising().With(new UnlockedCard()));
        return popup;
    }

    protected override void Preview(PlayerLevelUpPopup popup)
    {
        var game = PreviewGame.Current;
        popup.Initialize(game.Player.Player, game.PlayerInfo, game.Pipeline, null);
    }

    private static UiNode GoOn(string testId) => Button("", large: true).With(new FadeEntrance()).Named("GoOn").Bottom(128, 52, 120).TestId(testId);

    private static UiNode PageTitle() => Text("", Lettering.Heading, Colors.Bone, At.Middle);

    /// <summary>Stands on the button, whose edge all pages have in common. It comes when the one before has gone.</summary>
    private static UiNode Page(UiNode title, float gap, out UiNode things, out DefaultMessage message)
    {
        const float fade = 0.25f;
        var page = new UiNode("Page")
        {
            new UiColumn { Spacing = 20, Align = At.Bottom },
            new UiNode("Title")
            {
                new UiRow { Spacing = 24, Align = At.Middle },
                Shape(Colors.Ember, 2).Size(0, 4).Grow(),
                title,
                Shape(Colors.Ember, 2).Size(0, 4).Grow(),
            },
            new UiNode("Things") { new UiRow { Spacing = gap, Align = At.Middle } }.Out(out things),
        }.Bottom(500);
        message = page.Add(new DefaultMessage
        {
            BodyText = title.Get<UiText>()!, Badge = things, BadgeStandsUp = false, Sticky = true, Interactive = false, PrerollSecs = fade, FadeInOutTime = fade,
        });
        return page;
    }
}
