namespace Ashmere.Content.Screens;

using Ashmere.Combat;

/// <summary>What hangs in the air of a fight: how much is left of somebody, and what a shot was worth.</summary>
public static class FightLabels
{
    private const float SignSize = 124, SignGap = 26;

    /// <summary>About as wide as the shoulders below it.</summary>
    public static SceneObject HealthBar { get; } = CreateHealthBar(140, 22, 5, Colors.Rot, Colors.Ink.WithAlpha(0.78f));

    /// <summary>Of somebody on the player's side, with a heart.</summary>
    public static SceneObject FriendHealthBar { get; } = CreateFriendHealthBar();

    /// <summary>Of whom the player came to save: under the sign that the map had for him, as a crowd may hide him.</summary>
    public static SceneObject SurvivorHealthBar { get; } = CreateSurvivorHealthBar();

    public static SceneObject Notification { get; } = CreateNotification();

    private static UiNode CreateFriendHealthBar()
    {
        var bar = CreateHealthBar(140, 26, 6, Colors.Moss, Colors.Ink).Named("FriendHealthBar");
        bar.Add(Kit.Icon(Icons.Health, 56, Colors.Ink).Anchor(At.Left, At.Middle));
        bar.Add(Kit.Icon(Icons.Health, 42, Colors.Moss).Anchor(At.Left, At.Middle));
        return bar;
    }

    private static UiNode CreateSurvivorHealthBar()
    {
        var bar = CreateFriendHealthBar();
        bar.Add(new UiNode("Sign")
        {
            Kit.Pointer(40).Anchor(At.Bottom, At.Middle, 0, 6),
            Kit.Shape(Colors.Ink, 32).Fill(),
            Kit.Shape(Colors.Lantern, 26).Fill(6),
            Kit.Icon(Icons.Survivor, 92, Colors.Ink).Anchor(At.Middle),
        }.Size(SignSize, SignSize).Anchor(At.Top, At.Bottom, 0, SignGap));
        bar.Get<CombatHealthBar>()!.SignHeight = SignSize + SignGap;
        return bar;
    }

    /// <param name="margin">Of the ground around the bar.</param>
    public static UiNode CreateHealthBar(float width, float height, float margin, Color color, Color ground)
    {
        var bar = new UiNode("HealthBar")
        {
            new UiGroup().Out(out var look),
            Kit.Shape(ground, height / 2).Fill().Named("Background").Out(out var background),
            Slider("Delayed", Colors.White, height, margin).Out(out var delayed),
            Slider("Health", color, height, margin).Out(out var health),
        }.Size(width, height);
        bar.Add(new CombatHealthBar
        {
            Look = look,
            Background = background,
            DelayedProgressBar = delayed.Get<UiSlider>()!,
            ProgressBar = health.Get<UiSlider>()!,
            Fill = health.GetBelow<UiShape>(includeInactive: true)!,
        });
        return bar;
    }

    private static UiNode Slider(string name, Color color, float height, float margin)
    {
        var slider = new UiNode(name) { Kit.Shape(color, height / 2 - margin).Fill().Named("Fill").Out(out var fill) }.Fill(margin);
        slider.Add(new UiSlider { Fill = fill.Rect(), Interactable = false });
        return slider;
    }

    private static UiNode CreateNotification()
    {
        var notification = new UiNode("Notification")
        {
            new UiGroup().Out(out var look),
            new UiNode("Words")
            {
                new PopIn(),
                Word(92).Anchor(At.Middle, At.Bottom).Out(out var main),
                Word(56).Anchor(At.Middle, At.Top, 0, 4).Out(out var multiplier),
            }.Out(out var words),
        };
        // Beside the bar over the same head.
        words.Anchor(At.Middle, -80, 90).Transform.LocalAngles = new(0, 0, 5);
        notification.Add(new CombatNotificationView
        {
            Look = look,
            MainText = main.Get<UiText>()!,
            MultiplierText = multiplier.Get<UiText>()!,
            StrongMain = Colors.Lantern,
            StrongMultiplier = Colors.Bone,
            WeakMain = Colors.Mist,
            WeakMultiplier = Colors.Mist,
        });
        return notification;
    }

    private static UiNode Word(float size)
    {
        var word = Kit.TextOverWorld("", Lettering.Heading with { Font = Fonts.Title(800), Size = size, LineHeight = 0.9f }, Colors.Bone, At.Middle);
        word.Get<UiText>()!.Outline = 8;
        return word.Fit();
    }
}
