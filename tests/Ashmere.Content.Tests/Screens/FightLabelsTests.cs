namespace Ashmere.Content.Tests.Screens;

using System.Numerics;
using Ashmere.Combat;
using Ashmere.Content.Screens;
using ObjectPool;
using DamageAmountType = Ashmere.Combat.CombatController.DamageAmountType;

public sealed class FightLabelsTests
{
    private readonly World _world = new();
    private readonly SceneObject _head;
    private readonly SceneObject _canvas;

    public FightLabelsTests()
    {
        _head = _world.ActiveScene.Add("Head");
        _head.Transform.Position = new(0, 1.6f, 8);
        var eye = _world.ActiveScene.Add("Eye");
        eye.Add<Camera>();
        _canvas = eye.AddChild(new UiNode("Labels") { new Canvas { Mode = CanvasMode.Camera, Camera = eye.Get<Camera>(), PlaneDistance = 5 } });
    }

    [Fact]
    public void A_bar_appears_with_the_first_wound_and_fades()
    {
        var bar = Hang(FightLabels.HealthBar).Get<CombatHealthBar>()!;
        bar.Init(_head, 100, 100, hero: null, hideAtStart: true, permanent: false, fadeWhenInCover: false);
        Play(1);
        Assert.Equal((0, false), (bar.Look.Alpha, bar.ProgressBar.Owner.Active));

        bar.Reduce(40, DamageAmountType.Normal);
        Play(0.1f);
        Assert.Equal((1, 60, 100), (bar.Look.Alpha, bar.ProgressBar.Value, bar.DelayedProgressBar.Value));
        bar.Reduce(20, DamageAmountType.Secondary);
        Assert.Equal(1, bar.Look.Alpha);
        Play(1);
        Assert.Equal(40, bar.DelayedProgressBar.Value, 0.5f);
        Play(2);
        Assert.Equal(0.1f, bar.Look.Alpha);

        bar.Reduce(50, DamageAmountType.Normal);
        Play(1);
        Assert.True(bar.Owner.Active);
        Play(1);
        Assert.False(bar.Owner.Active);
    }

    [Fact]
    public void A_death_at_the_first_blow_needs_no_bar()
    {
        var bar = Hang(FightLabels.HealthBar).Get<CombatHealthBar>()!;
        bar.Init(_head, 100, 100, hero: null, hideAtStart: true, permanent: false, fadeWhenInCover: false);

        bar.Reduce(100, DamageAmountType.Normal);

        Assert.False(bar.ProgressBar.Owner.Active);
    }

    [Fact]
    public void Whoever_still_stands_has_something_left_to_see()
    {
        var bar = Hang(FightLabels.HealthBar).Get<CombatHealthBar>()!;
        bar.Init(_head, 100, 100, hero: null, hideAtStart: true, permanent: false, fadeWhenInCover: false);

        bar.Reduce(99.9f, DamageAmountType.Normal);
        Play(3);

        Assert.True(bar.Owner.Active && bar.Background.Active);
        Assert.InRange(bar.ProgressBar.Share, 0.05f, 0.1f);
    }

    [Fact]
    public void In_a_crowd_bars_lie_above_each_other_and_that_of_a_friend_where_he_is()
    {
        var bars = new List<CombatHealthBar>();
        for (var i = 0; i < 4; i++)
        {
            var isFriend = i == 3;
            var bar = Hang(isFriend ? FightLabels.FriendHealthBar : FightLabels.HealthBar).Get<CombatHealthBar>()!;
            bar.Init(_head, 100, 100, hero: null, hideAtStart: false, permanent: isFriend, fadeWhenInCover: false);
            bar.Reduce(40, DamageAmountType.Normal);
            bars.Add(bar);
        }

        Play(1);

        var eye = _canvas.Get<Canvas>()!.Camera!;
        List<float> heights = [.. bars.Select(bar => eye.WorldToViewport(bar.Transform.Position).Y)];
        Assert.Equal(heights[3], heights.Min());
        heights.Sort();
        var least = 22 / _canvas.Get<Canvas>()!.Rect.Height / MathF.Sqrt(8 / 5f);
        Assert.All(heights.Zip(heights.Skip(1)), pair => Assert.True(pair.Second - pair.First >= least, string.Join(' ', heights)));

        // Whoever flies right past the eye doesn't stop the game.
        _head.Transform.Position = new(0, 1.6f, 0.0002f);
        Play(0.1f);
    }

