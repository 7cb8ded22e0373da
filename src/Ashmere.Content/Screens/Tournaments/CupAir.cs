namespace Ashmere.Content.Screens;

/// <summary>What floats in the air of a cup. Cups name an effect by its place in this list, from 1.</summary>
internal static class CupAir
{
    private static readonly (string Id, Vector2 Place, Flurry Bits)[] s_effects =
    [
        ("Sparks", new(0, -60), new()
        {
            Colors = [Colors.Lantern, Color.Hex("#FFE7A8"), Colors.Ember], Count = 40, Spread = 24, MinSpeed = 40, MaxSpeed = 130, Drag = 0.15f, MinSize = 8, MaxSize = 18,
            Seconds = 7, Loops = true, Room = new(900, 330),
        }),
        ("Thistledown", new(0, 80), new()
        {
            Colors = [Colors.Bone.WithAlpha(0.9f), Color.White.WithAlpha(0.7f)], Count = 40, Heading = 76, Spread = 22, MinSpeed = 30, MaxSpeed = 90, Drag = 0.1f, MinSize = 6,
            MaxSize = 18, Seconds = 9, Loops = true, Room = new(1000, 520),
        }),
        ("Fireflies", new(0, -180), new()
        {
            Colors = [Color.Hex("#E8FFA0"), Color.Hex("#BFE87A")], Count = 46, MinSpeed = 20, MaxSpeed = 80, Drag = 0.4f, MinSize = 8, MaxSize = 18, Seconds = 4, Loops = true,
            Room = new(900, 330),
        }),
        ("Snow", new(0, 320), new()
        {
            Colors = [Color.White, Color.Hex("#DCE9EC")], Count = 90, Heading = 180, Spread = 14, MinSpeed = 90, MaxSpeed = 190, Drag = 0.02f, MinSize = 5,
            MaxSize = 15, Seconds = 8,
            Loops = true, Room = new(1000, 700),
        }),
    ];

    public static List<string> Ids => [.. s_effects.Select(effect => effect.Id)];

    public static List<SpriteData> Effects => [.. s_effects.Select(effect => new SpriteData
    {
        Name = effect.Id, BuildObject3D = () => new UiNode(effect.Id) { effect.Bits }.Anchor(At.Middle, effect.Place.X, effect.Place.Y),
    })];

    /// <summary>The number of an effect.</summary>
    public static int NumberOf(string id) => Array.FindIndex(s_effects, effect => effect.Id == id) + 1;
}
