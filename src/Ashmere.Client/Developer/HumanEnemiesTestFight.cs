/*
 * Keeps the set-up of a test fight as JSON in one text preference and starts the fight from it.
 * Start reads that preference itself and takes no data from its caller, so edits count only if
 * Save ran before it.
 */
namespace Ashmere.Client.Services;

using Ashmere.Model.Combat;
using Ashmere.States;
using Newtonsoft.Json;

/// <summary>A fight against raiders as a developer set it up, and the last set-up for the next time.</summary>
internal static class HumanEnemiesTestFight
{
    private const string Preference = "HumanEnemiesDebug";

    public static HumanEnemiesTempDebugData Load()
    {
        var json = World.Current.Use<Preferences>().GetText(Preference);
        // Nothing stored yet reads as an empty text, and only then do the values of Init apply; a
        // stored set-up is taken as it was saved.
        if (json.Length > 0)
            return JsonConvert.DeserializeObject<HumanEnemiesTempDebugData>(json)!;

        var data = new HumanEnemiesTempDebugData();
        data.Init();
        return data;
    }

    public static void Save(HumanEnemiesTempDebugData data)
    {
        World.Current.Use<Preferences>().Set(Preference, JsonConvert.SerializeObject(data));
    }

    public static void Start(GlobalState session)
    {
        session.Pipeline.ExecuteCommand(new SetHumanEnemiesDebugDataCommand { Player = session.Player!, Data = Load() });
        session.Pipeline.ExecuteCommand(new StartTutorialMissionCommand(
            session.Player!, Read("Mission"), Read("Flavor"), Read("Layout"), Read("Gacha"), MissionType.Encounter, Read("SubtypeId"), 1));
        StateManager.Instance.ApplyStateTransition("combat");

        // Read("Mission") asks the configuration for "Tutorial.Combat102_Mission".
        static string Read(string what) => Ged.Instance.GetConfig<string>($"Tutorial.Combat102_{what}");
    }
}
