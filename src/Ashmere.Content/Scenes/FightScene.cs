namespace Ashmere.Content;

using System.Collections;
using Ashmere.Combat;
using Ashmere.Content.Screens;
using Ashmere.Model;
using Ashmere.Model.Combat;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// A real fight at once, and the next one after it: `./play --scene "Fight Encounter Shotgun Ottilie Night 12"`. Words may be
/// a kind of mission, a class or id of a weapon, a hero, an hour, a place, a layout and a level, in any order. With "Empty"
/// there is nothing to throw, with "Bot" it plays by itself, with "Head" it aims there, and with "Badly" it misses.
/// "Crowd" brings as many at once as the fullest fight has, with its fallen: what it costs compares with the scene Horde.
/// </summary>
public sealed class FightScene : DeveloperScene
{
    private const int MostRotlings = 23;

    private readonly DeveloperSession _session = new();

    public override void Open(World world) => world.Routines.Start(null, Play(world));

    private IEnumerator Play(World world)
    {
        yield return _session.Open(world);
        world.Use<Preferences>().Set("CombatTimeOfDay", Say("Night") ? "Night" : Say("Day") ? "Day" : "DuskOrDawn");
        foreach (var root in SceneDesign.Find("Combat")!)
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
        var pipeline = _session.Pipeline;
        pipeline.ExecuteCommand(OpenFightCommand.Choose(_session.Player, Words));
        pipeline.ExecuteCommand(new InitCombatCommand(_session.Player));
        pipeline.ExecuteCommand(new CreateCombatWeaponsCommand(_session.Player));
        pipeline.ExecuteCommand(Say("Crowd") ? CreateCrowd() : new CreateCombatActorsCommand(_session.Player));
        var fight = new CombatSession(_session.Player, pipeline);
        yield return fight.GetReady();
        fight.OpenHud();
        // With "Cup" a word more says in which town.
        if (Words is [.., var town] && Environments.CupTowns.Ids.Contains(town) && world.Find<TournamentCombatEnvironment>() is { } cup)
        {
            cup.SetBackground(town);
            cup.ClearParticleEffects();
            cup.SpawnParticleEffects(Ged.Instance.Find<TournamentEnvironmentConfig>(town)?.TournamentCombatVFX);
        }

        var over = false;
        fight.Controller.CombatOver += () => over = true;
        var bot = Say("Bot")
            ? world.Routines.Start(
                fight.Controller.Owner,
                new FightBot(fight.Controller, aim: Say("Badly") ? 0 : 1, part: Say("Head") ? ColliderType.Head : ColliderType.Body).Play())
            : null;
        while (!over)
            yield return null;
        bot?.Stop();
        fight.End();
    }

    private CreateDebugCombatActorsCommand CreateCrowd()
    {
        string[] places = ["4_1", "4_5", "5_2", "5_4", "6_1", "6_3", "6_5", "7_2", "7_4", "8_1", "8_3", "8_5"];
        var crowd = new CreateDebugCombatActorsCommand(_session.Player);
        foreach (var type in Enum.GetValues<RotlingType>())
            crowd.RotlingAssetIdToRotlingTypeMap.Add($"Rotling{type}", type);
        for (var i = 0; i < MostRotlings; i++)
        {
            var place = places[i % places.Length];
            if (!crowd.SpawnPointToRotlingCompositionMap.TryGetValue(place, out var kinds))
                crowd.SpawnPointToRotlingCompositionMap.Add(place, kinds = []);
            var kind = $"Rotling{(RotlingType)(i % 3 == 0 ? 1 + i / 3 % 8 : 1)}";
            kinds[kind] = kinds.GetValueOrDefault(kind) + 1;
        }

        return crowd;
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
