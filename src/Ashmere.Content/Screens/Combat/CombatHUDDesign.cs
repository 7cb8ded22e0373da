namespace Ashmere.Content.Screens;

using Ashmere.Combat;
using Ashmere.StoryEngine;
using Ashmere.UX.UserInput;
using static Ashmere.Content.Kit;

public sealed class CombatHUDDesign : HudDesign<CombatHUD>
{
    private const float Margin = 28, Height = 104, ThrowSize = 220;

    /// <summary>Four arcs around the pointer.</summary>
    private static readonly VectorIcon s_ring = Ring("crosshair", 0.65f), s_ringEdge = Ring("crosshair-edge", 1.22f);

    public static SceneObject Crosshair { get; } = CreateCrosshair();

    protected override CombatHUD Design(UiNode canvas)
    {
        var hud = new CombatHUD();
        canvas.Add(ViewModel(out CombatHUDViewModel vm).Out(out var controller));
        // Below everything else, so that buttons don't shoot.
        canvas.Add(new UiNode("Controls") { new UiHitArea(), new CombatControls().Out(out var controls) }.Fill().Beyond());
        canvas.Add(new UiNode("Shade")
        {
            Shape(Colors.Ink.WithAlpha(0.34f), lower: Colors.Ink.WithAlpha(0)).Span(new(0, 0.87f), new(1, 1)),
            Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink.WithAlpha(0.5f)).Span(new(0, 0), new(1, 0.2f)),
            new UiGroup { TakesInput = false },
        }.Fill().Beyond());
        canvas.Add(Wounds(vm));
        canvas.Add(new UiNode("Aim") { new UiNode("Crosshair") { new Crosshair().Out(out var crosshair) } }.Fill().Beyond());

        // What the player has left stays bright while everything else rests.
        canvas.Add(Paused(hud, vm).Out(out var paused));
        var tools = new UiNode("Tools")
        {
            Health(vm),
            Ammo(hud, vm).DrivenBy(GameFeature.CanShowAmmoView),
            new UiNode("Throwables") { Throw(vm).Out(out var throwArea) }.Fill().DrivenBy(GameFeature.UseThrowables)
        }.Fill().Beyond();
        canvas.Add(tools);
        tools.Add(GrenadeOffer(vm));
        tools.Add(IconButton(Icons.Pause, dark: true, size: Height).Anchor(At.UpperLeft, Margin, -Margin).Does(hud.OnPauseClicked).Out(out var pause)
            .DrivenBy(GameFeature.CombatPause));
        AddFloorTools(hud, tools);
        tools.Add(Slider(0.5f, hud.OnPlayerMovementChanged).Named("PlayerMovement").Size(400, 60).Anchor(At.Bottom, 0, 180).Out(out var movement));
        hud.PlayerMovement = movement.Get<UiSlider>()!;
        canvas.Add(SilenceSign.Create(Margin + Height + 16, Margin + 24, out var silence));
        hud.ConnectivityIndicator = silence;
        // It lies over the whole picture, however wide that is.
        canvas.Add(new UiNode("Heads") { new UiNode("Nearest") { new NearestHeadMark() }.Size(200, 200).LessonTarget(HighlightTarget.RotlingHead) }.Fill().Beyond());

        // The next note pushes the last one up behind the score, and leaves time to read it. Long ones leave what is counted there free.
        const float score = 134, note = 114;
        var scores = new UiNode("Scores") { new MessageFeed().Out(out var scoreFeed) }.Size(680, score).Anchor(At.Top, 0, -Margin);
        canvas.Add(new UiNode("Feed")
        {
            new CombatFeed
            {
                MaxMessages = 1, FeedCooloffSecs = 1.6f, Spacing = 14, BriefingMessageSkin = FeedSkins.Briefing(),
                CombatMessageSkin = FeedSkins.Note(Icons.Wave), CallSkin = FeedSkins.Call(),
                BaitRewardTierUpSkin = FeedSkins.Note(Icons.Stash, stackable: false), BaitScoreSkin = FeedSkins.Score(), Scores = scoreFeed,
                ReloadingSkin = FeedSkins.Reloading(),
            }.Out(out var feed),
        }.Size(680, note).Anchor(At.Top, 0, -Margin - score));
        canvas.Add(scores);
        hud.CombatFeed = feed;
        tools.Add(Enemies(vm).Out(out var enemies));
        hud.CompanionHUDs.Add(CompanionCard.Create("Companion1", isLeft: true, Margin, 160, out var left));
        hud.CompanionHUDs.Add(CompanionCard.Create("Companion2", isLeft: false, Margin, 284, out var right));
        tools.Add(left);
        tools.Add(right);

