using System.Collections;
using Ashmere.Combat;
using Ashmere.Content.Screens;
using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Content;

/// <summary>
/// A real fight at once, and the next one after it: `./play --scene "Fight Encounter Shotgun Ottilie Night 12"`. Words may be
/// a kind of mission, a class or id of a weapon, a hero, an hour, a place, a layout and a level, in any order. With "Empty"
/// there is nothing to throw, with "Bot" it plays by itself, with "Head" it aims there, and with "Badly" it misses.
/// </summary>
public sealed class FightScene : DeveloperScene
{
    private readonly DeveloperSession _session = new();

    public override void Open(World world) => world.Routines.Start(null, Play(world));

    private IEnumerator Play(World world)
    {
        yield return _session.Open(world);
        world.Use<Preferences>().Set("CombatTimeOfDay", Say("Night") ? "Night" : Say("Day") ? "Day" : "DuskOrDawn");
        foreach (SceneObject root in SceneDesign.Find("Combat")!)
            world.ActiveScene.Add(root);
        world.Keep(PopupDesign.SharedCamera());
        ChoosePlace();
        // Who wants to see a fight has met them all.
        _session.Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        while (true)
        {
            yield return PlayOne(world);
            yield return null;
        }
    }

    private IEnumerator PlayOne(World world)
    {
        CommandPipeline pipeline = _session.Pipeline;
        pipeline.ExecuteCommand(OpenFightCommand.Choose(_session.Player, Words));
        pipeline.ExecuteCommand(new InitCombatCommand(_session.Player));
        pipeline.ExecuteCommand(new CreateCombatWeaponsCommand(_session.Player));
        pipeline.ExecuteCommand(new CreateCombatActorsCommand(_session.Player));
        var fight = new CombatSession(_session.Player, pipeline);
        fight.OpenHud();
        // With "Cup" a word more says in which town.
        foreach (SceneObject root in world.ActiveScene.Roots)
            root.GetBelow<TournamentCombatEnvironment>()?.SetBackground(Words[^1], world.Use<Preferences>().GetText("CombatTimeOfDay"));
        bool over = false;
        fight.Controller.CombatOver += () => over = true;
        FrameRoutine? bot = Say("Bot") ? world.Routines.Start(fight.Controller.Owner, new FightBot(fight.Controller, aim: Say("Badly") ? 0 : 1, part: Say("Head") ? ColliderType.Head : ColliderType.Body).Play()) : null;
        while (!over)
            yield return null;
        bot?.Stop();
        fight.End();
    }

    private void ChoosePlace()
    {
        if (Words.Select(CombatAssetHolder.Instance.GetMissionEnvironment).FirstOrDefault(place => place != null) is not { } chosen)
            return;
        Ged.Instance.MissionSubtype!.ForEach(row => row.ForceEnvironment = chosen.Name);
        Ged.Instance.MissionLayout!.ForEach(row => row.OverrideEnvironment = "");
    }

    private bool Say(string word) => Words.Contains(word, StringComparer.OrdinalIgnoreCase);
}
