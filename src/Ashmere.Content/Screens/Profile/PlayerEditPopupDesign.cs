namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class PlayerEditPopupDesign : PopupDesign<PlayerEditPopup>
{
    protected override PlayerEditPopup Design(UiNode canvas)
    {
        var popup = new PlayerEditPopup();
        var answers = Badge().Hidden();
        canvas.Add(PageGround(PageView.Create()));
        canvas.Add(ProfilePage.Head(2, popup.OnCloseClick, popup.OnProfileClick, popup.OnAchievementsClick, null, out _, out _));
        canvas.Add(new UiNode("Page")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(44, 0) },
            new UiColumn { Padding = new Padding(PageMargin, 32), Spacing = 26 },
            List(
                // Whoever taps his own face looks for himself.
                Yourself(popup),
                Setting(Icons.Encounter, "PlayerSettings.Gore", out var gore),
                Setting(Icons.Sound, "PlayerSettings.SoundEffects", out var sounds),
                Setting(Icons.Music, "PlayerSettings.Music", out var music),
                Setting(Icons.Street, "PlayerSettings.StreetNames", out var streets),
                Setting(Icons.Ads, "PlayerSettings.TargetedAds", out var ads, IconButton(Icons.Info, size: 72).Does(popup.ToggleTargetedAdsInfo))),
            Localized(Text("", Lettering.Small, Colors.Ash, wrap: true), "PlayerSettings.TargetedAdsInfo").Hidden().Out(out UiText explanation),
            Row(16,
                Dropdown(Icons.Globe).Grow().Out(out var languages),
                Localized(SmallButton("", ButtonKind.Third), "PlayerSettings.Apply").Does(popup.OnSubmitClick).Size(260, 88)),
            Account(out var gameSave),
            Row(20, Link(Icons.Help, "PlayerSettings.Help", popup.OnClickFaqs, leadsOut: true).With(answers), Spring()).With(new NeedsHelpDesk()),
            Row(
                20, Link(Icons.Shield, "PlayerSettings.PrivacyPolicy", popup.OnPrivacyPolicyClick),
                Link(Icons.Report, "PlayerSettings.TermsOfService", popup.OnTermsOfServiceClick)),
            // What few ever need lies at the foot.
            Spring(),
            Advanced(popup),
        }.Fill(0, ProfilePage.SheetTop, 0, 0));
        (popup.GoreToggle, popup.SfxToggle, popup.MusicToggle, popup.StreetNameToggle, popup.TargetedAdsToggle) = (gore, sounds, music, streets, ads);
        (popup.GameSave, popup.HelpBadge, popup.HelpBadgeLabel) = (gameSave, answers, answers.Get<Badge>()!.Label!);
        popup.ShowTargetedAdsInfo = explanation.Owner;
        popup.LanguageDropdown = languages.Get<UiDropdown>()!;
        return popup;
    }

    /// <summary>Leads to the profile.</summary>
    private static UiNode Yourself(PlayerEditPopup popup)
    {
        var face = Avatar(null, 1, 150);
        face.Get<UiShape>()!.LowerColor = null;
        var node = new UiNode("Yourself")
        {
            ViewModel(out PlayerProfileViewModel vm).Out(out var controller),
            new UiHitArea(),
            new UiButton { Clicked = { popup.OnProfileClick } },
            new UiRow { Padding = new Padding(28, 0, 28, 0), Spacing = 28, Align = At.Left, Stretch = false },
            face.BindColor(() => vm.DiscColor),
            Column(10,
                Row(12,
                    Shrinking(Text("", Lettering.Title).Grow(), 36).BindValue(() => vm.Name),
                    Localized(Text("", Lettering.Number with { Size = 34 }, Colors.Ash), "PlayerProfile.Title"),
                    Icon(Icons.Next, 40, Colors.Ash)),
                Row(16,
                    new UiNode("Level")
                    {
                        new UiShape { Color = Colors.Lantern, Corners = 14, TakesInput = false },
                        Text("", Lettering.Heading with { Size = 40 }, align: At.Middle).Fill().BindValue(() => vm.Level),
                    }.Size(58, 48),
                    Bar(0, color: Colors.Lantern).Grow().Bind(() => vm.XpShare, (Bar bar, float share) => bar.Share = share)),
                Row(12,
                    Text("", Lettering.Number with { Size = 32 }, Colors.LanternFoot).BindValue(() => vm.NextLevel),
                    Shrinking(Text("", Lettering.Number with { Size = 32 }, Colors.Ash), 18).Grow().BindValue(() => vm.NextUnlocks)).BindActive(() => vm.NextLevel)).Grow(),
        }.Size(0, 226);
        face.Find("Portrait")!.BindImage(() => vm.Face);
        popup.Yourself = controller;
        return node;
    }

    private static UiNode Setting(VectorIcon icon, string textId, out UiToggle toggle, params ReadOnlySpan<SceneObject> before)
    {
        var node = Toggle(true);
        toggle = node.Get<UiToggle>()!;
        return Localized(ListRow(icon, "", [.. before, node]), textId);
    }

    private static UiNode Account(out GameSaveSettings settings)
    {
        settings = new GameSaveSettings { SavedColor = Colors.Mere, NotSavedColor = Colors.Rot };
        var waiting = Waiting().Hidden();
        var node = Column(12,
            Row(16,
                Icon(Icons.Check, 48).Out(out UiImage state),
                Text("", Lettering.Body, wrap: true).Grow().Out(out UiText text),
                waiting,
                IconButton(Icons.Info, size: 72).Does(settings.OnInfoClicked),
                IconButton(Icons.Cup, size: 72).Does(settings.OnAchievementsClicked),
                SmallButton("", icon: Icons.Play).Does(settings.OnConnectClicked).Out(out UiButton connect)),
            Localized(Text("", Lettering.Small, Colors.Ash, wrap: true), "PlayerSettings.SavingDescriptionAndroid")).Named("Account");
        (settings.StateIcon, settings.StateText, settings.ConnectButton, settings.ConnectingOverlay) = (state, text, connect, waiting);
        settings.ConnectText = connect.Owner.Find("Label")!.Get<UiText>()!;
        node.Add(settings);
        return node;
    }

    /// <summary>Opens with a tap, as it would only puzzle who looks for the sound.</summary>
    private static UiNode Advanced(PlayerEditPopup popup)
    {
        var more = Column(12, Desk(), Text("", Lettering.Small with { Size = 22 }, Colors.Ash.WithAlpha(0.7f)).Out(out UiText version)).Hidden();
        (popup.Advanced, popup.VersionText) = (more, version);
        return Column(0,
            Column(0, Text("© OpenStreetMap contributors", Lettering.Small with { Size = 28 }, Colors.Ash).Out(out var thanks)).With(new MapCredit { Thanks = thanks }),
            new UiNode("Advanced")
            {
                new UiHitArea(),
                new UiRow { Spacing = 10, Align = At.Left, Stretch = false },
                new UiButton { Clicked = { popup.ToggleAdvanced } },
                Localized(Text("", Lettering.Label, Colors.Ash), "PlayerSettings.Advanced"),
                Icon(Icons.Down, 30, Colors.Ash),
            }.Size(0, 64),
            more);
    }

    private static UiNode Desk()
    {
        var node = Column(12,
            List(
                Localized(ListRow(Icons.Compass, "", Input("").Size(520, 76).Out(out var place)), "PlayerSettings.Place"),
                Localized(ListRow(Icons.Map, "", Input("").Size(520, 76).Out(out var map)), "PlayerSettings.Map")),
            Localized(Text("", Lettering.Small, Colors.Ash, wrap: true), "PlayerSettings.PlaceAfterRoaming").Out(out var roaming),
            Localized(Text("", Lettering.Small, Colors.Ash), "Map.Reading").Hidden().Out(out var reading),
            Text("", Lettering.Small, Colors.Rot, wrap: true).Out(out var problem)).Named("Desk");
        TextInput placeInput = place.Get<TextInput>()!, mapInput = map.Get<TextInput>()!;
        placeInput.SelectsAll = mapInput.SelectsAll = true;
        node.Add(new MapReadingSign { Sign = reading });
        node.Add(new DesktopSettings { Place = placeInput, Map = mapInput, Roaming = roaming, Problem = problem.Get<UiText>()! });
        return node;
    }

    private static UiNode Link(VectorIcon icon, string textId, Action open, bool leadsOut = false) => new UiNode("Link")
    {
        new UiShape { Color = Colors.Sand, Corners = 18 },
        new UiRow { Padding = new Padding(24, 0, 24, 0), Spacing = 16 },
        new UiButton { Clicked = { open } },
        Icon(icon, 38),
        Localized(Text("", Lettering.Number with { Size = 34 }).Grow(), textId),
        Icon(leadsOut ? Icons.Link : Icons.Next, 30, Colors.Ash),
    }.Size(0, 88).Grow();
}
