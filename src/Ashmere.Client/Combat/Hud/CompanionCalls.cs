namespace Ashmere.UX;

using Ashmere.Combat;
using Ashmere.Model.Combat;
using Korvane.Sdk.UX.Globalization;

/// <summary>
/// How a fight against rotlings stands, from the mouth of whoever fights beside the player. In the first fights he also says
/// what the picture means; against raiders each of the team tells what the signs beside his own face do.
/// </summary>
public sealed class CompanionCalls(PlayerModel player, CombatController controller, CombatFeed feed)
{
    /// <summary>In how many fights somebody hears what a sign means.</summary>
    private const int Lessons = 2;

    /// <summary>After how many shots it is plain that somebody doesn't hold the trigger.</summary>
    private const int Taps = 3;

    /// <summary>The shares of health at which somebody can't take much more, and at which a friend wants help.</summary>
    private const float NearlyDown = 0.35f, NeedsHelp = 0.5f;

    /// <summary>In metres: who stands nearer has come already.</summary>
    private const float Close = 6;

    private const string RedGround = "Combat.Call.RedGround", Wounds = "Combat.Call.Wounds", Faces = "Combat.Call.Faces", Down = "Combat.Call.Down";
    private const double SecondsBetweenLooks = 0.25, SecondsBetweenSigns = 20, SecondsToRead = 1;

    /// <summary>In milliseconds. Nobody stirs before the player's first shot, which looks as if the game hung.</summary>
    private const long Hesitation = 5000;

    private readonly HashSet<string> _said = [];
    private readonly CombatHeroModel? _friend = player.Combat!.AliveCompanions.FirstOrDefault();
    private readonly long _start = controller.GetTime();
    private bool _haveOthersWaited, _isCryingForHelp;
    private double _nextLook;
    private string _lastCall = "";
    private CombatHeroModel? _speaker;

    /// <summary>First everybody sees who shoots at whom.</summary>
    private double _nextSign = World.Current.Clock.Time + SecondsBetweenSigns;

    /// <summary>The lessons in the first fights have plans of their own.</summary>
    private static bool AreFirstFightsOver => StoryManager.Instance.IsCheckpointPassed(Checkpoint.GrenadeTutorialCompleted);

    /// <summary>Whoever is still on his way to him is no danger yet.</summary>
    private bool IsFriendAttacked => controller.CompanionView is { } view && controller.Rotlings.Any(rotling => rotling.Target == view && rotling.IsAboutToStrike);

    /// <summary>He has to hear at once what has happened to him, whoever talks. A lesson is only interrupted once.</summary>
    private bool IsFirstWound =>
        _friend is { IsAlive: true } && controller is { HasEnded: false, IsFirstShotFired: true }
        && !player.Combat!.IsHumanEnemiesMission && HealthOf(player.Combat.PlayerActor) < 1
        && !StoryManager.Instance.Guide.IsGuiding && _lastCall != Wounds && World.Current.Use<Preferences>().GetInt(Wounds) == 0;

    /// <summary>Whoever hasn't been bitten yet still can do what he is told about it.</summary>
    private bool IsRedGroundNew => controller.IsFirstShotFired && World.Current.Use<Preferences>().GetInt(RedGround) == 0
        && HealthOf(player.Combat!.PlayerActor) >= 1 && controller.Rotlings.Any(rotling => rotling.IsAboutToStrike);

    private bool AreOnlyFarOnesLeft => controller.Rotlings.Count > 1
        && controller.Rotlings.All(rotling => Vector3.Distance(rotling.Transform.Position, rotling.PlayerPosition) >= Close);

    private static bool IsLessonTalking => PopupManager.Instance.GetFromCache<MessageFeedPopup>() is { TopFeed.AllMessages.Count: > 0 };

    /// <summary>Whoever falls has one last word, and wants nothing more.</summary>
    private bool HasSpeakerFallen => _speaker is { IsAlive: false } && _lastCall != Down;

