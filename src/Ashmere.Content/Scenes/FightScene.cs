using System.Collections;
using Ashmere.Combat;
using Ashmere.Content.Screens;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Ashmere.UX.UserInput;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Content;

/// <summary>
/// A real fight at once, and the next one after it: `./play --scene "Fight Encounter Shotgun Ottilie Night 12"`. Words may be
/// a kind of mission, a class or id of a weapon, a hero, an hour, a layout and a level, in any order. With "Bot" it plays by itself, with "Head" it aims there.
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
        CombatControls controls = AddControls(world);
        while (true)
        {
            yield return PlayOne(world, controls);
            yield return null;
        }
    }

    private static CombatControls AddControls(World world)
    {
        world.ActiveScene.Add(new UiNode("Controls")
        {
            new Canvas { Mode = CanvasMode.Overlay },
            new UiNode("Touch") { new UiHitArea(), new CombatControls().Out(out CombatControls controls) }.Fill().Beyond(),
        });
        return controls;
    }

    private IEnumerator PlayOne(World world, CombatControls controls)
    {
        CommandPipeline pipeline = _session.Pipeline;
        pipeline.ExecuteCommand(Choose());
        pipeline.ExecuteCommand(new InitCombatCommand(_session.Player));
        pipeline.ExecuteCommand(new CreateCombatWeaponsCommand(_session.Player));
        pipeline.ExecuteCommand(new CreateCombatActorsCommand(_session.Player));
        var fight = new CombatSession(_session.Player, pipeline);
        controls.Init(_session.Player, null, fight.Controller.CombatCamera, null, fight.Controller);
        fight.Connect(controls);
        bool over = false;
        fight.Controller.CombatOver += () => over = true;
        FrameRoutine? bot = Say("Bot") ? world.Routines.Start(fight.Controller.Owner, new FightBot(fight.Controller, part: Say("Head") ? ColliderType.Head : ColliderType.Body).Play()) : null;
        while (!over)
            yield return null;
        bot?.Stop();
        fight.End();
    }

    private OpenFightCommand Choose()
    {
        Ged ged = Ged.Instance;
        WeaponClass kind = Pick(Enum.GetValues<WeaponClass>(), value => value.ToString()) ?? WeaponClass.Pistol;
        return new OpenFightCommand
        {
            Player = new ModelRef<Ashmere.Model.PlayerModel>(_session.Player),
            Type = Pick(Enum.GetValues<MissionType>(), value => value.ToString()) ?? MissionType.Encounter,
            Level = Math.Max(1, Words.Select(word => int.TryParse(word, out int level) ? level : 0).DefaultIfEmpty().Max()),
            WeaponId = (ged.Weapon!.Find(weapon => Say(weapon.Id)) ?? ged.Weapon.Find(weapon => weapon.WeaponClass == kind))!.Id,
            CompanionId = ged.Hero!.Find(hero => Say(hero.Id[4..]))?.Id ?? "",
            LayoutId = ged.MissionLayout!.Find(layout => Say(layout.Id))?.Id,
        };

        T? Pick<T>(T[] values, Func<T, string> name) where T : struct => values.Where(value => Say(name(value))).Select(value => (T?)value).FirstOrDefault();
    }

    private bool Say(string word) => Words.Contains(word, StringComparer.OrdinalIgnoreCase);
}
