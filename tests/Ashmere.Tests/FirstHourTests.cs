namespace Ashmere.Tests;

using Ashmere.StoryEngine;

/// <summary>Whoever is quicker than a lesson, or looks at another page in its middle, is led on.</summary>
public sealed class FirstHourTests
{
    private static StoryManager Story => StoryManager.Instance;

    [Fact]
    public void Whoever_closes_his_reward_as_its_cards_come_to_rest_has_left_their_lesson()
    {
        using var game = new GameRun();
        game.EnterMap();
        var player = Story.Player!;
        player.GetItem(CurrencyHelpers.SoftCurrency)!.Amount = 10_000;
        var isAtRest = false;
        Story.GameEventListeners += (e, _) => isAtRest |= e == GameEvent.GachaOpenAnimationCompleted;
        for (var frames = 0; frames < 4; frames++)
        {
            player.AwardedRewards.Add(new GachaModel("GoldenStash", 1, GachaSource.None, 0, false) { Items = { new ItemModel { Id = player.CurrentWeaponId!, Amount = 50 } } });
            PopupManager.Instance.Open<RewardPopup>(popup => popup.Initialize(Story.Pipeline!, player, null, RewardPopupType.Basic, collectAllRewards: false));
            var reward = game.Popup<RewardPopup>();
            Story.BeginChapter<CardUpgradeContextTutorial>();
            reward.OpenPack();
            reward.OnRevealAllClick();
            isAtRest = false;
            game.Until(() => isAtRest);
            game.Run(frames * 0.03f);
            Assert.True(Story.HasOngoingTutorial());
            reward.OnCloseClick();
            game.Run(0.2f);
            Assert.False(Story.HasOngoingTutorial(), $"{frames} frames later");
        }

        Assert.Empty(game.Problems);
    }

    [Fact]
    public void The_question_where_the_player_lives_comes_again_after_another_page()
    {
        using var game = new GameRun(change: build => (build.DisableTutorialIntro, build.DisableTutorialUntilLocation) = (false, true));
        game.EnterMap();
        game.Popup<LocationPermissionHeadsUpPopup>();
        GameRun.States.ApplyStateTransition("inventory");
        game.Popup<CollectionPopup>();
        GameRun.States.ApplyStateTransition("close");
        game.Popup<LocationPermissionHeadsUpPopup>();
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Whoever_fights_in_the_harbour_before_its_lesson_is_led_on()
    {
        using var game = new GameRun();
        game.EnterMap();
        Story.BeginChapter<Map101>();
        Story.Event(GameEvent.OnFightButtonClick, null);
        game.Until(Story.IsRunningChapter<WaitForWeaponChange>);
    }

    /// <summary>A lesson may come while one is open, or leave the way to it.</summary>
    [Fact]
    public void Menus_of_the_map_can_be_closed_in_every_lesson()
    {
        using var game = new GameRun();
        game.EnterMap(7);
        // Nobody has such menus in his first fights and before he has a face.
        var lessons = typeof(StoryChapter).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(StoryChapter)) && !type.IsAbstract
            && !type.IsSubclassOf(typeof(FightChapter)) && type != typeof(FirstTimeAvatar) && type != typeof(FirstTimeLocation));
        Assert.All(lessons, type => Assert.True(((StoryChapter)Activator.CreateInstance(type)!).IsEnabled(GameFeature.CloseAbilityMenu), type.Name));

        var menu = game.ShowContextMenu();
        menu.Maximize();
        Story.BeginChapter<ZoomContextTutorial>();
        menu.Minimize();
        Assert.Equal(ContextMenuState.Minimized, menu.MenuState);

        // What a lesson says about the map waits until nothing lies over it.
        game.Until(() => Story.Guide.IsGuiding);
        var abilities = AbilityMenuController.Instance!;
        abilities.Open(abilities.FreeRoam);
        game.Until(() => !Story.Guide.IsGuiding);
        abilities.CloseAll();
        game.Until(() => Story.Guide.IsGuiding);

        // Escape doesn't lead out of the trader's lesson, but closes them.
        Story.BeginChapter<ShopContextTutorial>();
        PopupManager.Instance.Close(game.Popup<TutorialEndPopup>());
        game.Until(() => Story.Guide.IsGuiding);
        abilities.Open(abilities.FreeRoam);
        game.Run(1);
        game.Press(Key.Escape);
        Assert.False(abilities.IsOpen());
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void What_only_the_players_own_town_has_is_announced_there()
    {
        using var game = new GameRun(change: build =>
        {
            FirstHour.Choose(isPlayed: true, isFollowed: true);
            build.DisableTutorialUntilLocation = true;
        });
        game.EnterMap(7);
        game.Popup<LocationPermissionHeadsUpPopup>();
        Assert.Equal([GameFeature.WeaponModsPlayable, GameFeature.HeroTalentsPlayable], FindNews(5));
        Assert.Empty(FindNews(6));

        Story.EndOfStory(true);
        foreach (var lesson in (string[])[
            Checkpoint.RealWorldAccessed, Checkpoint.MapMarkersFirstTimeReveal, Checkpoint.ShopTutorialCompleted, Checkpoint.PanTutorialCompleted, Checkpoint.TutorialIntroCompleted
        ])
            Story.MarkCheckpoint(lesson);
        Assert.Empty(new[] { GameFeature.GuildJoinEnabled, GameFeature.FreeRoamMode, GameFeature.Safehouse }.Except(FindNews(7)));
        LookAtCards();
        game.Popup<PlayerLevelUpPopup>();
        game.Run(3);
        game.Tap("All right");
        game.Until(() => GameRun.IsOnMap);
        LookAtCards();
        game.Until(() => GameRun.IsOnMap);
        game.Run(2);
        Assert.False(PopupManager.Instance.IsOpen<PlayerLevelUpPopup>());
        Assert.Empty(game.Problems);

        void LookAtCards()
        {
            GameRun.States.ApplyStateTransition("inventory");
            game.Popup<CollectionPopup>();
            GameRun.States.ApplyStateTransition("close");
        }

        static IEnumerable<GameFeature> FindNews(int level) =>
            new PlayerLevelUpPopup.PlayerLevelUpViewModel(Story.Player!, Story.Pipeline!, level).Features.Select(feature => feature.Feature!.Value);
    }

    [Fact]
    public void What_the_first_voucher_pays_for_stays_in_sight_wherever_the_player_is()
    {
        using var game = new GameRun(change: _ => FirstHour.Choose(isPlayed: false, isFollowed: true));
        game.EnterMap();
        Story.BeginChapter<ShopContextTutorial>();
        game.Popup<TutorialEndPopup>();
        GameRun.States.ApplyStateTransition("shop");
        game.Popup<ShopPopup>();
        game.Run(1);
        Story.Event(GameEvent.AdvanceSequence, null);
        game.Until(IsPackShown);
        ShopUtil.AimAt(CurrencyHelpers.SoftCurrency);
        game.Run(1);
        Assert.True(IsPackShown());
        Assert.Empty(game.Problems);

        static bool IsPackShown() => Story.FindTrackable(HighlightTarget.ForcedShopTarget) is { IsInSight: true } pack && Story.Highlight!.IsTrackingTarget(pack);
    }
}
