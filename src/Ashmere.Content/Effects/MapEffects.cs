namespace Ashmere.Content.Effects;

using static Korvane.Engine.Color;

/// <summary>What rises over the map: flares and the joy of something finished. Sized for the map, where people are 18 m tall.</summary>
public static class MapEffects
{
    /// <summary>The shot that leaves the flare gun.</summary>
    public static SceneObject FlareShot { get; } = Emitter.Combine("FlareShot",
        new Emitter(Hex("#FFF3C8"), Inks.Rot.WithAlpha(0)) { Burst = 30, Size = 0.9f, Speed = 42, Life = 1.1f, Spread = 3, Gravity = 14, Growth = 0.4f, Forward = true },
        new Emitter(White.WithAlpha(0.5f), White.WithAlpha(0)) { Burst = 12, Size = 1, Speed = 9, Life = 1.4f, Spread = 10, Growth = 3, Forward = true });

    /// <summary>The red star that hangs over a rally flag.</summary>
    public static SceneObject Flare { get; } = Star("Flare", Inks.Rot);

    /// <summary>The golden one.</summary>
    public static SceneObject FlareAlternate { get; } = Star("FlareAlternate", Inks.Lantern);

    /// <summary>Draws rotlings in from far away.</summary>
    public static SceneObject BaitSmoke { get; } = Emitter.Combine("BaitSmoke",
        new Emitter(Inks.Bone.WithAlpha(0.5f), Inks.Bone.WithAlpha(0)) { Rate = 3, Loops = true, Size = 2, Speed = 5, Life = 4, Spread = 8, Growth = 4 });

    /// <summary>Somebody has emptied a chest that stood there for long.</summary>
    public static SceneObject Dust { get; } = Emitter.Combine("Dust",
        new Emitter(Hex("#EFE3C6").WithAlpha(0.8f), Hex("#EFE3C6").WithAlpha(0))
        {
            Burst = 14, Size = 2.2f, Speed = 8, Life = 0.9f, Spread = 80, Growth = 2.2f, Gravity = 3, Radius = 2
        });

    /// <summary>The story goes on here.</summary>
    public static SceneObject StoryOpen { get; } = Emitter.Combine("StoryOpen",
        new Emitter(Inks.Lantern, Inks.Ember.WithAlpha(0)) { Rate = 8, Loops = true, Size = 1.3f, Speed = 5, Life = 2.6f, Spread = 12, Growth = 0.3f, Radius = 4 });

    /// <summary>It will, but not yet.</summary>
    public static SceneObject StoryClosed { get; } = Emitter.Combine("StoryClosed",
        new Emitter(Inks.Bone.WithAlpha(0.5f), Inks.Bone.WithAlpha(0)) { Rate = 1.5f, Loops = true, Size = 2, Speed = 1.5f, Life = 3, Spread = 30, Growth = 2, Radius = 3 });

    /// <summary>A lamp catches fire: it flares up, and its light goes out over the streets.</summary>
    public static SceneObject LampLit { get; } = Emitter.Combine("LampLit",
        new Emitter(Hex("#FFF3C8").WithAlpha(0.7f), Inks.Lantern.WithAlpha(0)) { Burst = 1, Size = 9, Speed = 0, Life = 0.7f, Growth = 3.5f },
        new Emitter(Inks.Lantern, Inks.Ember.WithAlpha(0)) { Burst = 60, Size = 1.1f, Speed = 17, Life = 1.9f, Gravity = 9, Growth = 0.3f });

    /// <summary>An item or a safehouse has become better.</summary>
    public static SceneObject Upgrade { get; } = Emitter.Combine("Upgrade",
        new Emitter(Inks.Lantern, Inks.Lantern.WithAlpha(0)) { Burst = 40, Size = 0.6f, Speed = 13, Life = 1.2f, Spread = 35, Gravity = 8, Growth = 0.3f },
        new Emitter(Hex("#FFF3C8").WithAlpha(0.8f), Inks.Lantern.WithAlpha(0)) { Burst = 1, Size = 5, Speed = 0, Life = 0.35f, Growth = 2.5f });

    private static SceneObject Star(string name, Color ink) => Emitter.Combine(name,
        new Emitter(ink.WithAlpha(0.34f), ink.WithAlpha(0)) { Rate = 5, Loops = true, Size = 13, Speed = 0, Life = 0.9f, Growth = 1.5f },
        new Emitter(ink, ink.WithAlpha(0.5f)) { Rate = 14, Loops = true, Size = 5.6f, Speed = 0, Life = 0.4f, Growth = 0.7f },
        new Emitter(White, Hex("#FFE2C4")) { Rate = 18, Loops = true, Size = 3.2f, Speed = 0.4f, Life = 0.3f, Growth = 0.6f },
        new Emitter(Hex("#FFD27A"), ink.WithAlpha(0)) { Rate = 16, Loops = true, Size = 0.9f, Speed = 9, Life = 1.3f, Gravity = 16, Growth = 0.3f },
        new Emitter(ink.WithAlpha(0.4f), Inks.Bone.WithAlpha(0)) { Rate = 7, Loops = true, Size = 3, Speed = 6, Life = 4, Spread = 14, Growth = 4 });
}
