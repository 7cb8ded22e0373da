namespace Ashmere.UX;

using Ashmere.Combat;
using Ashmere.Model.Combat;
using Korvane.Sdk.UX.Globalization;

/// <summary>
/// How a fight against rotlings stands, from the mouth of whoever fights beside the player. In the first fights he also says
/// what the picture means.
/// </summary>
public sealed class CompanionCalls(PlayerModel player, CombatController controller, CombatFeed feed)
{
    /// <summary>In how many fights somebody hears what a sign means.</summary>
    private const int Lessons = 2;

    /// <summary>The shares of health at which somebody can't take much more, and at which a friend wants help.</summary>
    private const float NearlyDown = 0.35f, NeedsHelp = 0.5f;

    private readonly HashSet<string> _said = [];
    private readonly CombatHeroModel? _friend = player.Combat!.AliveCompanions.FirstOrDefault();
    private bool _haveOthersWaited;

    /// <summary>Asked every frame. Nobody talks while a lesson does, or before the last words are gone.</summary>
    public void Update()
    {
        if (_friend == null || !controller.IsFirstShotFired || controller.HasEnded || feed.AllMessages.Count > 0 || StoryManager.Instance.Guide.IsGuiding)
            return;
        float own = HealthOf(player.Combat!.PlayerActor), friends = HealthOf(_friend);
        var doOthersWait = controller.RotlingsToCome > 0;
        _haveOthersWaited |= doOthersWait;
        _ = (friends <= 0 && Say("Combat.Call.Down"))
            || (own < NearlyDown && Say("Combat.Call.NearlyDown"))
            || (own < 1 && Explain("Combat.Call.Wounds"))
            || (friends is > 0 and < NeedsHelp && Say("Combat.Call.Help"))
            || (doOthersWait && Explain("Combat.Call.Others"))
            || (_haveOthersWaited && !doOthersWait && Say("Combat.Call.LastOnes"));
    }

    private static float HealthOf(CombatActorModel actor) => (float)(actor.Health / actor.MaxHealth);

    /// <summary>Says what a sign means, unless the player knows.</summary>
    private bool Explain(string key)
    {
        var preferences = World.Current.Use<Preferences>();
        var times = preferences.GetInt(key);
        if (times >= Lessons || !Say(key))
            return false;
        preferences.Set(key, times + 1);
        return true;
    }

    /// <summary>False when it has been said in this fight.</summary>
    private bool Say(string key)
    {
        if (!_said.Add(key))
            return false;
        feed.PostCall(_friend!.Id, Localization.Instance.GetText(key));
        return true;
    }
}
