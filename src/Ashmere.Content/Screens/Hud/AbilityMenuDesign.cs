namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>The column at the map's left edge: abilities, and the way to the cup.</summary>
internal static class AbilityMenuDesign
{
    private const float Size = 88, Spacing = 22, MaximizedScale = 1.3f;

    public static UiNode Build(out AbilityMenuController menu, out UiButton tournament)
    {
        // From the top down: bike, flares, free roam, tournament. Each is the button of an AbilityMenuItem.
        UiNode[] items = [TolvarsBikeDesign.Build(out var bike), RallyFlagDesign.Build(out var rallyFlag), FreeRoamDesign.Build(out var freeRoam)];
        var node = new UiNode("AbilityMenu")
        {
            new UiGroup().Out(out var root),
            new UiNode("ClickCatcher") { new UiHitArea(), new UiButton().Out(out var catcher) }.Fill().Beyond(),
            new UiNode("Buttons") { new UiColumn { Spacing = Spacing, Stretch = false } }.Size(Size, 0).Anchor(At.UpperLeft, HudMargin, -236).Fit(width: false).Out(out var column),
        }.Fill().Beyond(Yielding.AtTop);
        foreach (var item in items)
            column.Add(item);
        column.Add(Cup().Out(out tournament));
        menu = new AbilityMenuController
        {
            RootCanvasGroup = root,
            AbilityButtons = column,
            ClickCatcher = catcher,
            ButtonMaximizedScale = MaximizedScale,
            Bike = bike,
            RallyFlag = rallyFlag,
            FreeRoam = freeRoam,
            Items = [.. items.Select(item => item.Get<AbilityMenuItem>()!)],
        };
        node.Add(menu);
        return node;
    }

    private static UiNode Cup()
    {
        UiNode button = IconButton(Icons.Cup, dark: true).Named("tournament"), badge = Badge(gain: true);
        button.Add(new TournamentMainHUDController());
        button.Add(new UiNode("Waiting")
        {
            PopupDesign.ViewModel(out TournamentMainHUDViewModel vm),
            badge.BindActive(() => vm.HasNotifications).BindValue(() => vm.NotificationCount).Hidden()
        }.Fill().Free());
        return button;
    }

    /// <summary>An ability's button, and the panel that opens beside it.</summary>
    public static UiNode Item(AbilityMenuItem item, VectorIcon icon, UiNode content)
    {
        var button = IconButton(icon, dark: true).Named("MenuButton");
        button.Add(new UiNode("OpenFace")
        {
            new UiGroup().Out(out var openFace),
            new UiShape { Color = Colors.Lantern, Corners = new Corners(24, 14), Footing = 6, FootingColor = Colors.LanternFoot, TakesInput = false },
            Icon(icon, 50).Anchor(At.Middle, 0, 3),
        }.Fill().Free());
        var node = new UiNode(item.GetType().Name)
        {
            button,
            new UiNode("Panel")
            {
                new UiGroup().Out(out var panel),
                new UiShape { Color = Colors.Bone, Corners = new Corners(44, 18), Shadow = LargeShadow },
                new UiColumn { Padding = 40, Spacing = 24 },
                Pointer(40).Anchor(At.UpperLeft, At.Middle, 0, -107).Free().Out(out UiShape pointer),
                content,
            }.Size(868, 0).Anchor(At.UpperLeft, 148, 56).Free().Fit(width: false),
        }.Size(Size, Size);
        pointer.Color = Colors.Bone;
        (item.MenuButton, item.ScalingButton, item.FadingPanel, item.OpenFace) = (button.Get<UiButton>()!, button, panel, openFace);
        node.Add(item);
        return node;
    }
}