    [Fact]
    public void In_a_wide_window_bars_side_by_side_lie_at_the_same_height()
    {
        _world.Use<Screen>().Size = new(1920, 1080);
        var neighbour = _world.ActiveScene.Add("Neighbour");
        neighbour.Transform.Position = _head.Transform.Position + new Vector3(1, 0, 0);
        List<CombatHealthBar> bars = [.. new[] { _head, neighbour }.Select(head =>
        {
            var bar = Hang(FightLabels.HealthBar).Get<CombatHealthBar>()!;
            bar.Init(head, 100, 100, hero: null, hideAtStart: false, permanent: false, fadeWhenInCover: false);
            bar.Reduce(40, DamageAmountType.Normal);
            return bar;
        })];

        Play(1);

        Assert.Equal(bars[0].Transform.Position.Y, bars[1].Transform.Position.Y, 0.01f);
    }

    [Theory]
    [InlineData(true, false, 1, false, "Headshot", "Strong", true)]
    [InlineData(false, false, -1, false, "Weak", "", false)]
    [InlineData(true, true, 1, false, "Missed", "", true)]
    [InlineData(true, false, 1, true, "Ineffective", "", false)]
    public void Words_tell_what_a_shot_was_worth(
        bool isHeadshot, bool missed, float damageMultiplier, bool isIneffective, string main, string multiplier, bool isStrong)
    {
        var words = Hang(FightLabels.Notification).Get<CombatNotificationView>()!;

        words.UpdateText(isHeadshot, missed, damageMultiplier, playerShot: true, isIneffective);

        Assert.Equal((main, multiplier), (Key(words.MainText), Key(words.MultiplierText)));
        Assert.Equal(isStrong ? words.StrongMain : words.WeakMain, words.MainText.Color);

        static string Key(UiText text) => text.Text.Split('.')[^1].Trim(']', '#');
    }

    [Fact]
    public void Words_make_room_for_the_next_and_come_back_as_they_were()
    {
        var first = Hang(FightLabels.Notification);
        var words = first.Get<CombatNotificationView>()!;
        var plain = words.MainText.Color;
        words.SetWeakSkin();
        Play(1);
        words.OverrideDestroyTime(0.2f);
        Play(0.3f);
        Assert.False(first.Active);

        Assert.Same(first, Hang(FightLabels.Notification));
        Assert.Equal(plain, words.MainText.Color);
        words.OverrideDestroyTime(9);
        Play(3.1f);
        Assert.False(first.Active);
    }

    [Theory]
    [InlineData(0.2f, 0.3f, false)]
    [InlineData(0.2f, 0, false)]
    [InlineData(3, 0.3f, true)]
    [InlineData(3, 0, true)]
    public void Words_over_heads_side_by_side_never_lie_over_one_another(float metresAside, float secondsBetween, bool staysThere)
    {
        var first = Hang(FightLabels.Notification);
        Play(secondsBetween);

        first.Get<CombatNotificationView>()!.MakeRoomFor(_head.Transform.Position + new Vector3(metresAside, 0, 0), _canvas.Get<Canvas>()!);
        Play(0.1f);

        Assert.Equal(staysThere, first.Active);
    }

    [Theory]
    [InlineData(1.5f)]
    [InlineData(8)]
    [InlineData(25)]
    public void Words_rise_as_far_on_the_screen_from_near_and_far(float ahead)
    {
        _head.Transform.Position = new(0, 0, ahead);
        var words = Hang(FightLabels.Notification);

        Play(1);

        Assert.InRange(_canvas.Get<Canvas>()!.Camera!.WorldToViewport(words.Transform.Position).Y - 0.5f, 0.02f, 0.06f);
    }

    [Theory]
    [InlineData(-3, 8, "Head", "Extra damage")]
    [InlineData(3, 8, "Head", "Extra damage")]
    [InlineData(-1.2f, 2, "Extra damage", "")]
    [InlineData(1.2f, 2, "Head", "Extra damage")]
    [InlineData(-9, 30, "Head", "Extra damage")]
    [InlineData(9, 30, "Head", "Extra damage")]
    public void Words_at_the_edge_stay_whole(float aside, float ahead, string main, string multiplier)
    {
        _head.Transform.Position = new(aside, 1.6f, ahead);
        var words = Hang(FightLabels.Notification).Get<CombatNotificationView>()!;
        words.UpdateText(main, multiplier);
        Play(0.05f);

        Span<Vector3> corners = stackalloc Vector3[4];
        var eye = _canvas.Get<Canvas>()!.Camera!;
        for (var i = 0; i < 20; i++)
        {
            Play(0.05f);
            foreach (var text in new[] { words.MainText, words.MultiplierText })
            {
                text.Rect.WorldCorners(corners);
                foreach (var corner in corners)
                    Assert.InRange(eye.WorldToViewport(corner).X, 0, 1);
            }
        }
    }

    private SceneObject Hang(SceneObject template) =>
        PoolManager.PooledInstantiate(template, _head.Transform.Position, Quaternion.Identity, _canvas.Transform, worldSpace: true, Activation.TemplateState);

    private void Play(float seconds)
    {
        for (; seconds > 0.001f; seconds -= 0.05f)
            _world.Frame(0.05f);
    }
}
