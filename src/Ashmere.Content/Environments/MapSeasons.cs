namespace Ashmere.Content.Environments;

using Ashmere.Content.Effects;
using Ashmere.Map;

/// <summary>What the game data can switch on over the map for a season. It goes where the player is.</summary>
internal static class MapSeasons
{
    public static SceneObject Create()
    {
        var seasons = new SceneObject("Seasons");
        seasons.AddChild(Season(new SnowfallController(), new(0, 45, 0), Emitter.Combine("Snow",
            new Emitter(Inks.Bone, Inks.Bone.WithAlpha(0.6f)) { Rate = 25, Loops = true, Size = 0.55f, Speed = 2, Life = 8, Radius = 75, Gravity = 1.4f })));
        seasons.AddChild(Season(new HolidayEventController(), new(0, 12, 0), Emitter.Combine("SkyLanterns",
            new Emitter(Inks.Lantern, Inks.Lantern.WithAlpha(0)) { Rate = 1.5f, Loops = true, Size = 1.1f, Speed = 0.5f, Life = 16, Radius = 110, Gravity = -0.3f })));
        seasons.AddChild(Season(new FireworksController(), Vector3.Zero, Fireworks()));
        // The map's camera flies through all of it.
        foreach (var effect in seasons.GetAllBelow<ParticleEffect>(includeInactive: true))
            effect.MostInSight = 0.025f;
        return seasons;
    }

    /// <summary>It is there while its season lasts.</summary>
    public static SceneObject Season(SeasonalController controller, Vector3 place, SceneObject decoration)
    {
        decoration.Transform.LocalPosition = place;
        decoration.Active = false;
        var season = new SceneObject(decoration.Name);
        season.Add(controller);
        season.AddChild(decoration);
        return season;
    }

    /// <summary>All around over the roofs, where the player looks. The game data choose the colours, and whether great ones go up behind.</summary>
    private static SceneObject Fireworks()
    {
        var fireworks = new SceneObject("Fireworks");
        fireworks.AddChild(Ring(14, 105, 34, 24, 3)).Add(new ConfigEnable { ConfigKey = "Map.FireworksColors" });
        fireworks.AddChild(Ring(7, 160, 40, 40, 5)).Add(new FeatureEnable { Feature = GameFeature.ExtraFireworks, SetChildrenEnabled = true });
        return fireworks;
    }

    /// <summary>Shells that burst in a circle, each in a rhythm of its own.</summary>
    private static SceneObject Ring(int shells, float radius, float height, float speed, float size)
    {
        var ring = new SceneObject("Ring");
        for (var i = 0; i < shells; i++)
        {
            (var name, var color) = (i % 3) switch { 0 => ("Gold", Inks.Lantern), 1 => ("Red", Inks.Rot), _ => ("White", Inks.Bone) };
            var shell = Emitter.Combine(name,
                new Emitter(color, color.WithAlpha(0))
                {
                    Burst = 60, Loops = true, Every = 2.2f + i * 9 % shells * 0.2f, Size = size, Speed = speed, Life = 1.6f, Gravity = 9, Growth = 0.4f
                });
            (var sin, var cos) = MathF.SinCos(MathF.Tau * i / shells);
            shell.Transform.LocalPosition = new Vector3(sin * radius, height + i % 4 * 7, cos * radius);
            ring.AddChild(shell);
        }

        return ring;
    }
}