        (hud.Controller, hud.Controls, hud.Crosshair, hud.PauseButton, hud.PauseIndicator) = (controller, controls, crosshair, pause, paused);
        hud.EnemyCount = enemies;
        hud.ReloadGauge = tools.GetBelow<ReloadGauge>(includeInactive: true)!;
        hud.ThrowArea = throwArea.Get<ThrowArea>()!;
        hud.FrontCamera = canvas.Get<Canvas>()!.Camera!;
        return hud;
    }

    /// <summary>The player's own, as over the heads of his friends.</summary>
    private static UiNode Health(CombatHUDViewModel vm) => new UiNode("Health")
    {
        new UiShape { Color = Colors.Plate, Corners = 24, TakesInput = false },
        new UiNode("Edge")
        {
            new UiShape { Color = Color.Clear, Corners = 24, Border = 6, BorderColor = Colors.Rot, TakesInput = false },
            new UiGroup { TakesInput = false }.Out(out var edge)
        }.Fill(),
        Icon(Icons.Health, 48, Colors.Moss).Anchor(At.Left, 20, 0),
        Bar(1, color: Colors.Moss, ground: Colors.Bone.WithAlpha(0.24f)).Span(At.Left, At.Right, 84, -13, 104, -13)
            .Bind(() => vm.PlayerHealth, (Bar bar, float share) => bar.Share = share),
        Text("", Lettering.Number with { Size = 40 }, Colors.Bone, At.Middle).Size(84, 60).Anchor(At.Right, -12, 0).BindValue(() => vm.HealthLeft),
        new HealthPulse { Edge = edge },
    }.Size(412, 76).Anchor(At.LowerLeft, Margin, Margin + Height + 16).BindActive(() => vm.ShowHealth)
        .Bind(() => vm.PlayerHealth, (HealthPulse pulse, float health) => pulse.Health = health);

    private static UiNode Ammo(CombatHUD hud, CombatHUDViewModel vm)
    {
        var button = IconButton(Icons.Reload, size: Height).With(new PressedBy { Keys = [Key.R] }).Does(hud.OnReloadClicked);
        var reload = new UiNode("Reload") { button.BindInteractable(() => vm.CanReload) }.Size(Height, Height);
        var word = TextOverWorld("", Lettering.Subheading).BindKey(() => vm.ReloadingWord).Fit().Anchor(At.Right, At.Left, 16, 0);
        reload.Add(new UiNode("Gauge")
        {
            new UiShape { Color = Color.Clear, Corners = 74, Border = 16, BorderColor = Colors.Ink.WithAlpha(0.8f), TakesInput = false },
            new UiNode("Progress")
            {
                new UiShape
                {
                    Color = Color.Clear, Corners = 71, Border = 10, BorderColor = Colors.Lantern, FillFrom = FillFrom.Clockwise, TakesInput = false
                }.Out(out var progress),
            }.Fill(3),
            word,
            new ReloadGauge { ProgressGauge = progress, ReloadingText = word.GetOrAdd<UiGroup>() },
        }.Fill(-22).Free());
        reload.Add(Localized(TextOverWorld("", Lettering.Subheading), "CombatHUD.Reload").Fit().Anchor(At.Right, At.Left, 20, 0).Free().BindActive(() => vm.IsClipLow));
        return new UiNode("Ammo")
        {
            new UiRow { Spacing = 16 },
            new UiNode("Clip")
            {
                new UiShape { Color = Colors.Plate, Corners = 24, TakesInput = false },
                new UiRow { Spacing = 16, Padding = new Padding(20, 0, 26, 0), Align = At.Left },
                Icon(Icons.Pistol, 68, Colors.Lantern).BindImage(() => vm.WeaponIcon),
                new UiNode("Amount")
                {
                    new UiRow { Align = At.LowerLeft },
                    // As wide as its widest number, so that nothing beside it moves.
                    Text("", Lettering.Title with { Size = 72 }, Colors.Bone, At.Right).BindValue(() => vm.ClipAmmo)
                        .Bind(() => vm.ClipSizeText, (UiText text, string size) => text.Rect.MinSize = new(37 * (size.Length - 1), 0)),
                    Text("", Lettering.Number with { Size = 44, LineHeight = 1.3f }, Colors.Mist).BindValue(() => vm.ClipSizeText),
                },
                new UiNode("Rounds") { new UiRow { Spacing = 8 }, new ClipLook() }
                    .Bind(() => vm.ClipSize, (ClipLook clip, int size) => clip.Size = size)
                    .Bind(() => vm.ClipAmmo, (ClipLook clip, int ammo) => clip.Ammo = ammo),
            }.BindActive(() => vm.ShowAmmo).Size(0, Height),
            reload,
        }.Size(0, Height).Anchor(At.LowerLeft, Margin, Margin).Fit(height: false);
    }

    /// <summary>Two jaws without a gap, as each tooth reaches below its neighbours, and blood along all edges.</summary>
    private static UiNode Wounds(CombatHUDViewModel vm)
    {
        const float length = 190, halfHeight = 150;
        ReadOnlySpan<float> teeth = [0.5f, 0.85f, 0.55f, 1, 0.6f, 0.75f, 0.45f, 0.9f, 0.6f, 1, 0.5f];
        UiNode left = new UiNode("Left").Span(new(0, 0), new(0, 1)).Hidden(), right = new UiNode("Right").Span(new(1, 0), new(1, 1)).Hidden();
        for (var i = 0; i < teeth.Length; i++)
        {
            var up = i / (teeth.Length - 1f);
            left.Add(Tooth(up, teeth[i]));
            right.Add(Tooth(up, teeth[^(i + 1)]));
        }

        var blood = new UiNode("Blood")
        {
            Edge(new(0, 0), new(0, 1)), Edge(new(1, 0), new(1, 1)), Edge(new(0, 0), new(1, 0)), Edge(new(0, 1), new(1, 1)), new UiGroup { TakesInput = false }.Out(out var group),
        }.Fill().Hidden();
        return new UiNode("Wounds")
        {
            blood, left, right, new WoundFrame { Left = left, Right = right, Blood = group },
        }.Fill().Beyond().Bind(() => vm.PlayerHealth, (WoundFrame wounds, float health) => wounds.Health = health)
            .Bind(() => vm.ShowDeathTimer, (WoundFrame wounds, bool alone) => wounds.IsAlone = alone);

        static UiNode Edge(Vector2 from, Vector2 to) => new UiNode("Edge")
        {
            new UiShape { Color = Colors.Rot, Shadow = new Shadow(0, 420, Colors.Rot), TakesInput = false }
        }.Span(from, to);

        // A square on its corner: half of it is in the picture.
        static UiNode Tooth(float up, float share)
        {
            const float side = halfHeight * 1.4142f;
            var square = new UiNode("Square") { new UiShape { Color = Colors.Rot, TakesInput = false } }.Size(side, side).Anchor(At.Middle);
            square.Transform.LocalRotation = Angles.ToRotation(0, 0, 45);
            var tooth = new UiNode("Tooth") { square }.Size(0, 0).Anchor(new Vector2(0.5f, up), At.Middle);
            tooth.Transform.LocalScale = new Vector3(length * share / halfHeight, 1, 1);
            return tooth;
        }
    }

    /// <summary>The cube that leads to the player's own floor, and what he needs there.</summary>
    private static void AddFloorTools(CombatHUD hud, UiNode tools)
    {
        var cube = IconButton(Icons.Ar, dark: true, size: Height).Named("ArSelectButton").LessonTarget(HighlightTarget.ARSelectButton).Does(hud.OnARSelectClicked);
        cube.GetBelow<UiImage>()!.Color = Colors.Lantern;
        cube.Get<UiShape>()!.Shadow = new Shadow(0, 26, Colors.Lantern.WithAlpha(0.5f));
        var glow = new UiNode("Glow")
        {
            new UiShape { Color = Color.Clear, Corners = new Corners(28, 18), Border = 5, BorderColor = Colors.Lantern, TakesInput = false }
        }.Fill(-3).Free();
        var reposition = IconButton(Icons.Ar, dark: true, size: Height).Named("RepositionButton").Does(hud.OnRepositionClicked);
        var outside = new UiNode("Outside")
        {
            new UiShape { Color = Colors.Rot, Corners = new Corners(44, 20), TakesInput = false },
            new UiRow { Padding = new Padding(40, 0, 40, 0) },
            Localized(Text("", Lettering.Heading, Colors.White), "CombatHUD.OutOfPlayArea"),
        }.Size(0, 116).Anchor(At.Middle, 0, 520).Fit(height: false);
        tools.Add(cube.With(glow).Anchor(At.UpperRight, -Margin, -Margin));
        tools.Add(reposition.Anchor(At.UpperRight, -Margin, -Margin));
        tools.Add(outside);
        (hud.ArSelectButton, hud.ArSelectGlow, hud.RepositionButton, hud.OutOfPlayArea) = (cube.Get<UiButton>()!, glow, reposition, outside);
    }

    /// <summary>How many are left of them, or how long the player is left without help.</summary>
    private static UiNode Enemies(CombatHUDViewModel vm) => new UiNode("Enemies")
    {
        Count(
            Icons.Raider, Text("", Lettering.Title with { Size = 76 }, Colors.Bone).BindValue(() => vm.RaiderCount),
            Text("", Lettering.Subheading, Colors.Bone).BindKey(() => vm.EnemiesLeft)).BindActive(() => vm.ShowRaiders),
        Count(
            Icons.Encounter, Text("", Lettering.Title with { Size = 76 }, Colors.Bone).BindValue(() => vm.RotlingCount),
            Localized(Text("", Lettering.Subheading, Colors.Bone), "CombatHUD.RotlingsLeft")).BindActive(() => vm.ShowRotlings),
        Count(Icons.Timer, Text("", Lettering.Title with { Size = 76 }, Colors.Bone).BindValue(() => vm.DeathTimerText)).BindActive(() => vm.ShowDeathTimer),
    }.Top(Height, Margin);

    private static UiNode Count(VectorIcon icon, params ReadOnlySpan<SceneObject> content)
    {
        var plate = new UiNode("Count")
        {
            new UiShape { Color = Colors.Plate, Corners = new Corners(52, 20), TakesInput = false },
            new UiRow { Spacing = 18, Padding = new Padding(12, 0, 34, 0), Align = At.Left },
            new UiNode("Sign")
            {
                new UiShape { Color = Colors.Rot, Corners = new Corners(40, 14), TakesInput = false },
                Icon(icon, 56, Colors.White).Anchor(At.Middle)
            }.Size(80, 80),
        }.Size(0, Height).Anchor(At.Top).Fit(height: false);
        foreach (var part in content)
            plate.Add(part);
        return plate;
    }

    private static UiNode Throw(CombatHUDViewModel vm) => new UiNode("ThrowArea")
    {
        new ThrowArea(),
        new UiShape { Color = Colors.Ink.WithAlpha(0.84f), Corners = new Corners(ThrowSize / 2, 34), Border = 6, BorderColor = Colors.Bone, TakesInput = false },
        new UiNode("Throwable") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(250, 250).Anchor(At.Middle, 0, 20).BindImage(() => vm.ThrowableIcon),
        new UiNode("Badge")
        {
            new UiShape { Color = Colors.Lantern, Corners = 32, Border = 4, BorderColor = Colors.Ink, TakesInput = false },
            new UiRow { Padding = new Padding(14, 0, 14, 0), Align = At.Middle },
            new SizeFitter { Width = true },
            Text("", Lettering.Number with { Size = 46, Font = Fonts.Title(800) }, align: At.Middle).MinSize(36, 0).BindValue(() => vm.ThrowableCount),
        }.Size(0, 64).Anchor(At.UpperRight, At.UpperRight, 10, 16),
    }.Size(ThrowSize, ThrowSize).Anchor(At.LowerRight, -Margin, Margin);

    /// <summary>An empty stone: a first tap asks, a second one buys.</summary>
    private static UiNode GrenadeOffer(CombatHUDViewModel vm)
    {
        var pointer = Pointer(36).Anchor(At.LowerRight, At.Middle, -110, 2).Free();
        pointer.Get<UiShape>()!.Color = Colors.Bone;
        return new UiNode("GrenadeOffer")
        {
            new UiNode("Price")
            {
                new UiShape { Color = Colors.Bone, Corners = new Corners(48, 24), Shadow = LargeShadow },
                new UiRow { Spacing = 24, Padding = new Padding(0, 0, 24, 0), Align = At.Middle },
                new SizeFitter { Width = true },
                pointer,
                new UiNode("Throwable") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(170, 170).BindImage(() => vm.ThrowableIcon),
                Text("", Lettering.Number with { Size = 60, Font = Fonts.Title(800) }).BindValue(() => vm.GrenadeBundleAmount),
                Button("", ButtonKind.Pay, Icons.Coin).BindClick("BuyGrenades").BindValue(() => vm.GrenadeBundlePrice),
                IconButton(Icons.Close).BindClick("DismissBuyConfirm"),
            }.Size(0, 168).Anchor(At.LowerRight, 0, ThrowSize + 100).BindActive(() => vm.ShowGrenadePurchaseTooltip),
            new UiNode("Offer")
            {
                new UiShape { Color = Colors.Ink.WithAlpha(0.84f), Corners = new Corners(ThrowSize / 2, 34), Border = 6, BorderColor = Colors.Mist },
                new UiNode("Throwable") { new UiGroup { Grey = 1, Alpha = 0.7f }, new UiImage { TakesInput = false, KeepProportions = true } }
                    .Size(250, 250).Anchor(At.Middle, 0, 20).BindImage(() => vm.ThrowableIcon),
                new UiNode("Badge")
                {
                    new UiShape { Color = Colors.Lantern, Corners = 32, Border = 4, BorderColor = Colors.Ink, TakesInput = false },
                    Icon(Icons.Plus, 44).Anchor(At.Middle),
                }.Size(64, 64).Anchor(At.UpperRight, At.UpperRight, 10, 16),
            }.Size(ThrowSize, ThrowSize).Anchor(At.LowerRight).BindClick("BuyGrenades").IgnoresSecondClick(),
        }.Size(ThrowSize, ThrowSize).Anchor(At.LowerRight, -Margin, Margin).BindActive(() => vm.ShowBuyGrenadesButton);
    }

    private static UiNode Paused(CombatHUD hud, CombatHUDViewModel vm)
    {
        var goOn = Localized(Button("", large: true), "CombatHUD.Paused.GoOn").Size(0, 144).Does(hud.OnPauseClicked).BindInteractable(() => vm.IsUnpauseButtonActive);
        var flee = Localized(Button("", ButtonKind.Third, Icons.Flee), "CombatHUD.Paused.Flee").Does(hud.OnFleeClicked);
        var paused = new UiNode("Paused")
        {
            new UiShape { Color = Colors.Ink.WithAlpha(0.5f) },
            new Colourless(),
            new UiNode("Panel")
            {
                new UiShape { Color = Colors.Bone, Corners = new Corners(120, 28), Shadow = LargeShadow },
                new UiColumn { Spacing = 24, Padding = new Padding(48, 170, 48, 48) },
                new UiNode("Sign")
                {
                    new UiShape { Color = Colors.Ink, Corners = new Corners(115, 34), Border = 10, BorderColor = Colors.Bone, TakesInput = false },
                    Icon(Icons.Pause, 120, Colors.Bone).Anchor(At.Middle),
                }.Size(230, 250).Anchor(At.Top, At.Top, 0, 112).Free().Out(out var header),
                goOn,
                flee,
                Text("", Lettering.Label, Colors.Ash, At.Middle, wrap: true).BindValue(() => vm.FleeCost).BindActive(() => vm.HasFleeCost),
            }.Size(700, 498).Anchor(At.Middle, 0, 71).Fit(width: false),
        }.Fill().Beyond();
        (hud.PauseHeader, hud.PauseHeaderStandardOffsetFromTop, hud.PauseHeaderOnBaitOffsetFromTop) = (header.Rect(), 112, 100);
        return paused;
    }

    private static VectorIcon Ring(string name, float pen) => new VectorIcon(name).Stroke(
        "M20.81 15.74A9.57 9.57 0 0 1 15.74 20.81M8.26 20.81A9.57 9.57 0 0 1 3.19 15.74M3.19 8.26A9.57 9.57 0 0 1 8.26 3.19M15.74 3.19A9.57 9.57 0 0 1 20.81 8.26", pen);

    private static UiNode CreateCrosshair()
    {
        var crosshair = new UiNode("Look")
        {
            new UiGroup { TakesInput = false }.Out(out var group),
            new UiNode("Ring") { Icon(s_ringEdge, 296, Colors.Ink.WithAlpha(0.6f)).Anchor(At.Middle), Icon(s_ring, 296, Colors.Bone).Anchor(At.Middle) }.Out(out var ring),
            new UiNode("Point") { new UiShape { Color = Colors.Ember, Corners = 13, Border = 5, BorderColor = Colors.Ink, TakesInput = false } }.Size(25, 25).Anchor(At.Middle),
        }.Anchor(At.Middle);
        crosshair.Add(new CrosshairLook { Group = group, Ring = ring });
        return crosshair;
    }
}