    /// <summary>Asked every frame. Nobody talks while a lesson does, or before the last words are gone.</summary>
    public void Update()
    {
        // What holds in a fight is wrong after it, a lesson may be about the same shot, and the first red ground is soon gone.
        if (feed.AllMessages.Exists(message => message is TalkingHeadMessage { Dismissed: false })
            && (controller.HasEnded || HasSpeakerFallen || IsLessonTalking || IsRedGroundNew || IsFirstWound))
            CutOff();

        if (World.Current.Clock.Time < _nextLook)
            return;
        _nextLook = World.Current.Clock.Time + SecondsBetweenLooks;
        if (_isCryingForHelp && (feed.AllMessages.Count == 0 || !IsFriendAttacked))
        {
            _isCryingForHelp = false;
            feed.Clear(MessageType.Prompt);
        }

        if (IsLessonTalking && IsFirstWound)
            PopupManager.Instance.GetFromCache<MessageFeedPopup>()!.TopFeed.Clear(MessageType.Prompt);
        if (_friend == null || controller.HasEnded || feed.AllMessages.Count > 0 || StoryManager.Instance.Guide.IsGuiding || IsLessonTalking)
            return;
        // The first shot would cut off whoever says more before it.
        if (!controller.IsFirstShotFired)
            CallForFirstShot();
        else if (player.Combat!.IsHumanEnemiesMission)
            CallAgainstRaiders(player.Combat);
        else if (!IsRedGroundNew || !ExplainRedGround(_friend))
            CallAgainstRotlings(_friend);
    }

    /// <summary>What nobody could read yet is said again, if it still holds.</summary>
    private void CutOff()
    {
        var now = World.Current.Clock.Time;
        if (!feed.ShownMessages.Exists(message => message.Visible && now - message.ShowTimestamp >= SecondsToRead))
        {
            _said.Remove(_lastCall);
            var preferences = World.Current.Use<Preferences>();
            if (preferences.GetInt(_lastCall) is > 0 and var times)
                preferences.Set(_lastCall, times - 1);
        }

        feed.Clear(MessageType.Prompt);
    }

    private void CallForFirstShot()
    {
        // The clock of the fight only leaves out a pause when that ends.
        if (!player.Combat!.Paused && controller.GetTime() - _start >= Hesitation && AreFirstFightsOver && !StoryManager.Instance.IsRigged(RiggedFeature.AggroOnStart))
            Say("Combat.Call.FirstShot");
    }

    /// <summary>Help first. One sign at a time is new, and what isn't tapped is told of when it matters.</summary>
    private void CallAgainstRaiders(CombatModel combat)
    {
        var now = controller.GetTime();
        var (team, soup) = (combat.AliveCompanions, player.GetItem(CombatHeroHUDViewModel.HealItem));
        if (Explain("Combat.Call.Soup", team.Find(hero => CombatHeroHUDViewModel.CanBeHealed(hero, soup))))
            return;
        // Whoever misses his own health wonders whether he can be hurt.
        if (Explain(Faces, team.Find(hero => hero.IsAvailable(now)), lessons: 1))
        {
            controller.CompanionHUDs.ForEach(card => card.PointOut(Faces));
            return;
        }

        var isCovered = controller.StruckCover is { } cover && combat.HumanEnemies.Exists(raider => raider.Cover?.Ref == cover);
        // His bar hardly moves, in or out of cover.
        var isTough = combat.HumanEnemies.Exists(raider => raider.IsAlive && raider.PlayerDamageInflicted > 0);
        if ((isCovered && Explain("Combat.Call.Cover", team.Find(hero => hero.IsAvailable(now))))
            || (isTough && Explain("Combat.Call.Tough", team.Find(hero => hero.IsAvailable(now)))))
            _nextSign = World.Current.Clock.Time + SecondsBetweenSigns;
        if (World.Current.Clock.Time < _nextSign)
            return;
        if (Explain("Combat.Call.Runner", team.Find(hero => CombatHeroHUDViewModel.CanBeSent(hero, now)))
            || ExplainTrigger(team.Find(hero => hero.IsAvailable(now)))
            || (combat.DeadCompanions.Count > 0 && Explain("Combat.Call.Reserve", team.Find(hero => !hero.IsAvailable(now)))))
            _nextSign = World.Current.Clock.Time + SecondsBetweenSigns;
    }

