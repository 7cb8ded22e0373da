namespace Ashmere.Combat;

using Ashmere.Map;
using Ashmere.States;

/// <summary>A place of fights and dialogues. It comes in the light that the map had last.</summary>
public class CombatEnvironment : SceneComponent
{
    public const string DayString = "Day", NightString = "Night", DuskOrDawnString = "DuskOrDawn";
    private const string Preference = "CombatTimeOfDay";

    private CombatPropBlobShadowView[] _blobShadows = [];

    /// <summary>What lies on the horizon.</summary>
    public Drawable? Background { get; set; }

    /// <summary>What is only there at this time of day.</summary>
    public SceneObject? DayEffects { get; set; }
    public SceneObject? DuskOrDawnEffects { get; set; }
    public SceneObject? NightEffects { get; set; }

    public required CombatTimeOfDayEnvironmentSettings DaySettings { get; set; }
    public required CombatTimeOfDayEnvironmentSettings DuskOrDawnSettings { get; set; }
    public required CombatTimeOfDayEnvironmentSettings NightSettings { get; set; }
    public required CombatTimeOfDayEnvironmentSettings DialogueDaySettings { get; set; }
    public required CombatTimeOfDayEnvironmentSettings DialogueDuskOrDawnSettings { get; set; }
    public required CombatTimeOfDayEnvironmentSettings DialogueNightSettings { get; set; }

    /// <summary>A player who never saw the map fights by day.</summary>
    private static string PlayersHour => World.Current.Use<Preferences>().GetText(Preference) is (DuskOrDawnString or NightString) and var hour ? hour : DayString;

    /// <summary>What a copy of this template would build now.</summary>
    internal List<IBuiltWhenSeen> PartsOfThisHour =>
        (PlayersHour switch { DayString => DayEffects, DuskOrDawnString => DuskOrDawnEffects, _ => NightEffects })?.GetAllBelow<IBuiltWhenSeen>(includeInactive: true) ?? [];

    public void ChangeCombatEnvironmentSettings(CombatTimeOfDayEnvironmentSettings settingsToChangeTo, bool useDialogueValues)
    {
        Show(DayEffects, DayString);
        Show(DuskOrDawnEffects, DuskOrDawnString);
        Show(NightEffects, NightString);
        settingsToChangeTo.ApplyTo(World.Use<WorldLight>());
        World.Use<WorldLight>().Snow = SnowfallController.Lying;
        Background?.Material = settingsToChangeTo.BackgroundMaterial;

        void Show(SceneObject? effects, string timeOfDay) => effects?.Active = GetSettings(timeOfDay, useDialogueValues) == settingsToChangeTo;
    }

    /// <summary>Night for a time that it doesn't know.</summary>
    public CombatTimeOfDayEnvironmentSettings GetSettings(string timeOfDay, bool useDialogueValues) => timeOfDay switch
    {
        DayString => useDialogueValues ? DialogueDaySettings : DaySettings,
        DuskOrDawnString => useDialogueValues ? DialogueDuskOrDawnSettings : DuskOrDawnSettings,
        _ => useDialogueValues ? DialogueNightSettings : NightSettings,
    };

    /// <summary>For designers who try out a light.</summary>
    public void ApplySettingsToScene(string timeOfDay, bool useDialogueValues) =>
        ChangeCombatEnvironmentSettings(GetSettings(timeOfDay, useDialogueValues), useDialogueValues);

    /// <summary>Keeps what they came to like for this time of day, until the game ends.</summary>
    public void UpdateSettingsFromScene(string timeOfDay, bool useDialogueValues)
    {
        var settings = GetSettings(timeOfDay, useDialogueValues);
        settings.TakeFrom(World.Use<WorldLight>());
        settings.BackgroundMaterial = Background?.Material;
    }

    public virtual void Cleanup()
    {
        foreach (var shadow in _blobShadows)
            shadow.Alive()?.Owner.Destroy();
        _blobShadows = [];
    }

    protected override void OnCreate()
    {
        _blobShadows = [.. Owner.GetAllBelow<CombatPropBlobShadowView>(includeInactive: true)];
    }

    /// <summary>Also when the player comes back from his own floor.</summary>
    protected override void OnEnable() => ApplyPlayersHour();

    protected void ApplyPlayersHour() => ApplySettingsToScene(PlayersHour, useDialogueValues: DialogueState.IsActive);
}
