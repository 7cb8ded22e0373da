namespace Ashmere.Combat;

using Korvane.Sdk.Logging;
using ObjectPool;

/// <summary>Where a cup is fought: before the skyline of its town, with what only this cup has in the air.</summary>
public sealed class TournamentCombatEnvironment : CombatEnvironment
{
    private static readonly ILog s_log = LogManager.GetLogger<TournamentCombatEnvironment>();

    /// <summary>Holds the places, each under the id of a background and with one object for each time of day. The first stands in for an unknown one.</summary>
    public required SceneObject Backgrounds { get; set; }

    /// <summary>Hides the town behind a skyline that was published for the cup.</summary>
    public required PictureView Skyline { get; set; }

    /// <summary>What only this cup has. It comes from the pool.</summary>
    public required SceneObject ParticleEffectsRoot { get; set; }

    public void SetTournamentTheme(string missionId)
    {
        if (!TournamentParser.TryParseMissionId(missionId, out var tournament, out _, out _, out _))
            s_log.Warn(() => "TournamentMission with invalid Id:" + missionId);
        var ged = Ged.Instance;
        var id = ged.TournamentLookup.GetTournamentEnvironmentCSVConfiguration(tournament);
        var row = string.IsNullOrEmpty(id) ? null : ged.Find<TournamentEnvironmentConfig>(id);
        ClearParticleEffects();
        SpawnParticleEffects(row?.TournamentCombatVFX);
        SetBackground(ged.TournamentLookup.GetTournamentEnvironmentBackgroundId(tournament));
    }

    public void SetBackground(string backgroundId)
    {
        List<SceneObject> places = [.. Backgrounds.Transform.Children.Select(child => child.Owner)];
        SceneObject? place = places.Find(place => place.Name == backgroundId);
        var published = GetDownloadedBackgroundImage(backgroundId) ?? (place == null ? GetDownloadedBackgroundImage(TournamentConstants.CombatDefaultBackgroundName) : null);
        Skyline.Picture = published?.Picture;
        if (place == null && published == null)
            s_log.Warn(() => $"No skyline \"{backgroundId}\" for a cup; {places[0].Name} takes its place.");
        place ??= places[0];
        places.ForEach(other => other.Active = other == place);
        (DayEffects, DuskOrDawnEffects, NightEffects) = (place.Find(DayString), place.Find(DuskOrDawnString), place.Find(NightString));
        ApplyPlayersHour();
    }

    /// <summary>Null until one has arrived.</summary>
    public static Sprite? GetDownloadedBackgroundImage(string backgroundId) =>
        SpriteDefinitions.Instance.GetData(backgroundId, SpriteCategory.Downloaded) is { } data ? data.DownloadedIcon?.Icon ?? data.SmallDownloadedIcon?.Icon : null;

    public void SpawnParticleEffects(List<TournamentEnvironmentConfig_TournamentCombatVFX>? effectsToSpawn)
    {
        foreach (var effect in effectsToSpawn ?? [])
            TryInstantiateParticleEffect(effect.EffectId);
    }

    public void ClearParticleEffects()
    {
        while (ParticleEffectsRoot.Transform.Children is [var effect, ..])
            PoolManager.RecycleInstance(effect.Owner);
    }

    public void TryInstantiateParticleEffect(string effectId)
    {
        if (CombatAssetHolder.Instance.GetTournamentProp(effectId) is not { } prop)
            return;
        var effect = PoolManager.PooledInstantiate(prop.Template, ParticleEffectsRoot.Transform, Activation.TemplateState);
        effect.Transform.LocalPosition = prop.PositionOffset;
        effect.Transform.Rotation = Angles.ToRotation(0, prop.RotationYOffset);
    }

    public override void Cleanup()
    {
        ClearParticleEffects();
        base.Cleanup();
    }
}