    private void CallAgainstRotlings(CombatHeroModel friend)
    {
        if (!friend.IsAlive)
        {
            Say(Down);
            return;
        }

        float own = HealthOf(player.Combat!.PlayerActor), friends = HealthOf(friend);
        var doOthersWait = controller.RotlingsToCome > 0;
        _haveOthersWaited |= doOthersWait;
        _ = (own < 1 && Explain(Wounds, friend, lessons: 1))
            || (player.Combat.Rescuees?.Exists(survivor => survivor.IsAlive && HealthOf(survivor) < 1) == true && Say("Combat.Call.Survivor"))
            || (own < NearlyDown && Say("Combat.Call.NearlyDown"))
            || (friends < NeedsHelp && IsFriendAttacked && (_isCryingForHelp = Say("Combat.Call.Help")))
            || ExplainRedGround(friend)
            || (controller.IsHurried && Explain("Combat.Call.Hurry", friend))
            || ExplainTrigger(friend)
            || ExplainReach(friend)
            || (doOthersWait && !controller.AREnabled && Explain("Combat.Call.Others", friend))
            || (_haveOthersWaited && !doOthersWait && controller.Rotlings.Count(rotling => !rotling.IsDead) > 1 && Say("Combat.Call.LastOnes"));
    }

    private static float HealthOf(CombatActorModel actor) => (float)(actor.Health / actor.MaxHealth);

    /// <summary>Whoever taps once for each shot of an automatic weapon never learns what it can do.</summary>
    private bool ExplainTrigger(CombatHeroModel? speaker) => controller.TapsInARow >= Taps
        && Ged.Instance.Get<Weapon>(player.Combat!.Weapon.Id).FireMode == FireMode.Auto && Explain("Combat.Call.Automatic", speaker);

    /// <summary>Once is enough.</summary>
    private bool ExplainRedGround(CombatHeroModel speaker) => controller.Rotlings.Any(rotling => rotling.IsAboutToStrike) && Explain(RedGround, speaker, lessons: 1);

    /// <summary>Rotlings come closer by themselves: who waits or doesn't makes the most of some weapons. Nobody lets them come to a survivor.</summary>
    private bool ExplainReach(CombatHeroModel speaker) => AreFirstFightsOver
        && Ged.Instance.Get<Weapon>(player.Combat!.Weapon.Id).WeaponClass is var kind and (WeaponClass.Shotgun or WeaponClass.Rifle or WeaponClass.Melee)
        && (kind != WeaponClass.Shotgun || player.Combat.Rescuees is not { Count: > 0 })
        && (kind == WeaponClass.Melee || AreOnlyFarOnesLeft)
        && Explain($"Combat.Call.{kind}", speaker);

    /// <summary>Says what a sign means, unless the player knows or nobody is there to say it.</summary>
    private bool Explain(string key, CombatHeroModel? speaker, int lessons = Lessons)
    {
        if (speaker == null)
            return false;
        var preferences = World.Current.Use<Preferences>();
        var times = preferences.GetInt(key);
        if (times >= lessons || !Say(key, speaker))
            return false;
        preferences.Set(key, times + 1);
        controller.CompanionHUDs.Find(card => card.SpawnId == speaker.SpawnId)?.PointOut(key);
        return true;
    }

    /// <summary>False when it has been said in this fight.</summary>
    private bool Say(string key, CombatHeroModel? speaker = null)
    {
        if (!_said.Add(key))
            return false;
        (_lastCall, _speaker) = (key, speaker ?? _friend!);
        feed.PostCall(_speaker.Id, Localization.Instance.GetText(key));
        return true;
    }
}
